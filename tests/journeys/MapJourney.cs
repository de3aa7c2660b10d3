/*
 * Journey tests of the world map that drive a client through Player and Hand and compare it with
 * the server behind it. Each test starts with OpenMap, then changes the world on the server with
 * Settle or Server.Loop.Ask and polls the client with Player.Until, because news reaches it with a
 * delay. The first test is a chain of steps on one map: the neighbour from SeeNewNeighbour is
 * needed by CompareRoutesAroundTruce, and the tile noted early on is checked by ReturnFromCity.
 * Positions come in two systems: data coordinates, as in MainCityPos and area centres, and tile
 * coordinates, as TileAt returns them.
 */
using System.Numerics;
using MapCity = Ordovan.GameLogic.Scene.World.MapCity;

/// <summary>A player looks at the surroundings of their city on the world map.</summary>
public sealed class MapJourney : ServerJourney
{
    /// <summary>A pixel at which the map is tapped and dragged. No window or bar covers it.</summary>
    static readonly Vector2 freePixel = new(900, 500);

    static Vector2 Middle => new(Screen.Width / 2, Screen.Height / 2);

    /// <summary>
    /// Looked up again on each use, so that a scene change can't leave the tests with an old map.
    /// It may only be used while the map is open, which OpenMap waits for.
    /// </summary>
    static TileMap Map => WorldMapManager.Instance.TileMap!;

    /// <summary>
    /// The result is in tile coordinates. Compare it with other results of this method or with the
    /// coordinates of a Tile, not with MainCityPos.
    /// </summary>
    static (int X, int Y) TileAt(Vector2 screen)
    {
        Map.GetTileCoordByScreenPos(screen, out var x, out var y);
        return (x, y);
    }

    /// <summary>
    /// Takes data coordinates. The result is 0 where the land belongs to no province.
    /// </summary>
    static int Province(int x, int y) => WorldMapManager.ProvinceAt(x, y);

    [Fact]
    public void The_map_opens_at_the_players_city_and_can_be_dragged()
    {
        OpenMap();
        var home = API.Role.MainCityPos;
        Player.Until(
            () => WorldMapManager.Instance.WorldBuild.GetBuildInfo(home.x, home.y)?.PlayerName == API.Role.Name,
            "The server did not send the city"
        );
        Assert.NotEmpty(WorldMapManager.ProvinceNameAt(home.x, home.y));
        Assert.Equal(10, MapTools.SearchInMap("trade house").Count);
        Assert.Equal(GreatPlaces.Wonders, MapTools.SearchInMap("wonder").Count);
        Player.Wait(1);
        Hand.Tap(Middle);
        Picture("map");
        Player.CloseAllWindows();
        Player.ShowTile(home.x, home.y);
        // ReturnFromCity expects this tile in the middle again, so it must be read while the map
        // is centred on the city, after the tap above and the closing of its windows.
        var middleTile = TileAt(Middle);
        Assert.InRange(Tile.Get(middleTile.X, middleTile.Y)!.area!.type, AreaType.C_0, AreaType.C_4);

        MoveMapByMouseAndKeys();
        FindCityByKeys(home);
        // Must run before CompareRoutesAroundTruce, which looks up Bert's city on the server and
        // relies on finding it.
        var neighbour = SeeNewNeighbour(home);
        CompareRoutesWithServer();
        CompareRoutesAroundTruce(neighbour);

        LiftFogOfNextProvince(home);
        ReturnFromCity(middleTile);
    }

    void MoveMapByMouseAndKeys()
    {
        Tile? tapped = null;
        Map.TileClicked = tile => tapped = tile;
        var tile = TileAt(freePixel);
        Hand.Tap(freePixel);
        Assert.Equal(tile, (tapped!.tileCoordX, tapped.tileCoordY));

        // Cleared so that the check after the drag also notices a drag that was taken for a tap.
        tapped = null;
        // The grabbed tile must stay under the pointer, so the tile from pixel (900, 500) has to
        // end up at (500, 300).
        var goalPixel = freePixel - new Vector2(400, 200);
        Hand.Drag(freePixel, goalPixel, frames: 20);
        Player.Wait(1);
        Assert.Equal((tile, null), (TileAt(goalPixel), tapped));

        // Zooming with the wheel must keep the tile under the pointer in its place, so the same
        // tile is expected at the same pixel.
        Hand.TurnWheel(goalPixel, new(0, 150));
        Player.Wait(1.5);
        Assert.Equal(tile, TileAt(goalPixel));
        Picture("map-near");
        // An arrow key and the letter for the opposite direction, held equally long, must cancel
        // each other out. As that would also hold if no key worked, "d" is then pressed alone and
        // must move the map; "left" takes that move back.
        Hand.Hold("right", 0.5f);
        Hand.Hold("a", 0.5f);
        Player.Wait(1);
        Assert.Equal(tile, TileAt(goalPixel));
        Hand.Hold("d", 0.5f);
        Player.Wait(1);
        Assert.NotEqual(tile, TileAt(goalPixel));
        Hand.Hold("left", 0.5f);
        Player.Wait(1);
    }

    void FindCityByKeys(IntVector2 home)
    {
        // When keys move the map, the client must ask the server who lives on the new part.
        const int distance = 500;
        const int tilesInSight = 16;
        var world = WorldMapManager.Instance;
        // The map looks far away while Dora settles, so that the client doesn't get her city just
        // because it is in view.
        Player.ShowTile(home.x + distance, home.y);
        // Picks the nearest city area that is out of sight from home and lies where "d" and "w"
        // lead. With home at (1000, 1000), its centre needs an x above 1016 and a y below 984.
        var unseenArea = Map
            .mapData.areas.Values.Where(area =>
                area.type is >= AreaType.C_0 and <= AreaType.C_4
                && area.center.x > home.x + tilesInSight
                && area.center.y < home.y - tilesInSight
            )
            .MinBy(area => IntVector2.Distance(area.center, home))!;
        Settle("Dora", unseenArea);
        Player.Wait(2);
        Player.ShowTile(home.x, home.y);
        // Null, for a place where the client knows no building, passes as well. The wait before
        // gives a message about Dora time to arrive, so the check doesn't pass only because it
        // came too early.
        Assert.NotEqual("Dora", WhoLivesThere());
        // The map's axes are turned by 45 degrees, so the keys "d" and "w" both lead to a smaller y.
        while (world.CurDataCoord.y > unseenArea.center.y)
            Hand.Hold(world.CurDataCoord.x < unseenArea.center.x ? "d" : "w", 1);
        Player.Until(() => WhoLivesThere() == "Dora", "Dora's city does not show where the keys lead");
        Player.ShowTile(home.x, home.y);

        string? WhoLivesThere() =>
            world.WorldBuild.FindBuildingByMiddle(unseenArea.center.x, unseenArea.center.y)?.PlayerName;
    }

    /// <summary>Lets a new neighbour settle beside the player's own land, and returns their area.</summary>
    Area SeeNewNeighbour(IntVector2 home)
    {
        var regions = API.DataService.Running<WorldRegionService>()!;
        var land = Map.mapData.GetLandArea(home)!;
        var neighbour = land
            .neightbors.Select(index => Map.mapData.GetAreaByIndex(index)!)
            .First(area => area.type is >= AreaType.C_0 and <= AreaType.C_4);
        Settle("Bert", neighbour);
        // Both areas are compared in one condition, so the wait ends only when the player's own
        // land and Bert's land are right at the same moment.
        Player.Until(
            () => (regions.HeldBy(land.index), regions.HeldBy(neighbour.index)) == (RegionAds.Mine, RegionAds.Other),
            "The map does not show whose the land is"
        );
        // Halfway between the two centres, so that the border between the lands is in the picture.
        // No card is opened, as it would cover part of it.
        WorldMapManager.Instance.MoveTo(
            (home.x + neighbour.center.x) / 2,
            (home.y + neighbour.center.y) / 2,
            openCard: false
        );
        Player.Wait(3);
        Picture("map-border");
        Player.ShowTile(neighbour.center.x, neighbour.center.y);
        Picture("map-neighbour");
        Assert.Equal(
            "Bert",
            WorldMapManager.Instance.WorldBuild.GetBuildInfo(neighbour.center.x, neighbour.center.y)!.PlayerName
        );
        FindNeighbourOnWorldMap(neighbour);
        return neighbour;
    }

    void FindNeighbourOnWorldMap(Area neighbour)
    {
        // The names of free cities around it must not hide the neighbour's city.
        API.UIService.Open<WorldMapPanelService>();
        Player.Tap("WorldMapPanel/Left/imgPlusBg/ButtonPlus");
        Player.Until($"WorldMapPanel/Image/DragMap/TextTags/{neighbour.index}");
        API.UIService.Back();
    }

    void LiftFogOfNextProvince(IntVector2 home)
    {
        // Look for a tile of another province. Rivers belong to none.
        const int farthest = 600;
        var x = home.x;
        var y = home.y;
        // Walks to smaller x, row by row, until (x, y) is in a foreign province and (x + 1, y) in
        // the player's own. With home at (1000, 1000), it tries x from 1000 down to 400, then goes
        // on at (1000, 1001).
        while (
            Province(x + 1, y) != API.Role.BornRegion || Province(x, y) == 0 || Province(x, y) == API.Role.BornRegion
        )
            if (--x < home.x - farthest)
                (x, y) = (home.x, y + 1);
        Player.ShowTile(x, y);
        Picture("map-fog");
        // The fog is looked up by tile coordinates, so the data position is converted first. True
        // means fog: the foreign tile has it, and the tile beside it in the player's province
        // doesn't.
        Map.GetTileCoordByData(x, y, out var tileX, out var tileY);
        Assert.Equal((true, false), (Map.GetWarFogValue(tileX, tileY), Map.GetWarFogValue(tileX + 1, tileY)));
        var province = Province(x, y);
        LiftFog(province);
        Player.Until(() => !Map.GetWarFogValue(tileX, tileY), "The fog did not lift");
        Picture("map-fog-lifted");
    }

    void ReturnFromCity((int X, int Y) middleTile)
    {
        // After a visit to the city, the map shows the same place again.
        API.CommonUI.GotoCityScene(API.Role.MainCityUID, MainCity: true, Vector3.Zero);
        Player.Until(
            () => In(SceneType.MainCityScene) && !API.CommonUI.CloudLoading!.CloudState,
            "The city did not open"
        );
        API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
        Player.Until(() => WorldMapManager.Instance.InitedView, "The map did not open again");
        Picture("map-again");
        Assert.Equal(middleTile, TileAt(Middle));
    }

    /// <summary>
    /// The card of a field to the left of the city moves the map to the right, where the event buttons are.
    /// </summary>
    [Fact]
    public void The_event_buttons_do_not_cover_the_city_beside_a_selected_field()
    {
        const string events = "MainPanel/RightMidPart/LayoutGroup";
        OpenMap();
        var home = API.Role.MainCityPos;
        Player.Until(events);
        // The axes are turned by 45 degrees, so a smaller x together with a larger y is a field
        // straight to the left of the city.
        Player.OpenTile(home.x - 2, home.y + 2);
        Player.UntilGone(events);
        Picture("map-beside-city");
        Player.Tap("RedeployPanel/UI/SubGo/Card/Close");
        Player.Until(events);
        // Closing the card by its button must move the map back, which brings the city out from
        // under the event buttons.
        Assert.False(IsCityCovered());

        // If the player drags the map, the card closes as well, but the map must not move back.
        Player.OpenTile(home.x - 2, home.y + 2);
        Player.UntilGone(events);
        Hand.Drag(Middle + new Vector2(150, 100), Middle + new Vector2(150, 180), frames: 20);
        Player.Until(events);
        // Here the city must still be covered: it shows that the map stayed where the player
        // dragged it.
        Assert.True(IsCityCovered());

        bool IsCityCovered()
        {
            // The city's pixel changes as long as the map moves, so a position taken earlier would
            // be wrong.
            Player.Until(static () => !Map.IsMoving(), "The map did not stop");
            var city = Map.GetCamera().ToScreen(WorldMapManager.GetWorldPosition(home.x, home.y)!.Value);
            // A box of 280 by 180 pixels around the city's middle. For a city at (900, 500) it
            // reaches from (760, 410) to (1040, 590).
            return Helper.GUI.GetPanel<MainPanel>()!.EventsCover(new(city.X - 140, city.Y - 90, 280, 180));
        }
    }

    [Fact]
    public void After_a_cut_the_map_shows_what_changed_meanwhile()
    {
        OpenMap();
        var world = WorldMapManager.Instance;
        var home = API.Role.MainCityPos;
        Assert.Equal(API.Role.Name, world.WorldBuild.FindBuildingByMiddle(home.x, home.y)?.PlayerName);
        var regions = API.DataService.Running<WorldRegionService>()!;
        var fieldsBesideCity = Map
            .mapData.GetLandArea(home)!
            .neightbors.Select(index => Map.mapData.GetAreaByIndex(index)!)
            .Where(area => area.type is >= AreaType.C_0 and <= AreaType.C_4)
            .ToList();
        // The test needs two different city areas beside the home: one that is left during the
        // cut, and one that is taken.
        var leftArea = fieldsBesideCity[0];
        var takenArea = fieldsBesideCity[1];
        var field = new IntVector2(home.x + 3, home.y);
        Settle("Bert", leftArea);
        Player.Until(() => regions.HeldBy(leftArea.index) == RegionAds.Other, "The neighbour's land does not show");
        Player.Until(() => Holder(leftArea) == "Bert", "The neighbour's city does not show");

        // The changes below happen while the client is disconnected, so it can't follow them one
        // by one and must catch up after the reconnect.
        Helper.Net.Disconnect();
        Server.Loop.Ask(() => Server.Player("Bert").Role.Cities.Clear());
        Settle("Carl", takenArea);
        Server.Loop.Ask(() => Server.Player("Carl").Role.Fields.Add(new() { X = field.x, Y = field.y }));
        Player.Until(
            () => !API.Connect.Block.IsReconnecting && (Holder(leftArea), Holder(takenArea)) == ("", "Carl"),
            "The cities on the map are out of date"
        );
        Player.Until(
            () =>
                (regions.HeldBy(leftArea.index), regions.HeldBy(takenArea.index)) == (RegionAds.None, RegionAds.Other),
            "The land on the map is out of date"
        );
        Player.Until(() => Mark() != "", "The field is not marked as taken");
        Picture("map-after-cut");

        // When the player comes back from far away, the field must be marked immediately.
        Player.ShowTile(home.x + 500, home.y);
        // Makes sure that the field's tile is not loaded here. Otherwise the mark checked at the
        // end could be left over from before.
        Assert.Null(world.GetTileByDataCoord(field.x, field.y));
        Player.Cut(() =>
        {
            Server.Loop.Ask(() => Server.Player("Carl").Role.Cities.Clear());
            // Messages that the server sends before the player has reconnected are lost.
            Server.Clock.Advance(1);
        });
        Player.Wait(1);
        // Carl lost his city during this second cut, so his area must have no border line any
        // more, although the player is looking elsewhere.
        Assert.Null(takenArea.lineAtlas);
        Assert.Contains(Wording.Place(world.CurDataCoord.x, world.CurDataCoord.y), ContentOf("MainPanel/RightTopPart"));
        // The reconnect must not take the player back to the city. The map was 500 away, and the
        // limit of 400 leaves some room.
        Assert.True(world.CurDataCoord.x > home.x + 400);
        world.MoveTo(home.x, home.y, openCard: false);
        Player.Until(
            () => world.GetTileByDataCoord(field.x, field.y) is { Visible: true },
            "The map did not come back"
        );
        // Checked once and not with Until, because waiting would hide a mark that appears late.
        // Only Carl's cities were cleared, so his field is still taken.
        Assert.NotEqual("", Mark());

        string Holder(Area area) =>
            world.WorldBuild.FindBuildingByMiddle(area.center.x, area.center.y)?.PlayerName ?? "";
        string Mark() => world.GetTileByDataCoord(field.x, field.y)?.Mark ?? "";
    }

    [Fact]
    public void Snow_lies_on_the_roofs_of_lords_in_cold_land()
    {
        OpenMap();
        var own = API.Role.MainCityPos;
        var cold = Map
            .mapData.areas.Values.Where(area =>
                area is { layer: LayerSetting.TypeEnum.Snow, type: >= AreaType.C_0 and <= AreaType.C_4 }
            )
            .MinBy(area => IntVector2.Distance(area.center, own))!;
        // The player's own city is the counterpart: without it, the test would also pass if roofs
        // in green land had snow.
        Player.Until(() => Roofs(own) == "res_51", "The player's city in green land has the wrong roofs");
        LiftFog(Province(cold.center.x, cold.center.y));
        Settle("Bert", cold);
        WorldMapManager.Instance.MoveTo(cold.center.x, cold.center.y, openCard: false);
        Player.Until(() => Roofs(cold.center) == "res_513", "The roofs in the cold land have no snow");
        Picture("map-snow");

        static string? Roofs(IntVector2 at) => MapCity.Get(at.x, at.y)?.mResPair?.SpriteName;
    }

    /// <summary>
    /// Puts a new player with a main city straight into the server's world, without a client. The
    /// city stands at the centre of the area, which is where the tests look for it. Within a test,
    /// each name is used once.
    /// </summary>
    void Settle(string name, Area area) =>
        Server.Loop.Ask(() =>
        {
            var player = Server.World.AddPlayer(name.ToLowerInvariant()).Role;
            // Set the values that every player has who enters the game.
            (player.Name, player.OuterCityStyle) = (name, MapCity.PlayerStyle);
            return player.Cities.Add(
                new()
                {
                    X = area.center.x,
                    Y = area.center.y,
                    CityKind = eCitySort.MainCity,
                    Name = name,
                    Level = 1,
                }
            );
        });

    /// <summary>
    /// Checks that client and server calculate the same routes, and the same time for each point. Otherwise two players
    /// would see an army in different places.
    /// </summary>
    void CompareRoutesWithServer()
    {
        const float speed = 85;
        const int pairs = 150;
        const int distance = 700;
        var home = API.Role.MainCityPos;
        // The fixed seed gives the same sequence in each run, so a failure can be repeated for the
        // same home.
        var random = new Random(3);
        var bridges = Map
            .mapData.areas.Values.Where(area =>
                area.type == AreaType.M && IntVector2.Distance(area.center, home) < distance
            )
            .Select(area => area.center)
            .ToList();
        var foundRoutes = 0;
        var routesOverBridges = 0;
        for (var i = 0; i < pairs; i++)
        {
            // Mixes the kinds of routes: each third round starts at home, and each fourth ends at
            // a bridge. Round 0 leads from home to a bridge, round 3 from home to a random tile,
            // round 4 from a random tile to a bridge. There must be at least one bridge within the
            // distance, or the remainder fails with a division by zero.
            IntVector2 from = i % 3 == 0 ? home : RandomTile();
            IntVector2 to = i % 4 == 0 ? bridges[i % bridges.Count] : RandomTile();
            var route = WorldMapManager.Instance.FindPath(from, to, default);
            List<long>? times = null;
            API.UITools.GetMarchTimeBySpeedAndPaths(route.ConvertAll(point => point.ToFloat()), ref times, speed, i);
            var (serversRoute, serversTimes) = Server.Loop.Ask(() =>
            {
                var player = Anna;
                var found = Server.Roads.FindRoute(player, (from.x, from.y), (to.x, to.y));
                return (found, Server.Roads.Times(player, found, speed, i));
            });
            Assert.Equal(serversRoute, route.Select(point => (point.x, point.y)));
            Assert.Equal(serversTimes, times);
            if (route.Count > 1)
                foundRoutes++;
            // The first and last points are left out, because a bridge that is only the start or
            // goal doesn't show that a route crosses one.
            if (route.Skip(1).SkipLast(1).Any(bridges.Contains))
                routesOverBridges++;
        }
        // Two empty routes are equal too, so the comparison alone could pass without testing
        // anything. More than 75 of the 150 pairs must give a real route, and at least one must
        // cross a bridge.
        Assert.True(
            foundRoutes > pairs / 2 && routesOverBridges > 0,
            $"{foundRoutes} routes, {routesOverBridges} over bridges"
        );

        // May also hit places that no route reaches, which is why the found routes are counted.
        // The upper limit of Next is exclusive, so offsets run from -700 to 699.
        IntVector2 RandomTile() =>
            new(home.x + random.Next(-distance, distance), home.y + random.Next(-distance, distance));
    }

    /// <summary>
    /// Checks that no attack passes through the land of a neighbour with an agreed truce, even if the player has never
    /// looked there.
    /// </summary>
    void CompareRoutesAroundTruce(Area protectedArea)
    {
        const float speed = 85;
        var map = WorldMapManager.Instance;
        var x = protectedArea.center.x;
        var y = protectedArea.center.y;
        var goals = protectedArea
            .neightbors.Select(index => Map.mapData.GetAreaByIndex(index)!)
            .Where(static area => area.type <= AreaType.C_4)
            .ToList();
        const int farAway = 500;
        // The truce is agreed while the player looks far away, so the client can't know of it from
        // the current view.
        Player.ShowTile(x + farAway, y);
        Server.Loop.Ask(() =>
            Cities.SetTruce(Cities.At(Server, x, y)!.State!, AvoidWarState.AVOID_WAR_MANUAL, Server.Clock.Now + Hour)
        );
        var areaInFog = goals
            .Where(goal => map.IsExplored(goal.center.x, goal.center.y))
            .MaxBy(goal => IntVector2.Distance(goal.center, protectedArea.center))!;
        // The player opens an area beside the city, not the city itself. That must be enough for
        // the client to learn about the truce.
        Player.OpenTile(areaInFog.center.x, areaInFog.center.y);
        Player.Until(
            () => map.WorldBuild.GetBuildInfo(x, y)?.CantThroughWhenProtect() == true,
            "The client was not told about the truce"
        );
        Player.CloseAllWindows();
        var routesPastCity = 0;
        const int distance = 80;
        var areasAround = Map
            .mapData.areas.Values.Where(area =>
                area != protectedArea && IntVector2.Distance(area.center, protectedArea.center) < distance
            )
            .ToList();
        foreach (
            var (from, goal) in goals.SelectMany(goal =>
                areasAround.Where(from => from != goal).Select(from => (from.center, goal.center))
            )
        )
        {
            var route = FighterHelper.FindWay(from, goal, MarchType.PURPOSE_TYPE_FIGHT, speed).Route!;
            var serversRoute = Server.Loop.Ask(() =>
                Server.Roads.FindRoute(Anna, (from.x, from.y), (goal.x, goal.y), isAttack: true)
            );
            Assert.Equal(serversRoute, route.Select(static point => (point.x, point.y)));
            Assert.DoesNotContain(protectedArea.center, route);
            // The same search without the purpose of an attack. Where it passes through the city,
            // the attack route really had to avoid it.
            if (map.FindPath(from, goal, default).Contains(protectedArea.center))
                routesPastCity++;
        }
        // Without such a pair, the checks above would also pass if the truce had no effect on
        // routes.
        Assert.True(routesPastCity > 0, "No route leads past the city with the truce");
    }

    void OpenMap()
    {
        BeginNewRole();
        // The helpers use the tile map without a check for null, so no step may start before the
        // view is ready.
        Player.Until(() => WorldMapManager.Instance.InitedView, "The map did not open");
    }
}
