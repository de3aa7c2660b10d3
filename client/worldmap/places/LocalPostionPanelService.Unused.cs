namespace Ordovan.GameLogic.Service;

public sealed partial class LocalPostionPanelService
{
    public static List<LocalItemCellData> GetCityList() => GetOwnPlaces();

    static void QueryCityInfos() => RequestAllianceBuildings();

    void FreshPanel() => Refresh();
}
