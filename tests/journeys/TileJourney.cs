using Common;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Server.Features;

/// <summary>A player looks at what lies round his city.</summary>
public sealed class TileJourney : ServerJourney
{
    const string Panel = "RedeployPanel/UI/SubGo/";

    static WorldMapManager Map => WorldMapManager.Instance;
    static string Text(string part) => SceneView.Find(Panel + part)!.Get<CText>()!.text;

    static bool Offers(int command) => SceneView.Find($"{Panel}btns/Button_{command}") != null;

    void Tap(int x, int y)
    {
        var at = Map.TileMap!.mCamera.ToScreen(Map.TileMap.GetWorldPosByData(x, y));
        Hand.Drag(new(at.X, at.Y), new(at.X, at.Y), 1);
        Player.Until("RedeployPanel");
        Player.Wait(1);
    }

    [Fact]
    public void Each_tile_tells_what_it_is_and_what_can_be_ordered()
    {
        BeginNewRole();
        Player.Until(() => Map.InitedView && SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The map did not open");
        Player.Wait(1);
        var home = API.Role.MainCityPos;
        Tap(home.x, home.y);
        Picture("tile-city");
        Assert.Contains("Anna", SceneView.Tree(SceneView.Find("RedeployPanel")!));

        var fields = (from x in Enumerable.Range(-5, 11) from y in Enumerable.Range(-5, 11)
            let tile = Map.GetTileByDataCoord(home.x + x, home.y + y)
            where tile.resId is > 0 and <= Purse.Kinds && Math.Max(Math.Abs(x), Math.Abs(y)) > 2 orderby x * x + y * y select tile).ToList();
        Tap(fields[0].dataX, fields[0].dataY);
        Picture("tile-field");
        Assert.Contains($"{fields[0].dataX}", Text("Title/pos"));

        // Taken meanwhile, it can be given up, and kept after all.
        Server.Loop.Ask(() => { Fields.Take(Server, Server.World.Players.Single(), fields[0].dataX, fields[0].dataY); return true; });
        Player.Until(() => Offers(23) && SceneView.Tree(SceneView.Find("RedeployPanel")!).Contains("Anna"), "The field is not the player's");
        Picture("tile-own");
        Player.Tap(Panel + "btns/Button_23");
        Player.Until(() => Offers(24), "The field is not given up");
        Player.Until(() => SceneObject.Find("Countdown") != null, "The map does not tell that the field is given up");
        API.UIService.Close<RedeployPanelService>();
        Player.Wait(1);
        Picture("tile-leaving");
        Tap(fields[0].dataX, fields[0].dataY);
        Player.Tap(Panel + "btns/Button_24");
        Player.Until(() => Offers(23), "The field is lost");
        Player.Until(() => SceneObject.Find("Countdown") == null, "The map still tells that the field is given up");

        Map.OnWorldMapGotoPos(fields[1].dataX, fields[1].dataY);
        Player.Until(() => Text("Title/pos").Contains($"{fields[1].dataX}"), "The panel stays at the old field");
        Player.Wait(1);
        Player.Tap(Panel + "btns/Button_10");
        Player.Until("ChooseArmyPanel");
        Assert.Null(SceneView.Find("RedeployPanel"));
        while (API.UIService.Back()) Player.Frame();

        // He keeps it in his list, finds it there, and forgets it.
        Tap(fields[0].dataX, fields[0].dataY);
        Player.Tap(Panel + "BtnCollect");
        Player.Until("CollectPosSubPanel");
        SceneView.Find("CollectPosSubPanel/Notice/InputField")!.Get<CInputField>()!.Text = "By the river";
        Player.Tap("CollectPosSubPanel/BtnEnsure");
        Player.Until(() => SceneView.Find("CollectPosSubPanel") == null, "The place is not saved");
        API.UIService.Open<CollectPosPanelService>();
        Player.Until(() => SceneView.Find("CollectPosPanel") is { } list && SceneView.Tree(list).Contains("By the river"), "The place is not in the list");
        Player.Tap("CollectPosPanel/PositionScroll/Content/CollectPosCell/BtnGo");
        Player.Until("RedeployPanel");
        Assert.Contains($"{fields[0].dataX}", Text("Title/pos"));
        API.UIService.Open<CollectPosPanelService>();
        Player.Until("CollectPosPanel");
        Player.Wait(1);
        Player.Tap("CollectPosPanel/PositionScroll/Content/CollectPosCell/BtnDelete");
        Player.Until(() => API.DataService.Running<CollectPosService>()!.Datas.Count == 0, "The place is still there");
    }

    [Fact]
    public void Land_is_found_by_kind_and_level()
    {
        BeginNewRole();
        Player.Until(() => Map.InitedView && SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The map did not open");
        var home = API.Role.MainCityPos;
        var fields = (from x in Enumerable.Range(-60, 121) from y in Enumerable.Range(-60, 121)
            where Server.Places.ResourceAt(home.x + x, home.y + y) == (2, 3) orderby x * x + y * y select (home.x + x, home.y + y)).Take(4).ToList();
        Server.Loop.Ask(() => { Fields.Take(Server, Server.World.Players.Single(), fields[0].Item1, fields[0].Item2); return true; });

        API.UIService.Open<ResearchPanelService>();
        Player.Until("ResearchPanel");
        Player.Wait(1);
        Hand.Tap(SceneView.Find("ResearchPanel/Selecte/Scroll/Content")!.Transform[1][0].Owner);
        Player.Tap("ResearchPanel/Selecte/Levels/3");
        Player.Until(() => SceneView.Tree(SceneView.Find("ResearchPanel/List")!).Contains("Anna"), "Nobody holds the player's own field");
        Picture("search");
        Assert.Equal(fields.Order(), API.DataService.Running<ResearchDataSvr>()!.Found.Take(4).Select(tile => (tile.x, tile.y)).Order());
        Player.Tap("ResearchPanel/Selecte/OnceButton");
        Player.Until("RedeployPanel");
        Assert.Contains($"{fields[1].Item1}", Text("Title/pos"));
        Picture("search-found");
        Assert.Null(SceneView.Find("ResearchPanel"));
        API.UIService.Open<ResearchPanelService>();
        Player.Until("ResearchPanel");
        Player.Wait(1);
        Picture("search-again");
    }

    [Fact]
    public void A_town_becomes_an_outpost_a_city_and_the_main_city()
    {
        BeginNewRole();
        Player.Until(() => Map.InitedView && SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The map did not open");
        Player.Wait(1);
        var home = API.Role.MainCityPos;
        var towns = Server.Loop.Ask(() => Server.Places.Standing(home.x - 300, home.y - 300, home.x + 300, home.y + 300).Where(place => place.Kind <= 2 && place.X != home.x)
            .OrderBy(place => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y)).ToList());
        var (near, far) = (towns[0], towns[1]);
        Go(towns[6]);
        Player.Until(() => SceneView.Tree(SceneView.Find("RedeployPanel")!).Contains("beside your own"), "Nothing tells why the town can't be taken");
        Picture("town-far");
        Go(near);
        Picture("town-free");
        Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            Cities.Take(Server, anna, Cities.At(Server, near.X, near.Y)!);
            (anna.Thing["PartCityMaxCounts"], anna.Thing["ExtraCityMaxCounts"]) = (2, 2);
            return 0;
        });
        Player.Until(() => Offers(14), "The outpost is not the player's");
        Picture("town-outpost");
        Player.Tap(Panel + "btns/Button_14");
        Agree();
        Player.Until(() => Offers(13), "The outpost stays one");
        Player.Tap(Panel + "btns/Button_20");
        Player.Until("RenameCityPanel");
        SceneView.Find("RenameCityPanel/ChangeName/name")!.Get<CInputField>()!.Text = "Riverside";
        Player.Tap("RenameCityPanel/ChangeName/Sure");
        Player.Until(() => Text("Title/level").Contains("Riverside"), "The city has no name");
        Picture("town-city");

        // The main city moves to the next free town.
        Go(far);
        Player.Tap(Panel + "btns/Button_17");
        Agree();
        Player.Until(() => API.Role.MainCityPos == new IntVector2(far.X, far.Y), "The city did not move");
        Player.Until(() => Text("Title/level").Contains("Anna"), "The map shows the old town");
        Picture("town-moved");

        Go(near);
        Player.Tap(Panel + "btns/Button_13");
        Player.Until("MainCityPanel");
        Player.Wait(3);
        Picture("town-inside");

        void Go(Server.World.Landmark town)
        {
            Map.OnWorldMapGotoPos(town.X, town.Y);
            Player.Until(() => SceneView.Find("RedeployPanel") != null && Text("Title/pos") == $"{town.X}, {town.Y}", "The panel stays away");
            Player.Wait(2);
        }

        void Agree()
        {
            Player.Until("CommonTpsPanel");
            Player.Wait(1);
            Player.Tap("CommonTpsPanel/Root/Sure");
        }
    }

    [Fact]
    public void A_chest_is_found_on_the_map_and_brought_home()
    {
        BeginNewRole();
        Player.Until(() => Map.InitedView && SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The map did not open");
        var treasure = Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            foreach (var hero in Armies.HeroesOf(anna, Armies.Led(anna).Single())) hero["SoldierCount"] = 2000;
            Armies.Recount(anna, Armies.Led(anna).Single());
            var rows = Server.World.Only("frontier").Table("treasure_rec").Rows;
            return rows.Where(static row => row.Int("x") > 0).Select(static row => (X: row.Int("x"), Y: row.Int("y"), Kind: row.Int("kind"), Level: row.Int("level"))).ToList();
        });
        Assert.NotEmpty(treasure);
        var chest = treasure.Find(static row => row.Level == 1);
        Map.OnWorldMapGotoPos(chest.X, chest.Y);
        Player.Until("WorldTreasurePanel");
        Player.Wait(2);
        Picture("treasure-small");
        Player.Tap("WorldTreasurePanel/Area/Attack");
        Player.Until("ChooseArmyPanel");
        while (API.UIService.Back()) Player.Frame();
        Player.Wait(1);
        Picture("treasure-map");
        if (treasure.Exists(static row => row.Level == 0))
        {
            var great = treasure.Find(static row => row.Level == 0);
            Map.OnWorldMapGotoPos(great.X, great.Y);
            Player.Until("BigTreasurePanel");
            Player.Wait(2);
            Picture("treasure-great");
            while (API.UIService.Back()) Player.Frame();
            Player.Wait(1);
        }
        var army = API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0].strUID;
        var home = API.Role.MainCityPos;
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, VarStores.Of(3, army, 0, 0, 4, home.x, home.y, chest.X, chest.Y));
        Player.Wait(1);
        Player.Later(600);
        Player.Until("WorldTreasureRewardPanel");
        Player.Wait(2);
        Picture("treasure-won");
    }

    [Fact]
    public void Robbers_are_driven_out_of_their_keep()
    {
        BeginNewRole();
        Player.Until(() => Map.InitedView && SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The map did not open");
        var (x, y) = Server.Loop.Ask(() =>
        {
            var anna = Server.World.Players.Single();
            foreach (var hero in Armies.HeroesOf(anna, Armies.Led(anna).Single())) hero["SoldierCount"] = 2000;
            Armies.Recount(anna, Armies.Led(anna).Single());
            var keep = Server.World.Only("frontier").Table("wild_rec").Rows[0];
            return (keep.Int("x"), keep.Int("y"));
        });
        Map.OnWorldMapGotoPos(x, y);
        Player.Until("WildBuildPanel");
        Player.Wait(2);
        Picture("robbers");
        Player.Tap("WildBuildPanel/Area/Attack");
        Player.Until("ChooseArmyPanel");
        while (API.UIService.Back()) Player.Frame();
        var (army, home) = (API.DataService.Get<ArmyInfoService>()!.GetArmyGeneralsUID()[0].strUID, API.Role.MainCityPos);
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, VarStores.Of(3, army, 0, 0, 4, home.x, home.y, x, y));
        Player.Wait(1);
        Player.Later(600);
        Player.Until(() => Map.WorldBuild.GetBuildInfo(x, y) is { PlayerName: "Anna" }, "The keep is still the robbers'");
        Player.Wait(2);
        Picture("robbers-won");
        while (API.UIService.Back()) Player.Frame();
        Map.OnWorldMapGotoPos(x, y);
        Player.Until("WildBuildPanel");
        Player.Wait(2);
        Picture("robbers-held");
        Assert.Contains("You hold this place.", SceneView.Tree(SceneView.Find("WildBuildPanel")!));
    }
}
