namespace Ordovan.GameLogic.Service;

// The handlers for the server's messages about the map, except for those with tiles.
public sealed partial class WorldSceneService
{
    /// <summary>The index of the first value in messages that aren't divided into numbered answers.</summary>
    const int FirstValue = 2;

    void ReceiveMessages()
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS, OnNewMapGridsHandler);
        Receive<MainCityPlace>(MapAnswers.SC_SUB_MSG_MAIN_CITY, OnRecivedMainInfo);
        Receive<TileDetails>(MapAnswers.SC_SUB_MSG_GRID_INFO, OnRecivedTileInfo);
        Receive<ProtectedCityList>(MapAnswers.SC_SUB_MSG_UPDATE_CITIES_OPP, OnUpdateCities);
        Receive<GivenUpPlace>(MapAnswers.SC_SUB_MSG_DROP_GRID, OnGivenUp);
        Receive<GivenUpPlace>(MapAnswers.SC_SUB_MSG_CANCEL_DROP, OnGivenUp);
        Receive<MapPoint>(MapAnswers.SC_SUB_MSG_GO_TO, static place => API.GoToTools.GoToTile(place.X, place.Y));
        Receive<NewFort>(FortAnswers.SC_SUB_MSG_BUILD_FORT, OnBuild);
        Receive<MapPoint>(FortAnswers.SC_SUB_MSG_DESTORY_FORT, place => DeleteFort(place.X, place.Y));
        Receive<MapPoint>(BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_DESTORY_TREASURE, OnBigTreasureCallBack);
        Receive(BIG_TREASURE_SUBMSG.BIG_TREASURE_SUB_MSG_REWARD_TIPS, OnGreatTreasureFound);
        Receive<CatapultHits>(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT_RESULT, OnCatapultHandler);
    }

    // ---------- the map

    void OnRecivedMainInfo(MainCityPlace city)
    {
        MainPosition = new(city.X, city.Y);
        Helper.worldTileCache.RequestTileDedailInfo(MainPosition.x, MainPosition.y);
        API.Role.SetMainCityPos(MainPosition.x, MainPosition.y);
    }

    /// <summary>
    /// Sets the time at which the player's alliance loses a field that it is giving up, or 0 if it keeps the field. For
    /// the player's own land the message has no time, because the records contain it.
    /// </summary>
    static void OnGivenUp(GivenUpPlace place)
    {
        if (place.LostAt is not { } lostAt || Map.WorldTile.GetTileInfo(place.X, place.Y) is not { } tile)
            return;
        tile.AbandonTime = lostAt;
        API.CommonUI.ShowCountdowns(tile.Coord);
        API.UIService.Running<RedeployPanelService>()?.ShowLand();
    }

    void OnRecivedTileInfo(TileDetails details)
    {
        var detail = new TileDetailInfo(details);
        mLastRequestDetailInfoCoord = detail.Coord;
        Helper.worldTileCache.UpdateTileDetailInfo(detail);
        Map.ShowDetails(detail);
    }

    static void OnUpdateCities(ProtectedCityList list)
    {
        foreach (var city in list.Cities)
            if (Map.WorldBuild.GetBuildInfo((uint)city.Tile) is { } build)
                build.bProtectSCity = city.IsProtected;
    }

    // ---------- forts and treasures

    void OnBuild(NewFort fort)
    {
        CreatAllianceFort(fort);
        var coord = PackedTile.Pack(fort.X, fort.Y);
        API.CommonUI.ShowCountdowns(coord);
        API.CommonUI.UpdateCountdowns();
        RefreshDetails(coord);
    }

    /// <summary>Shows a new building of the player's alliance, whose construction has just begun.</summary>
    void CreatAllianceFort(NewFort fort)
    {
        if (Map.WorldTile.GetTileInfo(fort.X, fort.Y) is not { } tile)
            return;
        tile.CityType = fort.Kind;
        var coord = PackedTile.Pack(fort.X, fort.Y);
        var build = Map.WorldBuild.AddBuildInfo(
            coord,
            tile.CityType,
            fort.Name,
            API.Role.GuildName,
            level: 0,
            playerUID: "",
            API.Role.GuildShort
        );
        build.BuildCurValue = 0;
        build.BuildTotalValue = fort.FullWalls;
        mWorldCity?.RefreshBuild(build);
    }

    /// <summary>Removes a building of an alliance from the map, and closes the card about it.</summary>
    void DeleteFort(int x, int y)
    {
        if (Map.CurClickCoord == new IntVector2(x, y) && API.UIService.StateRunning<RedeployPanelService>())
            API.UIService.Close<RedeployPanelService>();
        var coord = PackedTile.Pack(x, y);
        // The map doesn't know buildings far from the view, but windows about them must still be updated.
        if (Map.WorldBuild.GetBuildInfo(coord) is { } build)
            RemoveBuild(build);
        else
            RefreshDetails(coord);
        API.CommonUI.UpdateCountdowns();
    }

    /// <summary>Not in use with this server, which doesn't send the message.</summary>
    void OnBigTreasureCallBack(MapPoint place)
    {
        mWorldCity?.RemoveAllianceFort(place.X, place.Y);
        if (API.UIService.StateRunning<BigTreasurePanelService>())
            API.UIService.Close<BigTreasurePanelService>();
    }

    /// <summary>Requests the land around the main city after the player has had a share of a great treasure.</summary>
    static void OnGreatTreasureFound()
    {
        if (API.Scene.CurSceneType != SceneType.MainScene)
            return;
        Map.RequestAround(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
        // Request the view again, because the server only sends updates for the place that was requested last.
        Map.RequestView();
    }

    static void OnCatapultHandler(CatapultHits hits) =>
        Map.CreateCatapultEffect([.. hits.Places.Select(static place => new IntVector2(place.X, place.Y))]);
}
