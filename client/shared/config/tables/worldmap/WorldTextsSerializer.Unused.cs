namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class WorldTextsSerializer
{
    /// <summary>Whether the table isn't loaded.</summary>
    public bool bDestroied => mArrays == null;

    public WorldTextsInfo? GetWorldTextInfo(int regionID)
    {
        if (GetDic().TryGetValue(regionID, out var info))
            return info;
        LogHelper.LogWarning("Get WorldTextsInfo Faild   ", regionID);
        return null;
    }
}
