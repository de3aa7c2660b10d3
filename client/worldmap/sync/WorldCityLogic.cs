namespace Ordovan.GameLogic.Scene.World;

/// <summary>Shows on the map what the server says of tiles and buildings.</summary>
public sealed class WorldCityLogic
{
    /// <summary>Instead of a level, for a building that still rises. Pictures know no higher one.</summary>
    public const int Site = 31;
    const string AvoidWar = "AvoidWar", Fire = "Fire", Build = "Build";

    readonly TileMap mTileMap;

    public WorldCityLogic(TileMap tileMap)
    {
        mTileMap = tileMap;
        Tile.resVisibleCallback += ShowResCallBack;
    }

    public RegionStyleSerializer? styleSerializer => API.Serial.GetSerializer<RegionStyleSerializer>();

    static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>A treasure's tile that comes into sight again still shows the treasure: its record says so.</summary>
    void ShowResCallBack(int resType, int resLevel, Tile tile) { }

    public void Clear() => Tile.resVisibleCallback -= ShowResCallBack;

    public void RefreshTile(TileInfo? tileInfo)
    {
        if (tileInfo is null) return;
        API.CommonUI.InsertTileNameCoord(tileInfo.Coord);
        API.SceneService.Get<WorldSceneService>()?.mWorldMarch?.TryCreateDrawState(tileInfo.CoolArmyCount, tileInfo.Coord);
        tileInfo.ReplaceResWithSmallTreasure();
        if (Map.GetTileByDataCoord(tileInfo.ServerX, tileInfo.ServerY) is { Visible: true } tile) MapCity.ShowLand(tile);
        Map.SetTileMapAdscrip(tileInfo);
    }

    public void RefreshBuild(WorldBuildInfo? buildInfo)
    {
        if (buildInfo is null) return;
        var singularity = buildInfo.CityType == CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY;
        if (singularity && API.DataService.Get<SingularityDataService>()?.GetSingularityInfo(buildInfo.ServerX, buildInfo.ServerY) is { } info)
        {
            buildInfo.nCurStudyArmyCount = info.curPeople;
            buildInfo.nMaxStudyArmyCount = info.maxPeople;
            buildInfo.lStudyFinishTime = info.finishTimeStamp;
            buildInfo.nCurBuildPercent = info.studyPercent;
        }
        // What strangers build is their own business.
        if (!singularity && (buildInfo.AllianceName.Length == 0 || buildInfo.AllianceName != API.Role.GuildName) && buildInfo.PlayerName != API.Role.Name)
        {
            buildInfo.UpgradeTime = buildInfo.lAbandonTime = buildInfo.lBuildFinishTime = 0;
            buildInfo.nMaxBuildArmyCount = buildInfo.nCurBuildArmyCount = 0;
        }
        TryCreateCity(buildInfo, LevelOf(buildInfo));
        TryRefreshBuildAvoidWar(buildInfo);
        TryRefreshLowDurationEffect(buildInfo);
        if (buildInfo.isAllianceFort() || buildInfo.isPersonalBuild()) TryCreateFortBuildEffect(buildInfo);
        Map.SetTileMapAdscrip(buildInfo);
    }

    /// <summary>Players' cities, and buildings whose levels look different, show how far they have grown.</summary>
    static int LevelOf(WorldBuildInfo build)
    {
        if (build.CitySort is WorldBuildInfo.eCitySort.MainCity or WorldBuildInfo.eCitySort.SubCity or WorldBuildInfo.eCitySort.FuShuCity) return build.Level;
        if (API.Serial.GetXmlSerializer<DPersonalBuildInfoSer>()?.GetBuildConfig((int)build.CityType) is not { } kind)
            return build.isAllianceFort() && build.Level == 0 ? Site : 1;
        return build.Level == 0 ? Site : kind.SameImg ? 1 : build.Level;
    }

    /// <summary>A building comes into sight again. Meanwhile its owner may have chosen another look.</summary>
    public void ShowAgain(WorldBuildInfo build)
    {
        const int freshSeconds = 6;
        var playersCity = build.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_C_4 && build.PlayerUID.Length > 0;
        var old = GameTime.GetServerTimestamp - build.lUpdateTimeStamp >= freshSeconds;
        if (playersCity && old && API.DataService.Get<WorldRegionService>()?.StyleOf(build.PlayerUID) is { } chosen) build.Style = chosen;
        RefreshBuild(build);
    }

    public bool TryCreateCity(WorldBuildInfo? build, int level)
    {
        if (build is null) return false;
        var style = build.CityType == CityType.CONF_CITY_TYPE_ISLAND ? -1 : build.Style;
        WorldMapManager.CreatCity(build.ServerX, build.ServerY, (int)build.CityType, build.nSubType, build.MapBuildType, level, -1, style);
        API.CommonUI.InsertTileNameCoord(build.Coord);
        return true;
    }

    // ---------- effects

    public void TryRefreshBuildAvoidWar(WorldBuildInfo build)
    {
        var remaining = build.AvoidWarTime - GameTime.GetServerTimestamp;
        if (remaining <= 0) TryRemoveBuildAvoidWar(build);
        else if (Map.GetEffect<BuildAvoidWarEffect>(AvoidWar + build.Coord) is { } shield) shield.ResetTime(remaining);
        else Add(new BuildAvoidWarEffect(AvoidWar + build.Coord, (int)remaining), build);
    }

    public void TryRefreshLowDurationEffect(WorldBuildInfo build)
    {
        const float small = 0.75f;
        if (!build.bShowLowDurationEffect) TryRemoveOnFire(build);
        else if (Map.GetEffect<BuildOnFireEffect>(Fire + build.Coord) is null)
            Add(new BuildOnFireEffect(Fire + build.Coord, WorldBuildInfo.OnOneTile(build.CityType) ? new(small, small, 1) : Vector3.One), build);
    }

    /// <summary>The armies at work on a building.</summary>
    public void TryCreateFortBuildEffect(WorldBuildInfo build)
    {
        var (id, armies) = (Build + build.Coord, build.nCurBuildArmyCount);
        if (Map.GetEffect<BuildingSite>(id) is { } site)
        {
            if (armies > 0) site.ResetEffect(armies);
            else Map.RemoveEffect(site);
        }
        else if (armies > 0)
        {
            if (build.isPersonalBuild()) Add(new PersonalBuildEffect(id, (int)build.CityType, build.Level + 1, armies), build);
            else Add(new BuildEffect(id, (int)build.CityType, armies), build);
        }
    }

    public void TryRemoveBuildAvoidWar(WorldBuildInfo build) => Map.RemoveEffect<BuildAvoidWarEffect>(AvoidWar + build.Coord);
    public void TryRemoveOnFire(WorldBuildInfo build) => TryRemoveOnFire(build.Coord);
    public void TryRemoveOnFire(uint coord) => Map.RemoveEffect<BuildOnFireEffect>(Fire + coord);

    void Add(DynamicEffect effect, WorldBuildInfo build)
    {
        Map.AddEffect(effect);
        effect.SetLocalPosition(mTileMap.GetUIPosByData(build.ServerX, build.ServerY));
    }

    // ---------- a building goes

    public void RemoveAllianceFort(int x, int y)
    {
        FreeTiles(x, y);
        if (Map.WorldBuild.GetBuildInfo(x, y) is not { } build)
        {
            LogHelper.Log("WorldBuildInfo is NULL at WorldSceneService.DeleteFort()");
            return;
        }
        Remove(build);
    }

    public void RemovePersonalBuild(WorldBuildInfo? buildInfo)
    {
        if (buildInfo is null) return;
        FreeTiles(buildInfo.ServerX, buildInfo.ServerY);
        Remove(buildInfo);
    }

    void Remove(WorldBuildInfo build)
    {
        Map.RemoveEffect<BuildingSite>(Build + build.Coord);
        TryRemoveBuildAvoidWar(build);
        Map.WorldBuild.RemoveBuildInfo(build.Coord);
        WorldMapManager.DeleteBuild(build.ServerX, build.ServerY, build.MapBuildType);
    }

    /// <summary>Those that another building has taken over meanwhile stay its own.</summary>
    void FreeTiles(int middleX, int middleY)
    {
        var fallen = MathTools.SpellInt((ushort)middleX, (ushort)middleY);
        TryRemoveOnFire(fallen);
        for (var x = middleX - 1; x <= middleX + 1; x++)
            for (var y = middleY - 1; y <= middleY + 1; y++)
            {
                if (Map.WorldTile.GetTileInfo(x, y) is { } tile)
                {
                    if (tile.BuildId > 0 && tile.BuildId != fallen) continue;
                    (tile.CityType, tile.BuildId) = (CityType.CONF_CITY_TYPE_BLOCK, 0);
                }
                mTileMap.GetTileCoordByData(x, y, out var tileX, out var tileY);
                Tile.Uncover(tileX, tileY);
            }
    }
}
