namespace Ordovan.GameLogic.Service;

/// <summary>The handlers for the server's messages about the map, except for those with tiles.</summary>
public sealed partial class WorldSceneService
{
    public enum WildRefreshType
    {
        REFRESH_TYPE_INVALID,
        REFRESH_TYPE_WEEKDAY,
        REFRESH_TYPE_DAY,
    }

    public enum WildIslandFightResult
    {
        ISLAND_FIGHT_RESULT_INVALID,
        ISLAND_FIGHT_RESULT_SUCCESS,
        ISLAND_FIGHT_RESULT_NEXT_WEEK,
        ISLAND_FIGHT_RESULT_NEXT_DAY,
    }

    const int SubCommandAt = 2;
    const int ValuesAt = 3;

    /// <summary>Returns the message's subcommand, and moves to the first value.</summary>
    static int SubCommand(VarStore args)
    {
        args.Position = ValuesAt;
        return args.GetInt(SubCommandAt);
    }

    // ---------- the map

    void OnSceneHandler(VarStore args)
    {
        switch ((MapAnswers)SubCommand(args))
        {
            case MapAnswers.SC_SUB_MSG_MAIN_CITY:
                OnRecivedMainInfo(args);
                break;
            case MapAnswers.SC_SUB_MSG_GRID_INFO:
                OnRecivedTileInfo(args);
                break;
            case MapAnswers.SC_SUB_MSG_UPDATE_CITIES_OPP:
                OnUpdateCities(args);
                break;
            case MapAnswers.SC_SUB_MSG_DROP_GRID or MapAnswers.SC_SUB_MSG_CANCEL_DROP:
                OnGivenUp(args);
                break;
            case MapAnswers.SC_SUB_MSG_GO_TO:
                API.GoToTools.GoToTile(args.GetInt(), args.GetInt());
                break;
        }
    }

    void OnRecivedMainInfo(VarStore args)
    {
        mRoleName = args.GetWideStr();
        MainPosition = new(args.GetInt(), args.GetInt());
        Helper.worldTileCache.RequestTileDedailInfo(MainPosition.x, MainPosition.y);
        API.Role.SetMainCityPos(MainPosition.x, MainPosition.y);
    }

    /// <summary>
    /// Sets when a tile is given up. The player's records contain this only for their own land, not for that of their
    /// alliance.
    /// </summary>
    static void OnGivenUp(VarStore args)
    {
        const int end = ValuesAt + 2;
        if (args.GetCount() <= end || Map.WorldTile.GetTileInfo(args.GetInt(), args.GetInt()) is not { } tile)
            return;
        tile.AbandonTime = args.GetInt64(end);
        API.CommonUI.InsertTileNameCoord(tile.Coord);
        API.UIService.Running<RedeployPanelService>()?.ShowLand();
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
            var city = (uint)args.GetInt();
            var special = args.GetInt();
            var isProtected = args.GetInt();
            if (Map.WorldBuild.GetBuildInfo(city) is { } build)
                (build.bSpecialSCity, build.bProtectSCity) = (special == yes, isProtected == yes);
        }
    }

    // ---------- forts and treasures

    void OnFortHandler(VarStore args)
    {
        switch ((FortAnswers)SubCommand(args))
        {
            case FortAnswers.SC_SUB_MSG_BUILD_FORT:
                OnBuild(args);
                break;
            case FortAnswers.SC_SUB_MSG_DESTORY_FORT:
                DeleteFort(args.GetInt(), args.GetInt());
                break;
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
        RefreshDetails(coord);
    }

    void CreatAllianceFort(int nDatax, int nDatay, string strName, int nBuildTotalValue, int type)
    {
        if (Map.WorldTile.GetTileInfo(nDatax, nDatay) is not { } tile)
            return;
        tile.CityType = (CityType)type;
        var coord = MathTools.SpellInt((ushort)nDatax, (ushort)nDatay);
        var build = Map.WorldBuild.AddBuildInfo(
            coord,
            tile.CityType,
            strName,
            API.Role.GuildName,
            level: 0,
            playerUID: "",
            API.Role.GuildShort
        );
        build.BuildCurValue = 0;
        build.BuildTotalValue = nBuildTotalValue;
        mWorldCity?.RefreshBuild(build);
    }

    void DeleteFort(int x, int y)
    {
        if (Map.CurClickCoord == new IntVector2(x, y) && API.UIService.StateRunning<RedeployPanelService>())
            API.UIService.Close<RedeployPanelService>();
        var coord = MathTools.SpellInt((ushort)x, (ushort)y);
        // While the player is in a city, the map has no such building, but windows about it must be updated all the
        // same.
        if (Map.WorldBuild.GetBuildInfo(coord) is { } build)
            RemoveBuild(build);
        else
            RefreshDetails(coord);
        API.CommonUI.UpdateTileName();
    }

    void OnBigTreasureCallBack(VarStore args)
    {
        switch ((BIG_TREASURE_SUBMSG)SubCommand(args))
        {
            case BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_DESTORY_TREASURE:
                mWorldCity?.RemoveAllianceFort(args.GetInt(), args.GetInt());
                if (API.UIService.StateRunning<BigTreasurePanelService>())
                    API.UIService.Close<BigTreasurePanelService>();
                break;
            case BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_REWARD_TIPS:
                if (API.Scene.CurSceneType != SceneType.MainScene)
                    break;
                Map.QueryRangInfo(API.Role.MainCityPos.x, API.Role.MainCityPos.y, false);
                // Request the view again, because the server only sends updates for the place that was requested last.
                Map.RefreshRangInfo();
                break;
        }
    }

    void OnCatapultHandler(VarStore args)
    {
        args.Position = SubCommandAt;
        var hits = new IntVector2[Math.Clamp(args.GetInt(), 0, args.GetCount())];
        for (var i = 0; i < hits.Length; i++)
            hits[i] = new(args.GetInt(), args.GetInt());
        Map.CreateCatapultEffect([.. hits]);
    }
}
