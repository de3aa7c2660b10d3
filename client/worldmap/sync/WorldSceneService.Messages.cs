namespace Ordovan.GameLogic.Service;

/// <summary>What the server says of the map besides its tiles.</summary>
public sealed partial class WorldSceneService
{
    // What the client asks of the map.
    public const int CS_SUB_MSG_QUERY_GRIDS = 1, CS_SUB_MSG_QUERY_GRID = 2, CS_SUB_MSG_MARCH = 3, CS_SUB_MSG_MAIN_CITY = 4, CS_SUB_MSG_QUERY_ARMY_COUNT = 5,
        CS_SUB_MSG_WITHDRAW_NOW = 6, CS_SUB_MSG_BYTE_FILE_VERSION = 7, CS_SUB_MSG_DROP_GRID = 8, CS_SUB_MSG_CANCEL_DROP = 9, CS_SUB_MSG_DROP_CITY = 10,
        CS_SUB_MSG_CANCEL_DROP_CITY = 11, CS_SUB_MSG_RESGRID_REACH_LIMIT = 12, CS_SUB_MSG_INIT_AVOID_WAR = 13, CS_SUB_MSG_CANCEL_INIT_AVOID_WAR = 14,
        CS_SUB_MSG_QUERY_AVOID_STATE = 15, CS_SUB_MSG_GROUP_ARMY_RECRUIT = 16, CS_SUB_MSG_GRIDS_LIST = 17, CS_SUB_MSG_GRID_ONE = 18,
        CS_SUB_MSG_INIT_ALL_AVOID_WAR = 21, CS_SUB_MSG_GROUP_MARCH = 22, CS_SUB_MSG_FORCEFULLY_DECLARE = 23, CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL = 24,
        CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY = 25, CS_SUB_MSG_WILD_OCCUPATION = 29, CS_SUB_MSG_QUERY_ARMIES_ON_MAP = 40, CS_SUB_MSG_CANCEL_AUTO_MARCH = 50;

    // What the server answers; whoever asked hears it as well.
    public const int SC_SUB_MSG_QUERY_GRIDS = 1, SC_SUB_MSG_MAIN_CITY = 2, SC_SUB_MSG_GRID_INFO = 3, SC_SUB_MSG_GRID_REFRESH = 4, SC_SUB_MSG_QUERY_CITIES = 5,
        SC_SUB_MSG_QUERY_ARMY_COUNT = 6, SC_SUB_MSG_BYTE_FILE_VERSION = 7, SC_SUB_MSG_DROP_GRID = 8, SC_SUB_MSG_CANCEL_DROP = 9, SC_SUB_MSG_DROP_CITY = 10,
        SC_SUB_MSG_CANCEL_DROP_CITY = 11, SC_SUB_MSG_RESGRID_REACH_LIMIT = 12, SC_SUB_MSG_INIT_AVOID_WAR = 13, SC_SUB_MSG_CANCEL_INIT_AVOID_WAR = 14,
        SC_SUB_MSG_DYNAMIC_RES_INFO = 15, SC_SUB_MSG_UPDATE_CITIES = 16, SC_SUB_MSG_GRID_LIST = 19, SC_SUB_MSG_GRID_ONE = 20, SC_SUB_MSG_UPDATE_CITIES_OPP = 21,
        SC_SUB_MSG_FORCEFULLY_DECLARE_QUERY = 25, SC_SUB_MSG_WILD_OCCUPATION = 26, SC_SUB_MSG_GO_TO = 27, SC_SUB_WILD_BUILG_INFO = 28;
    public enum WildRefreshType { REFRESH_TYPE_INVALID, REFRESH_TYPE_WEEKDAY, REFRESH_TYPE_DAY }
    public enum WildIslandFightResult { ISLAND_FIGHT_RESULT_INVALID, ISLAND_FIGHT_RESULT_SUCCESS, ISLAND_FIGHT_RESULT_NEXT_WEEK, ISLAND_FIGHT_RESULT_NEXT_DAY }

    const int SubCommandAt = 2, ValuesAt = 3;

    /// <summary>The store stands at the first value.</summary>
    static int SubCommand(VarStore args)
    {
        args.Position = ValuesAt;
        return args.GetInt(SubCommandAt);
    }

    // ---------- the map

    void OnSceneHandler(VarStore args)
    {
        switch (SubCommand(args))
        {
            case SC_SUB_MSG_MAIN_CITY: OnRecivedMainInfo(args); break;
            case SC_SUB_MSG_GRID_INFO: OnRecivedTileInfo(args); break;
            case SC_SUB_MSG_UPDATE_CITIES_OPP: OnUpdateCities(args); break;
            case SC_SUB_MSG_GO_TO: API.GoToTools.GoToTile(args.GetInt(), args.GetInt()); break;
        }
    }

    void OnRecivedMainInfo(VarStore args)
    {
        mRoleName = args.GetWideStr();
        MainPosition = new(args.GetInt(), args.GetInt());
        Helper.worldTileCache.RequestTileDedailInfo(MainPosition.x, MainPosition.y);
        API.Role.SetMainCityPos(MainPosition.x, MainPosition.y);
    }

    void OnRecivedTileInfo(VarStore? args)
    {
        var at = ValuesAt;
        var detail = new TileDetailInfo(ref args, ref at);
        mLastRequestDetailInfoCoord = detail.Coord;
        Helper.worldTileCache.UpdateTileDetailInfo(detail);
        Map.UpdateReddployPanelUpdateInfo(detail);
    }

    static void OnUpdateCities(VarStore args)
    {
        const int yes = 1;
        for (var left = Math.Min(args.GetInt(), args.GetCount()); left > 0; left--)
        {
            var (city, special, isProtected) = ((uint)args.GetInt(), args.GetInt(), args.GetInt());
            if (Map.WorldBuild.GetBuildInfo(city) is { } build) (build.bSpecialSCity, build.bProtectSCity) = (special == yes, isProtected == yes);
        }
    }

    // ---------- forts and treasures

    void OnFortHandler(VarStore args)
    {
        switch ((FortAnswers)SubCommand(args))
        {
            case FortAnswers.SC_SUB_MSG_BUILD_FORT: OnBuild(args); break;
            case FortAnswers.SC_SUB_MSG_DESTORY_FORT: DeleteFort(args.GetInt(), args.GetInt()); break;
        }
    }

    void OnBuild(VarStore args)
    {
        var name = args.GetWideStr();
        var x = args.GetInt();
        var y = args.GetInt();
        var total = args.GetInt();
        var type = args.GetInt();
        CreatAllianceFort(x, y, name, total, type);
        var coord = MathTools.SpellInt((ushort)x, (ushort)y);
        API.CommonUI.InsertTileNameCoord(coord);
        API.CommonUI.UpdateTileName();
        AskAgain(coord);
    }

    void CreatAllianceFort(int nDatax, int nDatay, string strName, int nBuildTotalValue, int type)
    {
        if (Map.WorldTile.GetTileInfo(nDatax, nDatay) is not { } tile) return;
        tile.CityType = (CityType)type;
        var coord = MathTools.SpellInt((ushort)nDatax, (ushort)nDatay);
        var build = Map.WorldBuild.AddBuildInfo(coord, tile.CityType, strName, API.Role.GuildName, level: 0, playerUID: "", API.Role.GuildShort);
        (build.BuildCurValue, build.BuildTotalValue) = (0, nBuildTotalValue);
        mWorldCity?.RefreshBuild(build);
    }

    void DeleteFort(int x, int y)
    {
        if (Map.CurClickCoord == new IntVector2(x, y) && API.UIService.StateRunning<RedeployPanelService>()) API.UIService.Close<RedeployPanelService>();
        var coord = MathTools.SpellInt((ushort)x, (ushort)y);
        // In a city there is no map to take it from, but it is gone all the same.
        if (Map.WorldBuild.GetBuildInfo(coord) is { } build) RemoveBuild(build);
        else AskAgain(coord);
        API.CommonUI.UpdateTileName();
    }

    void OnBigTreasureCallBack(VarStore args)
    {
        switch ((BIG_TREASURE_SUBMSG)SubCommand(args))
        {
            case BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_DESTORY_TREASURE:
                mWorldCity?.RemoveAllianceFort(args.GetInt(), args.GetInt());
                if (API.UIService.StateRunning<BigTreasurePanelService>()) API.UIService.Close<BigTreasurePanelService>();
                break;
            case BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_REWARD_TIPS:
                var id = args.GetInt();
                var type = args.GetInt();
                var rewarded = args.GetInt();
                var shown = Math.Clamp(args.GetInt(), 0, args.GetCount());
                API.CommonUI.ShowBigTreasureAwardPanel([], new(id, type, rewarded, shown, [.. Enumerable.Range(0, shown).Select(_ => args.GetWideStr())]));
                if (API.Scene.CurSceneType == SceneType.MainScene) Map.QueryRangInfo(API.Role.MainCityPos.x, API.Role.MainCityPos.y, false);
                break;
        }
    }

    void OnCatapultHandler(VarStore args)
    {
        args.Position = SubCommandAt;
        var hits = new IntVector2[Math.Clamp(args.GetInt(), 0, args.GetCount())];
        for (var i = 0; i < hits.Length; i++) hits[i] = new(args.GetInt(), args.GetInt());
        Map.CreateCatapultEffect([.. hits]);
    }
}
