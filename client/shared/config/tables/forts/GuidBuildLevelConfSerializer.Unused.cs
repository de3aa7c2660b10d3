namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class GuidBuildLevelConfSerializer
{
    Dictionary<int, int>? MaxLevel;

    public int GetMaxLevel(int CityType)
    {
        MaxLevel ??= (mArrays ?? [])
            .GroupBy(row => row.CityType)
            .ToDictionary(type => type.Key, type => type.Max(row => row.Level));
        return MaxLevel.GetValueOrDefault(CityType);
    }
}
