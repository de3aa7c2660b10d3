namespace Ordovan.GameLogic.Service;

// The older names of MakeMainCity and ChangeKind.
public sealed partial class CityConvertService
{
    // The kinds of cities that can become the main city: a branch city, and an outpost.
    public const int SubCity = 0;
    public const int ExtraCity = 1;

    public void SetMainCity(int CityType, string CityUID) => MakeMainCity(CityUID);

    public void SubCityToMainCity(string CityUID) => MakeMainCity(CityUID);

    public void ExtraCityToMainCity(string CityUID) => MakeMainCity(CityUID);

    /// <summary>Changes cities in both directions, in spite of its name.</summary>
    public void SubCityToFuShuCity(CITYCORFLAG flag, string CityUID) => ChangeKind(flag, CityUID);
}
