namespace Ordovan.GameLogic.Service;

// Other names for members, which only unused code calls.
public sealed partial class CityConvertService
{
    // The kinds of cities that can become the main city: a branch city, and an outpost.
    public const int SubCity = 0;
    public const int ExtraCity = 1;

    public void SetMainCity(int CityType, string CityUID) => MakeMainCity(CityUID);

    public void SubCityToMainCity(string CityUID) => MakeMainCity(CityUID);

    public void ExtraCityToMainCity(string CityUID) => MakeMainCity(CityUID);

    public void SendConverSubCityMsg(string CityUID) => SendMakeMain(CityUID);

    public bool bMarchArmyInfo() => HasMarchesWithoutHome;

    /// <summary>Changes cities in both directions, in spite of its name.</summary>
    public void SubCityToFuShuCity(CITYCORFLAG flag, string CityUID) => ChangeKind(flag, CityUID);

    public void ImmediatelyMoveCity(int posx, int posy, bool bNew) => AskToMove(posx, posy, bNew);

    public bool MoveCityCondition() => CheckCanMove();

    public void SetActivityMoveCity(int x, int y) => AskToMoveToRuins(x, y);

    public void SelectRegion(int Index) => MoveToOtherRegion(Index);

    public void OnShowOccupation(string cityName, string effect, string regionName) =>
        RedeployPanelService.ShowGains(cityName, effect, regionName);
}
