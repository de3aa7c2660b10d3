using static Ordovan.GameLogic.Scene.World.WorldBuildInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>The updates of the map after events elsewhere in the game.</summary>
public sealed partial class WorldSceneService
{
    /// <summary>The object that the camera follows once it has arrived there.</summary>
    Transform? transform;

    // ---------- camera

    void OnWorldMapGotoPosHandler(ObjectEvent e)
    {
        const int showPanel = 2;
        if (e.data is { } to)
            Map.OnWorldMapGotoPos(to.GetInt(0), to.GetInt(1), true, to.GetCount() > showPanel && to.GetBool(showPanel));
    }

    void OnWorldMapGotoMainCityHandler(ObjectEvent e)
    {
        if (e.data is { } to)
            Map.OnWorldMapGotoPos(to.GetInt(0), to.GetInt(1), cameraMove: true, showRedeployPanel: false);
    }

    void OnMarchGotoPosHandler(ObjectEvent e)
    {
        if (e.data?.GetObject(0) is ArmyPosCellData army)
            Map.OnWorldMapGotoPos(army.Source.nPosX, army.Source.nPosY, cameraMove: true, showRedeployPanel: false);
        else if (e.data?.GetObject(0) is MarchCellData { Source.follow: { Alive: true } follow })
        {
            transform = follow.Transform;
            if (!Map.NeedJump(transform.Position))
            {
                Map.Follow(transform);
                return;
            }
            Map.GetDataPosByWorldPos(transform.Position, out var x, out var y);
            Map.TileMap!.onJumpEnd += OnJumpEndByGoto;
            Map.OnWorldMapGotoPos(x, y, cameraMove: true, showRedeployPanel: false);
        }
    }

    void OnJumpEndByGoto(int dataX, int dataY)
    {
        Map.TileMap!.onJumpEnd -= OnJumpEndByGoto;
        // The player may have gone elsewhere meanwhile.
        if (transform?.Owner.Alive == true && !Map.NeedJump(transform.Position))
            Map.Follow(transform);
    }

    // ---------- the player's own cities

    /// <summary>
    /// Shows the player's own cities before the server has sent the view. Otherwise a free village would be in their
    /// place at first.
    /// </summary>
    void ShowOwnCities()
    {
        if (API.DataService.Running<CityInfoService>() is not { } cities)
            return;
        foreach (var city in cities.CityList)
            Own(city.nPosX, city.nPosY, city.strName, city.Level, SortOf(city));
        foreach (var city in cities.ExtraCityList)
            Own(city.PosX, city.PosY, city.CityName, city.Level, eCitySort.FuShuCity);
    }

    static eCitySort SortOf(City city) => city.nMainCity ? eCitySort.MainCity : eCitySort.SubCity;

    void OnCityRecordChange(ObjectEvent e)
    {
        if (e.data?.GetObject(1) is City city && Concerns(e.data, city.nPosX, city.nPosY))
            Own(city.nPosX, city.nPosY, city.strName, city.Level, SortOf(city));
    }

    void OnExtraCityRecordChange(ObjectEvent e)
    {
        if (e.data?.GetObject(1) is not ExtraCity city || !Concerns(e.data, city.PosX, city.PosY))
            return;
        var build = Own(city.PosX, city.PosY, city.CityName, city.Level, eCitySort.FuShuCity);
        build.lAbandonTime = city.Abandon;
    }

    bool Concerns(VarStore change, int x, int y)
    {
        Helper.worldTileCache.RequestTileDedailInfo(x, y);
        return (RecordMode)change.GetInt(0) is RecordMode.ADD or RecordMode.UPDATE && mWorldCity is not null;
    }

    /// <summary>Updates the map's data about one of the player's cities from their records.</summary>
    WorldBuildInfo Own(int x, int y, string name, int level, eCitySort sort)
    {
        var role = API.Role;
        if (Map.WorldBuild.StandingAt(x, y) is not { } build)
        {
            var type = Map.GetArea(x, y)?.type is { } kind and >= AreaType.C_0 and <= AreaType.C_4
                ? (CityType)kind
                : CityType.CONF_CITY_TYPE_C_0;
            build = Map.WorldBuild.AddBuildInfo(
                MathTools.SpellInt((ushort)x, (ushort)y),
                type,
                name,
                role.GuildName,
                level,
                role.UniqueId,
                role.GuildShort
            );
            build.Style = role.OuterCityStyle;
        }
        else if (build.Name == name)
            return build;
        build.Name = build.NativeName = build.Called = name;
        build.CitySort = sort;
        build.PlayerName = role.Name;
        build.PlayerUID = role.UniqueId;
        build.AllianceName = role.GuildName;
        build.AllianceShort = role.GuildShort;
        mWorldCity?.RefreshBuild(build);
        API.CommonUI.UpdateTileName();
        return build;
    }

    void OnGuildNameChange()
    {
        if (
            mWorldCity is null
            || Map.WorldBuild.GetBuildInfo(API.Role.MainCityPos.x, API.Role.MainCityPos.y) is not { } build
        )
            return;
        (build.AllianceName, build.AllianceShort) = (API.Role.GuildName, API.Role.GuildShort);
        API.CommonUI.UpdateTileName();
    }

    // ---------- other buildings

    /// <summary>Does nothing, because these buildings arrive together with the tiles.</summary>
    void OnUpdateOtherPersonalBuild(ObjectEvent e) { }

    void OnReceiveSingularityInfo(ObjectEvent e)
    {
        if (
            mWorldCity is null
            || e.data?.GetCount() is not > 0
            || e.data.GetObject(0) is not SingularityDataService.SingularityInfo info
        )
            return;
        if (Map.WorldBuild.GetBuildInfo(info.x, info.y) is not { } build)
            return;
        build.lStudyFinishTime = info.finishTimeStamp;
        build.nCurStudyArmyCount = info.curPeople;
        build.nMaxStudyArmyCount = info.maxPeople;
        build.nCurBuildPercent = (float)info.studyPercent / Percent;
        API.CommonUI.InsertTileNameCoord(build.Coord);
    }

    /// <summary>Updates the texts at these places, which show the work there and how long it still takes.</summary>
    public static void RefreshWorldSceneItem(IEnumerable<uint> normalTileCoordList)
    {
        foreach (var coord in normalTileCoordList)
            if (Map.WorldTile.GetTileInfo(coord) is not null)
                API.CommonUI.InsertTileNameCoord(coord);
    }

    // ---------- armies that stand on tiles

    void OnUpdateArmyOnGridHandler(VarStore? varStore)
    {
        OnUpdateArmyOnGrid((VarStore?)null);
        // Update the armies too, because they may have arrived before the building that hides them.
        mWorldMarch?.ShowStanding();
    }

    void OnUpdateArmyOnGrid(ObjectEvent e) => OnUpdateArmyOnGrid(e.data);

    /// <param name="change">A march that has left its tile, or null.</param>
    void OnUpdateArmyOnGrid(VarStore? change)
    {
        if (API.DataService.Get<MarchingRecordService>() is not { } marches)
            return;
        var armies = Map.mAllArmiesCountDic;
        var positions = API.DataService.Get<ArmyPosRecordService>();
        armies.Clear();
        foreach (var (march, mode) in marches.MarchRecordList)
        {
            if (march is null || mode is RecordMode.REMOVE or RecordMode.CLEAR)
                continue;
            if (march.subMarchState != SubMarchState.PURPOSE_SUB_TYPE_STAY || march.armyStateOnGrid == 0)
                continue;
            var army = positions?.GetAllArmyPosInfoInclude(march.uniqueId);
            if (army is not null)
                army.lFromTime = march.endTime;
            On(march.EndCoord).Add(army ?? new ArmyPosBase(march));
        }
        // Add the tile that an army has left as well, so that its text is updated.
        if (
            change?.GetCount() > 1
            && (RecordMode)change.GetInt(0) == RecordMode.REMOVE
            && change.GetObject(1) is MarchInfo gone
        )
            On(gone.EndCoord);
        foreach (var army in positions?.All ?? [])
        {
            if (army.State <= ArmyStateOnGrid.GRID_STATUS_NULL)
                continue;
            var there = On(army.Coord);
            if (!there.Exists(other => other.strArmyUID == army.strArmyUID))
                there.Add(army);
        }
        RefreshWorldSceneItem(armies.Keys);
        API.CommonUI.UpdateTileName();

        List<ArmyPosBase> On(uint coord) => armies.TryGetValue(coord, out var there) ? there : armies[coord] = [];
    }
}
