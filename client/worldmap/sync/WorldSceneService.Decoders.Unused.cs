/*
 * Reads map data by position from a VarStore: each Get call without an index moves Position on, so
 * the order of these calls is the format itself. OnRecivedGrids and OnRecivedCities start at p,
 * store and draw each entry, and write the new position back to p for the next reader. DeleteBuild
 * compares the remembered cities with a new dictionary, removes distant ones and then remembers
 * the new dictionary. ClearAllBuild empties that memory and the two lists of personal buildings.
 */
using static Ordovan.GameLogic.Scene.World.WorldBuildInfo;

namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet. They read tiles, cities and armies in older formats, and update the map with them.
public sealed partial class WorldSceneService
{
    /// <summary>
    /// Measured in data coordinates from Map.CurDataCoord. A city at exactly 80 is kept.
    /// </summary>
    const int KeptDistance = 80;

    /// <summary>
    /// DeleteBuild replaces this dictionary as a whole, so it can't be readonly like the two below.
    /// </summary>
    Dictionary<uint, WorldBuildInfo> mSaveCitynormalTileCoordList = [];
    readonly Dictionary<uint, WorldBuildInfo> mSaveSelfPersonalList = [];
    readonly Dictionary<uint, WorldBuildInfo> mSaveOtherPersonalList = [];

    /// <param name="p">The index of the first value. Afterwards that of the value behind the last one.</param>
    public void OnRecivedGrids(ref int p, VarStore args)
    {
        // When this returns early, p stays where it was and none of the tiles are read.
        if (!IsReady(nameof(OnRecivedGrids)))
            return;
        args.Position = p;
        // The announced number is capped by the number of values in the store, which bounds the
        // passes if it is far too large. Zero or less reads no tile.
        for (var remaining = Math.Min(args.GetInt(), args.GetCount()); remaining > 0; remaining--)
        {
            var head = args.GetInt();
            var level = args.GetInt();
            var coord = (uint)args.GetInt();
            var boat = args.GetInt();
            var march = args.GetInt();
            var player = args.GetWideStr();
            // Steps over two values that are not used here. Without this, each later field would
            // get the value of another one.
            args.Position += 2;
            var tile = Map.WorldTile.AddTileInfo(head, coord);
            tile.SmallTreasureLevel = level;
            tile.BoatStyle = boat;
            tile.MarchStyle = march;
            tile.PlayerName = player;
            tile.CoolArmyCount = args.GetInt();
            tile.ProtectedUntil = args.GetInt64();
            tile.OccupiedSumTime = args.GetInt64();
            tile.AbandonTime = args.GetInt64();
            tile.AllianceName = args.GetWideStr();
            tile.AllianceShort = args.GetWideStr();
            // RefreshTile passes on CoolArmyCount, so the tile is drawn only when its fields are
            // filled in.
            mWorldCity?.RefreshTile(tile);
        }
        p = args.Position;
        Map.SetSelectedTileMapAdscrip();
        // Runs once after the loop, since it goes through all armies. No march has left a tile
        // here, hence null.
        UpdateArmiesOnTiles(removedMarch: null);
    }

    /// <summary>
    /// Reads by index and leaves args.Position alone. The three values are consumed even if the
    /// tile is unknown, so p is right for the next reader, and the details are refreshed in that
    /// case too.
    /// </summary>
    public void OnReciveTileRefresh(ref int p, VarStore args)
    {
        var x = args.GetInt(p++);
        var y = args.GetInt(p++);
        var relation = args.GetInt(p++);
        RefreshDetails(PackedTile.Pack(x, y));
        if (Map.WorldTile.GetTileInfo(x, y) is not { } tile)
            return;
        tile.SetAdscription(relation);
        Map.SetTileMapAdscrip(tile);
    }

    /// <summary>
    /// Returns null, with p unchanged, when the scene isn't ready, and an empty dictionary when
    /// there are no cities. DeleteBuild ignores null but treats an empty dictionary as a view
    /// without cities.
    /// </summary>
    public Dictionary<uint, WorldBuildInfo>? OnRecivedCities(ref int p, VarStore args)
    {
        if (!IsReady(nameof(OnRecivedCities)))
            return null;
        var now = GameTime.GetServerTimestamp;
        var found = new Dictionary<uint, WorldBuildInfo>();
        args.Position = p;
        for (var remaining = args.GetInt(); remaining > 0 && args.Position < args.GetCount(); remaining--)
            try
            {
                var build = ReadCity(args, now);
                // If a coordinate occurs twice, the dictionary keeps the first record, but both
                // are drawn.
                found.TryAdd(build.Coord, build);
                mWorldCity?.RefreshBuild(build);
            }
            catch (Exception e)
            {
                // If drawing fails, the values of that city have already been read, so the loop
                // goes on with the next city.
                LogHelper.LogError(e);
            }
        p = args.Position;
        API.DataService.Running<WorldViewService>()?.UpdateLight();
        return found;
    }

    /// <summary>
    /// A city has 16 values, counting the two that are skipped, and then a tail that depends on its
    /// type: 6 more for an alliance fort, 2 for a city in the range C_0 to B with an alliance, 1
    /// for type S or a wonder, 2 for a great treasure, otherwise none. A wrong branch would shift
    /// all cities that follow.
    /// </summary>
    static WorldBuildInfo ReadCity(VarStore args, long now)
    {
        const int yes = 1;
        const int noProtection = 2;
        var coord = (uint)args.GetInt();
        var type = (CityType)args.GetInt();
        var name = args.GetWideStr();
        var alliance = args.GetWideStr();
        var allianceShort = args.GetWideStr();
        var player = args.GetString();
        var level = args.GetInt();
        var build = Map.WorldBuild.AddBuildInfo(coord, type, name, alliance, level, player, allianceShort);
        build.AvoidWarTime = args.GetInt64();
        args.Position += 2;
        // Sort and player name are read for forts as well, to keep the position right, but only
        // other cities store them.
        var sort = (eCitySort)args.GetInt();
        var playerName = args.GetWideStr();
        build.bShowLowDurationEffect = args.GetInt() == yes;
        // Only the value 2 means no protection. Any other, 0 included, becomes AVOID_WAR_MANUAL.
        build.AvoidState =
            args.GetInt() == noProtection ? AvoidWarState.AVOID_WAR_NULL : AvoidWarState.AVOID_WAR_MANUAL;
        build.lAbandonTime = args.GetInt64();
        build.Style = args.GetInt();
        if (build.isAllianceFort())
        {
            build.buildingState = (BuildingState)args.GetInt();
            build.Level = args.GetInt();
            // A fort sends the time left, not the moment: with now at 5000 and 300 left, the end
            // is 5300. UpgradeTime below works the same way, whereas type S and wonders store
            // theirs as read.
            build.lBuildFinishTime = now + args.GetInt();
            build.nMaxBuildArmyCount = args.GetInt();
            build.nCurBuildArmyCount = args.GetInt();
            build.UpgradeTime = now + args.GetInt64();
            return build;
        }
        build.CitySort = sort;
        build.PlayerName = playerName;
        if (type is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_B && alliance.Length > 0)
        {
            build.DeclareType = (DeclareTypeEnum)args.GetInt();
            build.lDeclareRestTime = now + args.GetInt();
        }
        else if (type == CityType.CONF_CITY_TYPE_S || build.isWonder())
            build.UpgradeTime = args.GetInt64();
        else if (type == CityType.CONF_CITY_TYPE_BIG_TREASURE)
        {
            build.bigtreasureType = args.GetInt();
            build.bigtreasureID = args.GetInt();
        }
        return build;
    }

    /// <summary>Removes the cities that are far from the view.</summary>
    /// <param name="curBuildnormalTileCoordList">The cities to keep. Others that are near enough are added.</param>
    public void DeleteBuild(Dictionary<uint, WorldBuildInfo>? curBuildnormalTileCoordList)
    {
        if (curBuildnormalTileCoordList is null)
            return;
        foreach (var (coord, build) in mSaveCitynormalTileCoordList)
        {
            // Bridges, ports and alliance forts stay on the map at any distance. They are not
            // carried over, so they are remembered further only if the new dictionary has them
            // itself.
            var crossing = build.CityType is CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT;
            if (crossing || build.isAllianceFort() || curBuildnormalTileCoordList.ContainsKey(coord))
                continue;
            if (IntVector2.Distance(Map.CurDataCoord, new(build.ServerX, build.ServerY)) <= KeptDistance)
            {
                curBuildnormalTileCoordList[coord] = build;
                continue;
            }
            WorldMapManager.RemoveBuilding(build.ServerX, build.ServerY);
            Map.WorldBuild.RemoveBuildInfo(coord);
        }
        // The caller's dictionary is taken over, not copied, so later changes to it also change
        // what is remembered here.
        mSaveCitynormalTileCoordList = curBuildnormalTileCoordList;
    }

    /// <summary>Draws the tiles of a rectangle again, except for its last row and column.</summary>
    public void RefreshTiles(
        List<uint> normalTileCoordList,
        List<uint>? buildCoordList,
        IntVector2 topLeftPos,
        IntVector2 botRightPos
    )
    {
        if (buildCoordList is null || mWorldCity is null)
            return;
        // The lower right corner is excluded: from (10, 10) to (12, 13) this draws x 10 and 11
        // with y 10 to 12, six tiles. Equal corners draw nothing.
        for (var x = topLeftPos.x; x < botRightPos.x; x++)
        for (var y = topLeftPos.y; y < botRightPos.y; y++)
        {
            var coord = PackedTile.Pack(x, y);
            // Tiles in either list are left as they are. Each check searches a list from its
            // start, so long lists make large rectangles slow.
            if (normalTileCoordList.Contains(coord) || buildCoordList.Contains(coord))
                continue;
            if (Map.WorldBuild.GetBuildInfo(coord) is { } build)
            {
                // The lookup can return a building for a tile other than its own coordinate. This
                // check draws it once, and not at all if its own coordinate lies outside the
                // rectangle.
                if (build.Coord == coord)
                    mWorldCity.RefreshBuild(build);
            }
            else if (Map.WorldTile.GetTileInfo(coord) is { HasOwnMark: true } tile)
                mWorldCity.RefreshTile(tile);
        }
    }

    /// <summary>
    /// Compares values, not references. Level, style and times are left out, so a building that
    /// rose from level 4 to 5 still counts as contained. A null list contains nothing.
    /// </summary>
    public bool ContainsBuild(List<WorldBuildInfo>? l, WorldBuildInfo r) =>
        l?.Exists(build =>
            build.Coord == r.Coord
            && build.CityType == r.CityType
            && build.buildingState == r.buildingState
            && build.AllianceName == r.AllianceName
            && build.Name == r.Name
            && build.PlayerUID == r.PlayerUID
        ) == true;

    /// <summary>Marks a tile where armies are waiting that the player can't see yet.</summary>
    void CheckTileDrawState(int nCoolCount, uint coord) => mWorldMarch?.TryCreateDrawState(nCoolCount, coord);

    /// <summary>
    /// The first two values are the target's x and y. The army number is fixed at 1 and the event
    /// type at 0.
    /// </summary>
    public void OnMarchClickHandler(VarStore var) => OnClickArmyMarch(1, var.GetInt(0), var.GetInt(1), 0);

    void OnClickArmyMarch(int armyNo, int dataX, int dataY, int eventType) =>
        Helper.Net.Send(MapOrders.CS_SUB_MSG_MARCH, armyNo, dataX, dataY, eventType);

    /// <summary>Removes the buildings from the map that were read from the older formats.</summary>
    void ClearAllBuild()
    {
        Clear(mSaveCitynormalTileCoordList, static build =>
        {
            WorldMapManager.RemoveBuilding(build.ServerX, build.ServerY);
            Map.WorldBuild.RemoveBuildInfo(build.Coord);
        });
        // If mWorldCity is null, nothing is removed from the map, but the lists are emptied all
        // the same.
        Clear(mSaveOtherPersonalList, build => mWorldCity?.RemovePersonalBuild(build));
        Clear(mSaveSelfPersonalList, build => mWorldCity?.RemovePersonalBuild(build));

        static void Clear(Dictionary<uint, WorldBuildInfo> builds, Action<WorldBuildInfo> remove)
        {
            // Each removal has its own try, so one failure is logged and the others still run. The
            // dictionary is emptied afterwards in any case, so a failed building isn't tried
            // again.
            foreach (var build in builds.Values)
                try
                {
                    remove(build);
                }
                catch (Exception e)
                {
                    LogHelper.LogError(e);
                }
            builds.Clear();
        }
    }

    /// <summary>
    /// Logs only the first missing part: if both are null, the warning names mWorldCity alone.
    /// </summary>
    bool IsReady(string caller)
    {
        if (mWorldCity is null)
            LogHelper.LogWarning("mWorldCity is NULL at ", caller, "()");
        else if (mWorldMarch is null)
            LogHelper.LogWarning("mWorldMarch is NULL at ", caller, "()");
        return mWorldCity is not null && mWorldMarch is not null;
    }
}
