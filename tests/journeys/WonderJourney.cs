/// <summary>An alliance holds the great places of the map: a wonder, a vein of gold and a yard.</summary>
public sealed class WonderJourney : ServerJourney
{
    [Fact]
    public void An_alliance_holds_a_wonder_a_vein_of_gold_and_a_yard()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        // Sets up everything in one visit to the server's loop. The alliance is founded before any
        // place is taken, so that Anna takes all three as its member.
        var (wonder, vein) = Server.Loop.Ask(() =>
        {
            var great = Server.Places.Realm!.Great;
            var wonder = great.AllWonders.MinBy(Away);
            // Away expects a tuple with a kind, as the wonders have, but uses only the
            // coordinates. So a 0 will do here.
            var vein = great.Land(GreatPlaces.Gold).MinBy(place => Away((place.X, place.Y, 0)));
            Server.FoundAlliance("Owls", "Anna").Level = 3;
            Fields.Take(Server, Anna, vein.X, vein.Y);
            // Any yard will do, since the test only looks at it in the list and never goes there
            // on the map.
            var yard = great.Land(GreatPlaces.LastYard).First();
            Fields.Take(Server, Anna, yard.X, yard.Y);
            Cities.Take(Server, Anna, Cities.At(Server, wonder.X, wonder.Y)!);
            var held = Cities.At(Server, wonder.X, wonder.Y)!.State!;
            // Kinds count from 1 up to and including Purse.Kinds. Every stock is filled, so that
            // the window for raising the wonder can offer its button.
            for (var kind = 1; kind <= Purse.Kinds; kind++)
                held[FamousCities.Stock(kind)] = 90_000L;
            return (wonder, vein);

            int Away((int X, int Y, int Kind) place) => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y);
        });
        UntilMemberOf("Owls");
        Show(vein.X, vein.Y, "nation-gold");
        Player.Until("RedeployPanel");
        Show(wonder.X, wonder.Y, "nation-wonder");
        API.UIService.Open<FamousCityUpgradePanelService>(
            VarStores.Of(WorldMapManager.Instance.WorldBuild.GetBuildInfo(wonder.X, wonder.Y))
        );
        Player.Until("FamousCityUpgradePanel/CanLevel/CButton");
        Picture("nation-wonder-raise");
        API.UIService.Close<FamousCityUpgradePanelService>();
        SeeListOfHoldings();
        void Show(int x, int y, string name)
        {
            API.GoToTools.GoToTile(x, y);
            Player.Wait(3);
            // The tile is expected in the middle of the screen after the jump and the pause. A
            // screen of 1280 by 720 gives a tap at "640,360".
            Player.Tap($"{Screen.Width / 2},{Screen.Height / 2}");
            Picture(name);
        }
    }

    void SeeListOfHoldings()
    {
        API.DataService.Running<AllianceService>()!.OpenWindow();
        Player.Until("AlliancePanel/Main");
        Picture("nation-gold-hall");
        API.UIService.Open<AllianceCityPanelService>();
        Player.Until("AllianceCityCell");
        Picture("nation-gold-list");
        // A yard is land that an alliance holds, and no building. So the window offers no way to raise it or to pull it
        // down.
        var holdings = CellsOf<AllianceCityCell>("AllianceCityPanel/CityList/Scroll");
        // The three are the wonder, the vein and the yard. The yard is expected last, which is why
        // the steps below use the last cell.
        Assert.Equal(3, holdings.Length);
        Hand.Tap(holdings[^1].GetChild("c")!);
        Picture("nation-yard");
        // The two buttons are checked in different ways: the one for raising must not be found at
        // all, while the one for pulling down exists in the cell but must be inactive.
        Assert.Null(SceneView.Find("AllianceCityPanel/CityDecs/BtnRaise"));
        Assert.False(holdings[^1].GetChild("BtnDelete")!.Active);
    }
}
