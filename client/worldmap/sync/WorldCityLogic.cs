namespace Ordovan.GameLogic.Scene.World;

/// <summary>The display of tiles and buildings that the server has sent.</summary>
public sealed partial class WorldCityLogic(TileMap tileMap)
{
    /// <summary>The level that stands for a building site. It is the highest that a picture can have.</summary>
    public const int SiteLevel = 31;

    const string AvoidWar = "AvoidWar";
    const string Fire = "Fire";
    const string Build = "Build";

    static WorldMapManager Map => WorldMapManager.Instance;

    public void RefreshTile(TileInfo? tileInfo)
    {
        if (tileInfo is null)
            return;
        API.CommonUI.ShowCountdowns(tileInfo.Coord);
        API.SceneService.Running<WorldSceneService>()
            ?.mWorldMarch?.TryCreateDrawState(tileInfo.CoolArmyCount, tileInfo.Coord);
        tileInfo.ReplaceResWithSmallTreasure();
        if (Map.GetTileByDataCoord(tileInfo.ServerX, tileInfo.ServerY) is { Visible: true } tile)
            MapCity.ShowLand(tile);
        Map.ShowMark(tileInfo);
    }

    public void RefreshBuild(WorldBuildInfo? buildInfo)
    {
        if (buildInfo is null)
            return;
        var isSingularity = buildInfo.CityType == CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY;
        if (
            isSingularity
            && API
                .DataService.Running<SingularityDataService>()
                ?.GetSingularityInfo(buildInfo.ServerX, buildInfo.ServerY)
                is { } info
        )
            buildInfo.SetStudy(info);
        // Hide the progress of buildings that belong neither to the player nor to their alliance.
        if (
            !isSingularity
            && (buildInfo.AllianceName.Length == 0 || buildInfo.AllianceName != API.Role.GuildName)
            && buildInfo.PlayerName != API.Role.Name
        )
        {
            buildInfo.UpgradeTime = buildInfo.lAbandonTime = buildInfo.lBuildFinishTime = 0;
            buildInfo.nMaxBuildArmyCount = buildInfo.nCurBuildArmyCount = 0;
        }
        TryCreateCity(buildInfo, GetDrawnLevel(buildInfo));
        TryRefreshBuildAvoidWar(buildInfo);
        TryRefreshLowDurationEffect(buildInfo);
        if (buildInfo.isAllianceFort() || buildInfo.isPersonalBuild())
            TryCreateFortBuildEffect(buildInfo);
        Map.AssignTiles(buildInfo);
    }

    /// <summary>
    /// Returns the level to draw. It is the real one only for players' cities, and for buildings that look different at
    /// each level.
    /// </summary>
    static int GetDrawnLevel(WorldBuildInfo build)
    {
        if (build.CitySort is eCitySort.MainCity or eCitySort.SubCity or eCitySort.FuShuCity)
            return build.Level;
        if (Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig((int)build.CityType) is not { } building)
            return build.isAllianceFort() && build.Level == 0 ? SiteLevel : 1;
        if (build.Level == 0)
            return SiteLevel;
        return building.SameImg ? 1 : build.Level;
    }

    /// <summary>
    /// Shows a building that comes into view again. Its owner may have chosen another style meanwhile.
    /// </summary>
    public void ShowAgain(WorldBuildInfo build)
    {
        const int freshSeconds = 6;
        var isPlayersCity =
            build.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_C_4
            && build.PlayerUID.Length > 0;
        var isOld = GameTime.GetServerTimestamp - build.lUpdateTimeStamp >= freshSeconds;
        if (
            isPlayersCity
            && isOld
            && API.DataService.Running<WorldRegionService>()?.GetStyle(build.PlayerUID) is { } chosen
        )
            build.Style = chosen;
        RefreshBuild(build);
    }

    /// <summary>Shows a building on the map. Returns false only if there is no data about it.</summary>
    public bool TryCreateCity(WorldBuildInfo? build, int level)
    {
        if (build is null)
            return false;

        var style = build.CityType == CityType.CONF_CITY_TYPE_ISLAND ? MapCity.ProvinceStyle : build.Style;
        WorldMapManager.ShowBuilding(
            build.ServerX,
            build.ServerY,
            (int)build.CityType,
            build.nSubType,
            build.MapBuildType,
            level,
            style
        );
        API.CommonUI.ShowCountdowns(build.Coord);
        return true;
    }

    // ---------- effects

    public void TryRefreshBuildAvoidWar(WorldBuildInfo build)
    {
        var remaining = build.AvoidWarTime - GameTime.GetServerTimestamp;
        if (remaining <= 0)
            TryRemoveBuildAvoidWar(build);
        else if (Map.GetEffect<BuildAvoidWarEffect>(AvoidWar + build.Coord) is { } shield)
            shield.ResetTime(remaining);
        else
            AddEffect(new BuildAvoidWarEffect(AvoidWar + build.Coord, (int)remaining), build);
    }

    /// <summary>Shows a fire on a building whose walls are almost destroyed, or removes it.</summary>
    public void TryRefreshLowDurationEffect(WorldBuildInfo build)
    {
        const float smallScale = 0.75f;
        if (!build.bShowLowDurationEffect)
            TryRemoveOnFire(build);
        else if (Map.GetEffect<BuildOnFireEffect>(Fire + build.Coord) is null)
            AddEffect(
                new BuildOnFireEffect(
                    Fire + build.Coord,
                    WorldBuildInfo.CoversOneTile(build.CityType) ? new(smallScale, smallScale, 1) : Vector3.One
                ),
                build
            );
    }

    /// <summary>Updates the display of the armies that work on a building.</summary>
    public void TryCreateFortBuildEffect(WorldBuildInfo build)
    {
        var id = Build + build.Coord;
        var armies = build.nCurBuildArmyCount;
        if (Map.GetEffect<BuildingSite>(id) is { } site)
        {
            if (armies > 0)
                site.ResetEffect(armies);
            else
                Map.RemoveEffect(site);
        }
        else if (armies > 0)
        {
            if (build.isPersonalBuild())
                AddEffect(new PersonalBuildEffect(id, (int)build.CityType, build.Level + 1, armies), build);
            else
                AddEffect(new BuildEffect(id, (int)build.CityType, armies), build);
        }
    }

    /// <summary>Removes the shield that shows that a building is protected.</summary>
    public void TryRemoveBuildAvoidWar(WorldBuildInfo build) =>
        Map.RemoveEffect<BuildAvoidWarEffect>(AvoidWar + build.Coord);

    public void TryRemoveOnFire(WorldBuildInfo build) => TryRemoveOnFire(build.Coord);

    public void TryRemoveOnFire(uint coord) => Map.RemoveEffect<BuildOnFireEffect>(Fire + coord);

    void AddEffect(DynamicEffect effect, WorldBuildInfo build)
    {
        Map.AddEffect(effect);
        effect.SetLocalPosition(tileMap.GetUIPosByData(build.ServerX, build.ServerY));
    }

    // ---------- removal of buildings

    /// <summary>Removes a building of any kind from the map, not only a fort.</summary>
    public void RemoveAllianceFort(int x, int y)
    {
        FreeTiles(x, y);
        if (Map.WorldBuild.GetBuildInfo(x, y) is not { } build)
        {
            LogHelper.Log("WorldBuildInfo is NULL at WorldSceneService.DeleteFort()");
            return;
        }
        RemoveBuild(build);
    }

    void RemoveBuild(WorldBuildInfo build)
    {
        Map.RemoveEffect<BuildingSite>(Build + build.Coord);
        TryRemoveBuildAvoidWar(build);
        Map.WorldBuild.RemoveBuildInfo(build.Coord);
        WorldMapManager.RemoveBuilding(build.ServerX, build.ServerY);
    }

    /// <summary>Frees the tiles of a removed building, except those that already belong to another one.</summary>
    void FreeTiles(int middleX, int middleY)
    {
        var removedCoord = PackedTile.Pack(middleX, middleY);
        TryRemoveOnFire(removedCoord);
        for (var x = middleX - 1; x <= middleX + 1; x++)
        for (var y = middleY - 1; y <= middleY + 1; y++)
        {
            if (Map.WorldTile.GetTileInfo(x, y) is { } tile)
            {
                if (tile.BuildId > 0 && tile.BuildId != removedCoord)
                    continue;
                tile.CityType = CityType.CONF_CITY_TYPE_BLOCK;
                tile.BuildId = 0;
            }
            tileMap.GetTileCoordByData(x, y, out var tileX, out var tileY);
            Tile.ShowResourceAgain(tileX, tileY);
        }
    }
}
