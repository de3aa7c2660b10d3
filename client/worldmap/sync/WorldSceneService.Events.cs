using static Ordovan.GameLogic.Scene.World.WorldBuildInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>Keeps the map in step with what happens elsewhere in the game.</summary>
public sealed partial class WorldSceneService
{
    /// <summary>What the server said of a city holds at first; later its owner may have chosen another look.</summary>
    const int StyleSeconds = 6;
    const int NoStyleKnown = int.MaxValue;

    /// <summary>What the camera follows once it has arrived.</summary>
    Transform? transform;

    // ---------- where to look

    void OnWorldMapGotoPosHandler(ObjectEvent e)
    {
        const int showPanel = 2;
        if (e.data is { } to) Map.OnWorldMapGotoPos(to.GetInt(0), to.GetInt(1), true, to.GetCount() > showPanel && to.GetBool(showPanel));
    }

    void OnWorldMapGotoMainCityHandler(ObjectEvent e)
    {
        if (e.data is { } to) Map.OnWorldMapGotoPos(to.GetInt(0), to.GetInt(1), true, false);
    }

    void OnMarchGotoPosHandler(ObjectEvent e)
    {
        if (e.data?.GetObject(0) is ArmyPosCellData army) Map.OnWorldMapGotoPos(army.Source.nPosX, army.Source.nPosY, true, false);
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
            Map.OnWorldMapGotoPos(x, y, true, false);
        }
    }

    void OnJumpEndByGoto(int dataX, int dataY)
    {
        Map.TileMap!.onJumpEnd -= OnJumpEndByGoto;
        if (transform?.Owner.Alive == true) Map.Follow(transform);
    }

    // ---------- the player's own cities

    void OnCityRecordChange(ObjectEvent e)
    {
        if (e.data?.GetObject(1) is City city && FindCity(e.data, city.nPosX, city.nPosY, city.strName, city.Level, eCitySort.SubCity) is { } build && build.Name != city.strName)
            Rename(build, city.strName, city.nMainCity ? eCitySort.MainCity : eCitySort.SubCity);
    }

    void OnExtraCityRecordChange(ObjectEvent e)
    {
        if (e.data?.GetObject(1) is not ExtraCity city || FindCity(e.data, city.PosX, city.PosY, city.CityName, city.Level, eCitySort.FuShuCity) is not { } build || build.Name == city.CityName) return;
        build.lAbandonTime = city.Abandon;
        Rename(build, city.CityName, eCitySort.FuShuCity);
    }

    WorldBuildInfo? FindCity(VarStore change, int x, int y, string name, int level, eCitySort sort)
    {
        Helper.worldTileCache.RequestTileDedailInfo(x, y);
        if ((RecordMode)change.GetInt(0) is not (RecordMode.ADD or RecordMode.UPDATE) || mWorldCity is null) return null;
        if (Map.WorldBuild.GetBuildInfo(x, y) is { } known) return known;
        var role = API.Role;
        var build = Map.WorldBuild.AddBuildInfo(MathTools.SpellInt((ushort)x, (ushort)y), CityType.CONF_CITY_TYPE_C_0, name, role.GuildName, level, role.UniqueId, role.GuildShort);
        (build.CitySort, build.Style, build.PlayerName) = (sort, role.OuterCityStyle, role.Name);
        return build;
    }

    void Rename(WorldBuildInfo build, string name, eCitySort sort)
    {
        var role = API.Role;
        (build.Name, build.NativeName, build.CitySort) = (name, name, sort);
        (build.PlayerName, build.PlayerUID, build.AllianceName, build.AllianceShort) = (role.Name, role.UniqueId, role.GuildName, role.GuildShort);
        mWorldCity?.RefreshBuild(build);
        API.CommonUI.UpdateTileName();
    }

    void OnGuildNameChange()
    {
        if (mWorldCity is null || Map.WorldBuild.GetBuildInfo(API.Role.MainCityPos.x, API.Role.MainCityPos.y) is not { } build) return;
        (build.AllianceName, build.AllianceShort) = (API.Role.GuildName, API.Role.GuildShort);
        API.CommonUI.UpdateTileName();
    }

    // ---------- other buildings

    void OnSelfPersonalRecordChange(RecordMode mode, Record<PersonalBuildRecordData> record, PersonalBuildRecordData? item, int row) => API.CommonUI.UpdateTileName();

    /// <summary>They come with the tiles.</summary>
    void OnUpdateOtherPersonalBuild(ObjectEvent e) { }

    void OnReceiveSingularityInfo(ObjectEvent e)
    {
        if (mWorldCity is null || e.data?.GetCount() is not > 0 || e.data.GetObject(0) is not SingularityDataService.SingularityInfo info) return;
        if (Map.WorldBuild.GetBuildInfo(info.x, info.y) is not { } build) return;
        (build.lStudyFinishTime, build.nCurStudyArmyCount, build.nMaxStudyArmyCount) = (info.finishTimeStamp, info.curPeople, info.maxPeople);
        build.nCurBuildPercent = (float)info.studyPercent / Percent;
    }

    // ---------- armies that stand on tiles

    void OnUpdateArmyOnGridHandler(VarStore? varStore) => OnUpdateArmyOnGrid((VarStore?)null);
    void OnUpdateArmyOnGrid(ObjectEvent e) => OnUpdateArmyOnGrid(e.data);

    /// <param name="change">A march that has left its tile.</param>
    void OnUpdateArmyOnGrid(VarStore? change)
    {
        if (API.DataService.Get<MarchingRecordService>() is not { } marches) return;
        var armies = Map.mAllArmiesCountDic;
        var positions = API.DataService.Get<ArmyPosRecordService>();
        armies.Clear();
        foreach (var (march, mode) in marches.MarchRecordList)
        {
            if (march is null || mode is RecordMode.REMOVE or RecordMode.CLEAR || march.subMarchState != SubMarchState.PURPOSE_SUB_TYPE_STAY || march.armyStateOnGrid == 0) continue;
            var army = positions?.GetAllArmyPosInfoInclude(march.uniqueId);
            if (army is not null) army.lFromTime = march.endTime;
            On(march.EndCoord).Add(army ?? new ArmyPosBase(march));
        }
        // The tile's name is written anew, too.
        if (change?.GetCount() > 1 && (RecordMode)change.GetInt(0) == RecordMode.REMOVE && change.GetObject(1) is MarchInfo gone) On(gone.EndCoord);
        foreach (var army in positions?.ArmyDatas ?? [])
            if (army.State is ArmyStateOnGrid.GRID_STATUS_DEFEND or ArmyStateOnGrid.GRID_STATUS_SEC_DEFEND && !On(army.Coord).Exists(other => other.strArmyUID == army.strArmyUID)) On(army.Coord).Add(army);
        foreach (var coord in armies.Keys)
            if (Map.WorldTile.GetTileInfo(coord) is not null) API.CommonUI.InsertTileNameCoord(coord);
        API.CommonUI.UpdateTileName();

        List<ArmyPosBase> On(uint coord) => armies.TryGetValue(coord, out var there) ? there : armies[coord] = [];
    }

    // ---------- tiles that come into sight

    void OnTileAllocateHandler(LaunchObjectEvent e)
    {
        if (e.data?.GetObject(0) is not Tile tile || API.DataService.Get<WorldRegionService>() is not { } regions) return;
        var (x, y) = (tile.dataX, tile.dataY);
        if (Map.WorldBuild.GetBuildInfo(x, y) is { } build)
        {
            if ((build.ServerX, build.ServerY) != (x, y)) return;
            if (build.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_C_4 && GameTime.GetServerTimestamp - build.lUpdateTimeStamp >= StyleSeconds
                && regions.GetCityStyleByCityPos(x, y) is not NoStyleKnown and var chosen) build.Style = chosen;
            mWorldCity?.RefreshBuild(build);
        }
        else if (mAllCityArea.TryGetValue(new(x, y), out var kind))
        {
            if (regions.GetCityStyleByCityPos(x, y) is var style && style == NoStyleKnown) return;
            var city = Map.WorldBuild.AddBuildInfo(MathTools.SpellInt((ushort)x, (ushort)y), (CityType)kind, "", "", 1, "", "");
            city.Style = style;
            mWorldCity?.RefreshBuild(city);
        }
        else if (Map.WorldTile.GetTileInfo(x, y) is { CityType: CityType.CONF_CITY_TYPE_BLOCK } known && (known.Adscription != TileAds.GRID_BELONG_NULL || known.bTreasureBox())) mWorldCity?.RefreshTile(known);
    }
}
