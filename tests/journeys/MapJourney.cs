using System.Numerics;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Server;
using Ordovan.GameLogic.Tools;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>A player looks round the own city on the world map.</summary>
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
    public void The_map_opens_on_the_city_and_follows_the_hand()
    {
        BeginNewRole();
        Open(SceneType.MainScene);
        Player.Until(() => WorldMapManager.Instance.InitedView, "The map did not open");
        var own = API.Role.MainCityPos;
        Player.Until(() => WorldMapManager.Instance.WorldBuild.GetBuildInfo(own.x, own.y)?.PlayerName == API.Role.Name, "The server did not tell of the city");
        Assert.NotEmpty(API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(own.x, own.y)));
        Player.Wait(1);
        Hand.Drag(new(Screen.Width / 2, Screen.Height / 2), new(Screen.Width / 2, Screen.Height / 2), 1);
        Player.Wait(0.2);
        Picture("map");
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

        Hand.Wheel(goal, new(0, 150));
        Player.Wait(1.5);
        Assert.Equal(under, TileAt(goal));
        Picture("map-near");

        // Somebody settles beside the own land.
        var regions = API.DataService.Get<WorldRegionService>()!;
        var land = Map.mapData.AreaUnder(own)!;
        var beside = land.neightbors.Select(index => Map.mapData.GetAreaByIndex(index)!).First(area => area.type is >= AreaType.C_0 and <= AreaType.C_4);
        Server.Loop.Ask(() =>
        {
            var bert = Server.World.AddPlayer("bert").Thing;
            bert["Name"] = "Bert";
            return bert.Table("city_rec").Add(("x", beside.center.x), ("y", beside.center.y), ("city kind", 1), ("name", "Bert"), ("level", 1));
        });
        Player.Until(() => (regions.GetRegionAds(land.index), regions.GetRegionAds(beside.index)) == (RegionAds.Mine, RegionAds.Other), "Nobody told whose the land is");
        WorldMapManager.Instance.OnWorldMapGotoPos((own.x + beside.center.x) / 2, (own.y + beside.center.y) / 2, showRedeployPanel: false);
        Player.Wait(3);
        Picture("map-border");
        WorldMapManager.Instance.OnWorldMapGotoPos(beside.center.x, beside.center.y, showRedeployPanel: false);
        Player.Wait(3);
        Picture("map-neighbour");
        Assert.Equal("Bert", WorldMapManager.Instance.WorldBuild.GetBuildInfo(beside.center.x, beside.center.y)!.PlayerName);

        // Another province; rivers belong to none.
        const int farthest = 600;
        var (x, y) = (own.x, own.y);
        while (Province(x + 1, y) != API.Role.BornRegion || Province(x, y) == 0 || Province(x, y) == API.Role.BornRegion)
            if (--x < own.x - farthest) (x, y) = (own.x, y + 1);
        WorldMapManager.Instance.OnWorldMapGotoPos(x, y, showRedeployPanel: false);
        Player.Wait(3);
        Picture("map-fog");
        Map.GetTileCoordByData(x, y, out var tileX, out var tileY);
        Assert.Equal((true, false), (Map.GetWarFogValue(tileX, tileY), Map.GetWarFogValue(tileX + 1, tileY)));
        var province = Province(x, y);
        Server.Loop.Ask(() => Server.World.PlayerNamed(API.Role.Name)!.Thing.Table("unlock_fog_rec").Add(("type", 0), ("area id", province)));
        Player.Until(() => !Map.GetWarFogValue(tileX, tileY), "The fog did not lift");
        Player.Wait(1);
        Picture("map-fog-lifted");

        API.CommonUI.GotoCityScene(API.Role.MainCityUID, true, Vector3.Zero);
        Player.Until(() => In(SceneType.MainCityScene) && !API.CommonUI.CloudLoading!.CloudState, "The city did not open");
        API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
        Player.Until(() => WorldMapManager.Instance.InitedView, "The map did not open again");
        Player.Wait(1);
        Picture("map-again");
        Assert.Equal(home, TileAt(new(Screen.Width / 2, Screen.Height / 2)));
    }

    [Fact]
    public void A_city_is_found_by_its_name_and_by_its_coordinates()
    {
        BeginNewRole();
        Open(SceneType.MainScene);
        Player.Until(() => SceneView.Find("MainPanel/RightTopPart/worldnode/MinMap/Buttons/btnOpenWorldMap") is not null, "The main screen did not open");
        Player.Wait(1);
        Player.Tap("MainPanel/RightTopPart/worldnode/MinMap/Buttons/btnOpenWorldMap");
        Player.Wait(2);
        Player.Tap("WorldMapPanel/Left/Search/InputSearch");
        Player.Type("foxford");
        Player.Wait(1);
        Hand.Tap(SceneView.Find("WorldMapPanel/Left/Search/Result/Scroll/Content")!.GetBelow<CButton>()!.Owner);
        Player.Wait(2);
        Picture("world");
        var place = MapTools.SearchInMap("foxford")[0].nPos;
        Assert.Equal($"{place.x}, {place.y}", SceneView.Find("WorldMapPanel/Position")!.Get<CText>()!.text);

        Player.Tap("WorldMapPanel/Button");
        var map = WorldMapManager.Instance;
        Player.Until(() => map.CurDataCoord == place && map.WorldBuild.GetBuildInfo(place.x, place.y)?.lUpdateTimeStamp > 0, "The map did not go there");

        // The city lies in fog until its province is known.
        var middle = new Vector2(Screen.Width / 2, Screen.Height / 2);
        Player.Wait(2);
        Hand.Drag(middle, middle, 1);
        Assert.Equal(default, map.CurClickCoord);
        var province = Province(place.x, place.y);
        Server.Loop.Ask(() => Server.World.PlayerNamed(API.Role.Name)!.Thing.Table("unlock_fog_rec").Add(("type", 0), ("area id", province)));
        Player.Wait(2);
        Hand.Drag(middle, middle, 1);
        Player.Wait(0.5);
        Picture("city-found");
        Assert.Equal((place, (uint)(place.x << 16 | place.y)), (map.CurClickCoord, map.mCurSelectedTileCoord));
        Helper.worldTileCache.RequestTileDedailInfo(place.x, place.y);
        Player.Until(() => Helper.worldTileCache.ContainsTileDetailInfo(place.x, place.y), "The server did not tell of the tile");
    }

    static void Open(SceneType scene)
    {
        var values = VarStore.CreateVarStore();
        values.AddInt((int)scene);
        API.Event.Send(EventDefine.Scene_Switch, values);
    }
}
