namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window of the places where the player lives or has armies, and of the alliance's buildings. A click on one shows
/// it on the map.
/// </summary>
public sealed partial class LocalPostionPanelService : WindowService<LocalPostionPanel>
{
    /// <summary>The level for places outside of the player's cities, because the real one isn't known here.</summary>
    const int LevelOfOtherPlaces = 1;

    List<LocalItemCellData> allianceBuildings = [];

    static ArmyInfoService? Armies => API.DataService.Running<ArmyInfoService>();

    protected override void OnStart(VarStore? varStore)
    {
        Receive<AllianceFortList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_BUILD_INFO, OnAllianceBuildings);
        Listen(EventDefine.CityRecord_Change, _ => Refresh());
        Listen(EventDefine.ArmyInfoDataView_Change, _ => Refresh());
        Request(RequestAllianceBuildings);
        Follow(RolePropertyManager.GUILDNAME, RequestAllianceBuildings);
    }

    protected override void OnPanel(LocalPostionPanel panel) =>
        panel.On<LocalItemCellData>(LocalItemCell.JumpTo, static place =>
            API.GoToTools.GoToTile(place.PosX, place.PosY)
        );

    protected override void OnShown(LocalPostionPanel panel) => Refresh();

    static void RequestAllianceBuildings() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_BUILD_INFO);

    /// <summary>Updates the list, including the number of armies at the alliance's buildings.</summary>
    void Refresh() =>
        Shown?.ShowPlaces(
            GetOwnPlaces(),
            SortPlaces(
                allianceBuildings.Select(static place =>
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
    static List<LocalItemCellData> GetOwnPlaces()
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
        var basesOfArmies = Armies
            ?.GetArmies()
            .Where(army => !army.HasNoPlace && !cities.Exists(city => city.strUID == army.strCityUID))
            .Select(static army => new LocalItemCellData(
                army.strCityUID,
                army.strPosCityName,
                army.nReturnX,
                army.nReturnY,
                ARMY_POS.GUILD_FORT,
                Armies.GetCityArmyCount(army.strCityUID),
                LevelOfOtherPlaces,
                bIsCity: true
            ));
        return SortPlaces(places.Concat(basesOfArmies ?? []));
    }

    void OnAllianceBuildings(AllianceFortList list)
    {
        allianceBuildings =
        [
            .. list.Forts.Select(static fort => new LocalItemCellData(
                CityUID: fort.Name, // the server sends no id of the building
                fort.Name,
                fort.X,
                fort.Y,
                ARMY_POS.GUILD_FORT,
                ArmyNum: 0, // Refresh counts the armies
                fort.Level,
                bIsCity: false
            )),
        ];
        Refresh();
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
