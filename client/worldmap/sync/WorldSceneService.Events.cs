namespace Ordovan.GameLogic.Service;

// The updates of the map after events elsewhere in the game.
public sealed partial class WorldSceneService
{
    /// <summary>The marching army that the player has last chosen to follow.</summary>
    Transform? transform;

    // ---------- camera

    /// <summary>Shows the city whose x and y the main screen's list of cities sends.</summary>
    static void OnWorldMapGotoMainCityHandler(int x, int y) => Map.MoveTo(x, y, openCard: false);

    /// <summary>Shows an army that the player has chosen on the main screen, or follows it if it marches.</summary>
    void OnMarchGotoPosHandler(MainLeftArmyCellData chosen)
    {
        if (chosen is ArmyPosCellData army)
            Map.MoveTo(army.Source.nPosX, army.Source.nPosY, openCard: false);
        else if (chosen is MarchCellData { Source.follow: { Alive: true } follow })
        {
            transform = follow.Transform;
            if (!Map.NeedJump(transform.Position))
            {
                Map.Follow(transform);
                return;
            }
            Map.GetDataPosByWorldPos(transform.Position, out var x, out var y);
            Map.TileMap!.onJumpEnd += OnJumpEndByGoto;
            Map.MoveTo(x, y, openCard: false);
        }
    }

    /// <summary>Follows the chosen army when the camera has arrived at it.</summary>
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
        foreach (var city in cities.All)
            UpdateOwnCity(city);
    }

    void OnCityRecordChange(RecordMode change, IOwnCity? city)
    {
        if (city is null)
            return;
        Helper.worldTileCache.RequestTileDedailInfo(city.Position.x, city.Position.y);
        if (mWorldCity is not null && change is RecordMode.ADD or RecordMode.UPDATE)
            UpdateOwnCity(city).lAbandonTime = city.Abandon;
    }

    /// <summary>
    /// Updates the map's building for one of the player's cities, and creates it if there is none yet.
    /// </summary>
    WorldBuildInfo UpdateOwnCity(IOwnCity city)
    {
        var role = API.Role;
        var (x, y) = city.Position;
        if (Map.WorldBuild.FindBuildingByMiddle(x, y) is not { } build)
        {
            var type = Map.GetArea(x, y)?.type is { } areaType and >= AreaType.C_0 and <= AreaType.C_4
                ? (CityType)areaType
                : CityType.CONF_CITY_TYPE_C_0;
            build = Map.WorldBuild.AddBuildInfo(
                PackedTile.Pack(x, y),
                type,
                city.Name,
                role.GuildName,
                city.Level,
                role.UniqueId,
                role.GuildShort
            );
            build.Style = role.OuterCityStyle;
        }
        // An existing building only needs a changed name, because everything else arrives with the server's tiles.
        else if (build.Name == city.Name)
            return build;
        build.Name = build.NativeName = build.TranslatableName = city.Name;
        build.CitySort = city.Sort;
        build.PlayerName = role.Name;
        build.PlayerUID = role.UniqueId;
        build.AllianceName = role.GuildName;
        build.AllianceShort = role.GuildShort;
        mWorldCity?.RefreshBuild(build);
        API.CommonUI.UpdateCountdowns();
        return build;
    }

    void OnGuildNameChange()
    {
        var mainCity = API.Role.MainCityPos;
        if (mWorldCity is null || Map.WorldBuild.GetBuildInfo(mainCity.x, mainCity.y) is not { } build)
            return;
        build.AllianceName = API.Role.GuildName;
        build.AllianceShort = API.Role.GuildShort;
        API.CommonUI.UpdateCountdowns();
    }

    // ---------- other buildings

    /// <summary>Updates the progress of the explorers who study a singularity.</summary>
    void OnReceiveSingularityInfo(SingularityDataService.SingularityInfo info)
    {
        if (mWorldCity is null || Map.WorldBuild.GetBuildInfo(info.x, info.y) is not { } build)
            return;
        build.SetStudy(info);
        API.CommonUI.ShowCountdowns(build.Coord);
    }

    /// <summary>Updates the countdowns on the given tiles.</summary>
    public static void ShowCountdowns(IEnumerable<uint> normalTileCoordList)
    {
        foreach (var coord in normalTileCoordList)
            if (Map.WorldTile.GetTileInfo(coord) is not null)
                API.CommonUI.ShowCountdowns(coord);
    }

    // ---------- armies that stand on tiles

    void OnUpdateArmyOnGridHandler(VarStore? varStore)
    {
        UpdateArmiesOnTiles(removedMarch: null);
        // Update the armies too, because they may have arrived before the building that hides them.
        mWorldMarch?.ShowStanding();
    }

    /// <summary>Updates the armies on the tiles after an army has changed.</summary>
    /// <param name="army">The <see cref="MarchInfo"/> or <see cref="ArmyPosBase"/> that has changed.</param>
    void OnUpdateArmyOnGrid(RecordMode change, object? army) =>
        UpdateArmiesOnTiles(change == RecordMode.REMOVE ? army as MarchInfo : null);

    /// <summary>Collects the armies that stand on each tile, and updates the texts of these tiles.</summary>
    /// <param name="removedMarch">A march that has left its tile, or null.</param>
    void UpdateArmiesOnTiles(MarchInfo? removedMarch)
    {
        if (API.DataService.Running<MarchingRecordService>() is not { } marches)
            return;
        var armiesByTile = Map.mAllArmiesCountDic;
        var positions = API.DataService.Running<ArmyPosRecordService>();
        armiesByTile.Clear();
        foreach (var (march, mode) in marches.MarchRecordList)
        {
            if (march is null || mode is RecordMode.REMOVE or RecordMode.CLEAR)
                continue;
            if (
                march.subMarchState != SubMarchState.PURPOSE_SUB_TYPE_STAY
                || march.armyStateOnGrid == ArmyStateOnGrid.GRID_STATUS_NULL
            )
                continue;
            var army = positions?.GetAllArmyPosInfoInclude(march.uniqueId);
            if (army is not null)
                army.lFromTime = march.endTime;
            GetArmiesAt(march.EndCoord).Add(army ?? new ArmyPosBase(march));
        }
        // Add the tile that an army has left as well, so that its text is updated.
        if (removedMarch is not null)
            GetArmiesAt(removedMarch.EndCoord);
        foreach (var army in positions?.All ?? [])
        {
            if (army.State <= ArmyStateOnGrid.GRID_STATUS_NULL)
                continue;
            var armies = GetArmiesAt(army.Coord);
            if (!armies.Exists(other => other.strArmyUID == army.strArmyUID))
                armies.Add(army);
        }
        ShowCountdowns(armiesByTile.Keys);
        API.CommonUI.UpdateCountdowns();

        List<ArmyPosBase> GetArmiesAt(uint coord) =>
            armiesByTile.TryGetValue(coord, out var armies) ? armies : armiesByTile[coord] = [];
    }
}
