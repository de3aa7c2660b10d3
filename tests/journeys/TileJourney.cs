/*
 * Plays through the card of a world map tile as a player would, and compares it with what happens
 * on the server. Each test begins a new role and finds its tiles around the main city. Events that
 * the player does not cause by tapping run inside Server.Loop.Ask; the test then polls the client
 * until the card or the map has caught up. The helpers of a test share one running game, so they
 * depend on the windows and the ownership that the previous helper left behind.
 */
using Ordovan.Lanuch.SystemText;

/// <summary>The card of a tile shows what is there, and offers commands.</summary>
public sealed class TileJourney : TileCardJourney
{
    static WorldMapManager Map => WorldMapManager.Instance;

    /// <summary>Taps a tile, and waits for its card.</summary>
    void OpenCard(int x, int y)
    {
        Player.TapTile(x, y);
        Player.Until("RedeployPanel");
    }

    [Fact]
    public void Each_tile_tells_what_it_is_and_what_can_be_ordered()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        OpenCardOfCity(home);
        // At least two fields must lie within the radius. The first is used twice: it belongs to
        // the player by the time it is bookmarked.
        var fields = FieldsAmong(TilesBesideCity((home.x, home.y), radius: 5)).ToList();
        GiveFieldUpAndKeepIt(fields[0]);
        ChooseArmyForField(fields[1]);
        BookmarkField(fields[0]);
    }

    void OpenCardOfCity(IntVector2 home)
    {
        OpenCard(home.x, home.y);
        Picture("tile-city");
        Assert.Contains("Anna", ContentOf("RedeployPanel"));
        // While nothing changes on the tile, its card has no reason to ask the server about it again.
        var asked = Helper.worldTileCache.mTileQueryDic.Values.Max();
        Player.Wait(5);
        Assert.Equal(asked, Helper.worldTileCache.mTileQueryDic.Values.Max());
    }

    void GiveFieldUpAndKeepIt(Tile field)
    {
        OpenCard(field.dataX, field.dataY);
        Picture("tile-field");
        Assert.Contains($"{field.dataX}", CardText("Title/pos"));

        // When the player takes the field, the open card offers to give it up, and then to keep it after all.
        Server.Loop.Ask(() => Fields.Take(Server, Anna, field.dataX, field.dataY));
        // Nothing is tapped here: the open card has to learn of the new owner by itself. The
        // button and the name are awaited together, as either could show up first.
        Player.Until(
            () => Offers(TileCommand.GiveUp) && Shows("RedeployPanel", "Anna"),
            "The card does not show that the field is the player's"
        );
        Picture("tile-own");
        Player.TapCommand(TileCommand.GiveUp);
        Player.Until(() => Offers(TileCommand.Keep), "The field is not being given up");
        Player.Until(() => SceneObject.Find("Countdown") != null, "The map has no countdown for the field");
        // The card is closed so that the picture shows the countdown on the map, and the next card
        // is opened anew.
        API.UIService.Close<RedeployPanelService>();
        Picture("tile-leaving");
        OpenCard(field.dataX, field.dataY);
        // The second half of a double-click must not give the field up again.
        Hand.TapTwice(SceneView.Find(Driver.CommandButton(TileCommand.Keep))!);
        Player.Until(() => Offers(TileCommand.GiveUp), "The field is still being given up");
        Player.Until(() => SceneObject.Find("Countdown") == null, "The map still has a countdown for the field");
        // The button is checked once more after the countdown has gone. Had the second tap hit it,
        // the card would offer Keep again.
        Assert.True(Offers(TileCommand.GiveUp));
    }

    void ChooseArmyForField(Tile field)
    {
        Player.OpenTile(field.dataX, field.dataY);
        Player.Until("RedeployPanel");
        // The card of the previous field is still open, so waiting for the panel alone would
        // succeed at once. Only the coordinate in the title proves that the card has moved on.
        Player.Until(() => CardText("Title/pos").Contains($"{field.dataX}"), "The card did not move to the new field");
        Player.TapCommand(TileCommand.Attack);
        Player.Until("ChooseArmyPanel");
        Assert.Null(SceneView.Find("RedeployPanel"));
        // The next step taps a tile on the map, so no window may lie over it.
        Player.CloseAllWindows();
    }

    void BookmarkField(Tile field)
    {
        // The player saves the place, finds it in the list, and deletes it.
        OpenCard(field.dataX, field.dataY);
        Player.Tap(Panel + "BtnCollect");
        Player.Until("CollectPosSubPanel");
        SceneView.Find("CollectPosSubPanel/Notice/InputField")!.Get<CInputField>()!.Text = "By the river";
        Player.Tap("CollectPosSubPanel/BtnEnsure");
        Player.Until(() => SceneView.Find("CollectPosSubPanel") == null, "The place was not saved");
        API.UIService.Open<CollectPosPanelService>();
        // The list is a separate window, so finding the name there shows that it was stored and
        // not just accepted by the input field.
        Player.Until(() => Shows("CollectPosPanel", "By the river"), "The place is not in the list");
        Player.Tap("PositionScroll/Content/CollectPosCell/BtnGo");
        Player.Until("RedeployPanel");
        Assert.Contains($"{field.dataX}", CardText("Title/pos"));
        API.UIService.Open<CollectPosPanelService>();
        Player.Until("CollectPosPanel");
        Player.Tap("PositionScroll/Content/CollectPosCell/BtnDelete");
        // A new role starts without saved places, so an empty list means that this one is gone.
        Player.Until(() => API.DataService.Running<CollectPosService>()!.Datas.Count == 0, "The place was not deleted");
    }

    [Fact]
    public void News_never_cover_a_cards_buttons_and_no_line_is_cut_off()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        // Bert is a second player on the same server, needed as the one who takes the city from
        // Anna. His client stays connected until the test ends.
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var city = Server.Loop.Ask(() => TakeCapitalNear(home));
        SeeChangesOfCity(city);
        SeeNewsBesideCard(home, city);
    }

    void SeeChangesOfCity(Landmark city)
    {
        // The card of a city gets longer when the city falls. None of its lines may be cut off.
        API.GoToTools.GoToTile(city.X, city.Y, touch: true);
        Player.Until(Panel + "Card/Close");
        Player.Wait(5);
        // Both changes happen in one request to the server's loop: Bert takes the city, then its
        // guard is beaten.
        Server.Loop.Ask(() =>
        {
            Cities.Take(Server, Server.Player("Bert"), Cities.At(Server, city.X, city.Y)!);
            Cities.BeatGuard(Server.World, Cities.At(Server, city.X, city.Y)!, Server.Clock.Now);
        });
        Player.Wait(2);
        Picture("tile-fallen");
        var list = AreaOf(SceneView.Find(Panel + "Tips")!.Transform);
        // A line counts as cut off if it lies across the list's edge at list.Y, with one unit of
        // tolerance. With the edge at 100, a line from 90 to 110 fails, while one from 80 to 100
        // is scrolled out completely and passes.
        Assert.DoesNotContain(PartsOf<RedeployTipsCell>(Panel + "Tips"), cell =>
            AreaOf(cell) is var line && line.Y < list.Y - 1 && line.Y + line.Height > list.Y + 1
        );
    }

    void SeeNewsBesideCard(IntVector2 home, Landmark city)
    {
        API.UIService.Back();
        API.GoToTools.GoToTile(home, touch: true);
        Player.Until(Panel + "Card/Close");
        Player.Wait(4);
        Server.Loop.Ask(() =>
        {
            for (var line = 0; line < 3; line++)
                News.Tell(Server, Anna, "UIWar_Declared", "Foxes", "Owls", city.Name);
        });
        // Lines count from 0, so index 2 is the last of the three. Checking earlier could miss the
        // line that reaches furthest.
        Player.Until(
            () => PartsOf<SystemTextItem>("SystemTipsPanel").Exists(static line => line.Index == 2),
            "The news of the war does not show"
        );
        Picture("tile-news");
        foreach (var button in new string[] { "Card/Close", "BtnCollect", "BtnShare" })
            Assert.DoesNotContain(PartsOf<SystemTextItem>("SystemTipsPanel"), line =>
                line.Index >= 0 && SceneSign.DoOverlap(AreaOf(line), AreaOf(SceneView.Find(Panel + button)!.Transform))
            );
    }

    /// <summary>
    /// The card must be open, because its canvas supplies the camera. Both rectangles of a
    /// comparison are measured through that same camera.
    /// </summary>
    static Rect AreaOf(Component part) =>
        SceneSign.AreaOf((CanvasRect)part.Transform, Helper.GUI.GetPanel<RedeployPanel>()!.Canvas?.Camera);

    /// <summary>Founds an alliance for each player, and gives the famous city of the home province to Anna's.</summary>
    Landmark TakeCapitalNear(IntVector2 home)
    {
        // The search covers a square of 600 tiles to each side of the home. First throws if the
        // home province has no famous city there. The method changes the server's world, so it has
        // to run inside its loop.
        const int distance = 600;
        foreach (var (lord, name) in new (string, string)[] { ("Anna", "Owls"), ("Bert", "Foxes") })
            Alliances.Found(Server.Player(lord), name, name[..3], Server.Clock.Now);
        var landmark = Server
            .Places.LandmarksIn(home.x - distance, home.y - distance, home.x + distance, home.y + distance)
            .First(landmark =>
                landmark.Kind == AreaKind.FamousCity
                && Server.Places.AreaAt(landmark.X, landmark.Y).Province
                    == Server.Places.AreaAt(home.x, home.y).Province
            );
        Cities.Take(Server, Anna, Cities.At(Server, landmark.X, landmark.Y)!);
        return landmark;
    }

    [Fact]
    public void A_tiles_card_and_commands_stay_on_screen_in_a_narrower_window()
    {
        BeginNewRole();
        var home = API.Role.MainCityPos;
        OpenCard(home.x, home.y);
        Screen.Resize(960, 720, full: false);
        Player.Until(() => Screen.Width == 960, "The window did not change its size");
        // The card moves slowly to its new place.
        Player.Wait(1);
        Picture("tile-narrow");
        var panel = Helper.GUI.GetPanel<RedeployPanel>()!;
        // The commands and the card are measured separately, as either could stick out alone. Only
        // the left and right edges count: in a window 960 wide, an area at 900 with a width of 80
        // ends at 980 and fails.
        foreach (
            var area in new Rect[]
            {
                panel.CommandsArea,
                SceneSign.AreaOf([SceneView.Find(Panel + "Card")!], panel.Canvas?.Camera),
            }
        )
            Assert.True(area.X >= 0 && area.X + area.Width <= Screen.Width, $"The card is cut off: {area}");
    }
}
