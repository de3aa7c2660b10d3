/// <summary>The cards of armies that march, fight or stand on a tile.</summary>
public sealed class MarchCardJourney : ServerJourney
{
    /// <summary>
    /// Tests wait for this button as the sign that the open card belongs to an army that can be
    /// called back. A fighting army keeps its card but loses the button.
    /// </summary>
    const string Back = "RetreatInfoScrollCell/BackButton";

    static WorldMapManager Map => WorldMapManager.Instance;
    /// <summary>
    /// The list is fetched anew at each use, so a condition given to Player.Until sees the marches
    /// of that moment. It can be read only while the world scene runs.
    /// </summary>
    static List<MarchObject> Marches => API.SceneService.Running<WorldSceneService>()!.GetMovingMarchObjects()!;

    /// <summary>Returns the nearest field with a resource that isn't under the city.</summary>
    /// <param name="west">Whether to look only west of the city, where the city covers the side on which the tile's
    /// card usually opens. The field is then also good enough to train on.</param>
    Tile NearestField(bool west)
    {
        var home = API.Role.MainCityPos;
        // First takes the earliest candidate that passes, so the order in which the candidates
        // come decides which field is the nearest. If none passes, it throws and the test stops
        // here.
        return FieldsAmong(TilesBesideCity((home.x, home.y))).First(tile => !west || IsGoodFieldInTheWest(tile));

        // With the city at (100, 100), the tile (96, 102) can pass, but (96, 103) can't, as its
        // row is three away. The resource must be of level 2 or higher, and a tile without a
        // resource fails the pattern.
        bool IsGoodFieldInTheWest(Tile tile) =>
            tile.dataX < home.x
            && Math.Abs(tile.dataY - home.y) < 3
            && Server.Places.ResourceAt(tile.dataX, tile.dataY) is { Level: > 1 };
    }

    /// <summary>
    /// The role must exist before a field is sought, because NearestField reads the position of its
    /// city.
    /// </summary>
    Tile BeginNearField(bool west = false)
    {
        BeginNewRole();
        return NearestField(west);
    }

    /// <summary>
    /// Sends the order straight to the server instead of tapping through the cards, and returns
    /// once the list of marches has an entry. Single demands that the client knows exactly one
    /// army, so tests with more armies use SendAll.
    /// </summary>
    void SendOut(MarchType purpose, Tile field, int rounds = 0)
    {
        var army = API.DataService.Running<ArmyInfoService>()!.GetArmies().Single().strUID;
        Helper.Net.Send(
            MapOrders.CS_SUB_MSG_MARCH,
            TestOrders.March(army, purpose, field.dataX, field.dataY, rounds: rounds)
        );
        Player.Until("MainMarchScrollCell/Button");
    }

    /// <summary>
    /// Sends every army to the same field and returns without waiting. The caller has to wait until
    /// Marches holds the expected number.
    /// </summary>
    static void SendAll(List<string> armies, Tile field)
    {
        foreach (var army in armies)
            Helper.Net.Send(
                MapOrders.CS_SUB_MSG_MARCH,
                TestOrders.March(army, MarchType.PURPOSE_TYPE_FIGHT, field.dataX, field.dataY)
            );
    }

    /// <summary>
    /// Needs an open RedeployPanel and reads the area of its commands just once, so a caller has to
    /// let them come to rest first. A negative X or Y fails, as does a height of 100 or less or
    /// anything that covers them.
    /// </summary>
    static void AssertCommandsAreVisible()
    {
        Assert.True(Helper.GUI.TryGetShowPanel<RedeployPanel>(out var card));
        var commands = card.CommandsArea;
        Assert.True(
            commands is { X: >= 0, Y: >= 0, Height: > 100 } && !SceneSign.IsCovered(commands, skipHiding: true),
            $"The commands lie at {commands}"
        );
    }

    /// <summary>Recruits a hero who leads the army.</summary>
    static void GiveLeader(Player player, Army army)
    {
        // The totals are updated last, when the army already has its leader and his 100 soldiers.
        var leader = Heroes.Recruit(player, "Hero5001")!;
        Armies.Join(player, army, leader, ArmyRules.Leader);
        leader.SoldierCount = 100;
        Armies.UpdateTotals(player, army);
    }

    /// <summary>
    /// Runs once for an army that defends the field, with no rounds, and once for one that trains
    /// there for three rounds.
    /// </summary>
    [Theory]
    [InlineData(MarchType.PURPOSE_TYPE_Defend, 0)]
    [InlineData(MarchType.PURPOSE_TYPE_TRAIN, 3)]
    public void A_tile_and_the_army_on_it_are_read_side_by_side(MarchType purpose, int rounds)
    {
        var field = BeginNearField(west: true);
        // The field becomes Anna's before the order goes out, so the army is sent to land that she
        // already holds.
        Server.Loop.Ask(() => Fields.Take(Server, Anna, field.dataX, field.dataY));
        SendOut(purpose, field, rounds);
        Player.SkipTime(TimeSpan.FromMinutes(1));
        Player.Until(
            () => API.DataService.Running<ArmyPosRecordService>()!.ArmyDatas.Count == 1,
            "The army did not stay on the field"
        );
        // After a change of name, the army is still the player's own and can be called back.
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_NAME, new WideText("Annabel"));
        Player.Until(static () => API.Role.Name == "Annabel", "The name did not change");
        Player.TapTile(field.dataX, field.dataY);
        Player.Until("RedeployPanel");
        Player.Until(Back);
        Picture("card-and-tile");
        // Both cards must be open by now, because Box looks each of them up and can't measure a
        // missing one.
        Assert.False(
            SceneSign.DoOverlap(Box("RedeployPanel/UI/SubGo/Card"), Box("RetreatInfoScrollCell")),
            "The tile's card lies under the army's card"
        );

        // Cuts 8 units from each side, so a card at X 100 with a width of 300 counts as X 108 with
        // a width of 284. Two cards may thus share up to 16 units before they count as
        // overlapping.
        static Rect Box(string path)
        {
            // The frames of the two cards may touch.
            const float frame = 8;
            var o = SceneView.Find(path)!;
            var area = SceneSign.AreaOf((CanvasRect)o.Transform, o.GetAbove<Canvas>()?.Camera);
            return new(area.X + frame, area.Y + frame, area.Width - 2 * frame, area.Height - 2 * frame);
        }
    }

    [Fact]
    public void An_army_that_guards_the_players_city_has_a_card_there()
    {
        BeginNearField();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var home = API.Role.MainCityPos;
        // Bert joins Anna's alliance before his army is placed on her city, so it stands there as
        // an ally's guard.
        Server.Loop.Ask(() =>
        {
            var lord = Server.Player("Bert");
            Alliances.Join(Server.FoundAlliance("Owls", "Anna"), lord, Server.Clock.Now);
            return StandingArmies.Add(lord, Armies.Led(lord).Single(), (home.x, home.y), MarchType.PURPOSE_TYPE_Defend);
        });
        // The client has to know of the standing army before the city is touched, as the card is
        // opened only once.
        Player.Until(
            static () => API.DataService.Running<ArmyPosRecordService>()!.All.Count == 1,
            "The guarding army does not show"
        );
        API.GoToTools.GoToTile(new(home.x, home.y), touch: true);
        Player.Until(Back);
        Picture("card-of-guard");
        Assert.Contains(API.Text.GetUIString("ArmyDynamicStatus4"), ContentOf("RetreatInfoScrollCell"));
        // The army leaves on the server while its card is open, and the card must then close
        // without a tap.
        Server.Loop.Ask(() => StandingArmies.Remove(Server.Player("Bert"), Armies.Led(Server.Player("Bert")).Single()));
        Player.UntilGone("RetreatInfoScrollCell");
    }

    [Fact]
    public void A_forts_commands_do_not_overlap_the_cards_of_marches()
    {
        var field = BeginNearField();
        var home = API.Role.MainCityPos;
        var (armies, fort) = ChangeWorld(() =>
        {
            // The limit of armies rises before the second army is sought. First throws if each
            // army in the city already has a leader.
            Anna.Role.CreateArmyMaxCounts = 2;
            var second = Armies.Of(Anna, Anna.City(Anna.Role.MainCityUID)!).First(static army => !Armies.IsLed(army));
            GiveLeader(Anna, second);
            var fort = Server.AddFort(Server.FoundAlliance("Owls", "Anna"), home.x - 8, home.y, name: "Northwatch");
            // Hands out only ids and coordinates, so the rest of the test needs no server objects.
            // The query runs after GiveLeader and therefore includes the second army.
            return (Armies.Led(Anna).Select(static army => army.Uid).ToList(), (X: fort.X, Y: fort.Y));
        });
        SendAll(armies, field);
        // Both marches must be listed before the fort's card opens, since their entries take up
        // the room that the commands have to avoid.
        Player.Until(static () => Marches.Count == 2, "The armies did not set out");
        // Move the map so that the fort is in the left quarter of the screen.
        Player.ShowTile(fort.X + 3, fort.Y - 1);
        Player.TapTile(fort.X, fort.Y);
        Player.Until("RedeployPanel");
        // The commands move slowly to a place beside the cards of the marches.
        Player.Wait(1.5);
        Picture("card-of-fort");
        AssertCommandsAreVisible();
    }

    /// <summary>
    /// During a war, the tile card is higher because it lists stratagems, and the list of marches leaves less room
    /// beside it.
    /// </summary>
    [Fact]
    public void Commands_for_an_enemys_city_stay_visible_during_a_war()
    {
        var field = BeginNearField();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // Bert must have settled before this call, because BeginWar reads his player and his first
        // city.
        var (armies, enemy) = ChangeWorld(BeginWar);
        SendAll(armies, field);
        // Requiring more than three armies keeps the test from passing with a short list that
        // would leave the commands plenty of room.
        Player.Until(() => Marches.Count == armies.Count && armies.Count > 3, "The armies did not set out");
        API.GoToTools.GoToTile(enemy, touch: true);
        Player.Until("RedeployPanel");
        Picture("card-in-war");
        AssertCommandsAreVisible();
    }

    /// <summary>
    /// Begins a war with stratagems between the alliances of Anna and Bert, and gives Anna more armies. Returns her
    /// armies and the position of Bert's city.
    /// </summary>
    (List<string> Armies, IntVector2 Enemy) BeginWar()
    {
        var foe = Server.Player("Bert");
        // The time is read once, so the alliances, the war and both stratagems share the same
        // moment.
        var now = Server.Clock.Now;
        var owls = Alliances.Found(Anna, "Owls", "OWL", now);
        var foxes = Alliances.Found(foe, "Foxes", "FOX", now);
        var city = foe.Role.Cities[0];
        var war = Server.World.Add<War>(war =>
        {
            war.Attacker = owls.Uid;
            war.AttackerName = "Owls";
            war.Target = foxes.Uid;
            war.TargetName = "Foxes";
            war.X = city.X;
            war.Y = city.Y;
            war.City = "Ashmere";
            war.Began = now;
            war.Ends = now + Day;
            war.Day = Server.Clock.Day;
        });
        // Each side uses one stratagem, so the tile's card has entries for both. The attacker
        // takes Storm and the defender the first of its own choices.
        Wars.Use(war, owls, GameTables.Get<WarStratagemConfig>().Find(StratagemRules.Storm)!, now);
        Wars.Use(war, foxes, Wars.Choices(ofAttacker: false).First(), now);
        Anna.Role.CreateArmyMaxCounts = 5;
        // GiveLeader changes what the filter tests, so ToList fixes the selection before the first
        // army gets its leader.
        foreach (
            var army in Armies
                .Of(Anna, Anna.City(Anna.Role.MainCityUID)!)
                .Where(static army => !Armies.IsLed(army))
                .ToList()
        )
            GiveLeader(Anna, army);
        return (Armies.Led(Anna).Select(static army => army.Uid).ToList(), new IntVector2(city.X, city.Y));
    }

    [Fact]
    public void An_army_on_watch_is_relieved_at_the_place_that_it_watches()
    {
        var field = BeginNearField(west: true);
        // The period for automatic defence is set to end an hour ahead, and the field is taken,
        // before the order for the watch is sent.
        var army = Server.Loop.Ask(() =>
        {
            Anna.Role.AutoDefendEndDate = Server.Clock.Now + Hour;
            Fields.Take(Server, Anna, field.dataX, field.dataY);
            return Armies.Led(Anna).Single().Uid;
        });
        Helper.Net.Send(
            MapOrders.CS_SUB_MSG_MARCH,
            TestOrders.March(army, MarchType.PURPOSE_TYPE_AUTO_DEFEND, field.dataX, field.dataY)
        );
        // An army on watch is looked up by its tile, so the test waits for it here and not in
        // Marches.
        Player.Until(
            () => API.DataService.Running<ArmyInfoService>()!.GetWaitingArmies(field.dataX, field.dataY).Count == 1,
            "The army did not begin its watch"
        );
        Player.TapTile(field.dataX, field.dataY);
        Player.Until("RetreatInfoScrollCell/CancelAutoBtn");
        Picture("card-on-watch");
        Player.Tap("RetreatInfoScrollCell/CancelAutoBtn");
        Player.Until(static () => SceneView.Find("RetreatInfoScrollCell") is null, "The army still watches the field");
    }

    /// <summary>The view follows the army and leaves the tile whose card was open, so the card must close.</summary>
    [Fact]
    public void An_army_can_be_called_home_after_a_look_at_the_city()
    {
        // The argument is evaluated before SendOut begins, so the role and its city exist when the
        // order is sent.
        SendOut(MarchType.PURPOSE_TYPE_FIGHT, BeginNearField());
        API.GoToTools.GoToTile(API.Role.MainCityPos, touch: true);
        // The city's card must really be open at this point. Otherwise its absence further down
        // would prove nothing.
        Player.Until("RedeployPanel");
        Player.Tap("MainMarchScrollCell/Button");
        Player.Until(Back);
        Player.Wait(3);
        Picture("card-after-city");
        Assert.Null(SceneView.Find("RedeployPanel"));
        Player.Tap(Back);
        // The pattern matches only a list with exactly one march, and that march must be on its
        // way back.
        Player.Until(
            static () => Marches is [{ data.eventType: MarchType.PURPOSE_TYPE_RETURN }],
            "The army marches on"
        );
    }

    [Fact]
    public void An_army_that_fights_cannot_be_called_home()
    {
        SendOut(MarchType.PURPOSE_TYPE_FIGHT, BeginNearField());
        Player.Until(() => Marches.Count == 1, "The army did not set out");
        Player.Tap("MainMarchScrollCell/Button");
        Player.Until(Back);
        // Skips just the rest of the march: with an end at 1000 and a server time of 940, that is
        // 60 seconds.
        Player.SkipTime(TimeSpan.FromSeconds(Marches[0].data.endTime - GameTime.GetServerTimestamp));
        Player.Until(() => Marches is [{ IsFighting: true }], "The fight did not begin");
        // Both halves are needed. Without the first, a card that had closed altogether would also
        // pass, since its button would be gone too.
        Player.Until(
            () => SceneView.Find("RetreatInfoScrollCell") is not null && SceneView.Find(Back) is null,
            "The fighting army can still be called home"
        );
        Picture("card-in-fight");
        // Ten seconds carry the army past the fight. The button then comes back, now with the
        // label of an army that returns.
        Player.SkipTime(TimeSpan.FromSeconds(10));
        Player.Until(Back);
        Assert.Equal(API.Text.GetUIString("MainPanel_ReturnIng"), TextOf(Back + "/Name (2)"));
        // The card now shows the city as the army's goal.
        Assert.Equal(
            Wording.Place(API.Role.MainCityPos.x, API.Role.MainCityPos.y),
            TextOf("RetreatInfoScrollCell/Goto/pos")
        );
        // An army that has arrived can't hurry any more, so the question about it closes.
        Player.Tap(Back);
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        // The connection is cut while the question is open, and the second wait shows that the
        // question is there after the cut as well.
        Player.Cut();
        Player.Until("MessagePanel/hideNode/Bg/Yes");
        // Marches[0] is now the return march, so this skips to the arrival at the city and not to
        // the fight.
        Player.SkipTime(TimeSpan.FromSeconds(Marches[0].data.endTime - GameTime.GetServerTimestamp));
        Player.UntilGone("MessagePanel");
    }
}
