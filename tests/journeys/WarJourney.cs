/// <summary>A player leads an alliance into a war.</summary>
public sealed class WarJourney : ServerJourney
{
    /// <summary>
    /// A number, because it is compared with the state of an alliance on the server and with
    /// GuildState on the client.
    /// </summary>
    const int Kingdom = (int)GuildLevel.Realm;

    /// <summary>
    /// Reads the data of the server, so it is called inside Server.Loop.Ask. The player must
    /// already have a city.
    /// </summary>
    static CityRow HomeOf(Player player) => player.Role.Cities[0];

    /// <summary>
    /// Makes kingdoms of Anna's alliance, the Owls, and of Carl's, the Foxes, who hold a famous city beside the Owls.
    /// Returns that city and Carl's own.
    /// </summary>
    (IntVector2 City, IntVector2 Enemy) FoundKingdoms() =>
        Server.Loop.Ask(() =>
        {
            // Each pass founds an alliance with its leader, makes it a kingdom, adds the second
            // member and only then updates the members. The players are looked up by name, so all
            // four must have settled before.
            foreach (
                var (leader, member, name, shortName) in new (string, string, string, string)[]
                {
                    ("Anna", "Bert", "Owls", "OWL"),
                    ("Carl", "Dora", "Foxes", "FOX"),
                }
            )
            {
                var alliance = Alliances.Found(Server.Player(leader), name, shortName, Server.Clock.Now);
                alliance.State = Kingdom;
                Alliances.Join(alliance, Server.Player(member), Server.Clock.Now);
                Alliances.UpdateMembers(Server.World, alliance);
            }
            var home = HomeOf(Anna);
            var enemy = HomeOf(Server.Player("Carl"));
            var x = home.X;
            var y = home.Y;
            // Sorted by steps along both axes from Anna's home, so each First below takes the
            // nearest match. A place 3 tiles away in one direction and 4 in the other counts as 7.
            var places = Server
                .Places.LandmarksIn(x - 600, y - 600, x + 10 * Minute, y + 10 * Minute)
                .OrderBy(place => Math.Abs(place.X - x) + Math.Abs(place.Y - y))
                .ToList();
            // The famous city must lie in the province of Anna's home. First throws if there is
            // none, which stops the test here and not at a later step that is harder to
            // understand.
            var famous = places.First(place =>
                place.Kind == AreaKind.FamousCity
                && Server.Places.AreaAt(place.X, place.Y).Province == Server.Places.AreaAt(x, y).Province
            );
            Cities.Take(Server, Server.Player("Carl"), Cities.At(Server, famous.X, famous.Y)!);
            // Bert gets an ordinary city whose area touches that of the famous city, so that the
            // land of the Owls borders on what the Foxes hold. The order is still by distance from
            // Anna's home, not from the famous city.
            var beside = places.First(place =>
                place.Kind is >= AreaKind.SmallestCity and <= AreaKind.LargestCity
                && Server.Places.AreNeighbours(
                    Server.Places.AreaAt(place.X, place.Y).Area,
                    Server.Places.AreaAt(famous.X, famous.Y).Area
                )
            );
            Cities.Take(Server, Server.Player("Bert"), Cities.At(Server, beside.X, beside.Y)!);
            // With this field beside Anna's city, Carl's armies can reach her.
            Server.Player("Carl").Role.Fields.Add(new() { X = x + 3, Y = y });
            return (new IntVector2(famous.X, famous.Y), new IntVector2(enemy.X, enemy.Y));
        });

    /// <summary>
    /// Only opens the card and waits until it offers the command. It doesn't tap the command.
    /// </summary>
    void OpenCard(IntVector2 tile, TileCommand command)
    {
        API.GoToTools.GoToTile(tile, touch: true);
        Player.Until(Driver.CommandButton(command));
    }

    /// <summary>
    /// The steps share one server and one war, and each builds on what the one before left behind:
    /// the war must be declared before it can be seen, the city must be lost before the letter
    /// comes, and the war must end before the Foxes are dissolved. Don't reorder them.
    /// </summary>
    [Fact]
    public void War_is_declared_with_a_stratagem_and_its_marches_are_followed()
    {
        // Begin before the hours at which war can be declared.
        const int beginHour = 7;
        // Moves on hour by hour until the local hour is 7, and not at all if it is already. From
        // 12 o'clock that takes 19 steps.
        while (Server.Clock.LocalTime.Hour != beginHour)
            Server.Clock.Advance(Hour);
        BeginEra(EraIndex.ERA_INDEX_WAR);
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var carl = TestClient.Settled(Server, "Carl", API.Role.BornRegion);
        using var dora = TestClient.Settled(Server, "Dora", API.Role.BornRegion);
        var (city, enemy) = FoundKingdoms();
        // The client must know both its kingdom and that the time of peace is over. While the data
        // service isn't running, the comparison of null with false fails, so the wait goes on.
        Player.Until(
            static () =>
                API.Role.GuildState == Kingdom
                && API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() == false,
            "The client was not told about the player's kingdom"
        );

        WaitForHoursOfDeclaration(city);
        DeclareWarWithStratagem();
        SeeWarOnMap(city, enemy);
        SeeStratagemAndEndOfWar(city);
        LoseCityAgain(city, enemy);
        SeeScoreAndPrizes();
        WatchCarlsMarch(carl);
        WatchManyMarches();
        EndWar();
        CannotDeclareWarOnEndedAlliance(city);
    }

    void WaitForHoursOfDeclaration(IntVector2 city)
    {
        // War can only be declared at certain hours, which the card of the city tells.
        API.GoToTools.GoToTile(city, touch: true);
        // The test began in hour 7, one before the first hour that the card names. Skipping a
        // single hour below therefore brings the clock into the range from 8 to 23, and the
        // command appears.
        Player.Until(
            static () => Shows("RedeployPanel", API.Text.GetUIString("UIWar_Hours", 8, 23)),
            "The card does not show the hours for declaring war"
        );
        Player.SkipTime(TimeSpan.FromHours(1));
        Player.Until(Driver.CommandButton(TileCommand.DeclareWar));
        Picture("war-city");
    }

    void DeclareWarWithStratagem()
    {
        Player.TapCommand(TileCommand.DeclareWar);
        // Whether the button takes a tap and whether it looks disabled are separate states, so
        // both are checked.
        Player.Until(
            static () =>
                SceneView.Find("DeclaWarPanel/BtnDecla")?.Get<CButton>()
                    is { Interactable: true, LooksDisabled: false },
            "War can't be declared"
        );
        Picture("war-declaration");
        Player.Tap("DeclaWarPanel/BtnStratagem");
        Player.Until("StratagemCell");
        Picture("war-stratagems");
        var stratagems = CellsOf<StratagemCell>("StratagemPanel/CondScroll");
        // Finds the cell by the ID in its data and not by its position, so the order of the list
        // doesn't matter. Single throws if the stratagem is missing or listed twice.
        Hand.Tap(
            stratagems
                .Single(static cell => cell.GetData() is StratagemChoice { Row.ID: StratagemRules.Storm })
                .GetChild("BtnOk")!
        );
        // The stratagem is chosen before the war is declared, and its window must be gone before
        // the button in the window below is tapped.
        Player.UntilGone("StratagemPanel");
        Player.Tap("DeclaWarPanel/BtnDecla");
        // Asks the server and not the screen. One question covers both results: the war between
        // the two alliances, and the stratagem that the Owls use in it.
        Player.Until(
            () =>
                Server.Loop.Ask(() =>
                    Wars.IsUsing(
                        Server.World,
                        Alliances.Named(Server.World, "Owls"),
                        Alliances.Named(Server.World, "Foxes"),
                        StratagemRules.Storm,
                        Server.Clock.Now
                    )
                ),
            "The war did not begin"
        );
    }

    void SeeWarOnMap(IntVector2 city, IntVector2 enemy)
    {
        // The map must show the war although the Foxes raise the city in the meantime.
        Server.Loop.Ask(() => Cities.At(Server, city.x, city.y)!.State!.FamousWorkEnd = Server.Clock.Now + Hour);
        // Both facts must hold in the same moment. If the map has no information about the city
        // yet, the pattern doesn't match and the wait goes on.
        Player.Until(
            () =>
                WorldMapManager.Instance.WorldBuild.GetBuildInfo(city.x, city.y)
                    is { buildingState: BuildingState.Upgrading, IsAtWar: true },
            "Work on the city hides the war"
        );
        OpenCard(enemy, TileCommand.Storm);
        Picture("war-storm");
        API.UIService.Close<RedeployPanelService>();
    }

    void SeeStratagemAndEndOfWar(IntVector2 city)
    {
        // The city's card shows the stratagem in use, and the page of diplomacy shows how long the war lasts.
        API.GoToTools.GoToTile(city, touch: true);
        var storm = API.Text.GetUIString(GameTables.Get<WarStratagemConfig>().Find(StratagemRules.Storm)!.Name);
        // Checked twice, before and after the connection is cut, so that the stratagem must also
        // be known to a client that has come back.
        bool Works() => Shows("RedeployPanel", API.Text.GetUIString("UI_Said", "Owls", storm));
        Player.Until(Works, "The card does not show the stratagem");
        Picture("war-works");
        Player.Cut();
        Player.Until(Works, "The card does not show the stratagem after the reconnect");
        API.UIService.Close<RedeployPanelService>();
        API.UIService.Open<AllianceDiplomacyPanelService>();
        Player.Until("AllianceRelationCell");
        // The cell can exist before its text is filled in, so this waits for a text that isn't
        // empty. A missing label counts as not ready.
        Player.Until(
            static () => SceneView.Find("AllianceRelationCell/Peace")?.Get<CText>()?.text.Length > 0,
            "The page of diplomacy does not show the end of the war"
        );
        Picture("war-ties");
        Player.CloseAllWindows();
    }

    void LoseCityAgain(IntVector2 city, IntVector2 enemy)
    {
        // The city changes hands twice. The window in which the winner chooses a stratagem must then close, and the
        // loser is told how to strike back.
        TakeCity("Anna", city);
        // Waits until the client knows of the first change of hands. Otherwise the window below
        // could open for a city that the map still shows as lost.
        Player.Until(
            () => WorldMapManager.Instance.WorldBuild.GetBuildInfo(city.x, city.y)?.AllianceName == "Owls",
            "The map does not show who won the city"
        );
        API.UIService.Open<StratagemPanelService>(new StratagemPanelService.Arguments(city.x, city.y));
        Player.Until("StratagemCell");
        TakeCity("Carl", city);
        Player.Until(
            static () => SceneView.Find("StratagemPanel") == null,
            "The window of stratagems did not close with the loss of the city"
        );
        // Counts all letters in the box, not only the one about the loss: there must be at least
        // three.
        Player.Until(
            static () => API.DataService.Running<MailDataService>()!.MailData.Count > 2,
            "The letter about the loss did not arrive"
        );
        API.UIService.Open<MailPanelService>();
        Player.Tap("MailPanel/TabGroup/TabButtonLeague");
        // The letter must hold a link to Carl's own city, not to the lost one. If that city lies
        // at 12,34, the text looked for is "Carl <a href=12,34>".
        Player.Until(
            () => SceneView.Tree().Contains($"Carl <a href={enemy.x},{enemy.y}>", StringComparison.Ordinal),
            "The letter does not tell how to strike back"
        );
        Picture("war-lost");
        Player.CloseAllWindows();
    }

    void SeeScoreAndPrizes()
    {
        // All players can see the score of the war, and its prizes.
        Server.Loop.Ask(() =>
            Deeds.RewardBeatenSoldiers(Anna, Armies.Led(Anna).Single(), 1200, 1, Server.Player("Carl"))
        );
        Player.Until(
            static () => SceneView.Find("CityWarGo/Text1")?.Get<CText>()?.text == Wording.Labelled("Owls", 120),
            "The score does not count the beaten soldiers"
        );
        Picture("war-score");
        Player.Tap("CityWarGo/Button");
        // Both pages of prizes open in the same panel, so only the title tells them apart. For the
        // second page, waiting for the panel would prove nothing, as it is already open.
        Player.Until(
            static () =>
                SceneView.Find("AllianceActivityPanel/Page/TitleTxt")?.Get<CText>()?.text
                == API.Text.GetUIString("AllianceActivityScrollItem18"),
            "The page for the war did not open"
        );
        Picture("war-prizes");
        // Broken walls have prizes of their own.
        Server.Loop.Ask(() => Wars.CountWallDamage(Anna, Server.Player("Carl"), 640));
        Player.Wait(1.5);
        AllianceActivityPanelService.OpenWar(forWalls: true);
        Player.Until(
            static () =>
                SceneView.Find("AllianceActivityPanel/Page/TitleTxt")?.Get<CText>()?.text
                == API.Text.GetUIString("AllianceActivityScrollItem21"),
            "The page for broken walls did not open"
        );
        Picture("war-walls");
        API.UIService.Back();
    }

    void WatchCarlsMarch(TestClient carl)
    {
        // Carl strikes back. His march and the fight show in the list of the alliance's battles.
        API.UIService.Open<AllianceBattlePanelService>();
        // The list must be empty first, so that the cell awaited below can only come from Carl's
        // march.
        Player.Until("AllianceBattlePanel/Content/None");
        var (army, home) = Server.Loop.Ask(() =>
        {
            // A fast army keeps the test short.
            Armies.Led(Server.Player("Carl")).Single().Speed = 2000f;
            return (Armies.Led(Server.Player("Carl")).Single().Uid, HomeOf(Anna));
        });
        // The answer is no refusal, but the news of the war, which Carl had not read yet.
        Assert.Equal("UIWar_Declared", carl.March(army, MarchType.PURPOSE_TYPE_FIGHT, home.X, home.Y));
        Player.Until("AllianceBattleCell");
        Picture("war-march");
        // The place of the remaining time shows this text once the fight is on. Until the cell has
        // such a label, ShownTime returns null and the wait goes on.
        Player.Until(static () => ShownTime() == API.Text.GetUIString("UI_AllianceWar_11"), "The fight did not begin");
        Picture("war-fight");
        Player.Until(static () => SceneView.Find("AllianceBattleCell") == null, "The fight did not end");
    }

    void WatchManyMarches()
    {
        // Five armies march from one place. When one of them is done, the server sends the other four again, which must
        // not leave the list for a moment.
        ReportMarches(5);
        Player.Until(static () => CountMarches() == 5, "The marches are not listed");
        ReportMarches(4);
        // Waits for any change from 5, and only then checks for 4. If the list were empty for a
        // moment, the wait would end at 0 and the check would fail. Waiting for 4 directly would
        // miss that.
        Player.Until(static () => CountMarches() != 5, "The finished march is still listed");
        Assert.Equal(4, CountMarches());
        Player.CloseAllWindows();
        Picture("war-alarm");
    }

    void EndWar()
    {
        // Moves the end of the war to the present instead of skipping the time until then. Single
        // requires that no other war is running.
        Server.Loop.Ask(() => Wars.Running(Server.World).Single().Ends = Server.Clock.Now);
        Player.Until(() => Server.Loop.Ask(() => !Wars.Running(Server.World).Any()), "The war did not end");
        // The letters are copied into a list on the server's loop, so the check can go through
        // them outside it.
        Assert.Contains(Server.Loop.Ask(() => Mails.Box(Anna).ToList()), static mail =>
            mail.Content.StartsWith("Letter_FighterText#", StringComparison.Ordinal) && Mails.HasGifts(mail)
        );
        API.UIService.Open<AllianceLogPanelService>();
        Player.Until("AlliaLogCell");
        Player.Tap("AllianceLogPanel/UIFrame/TabGroup/War");
        Picture("war-peace");
        // Only the first 20 characters are compared, because the later arguments are left empty
        // here and would not match the real entry. A text shorter than that would throw.
        Assert.Contains(
            API.Text.GetUIString("AllianceLogType027", "Owls", "Foxes", "", "", "", "", "")[..20],
            ContentOf("AllianceLogPanel")
        );
        Player.CloseAllWindows();
    }

    void CannotDeclareWarOnEndedAlliance(IntVector2 city)
    {
        // A player who is about to declare another war is told why it is not possible any more.
        API.GoToTools.GoToTile(city);
        Player.Wait(2);
        // The window must be open before the Foxes are dissolved, as the test is about losing the
        // enemy while the player decides. The names given here are the ones that the message must
        // repeat.
        API.UIService.Open<DeclaWarPanelService>(
            new DeclaWarPanelService.Arguments("Foxes", "Ashmere", city.x, city.y)
        );
        Player.Until("DeclaWarPanel/BtnDecla");
        Server.Loop.Ask(() =>
            Alliances.Dissolve(Server.World, Alliances.Named(Server.World, "Foxes")!, Server.Clock.Now)
        );
        Player.Until(
            static () =>
                SceneView
                    .Tree()
                    .Contains(API.Text.GetUIString("UIWar_HolderGone", "Foxes", "Ashmere"), StringComparison.Ordinal),
            "The window for declaring war closed without a reason"
        );
        Assert.False(API.UIService.StateRunning<DeclaWarPanelService>());
    }

    /// <summary>
    /// Takes the total of the list and not its visible cells, so marches that are scrolled out of
    /// view count too. The window must be open.
    /// </summary>
    static int CountMarches() =>
        SceneView.Find("AllianceBattlePanel/Content/Scroll")!.Get<LoopVerticalScrollRect>()!.totalCount;

    /// <summary>
    /// The city changes hands directly on the server, without a march or a fight. There must be a
    /// city on the tile.
    /// </summary>
    void TakeCity(string victor, IntVector2 city) =>
        Server.Loop.Ask(() => Cities.Take(Server, Server.Player(victor), Cities.At(Server, city.x, city.y)!));

    /// <summary>Tells the client that so many armies march from one place to another.</summary>
    void ReportMarches(int count) =>
        Server.Loop.Ask(() =>
        {
            const int x = 1800;
            const int y = 310;
            var client = Server.Sessions[Anna];
            var now = Server.Clock.Now;
            // This message names a side and a place, but no single march. So the marches that go
            // on have to be sent again after it, and the order of the two messages matters.
            client.Reply(
                MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO,
                new AllianceBattleEnd
                {
                    Side = GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET,
                    X = x,
                    Y = y,
                }
            );
            client.Reply(
                MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO,
                new AllianceBattleList
                {
                    Side = GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET,
                    Battles =
                    [
                        .. Enumerable
                            .Range(0, count)
                            .Select(index => new AllianceBattle
                            {
                                Own = SideOf("Anna"),
                                Relation = eGuideRelation.GUILD_RELATION_NULL,
                                Other = SideOf($"Foe {index}"),
                                StartedAt = now,
                                EndsAt = now + 500,
                            }),
                    ],
                }
            );

            // Can be static although it uses x and y, because they are constants. Both sides of a
            // battle get the same place.
            static AllianceBattleSide SideOf(string player) =>
                new()
                {
                    State = SubMarchState.PURPOSE_SUB_TYPE_MARCH,
                    Player = player,
                    Alliance = "",
                    AllianceShortName = "",
                    Office = "",
                    OtherX = x,
                    OtherY = y,
                    PlaceKind = CityType.CONF_CITY_TYPE_C_0,
                    PlaceName = "",
                    Portrait = 3,
                };
        });

    static string? ShownTime() => SceneView.Find("AllianceBattleCell/Battle/TimeSlide/value")?.Get<CText>()?.text;
}
