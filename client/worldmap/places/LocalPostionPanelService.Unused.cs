/*
 * Forwards other names to the service's own members, so a change to those changes these too.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class LocalPostionPanelService
{
    List<LocalItemCellData> fort => allianceBuildings;

    public static List<LocalItemCellData> GetCityList() => GetOwnPlaces();

    static void QueryCityInfos() => RequestAllianceBuildings();

    void FreshPanel() => Refresh();

    void OnAllianceHandler(AllianceFortList list) => OnAllianceBuildings(list);
}
