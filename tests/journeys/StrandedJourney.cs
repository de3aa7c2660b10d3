/// <summary>Things cease to exist while the player has a window about them open.</summary>
public sealed class StrandedJourney : ServerJourney
{
    [Fact]
    public void A_player_who_loses_first_the_main_city_and_then_the_outpost_gets_a_new_place()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        var (x, y) = TakeOutpost();
        // The outpost was taken on the server. The client must know of it before the main city
        // falls, because the test is about a player who still has another place.
        Player.Until(
            static () => API.DataService.Running<CityInfoService>()!.ExtraCityCount == 1,
            "The outpost did not arrive"
        );
        var home = API.Role.MainCityPos;
        API.UIService.Open<CityStatePanelService>(
            new CityStatePanelService.Arguments(home.x, home.y, PlaceKind.OwnMainCity)
        );
        Player.Until("CityStatePanel");
        LoseMainCity();
        Player.Until("CityPanle");
        Player.UntilGone("CityStatePanel");
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // Bert takes the outpost at the position kept from above. Anna then has neither city left,
        // which must bring up the panel for a new place.
        Server.Loop.Ask(() => Cities.Take(Server, Server.Player("Bert"), Cities.At(Server, x, y)!));
        Player.Until("CreatPowerPanel/LoseCity");
    }

    [Fact]
    public void The_card_of_a_missing_player_closes_without_showing_sample_data()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        API.UIService.Open<OtherLordPanelService>(new OtherLordPanelService.Arguments("Nobody"));
        Player.Until("OtherLordPanel");
        // This is checked while the card is still open, since it closes by itself soon afterwards.
        Assert.DoesNotContain("Free Harbours", ContentOf("OtherLordPanel"));
        Player.UntilGone("OtherLordPanel");
    }

    [Fact]
    public void The_card_of_an_alliance_that_ends_closes()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // Bert founds the alliance, so he can dismiss it while Anna only looks at its card.
        Server.Loop.Ask(() => Server.FoundAlliance("Foxes", "Bert"));
        API.DataService.Running<AllianceService>()!.OpenDetails("Foxes");
        Player.Until("OtherAlliancePanel");
        // Null means that the server did not refuse the order. Otherwise the card would have no
        // reason to close.
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_DISMISS));
        Player.Wait(3);
        Assert.Null(SceneView.Find("OtherAlliancePanel"));
    }

    [Fact]
    public void Windows_about_a_fort_close_when_it_is_pulled_down()
    {
        BeginNewRole();
        Server.Loop.Ask(() => Server.FoundAlliance("Owls", "Anna"));
        var home = API.Role.MainCityPos;
        // The fort stands five tiles from the city on both axes, so a city at (100, 100) gives
        // (105, 105). It lies within the area that is requested around the city below.
        var place = new IntVector2(home.x + 5, home.y + 5);
        (Type Window, VarStore Arguments)[] windows =
        [
            (typeof(AllianceFortMainPanelService), VarStores.Of(place)),
            (typeof(AllianceBuildLogPanelService), VarStores.Of(place)),
            (typeof(ConfirmConscriptPanelService), VarStores.Of(place)),
            (typeof(WarFortSelPanelService), VarStores.Of(place)),
            (typeof(WarWarnSelPanelService), VarStores.Of(place)),
            (typeof(FortUpgradePanelService), VarStores.Of(new FortUpgradePanelService.Arguments(place, "Watch"))),
        ];
        // Each pass pulls its fort down, so each window needs a new one, built at the same place
        // under the same name.
        foreach (var (window, arguments) in windows)
        {
            Server.Loop.Ask(() => Server.AddFort(Alliances.Of(Anna)!, place.x, place.y, name: "Watch"));
            WorldMapManager.Instance.RequestAround(home.x, home.y);
            Player.Until(
                () => WorldMapManager.Instance.WorldBuild.GetBuildInfo(place.x, place.y) is not null,
                "The fort does not show on the map"
            );
            API.UIService.Open(window, arguments);
            Player.Wait(1);
            // Without this check, a window that never opened would pass the wait for its closing.
            Assert.True(API.UIService.StateRunning(window), $"{window.Name} did not open");
            // The fort was added directly on the server, but it is pulled down by an order from
            // the client, as a player would do it.
            Helper.Net.Send(FortOrders.CS_SUB_MSG_DISTORY_FORT, place.ToMapPoint());
            Player.Until(() => !API.UIService.StateRunning(window), $"{window.Name} did not close with the fort");
            // The server compares the map once a second. Without this pause, the next fort at the same place would be
            // no change.
            Player.Wait(1);
        }
    }

    [Fact]
    public void The_lord_of_a_city_with_a_truce_can_be_reached()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // The world is changed on the server, and the position of Bert's city is handed back for
        // the visits below.
        var (x, y) = ChangeWorld(() =>
        {
            var lord = Server.Player("Bert");
            Alliances.Found(lord, "Foxes", "FOX", Server.Clock.Now);
            // The truce ends eight hours after the server's present time, so it still holds during
            // both visits.
            Cities.SetTruce(Cities.MainOf(lord)!, AvoidWarState.AVOID_WAR_AUTO, Server.Clock.Now + 8 * Hour);
            return Cities.HomeOf(lord)!.Value;
        });
        // The second time, the card's data is already in the client's cache.
        for (var visits = 0; visits < 2; visits++)
        {
            // Closing everything first ensures that the button found on the second visit is not
            // left over from the first.
            Player.CloseAllWindows();
            Player.Wait(1);
            API.GoToTools.GoToTile(x, y, touch: true);
            Player.Until("RedeployPanel/UI/SubGo/OtherButton");
        }
        Picture("truce-lord");
        Player.Tap("RedeployPanel/UI/SubGo/OtherButton");
        Player.Until("OtherLordPanel");
    }
}
