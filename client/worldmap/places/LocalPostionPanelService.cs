namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window of the places where the player lives or has armies, and of the alliance's buildings. A click on one shows
/// it on the map.
/// </summary>
public sealed class LocalPostionPanelService : WindowService<LocalPostionPanel>
{
    const int OutpostLevel = 1;

    List<LocalItemCellData> fort = [];

    static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    protected override void OnStart(VarStore? varStore)
    {
        Receive<AllianceFortList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_BUILD_INFO, OnAllianceHandler);
        Listen(EventDefine.CityRecord_Change, _ => FreshPanel());
        Listen(EventDefine.ArmyInfoDataView_Change, _ => FreshPanel());
        Request(QueryCityInfos);
        Follow(RolePropertyManager.GUILDNAME, QueryCityInfos);
    }

    protected override void OnPanel(LocalPostionPanel panel) =>
        panel.On<LocalItemCellData>(LocalItemCell.JumpTo, static place =>
            API.GoToTools.GoToTile(place.PosX, place.PosY)
        );

    protected override void OnShown(LocalPostionPanel panel) => FreshPanel();

    static void QueryCityInfos() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_BUILD_INFO);

    /// <summary>Updates the list, including the number of armies at the alliance's buildings.</summary>
    void FreshPanel() =>
        Shown?.FreshPanle(
            GetCityList(),
            SortPlaces(
                fort.Select(static place =>
                    place with
                    {
                        ArmyNum = Armies?.GetFortArmyCount(place.PosX, place.PosY) ?? 0,
                    }
                )
            )
        );

    /// <summary>
    /// Returns the player's cities, and the places outside of them where their armies are based. A lost city is left
    /// out until it has a new place.
    /// </summary>
    public static List<LocalItemCellData> GetCityList()
    {
        if (API.DataService.Running<CityInfoService>() is not { CityList: { Count: > 0 } cities })
            return [];
        var places = cities.Select(static city => new LocalItemCellData(
            city.strUID,
            city.strName,
            city.nPosX,
            city.nPosY,
            ARMY_POS.CITY_PRESIDENT,
            Armies?.GetCityArmyCount(city.strUID) ?? 0,
            city.Level,
            bIsCity: true
        ));
        var outposts = Armies
            ?.GetArmyGeneralsUID()
            .Where(army => !army.HasNoPlace && !cities.Exists(city => city.strUID == army.strCityUID))
            .Select(static army => new LocalItemCellData(
                army.strCityUID,
                army.strPosCityName,
                army.nReturnX,
                army.nReturnY,
                ARMY_POS.GUILD_FORT,
                Armies.GetCityArmyCount(army.strCityUID),
                OutpostLevel,
                bIsCity: true
            ));
        return SortPlaces(places.Concat(outposts ?? []));
    }

    void OnAllianceHandler(AllianceFortList list)
    {
        fort =
        [
            .. list.Forts.Select(static fort => new LocalItemCellData(
                fort.Name,
                fort.Name,
                fort.X,
                fort.Y,
                ARMY_POS.GUILD_FORT,
                0,
                fort.Level,
                bIsCity: false
            )),
        ];
        FreshPanel();
    }

    /// <summary>Returns each place once: the main city first, then those with the most armies.</summary>
    static List<LocalItemCellData> SortPlaces(IEnumerable<LocalItemCellData> places) =>
        [
            .. places
                .DistinctBy(static place => (place.Name, place.PosX, place.PosY))
                .OrderByDescending(static place => place.bMainCity)
                .ThenByDescending(static place => place.ArmyNum)
                .ThenByDescending(static place => place.bIsCity)
                .ThenByDescending(static place => place.Level),
        ];
}
