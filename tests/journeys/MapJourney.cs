using System.Numerics;
using Ordovan.GameLogic.Net;
using MapCity = Ordovan.GameLogic.Scene.World.MapCity;

/// <summary>A player looks at the surroundings of their city on the world map.</summary>
public sealed class MapJourney : ServerJourney
{
    static readonly Vector2 hand = new(900, 500);

    static TileMap Map => WorldMapManager.Instance.TileMap!;

    static (int X, int Y) TileAt(Vector2 screen)
    {
        Map.GetTileCoordByScreenPos(screen, out var x, out var y);
        return (x, y);
    }

    static int Province(int x, int y) => WorldMapManager.GetRegionProvinceId(WorldMapManager.GetAreaId(x, y));

    [Fact]
    public void The_map_opens_at_the_players_city_and_can_be_dragged()
    {
        OpenMap();
        var own = API.Role.MainCityPos;
        Player.Until(
            () => WorldMapManager.Instance.WorldBuild.GetBuildInfo(own.x, own.y)?.PlayerName == API.Role.Name,
            "The server did not send the city"
        );
        Assert.NotEmpty(API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(own.x, own.y)));
        Assert.Equal(10, MapTools.SearchInMap("trade house").Count);
        Assert.Equal(GreatPlaces.Wonders, MapTools.SearchInMap("wonder").Count);
        Player.Wait(1);
        Hand.Drag(new(Screen.Width / 2, Screen.Height / 2), new(Screen.Width / 2, Screen.Height / 2), 1);
        Picture("map");
        Player.CloseAllWindows();
        Player.ShowTile(own.x, own.y);
        var home = TileAt(new(Screen.Width / 2, Screen.Height / 2));
        Assert.InRange(Tile.Get(home.X, home.Y)!.area!.type, AreaType.C_0, AreaType.C_4);

        Tile? tapped = null;
        Map.SetOnClickTileHandler = tile => tapped = tile;
        var under = TileAt(hand);
        Hand.Drag(hand, hand, 1);
        Assert.Equal(under, (tapped!.tileCoordX, tapped.tileCoordY));

        tapped = null;
        var goal = hand - new Vector2(400, 200);
        Hand.Drag(hand, goal, 20);
        Player.Wait(1);
        Assert.Equal((under, null), (TileAt(goal), tapped));

        Hand.TurnWheel(goal, new(0, 150));
        Player.Wait(1.5);
        Assert.Equal(under, TileAt(goal));
        Picture("map-near");
        Hand.Hold("right", 0.5f);
        Hand.Hold("a", 0.5f);
        Player.Wait(1);
        Assert.Equal(under, TileAt(goal));
        Hand.Hold("d", 0.5f);
        Player.Wait(1);
        Assert.NotEqual(under, TileAt(goal));
        Hand.Hold("left", 0.5f);
        Player.Wait(1);

        // Wherever the keys move the map, the client must ask the server who lives there.
        const int away = 500;
        const int unseen = 16;
        var world = WorldMapManager.Instance;
        Player.ShowTile(own.x + away, own.y);
        var far = Map
            .mapData.areas.Values.Where(area =>
                area.type is >= AreaType.C_0 and <= AreaType.C_4
                && area.center.x > own.x + unseen
                && area.center.y < own.y - unseen
            )
            .MinBy(area => IntVector2.Distance(area.center, own))!;
        Settle("Dora", far);
        Player.Wait(2);
        Player.ShowTile(own.x, own.y);
        Assert.NotEqual("Dora", WhoLivesThere());
        // The map's axes are turned by 45 degrees, so both keys lead upwards.
        while (world.CurDataCoord.y > far.center.y)
            Hand.Hold(world.CurDataCoord.x < far.center.x ? "d" : "w", 1);
        Player.Until(() => WhoLivesThere() == "Dora", "Dora's city does not show where the keys lead");
        Player.ShowTile(own.x, own.y);

        // A new neighbour settles beside the player's own land.
        var regions = API.DataService.Get<WorldRegionService>()!;
        var land = Map.mapData.GetLandArea(own)!;
        var beside = land
            .neightbors.Select(index => Map.mapData.GetAreaByIndex(index)!)
            .First(area => area.type is >= AreaType.C_0 and <= AreaType.C_4);
        Settle("Bert", beside);
        Player.Until(
            () =>
                (regions.GetRegionAds(land.index), regions.GetRegionAds(beside.index))
                == (RegionAds.Mine, RegionAds.Other),
            "The map does not show whose the land is"
        );
        WorldMapManager.Instance.OnWorldMapGotoPos(
            (own.x + beside.center.x) / 2,
            (own.y + beside.center.y) / 2,
            showRedeployPanel: false
        );
        Player.Wait(3);
        Picture("map-border");
        Player.ShowTile(beside.center.x, beside.center.y);
        Picture("map-neighbour");
        Assert.Equal(
            "Bert",
            WorldMapManager.Instance.WorldBuild.GetBuildInfo(beside.center.x, beside.center.y)!.PlayerName
        );

        AgreeOnWays();
        AgreeOnTruces(beside);

        // Look for a tile of another province. Rivers belong to none.
        const int farthest = 600;
        var x = own.x;
        var y = own.y;
        while (
            Province(x + 1, y) != API.Role.BornRegion || Province(x, y) == 0 || Province(x, y) == API.Role.BornRegion
        )
            if (--x < own.x - farthest)
                (x, y) = (own.x, y + 1);
        Player.ShowTile(x, y);
        Picture("map-fog");
        Map.GetTileCoordByData(x, y, out var tileX, out var tileY);
        Assert.Equal((true, false), (Map.GetWarFogValue(tileX, tileY), Map.GetWarFogValue(tileX + 1, tileY)));
        var province = Province(x, y);
        LiftFog(province);
        Player.Until(() => !Map.GetWarFogValue(tileX, tileY), "The fog did not lift");
        Picture("map-fog-lifted");

        API.CommonUI.GotoCityScene(API.Role.MainCityUID, true, Vector3.Zero);
        Player.Until(
            () => In(SceneType.MainCityScene) && !API.CommonUI.CloudLoading!.CloudState,
            "The city did not open"
        );
        API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
        Player.Until(() => WorldMapManager.Instance.InitedView, "The map did not open again");
        Picture("map-again");
        Assert.Equal(home, TileAt(new(Screen.Width / 2, Screen.Height / 2)));

        string? WhoLivesThere() => world.WorldBuild.FindBuildingByMiddle(far.center.x, far.center.y)?.PlayerName;
    }

    [Fact]
    public void After_a_cut_the_map_shows_what_changed_meanwhile()
    {
        OpenMap();
        var world = WorldMapManager.Instance;
        var own = API.Role.MainCityPos;
        Assert.Equal(API.Role.Name, world.WorldBuild.FindBuildingByMiddle(own.x, own.y)?.PlayerName);
        var regions = API.DataService.Get<WorldRegionService>()!;
        var fieldsBesideCity = Map
            .mapData.GetLandArea(own)!
            .neightbors.Select(index => Map.mapData.GetAreaByIndex(index)!)
            .Where(area => area.type is >= AreaType.C_0 and <= AreaType.C_4)
            .ToList();
        var left = fieldsBesideCity[0];
        var taken = fieldsBesideCity[1];
        var field = new IntVector2(own.x + 3, own.y);
        Settle("Bert", left);
        Player.Until(() => regions.GetRegionAds(left.index) == RegionAds.Other, "The neighbour's land does not show");
        Player.Until(() => Holder(left) == "Bert", "The neighbour's city does not show");

        Helper.Net.Disconnect();
        Server.Loop.Ask(() => Server.World.PlayerNamed("Bert")!.Thing.Table("city_rec").Clear());
        Settle("Carl", taken);
        Server.Loop.Ask(() =>
            Server.World.PlayerNamed("Carl")!.Thing.Table("player_grid_rec").Add(("x", field.x), ("y", field.y))
        );
        Player.Until(
            () => !API.Connect.Block.IsReconnecting && (Holder(left), Holder(taken)) == ("", "Carl"),
            "The cities on the map are out of date"
        );
        Player.Until(
            () =>
                (regions.GetRegionAds(left.index), regions.GetRegionAds(taken.index))
                == (RegionAds.None, RegionAds.Other),
            "The land on the map is out of date"
        );
        Player.Until(() => Mark() != "", "The field is not marked as taken");
        Picture("map-after-cut");

        // When the player comes back from far away, the field must be marked immediately.
        Player.ShowTile(own.x + 500, own.y);
        Assert.Null(world.GetTileByDataCoord(field.x, field.y));
        Player.Cut(() =>
        {
            Server.Loop.Ask(() => Server.World.PlayerNamed("Carl")!.Thing.Table("city_rec").Clear());
            // What the server sends before the player has reconnected is lost.
            Server.Clock.Advance(1);
        });
        Player.Wait(1);
        Assert.Null(taken.lineAtlas);
        Assert.Contains(
            Wording.Place(world.CurDataCoord.x, world.CurDataCoord.y),
            SceneView.Tree(SceneView.Find("MainPanel/RightTopPart")!)
        );
        Assert.True(world.CurDataCoord.x > own.x + 400);
        world.OnWorldMapGotoPos(own.x, own.y, showRedeployPanel: false);
        Player.Until(
            () => world.GetTileByDataCoord(field.x, field.y) is { Visible: true },
            "The map did not come back"
        );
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
        Player.Until(() => Roofs(own) == "res_51", "The player's city in green land has the wrong roofs");
        LiftFog(Province(cold.center.x, cold.center.y));
        Settle("Bert", cold);
        WorldMapManager.Instance.OnWorldMapGotoPos(cold.center.x, cold.center.y, showRedeployPanel: false);
        Player.Until(() => Roofs(cold.center) == "res_513", "The roofs in the cold land have no snow");
        Picture("map-snow");

        static string? Roofs(IntVector2 at) => MapCity.Get(at.x, at.y, MapBuildType.MapCity)?.mResPair?.SpriteName;
    }

    void LiftFog(int province) =>
        Server.Loop.Ask(() =>
            Server
                .World.PlayerNamed(API.Role.Name)!
                .Thing.Table("unlock_fog_rec")
                .Add(("type", 0), ("area id", province))
        );

    void Settle(string name, Area area) =>
        Server.Loop.Ask(() =>
        {
            var player = Server.World.AddPlayer(name.ToLowerInvariant()).Thing;
            // Set the values that every player has who enters the game.
            (player["Name"], player["OuterCityStyle"]) = (name, MapCity.PlayerStyle);
            return player
                .Table("city_rec")
                .Add(("x", area.center.x), ("y", area.center.y), ("city kind", 1), ("name", name), ("level", 1));
        });

    /// <summary>
    /// Checks that client and server calculate the same routes, and the same time for each point. Otherwise two players
    /// would see an army in different places.
    /// </summary>
    void AgreeOnWays()
    {
        const float speed = 85;
        const int pairs = 150;
        const int near = 700;
        var own = API.Role.MainCityPos;
        var random = new Random(3);
        var bridges = Map
            .mapData.areas.Values.Where(area => area.type == AreaType.M && IntVector2.Distance(area.center, own) < near)
            .Select(area => area.center)
            .ToList();
        var found = 0;
        var crossed = 0;
        for (var i = 0; i < pairs; i++)
        {
            IntVector2 from = i % 3 == 0 ? own : Somewhere();
            IntVector2 to = i % 4 == 0 ? bridges[i % bridges.Count] : Somewhere();
            var way = WorldMapManager.Instance.FindPath(from, to, default);
            List<long>? times = null;
            API.UITools.GetMarchTimeBySpeedAndPaths(way.ConvertAll(point => point.ToFloat()), ref times, speed, i);
            var (serversWay, passed) = Server.Loop.Ask(() =>
            {
                var player = Server.World.PlayerNamed(API.Role.Name)!;
                var known = Server.Roads.FindWay(player, (from.x, from.y), (to.x, to.y));
                return (known, Server.Roads.Times(player, known, speed, i));
            });
            Assert.Equal(serversWay, way.Select(point => (point.x, point.y)));
            Assert.Equal(passed, times);
            if (way.Count > 1)
                found++;
            if (way.Skip(1).SkipLast(1).Any(bridges.Contains))
                crossed++;
        }
        Assert.True(found > pairs / 2 && crossed > 0, $"{found} routes, {crossed} over bridges");

        IntVector2 Somewhere() => new(own.x + random.Next(-near, near), own.y + random.Next(-near, near));
    }

    /// <summary>
    /// Checks that no attack passes through the land of a neighbour with an agreed truce, even if the player has never
    /// looked there.
    /// </summary>
    void AgreeOnTruces(Area spared)
    {
        const float speed = 85;
        var map = WorldMapManager.Instance;
        var x = spared.center.x;
        var y = spared.center.y;
        var goals = spared
            .neightbors.Select(index => Map.mapData.GetAreaByIndex(index)!)
            .Where(static area => area.type <= AreaType.C_4)
            .ToList();
        const int away = 500;
        Player.ShowTile(x + away, y);
        Server.Loop.Ask(() =>
            Cities.SetTruce(Cities.At(Server, x, y)!.State!, AvoidWarState.AVOID_WAR_MANUAL, Server.Clock.Now + 3600)
        );
        var behind = goals
            .Where(goal => map.bFogWarTile(goal.center.x, goal.center.y))
            .MaxBy(goal => IntVector2.Distance(goal.center, spared.center))!;
        Player.OpenTile(behind.center.x, behind.center.y);
        Player.Until(
            () => map.WorldBuild.GetBuildInfo(x, y)?.CantThroughWhenProtect() == true,
            "The client was not told about the truce"
        );
        Player.CloseAllWindows();
        var past = 0;
        const int near = 80;
        var round = Map
            .mapData.areas.Values.Where(area =>
                area != spared && IntVector2.Distance(area.center, spared.center) < near
            )
            .ToList();
        foreach (
            var (from, goal) in goals.SelectMany(goal =>
                round.Where(from => from != goal).Select(from => (from.center, goal.center))
            )
        )
        {
            var time = 0L;
            var way = new List<IntVector2>();
            FighterHelper.Instance.GetReachTime(from, goal, MarchType.PURPOSE_TYPE_FIGHT, speed, ref time, ref way);
            var serversWay = Server.Loop.Ask(() =>
                Server.Roads.FindWay(
                    Server.World.PlayerNamed(API.Role.Name)!,
                    (from.x, from.y),
                    (goal.x, goal.y),
                    isAttack: true
                )
            );
            Assert.Equal(serversWay, way.Select(static point => (point.x, point.y)));
            Assert.DoesNotContain(spared.center, way);
            if (map.FindPath(from, goal, default).Contains(spared.center))
                past++;
        }
        Assert.True(past > 0, "No route leads past the city with the truce");
    }

    [Fact]
    public void A_city_is_found_by_its_name_and_by_its_coordinates()
    {
        BeginNewRole();
        Open(SceneType.MainScene);
        Player.Until(
            () => SceneView.Find("MainPanel/RightTopPart/worldnode/MinMap/Buttons/btnOpenWorldMap") is not null,
            "The main screen did not open"
        );
        Player.Tap("MainPanel/RightTopPart/worldnode/MinMap/Buttons/btnOpenWorldMap");
        Player.Wait(2);
        // The routes over water show together with the countries.
        Assert.Null(SceneView.Find("WorldMapPanel/Image/DragMap/ConnectTags"));
        Player.Tap("WorldMapPanel/MapFilter/Strategic");
        Assert.NotNull(SceneView.Find("WorldMapPanel/Image/DragMap/ConnectTags")?.GetBelow<CImage>());
        // The chosen filter stays when the player zooms in.
        Player.Do("wheel 640,360 60");
        Player.Wait(1);
        Assert.True(SceneView.Find("WorldMapPanel/MapFilter/Strategic")!.Get<CToggle>()!.isOn);
        // Enter shows the first place that was found, and the map stays open.
        Player.Tap("WorldMapPanel/Left/Search/InputSearch");
        Player.Type("ash");
        Player.Do("key enter");
        Assert.Equal(
            Wording.Place(MapTools.SearchInMap("ash")[0].nPos.x, MapTools.SearchInMap("ash")[0].nPos.y),
            Shown()
        );
        Player.Tap("WorldMapPanel/Left/Search/InputSearch");
        Player.Do("key ctrl+a");
        Player.Type("foxford");
        Player.Wait(1);
        Hand.Tap(SceneView.Find("WorldMapPanel/Left/Search/Result/Scroll/Content")!.GetBelow<CButton>()!.Owner);
        Player.Wait(2);
        Picture("world");
        var place = MapTools.SearchInMap("foxford")[0].nPos;
        Assert.Equal(Wording.Place(place.x, place.y), Shown());
        // The list of found places stays open while the player moves the map.
        Hand.Drag(new(Screen.Width / 2, Screen.Height / 2), new(Screen.Width / 2 + 120, Screen.Height / 2), 6);
        Assert.NotNull(SceneView.Find("WorldMapPanel/Left/Search/Result"));

        Player.Tap("WorldMapPanel/Button");
        var map = WorldMapManager.Instance;
        Player.Until(
            () => map.CurDataCoord == place && map.WorldBuild.GetBuildInfo(place.x, place.y)?.lUpdateTimeStamp > 0,
            "The map did not go to the place"
        );

        // The city is hidden by fog until its province has been explored.
        var middle = new Vector2(Screen.Width / 2, Screen.Height / 2);
        Player.Wait(2);
        Hand.Drag(middle, middle, 1);
        Assert.Equal(default, map.CurClickCoord);
        var province = Province(place.x, place.y);
        LiftFog(province);
        Player.Wait(2);
        Hand.Drag(middle, middle, 1);
        Picture("city-found");
        Assert.Equal((place, (uint)(place.x << 16 | place.y)), (map.CurClickCoord, map.mCurSelectedTileCoord));
        Helper.worldTileCache.RequestTileDedailInfo(place.x, place.y);
        Player.Until(
            () => Helper.worldTileCache.ContainsTileDetailInfo(place.x, place.y),
            "The server did not send the tile's details"
        );

        static string Shown() => SceneView.Find("WorldMapPanel/Position")!.Get<CText>()!.text;
    }

    void OpenMap()
    {
        BeginNewRole();
        Open(SceneType.MainScene);
        Player.Until(() => WorldMapManager.Instance.InitedView, "The map did not open");
    }

    static void Open(SceneType scene)
    {
        var values = VarStore.CreateVarStore();
        values.AddInt((int)scene);
        API.Event.Send(EventDefine.Scene_Switch, values);
    }
}
