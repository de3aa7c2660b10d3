/*
 * Plays out alliance rules on a server with flat land, two landmarks and three settled players.
 * The test framework builds a new instance for each test, so the constructor gives each one its
 * own world and DisposeAsync takes it down again. A test usually prepares the world directly
 * through server.Loop.Ask, then gives orders through the clients and checks the refusal's text key
 * (null if there is none), the answers, logs, letters or news. The clock starts at a fixed time,
 * and tests move it with Clock.Advance when something has to fall due or expire.
 */
using Server.World;

/// <summary>Tests of groups, rights, colours, offers and wars when members and alliances come and go.</summary>
public sealed class AllianceLimitsTests : ServerTest
{
    const eGuideRelation Friendship = eGuideRelation.GUILD_RELATION_FRIEND;
    const eGuideRelation Enmity = eGuideRelation.GUILD_RELATION_ENEMY;
    const int Marshal = 2;
    const int Captain = 5;
    const int Red = 0;

    static readonly Landmark famous = TestWorld.FamousCity(1803, 315);
    static readonly Landmark bridge = new(1803, 500, AreaKind.Bridge, Level: 1, "Bridge");

    readonly TestClient anna;
    readonly TestClient bert;
    readonly TestClient carl;

    public AllianceLimitsTests()
    {
        // Both landmarks must be among the places, since Take looks them up on the map by their
        // coordinates.
        server = new(
            new()
            {
                Places = new FlatPlaces { Landmarks = [famous, bridge] },
                FixedTime = TestClock.Noon,
            }
        );
        // No name is passed here, yet the tests look this player up as "Anna", so they depend on
        // the default name.
        anna = TestClient.Settled(server);
        bert = TestClient.Settled(server, "Bert");
        carl = TestClient.Settled(server, "Carl");
    }

    /// <summary>
    /// Reads the live world, so callers run it inside server.Loop.Ask. The alliance must exist, or
    /// the caller gets null in spite of the return type.
    /// </summary>
    Alliance Named(string name) => Alliances.Named(server.World, name)!;

    /// <summary>
    /// Founds the alliance and sets its level in one step on the server's loop. All alliances made
    /// here thus start at level 3, which the ranking test relies on to get a tie in level.
    /// </summary>
    void Found(string name, string leader, params string[] members) =>
        server.Loop.Ask(() => server.FoundAlliance(name, leader, members).Level = 3);

    /// <summary>
    /// Hands the place over directly, without any order from a client. The player must exist and
    /// the place must be one that Cities.At finds.
    /// </summary>
    void Take(string name, Landmark place) =>
        server.Loop.Ask(() => Cities.Take(server, server.Player(name), Cities.At(server, place.X, place.Y)!));

    /// <summary>Returns the number of members in each group. The last number is for members without a group.</summary>
    List<int> GroupSizes()
    {
        anna.Ask(AllianceOrders.CS_GUILD_REQUEST_GROUP_NUM);
        var answer = anna.Answer<GroupList>(AllianceAnswers.SC_GUILD_RESPONSE_GROUP_NUM_INFO);
        return [.. answer.Groups.Select(static group => group.Members)];
    }

    [Fact]
    public void Every_member_stands_in_one_group_that_somebody_leads()
    {
        Found("Owls", "Anna", "Bert", "Carl");
        Assert.Null(
            anna.Refusal(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = "Bert", Office = Marshal })
        );
        // Somebody else has filled the office since the officer saw the list.
        Assert.Equal(
            "UIQuestionVoid",
            anna.Refusal(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = "Carl", Office = Marshal })
        );
        // Bert leads a group through his new office, so he can move Carl into it himself.
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, "Carl"));
        // Anna is alone in the first group, Bert and Carl form the marshal's, and nobody is left
        // without one.
        Assert.Equal([1, 2, 0], GroupSizes());
        // The list of members without a group must be sent even when it is empty.
        anna.Ask(AllianceOrders.CS_GUILD_REQUEST_GROUP_MEM_DATA, "");
        Assert.Empty(anna.Answer<GroupMemberPage>(AllianceAnswers.SC_GUILD_RESPONSE_GROUP_MEM_INFO).Members);
        // The marshal leads a group, so neither the marshal nor the members can be moved to another one.
        foreach (var name in new string[] { "Bert", "Carl" })
            Assert.Equal("UIAlliance_NoRight", anna.Refusal(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, name));
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_EXPEL_POS, "Bert"));
        // With the office gone, its group is gone too: the list shrinks from three numbers to two,
        // and Bert and Carl now both count in the last one, for members without a group.
        Assert.Equal([1, 2], GroupSizes());
    }

    [Fact]
    public void Members_cannot_grant_rights_that_they_lack()
    {
        Found("Owls", "Anna", "Bert", "Carl");
        Assert.Null(
            anna.Refusal(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = "Bert", Office = Marshal })
        );
        // Bert needs this right to change the table of rights at all. It is also the only one that
        // Anna gives his office here.
        Assert.Null(SwitchRights(anna, Marshal, EAllianceRight.GUILD_AUZ_TABLE_MODIFY));
        // The order is accepted even though Bert lacks one of the two rights. Null therefore does
        // not prove that both were granted; the check of Carl's rights below does.
        Assert.Null(
            SwitchRights(
                bert,
                Captain,
                EAllianceRight.GUILD_AUZ_DESTORY_GUILD_BUILD,
                EAllianceRight.GUILD_AUZ_CHANGE_MODIFY_NOTICE
            )
        );
        Assert.Null(
            bert.Refusal(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = "Carl", Office = Captain })
        );
        // Carl now holds the captain's office, so his rights show what was stored for it: the
        // right that Bert lacks was left out, the other one was kept.
        Assert.Equal(
            (false, true),
            server.Loop.Ask(() =>
                (
                    Alliances.HasRight(server.Player("Carl"), EAllianceRight.GUILD_AUZ_DESTORY_GUILD_BUILD),
                    Alliances.HasRight(server.Player("Carl"), EAllianceRight.GUILD_AUZ_CHANGE_MODIFY_NOTICE)
                )
            )
        );
        // Offices that the alliance has created itself rank too low to appoint anybody.
        anna.Ask(AllianceOrders.CS_GUILD_CREATE_POS, "Chancellor");
        // This time the officer is Anna, who could give the first of these rights to the marshal
        // above. If it is missing afterwards, the cause is the office and not the one who grants
        // it.
        Assert.Null(
            SwitchRights(
                anna,
                AllianceOffices.FirstCustom,
                EAllianceRight.GUILD_AUZ_TABLE_MODIFY,
                EAllianceRight.GUILD_AUZ_CHANGE_MODIFY_NOTICE
            )
        );
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_ASSIGN_POS,
                new AppointMember { Member = "Carl", Office = AllianceOffices.FirstCustom }
            )
        );
        // Again the order passed without a refusal, but only the right to change the notice has
        // reached Carl.
        Assert.Equal(
            (false, true),
            server.Loop.Ask(() =>
                (
                    Alliances.HasRight(server.Player("Carl"), EAllianceRight.GUILD_AUZ_TABLE_MODIFY),
                    Alliances.HasRight(server.Player("Carl"), EAllianceRight.GUILD_AUZ_CHANGE_MODIFY_NOTICE)
                )
            )
        );
    }

    /// <summary>
    /// Sends all rights for the office in a single order, as numbers. Returns the text key of a
    /// refusal, or null, which says nothing about rights that were dropped silently.
    /// </summary>
    static string? SwitchRights(TestClient officer, int office, params List<EAllianceRight> rights) =>
        officer.Refusal(
            AllianceOrders.CS_GUILD_MODIFY_PRIV,
            new ChangeOfficeRights { Office = office, Rights = rights.ConvertAll(static right => (int)right) }
        );

    [Fact]
    public void A_colour_without_a_nation_is_free_again()
    {
        Found("Owls", "Anna");
        Found("Foxes", "Bert");
        server.Loop.Ask(() => Eras.Begin(server.World, era: 1, server.Clock.Now));
        Take("Anna", famous);
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Red));
        server.Clock.Advance(2 * Minute); // A chosen colour is only reserved for a minute.
        // This was the only city of the Owls, so losing it ends their claim to the colour. As the
        // reservation has run out by now, the Foxes' request depends on that claim alone.
        Take("Bert", famous);
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_STATE_COLOUR, Red));
    }

    [Fact]
    public void An_alliance_is_told_that_a_war_ended_because_the_enemy_dissolved()
    {
        Found("Owls", "Anna");
        Found("Foxes", "Carl");
        server.Loop.Ask(() =>
        {
            // Every alliance gets this rank before the era begins, so that Owls and Foxes are
            // equals when the war is declared.
            foreach (var alliance in server.World.All<Alliance>())
                alliance.State = NationRanks.Kingdom;
            Eras.Begin(server.World, era: 1, server.Clock.Now);
        });
        Take("Carl", famous);
        // Here the text key reports success: the war is on, and the later news of its end depends
        // on it. Do not turn this into a check for null.
        Assert.Equal(
            "UIWar_Declared",
            anna.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = famous.X, Y = famous.Y })
        );
        // Carl leads the Foxes, so his order dissolves them. The result is not checked here; the
        // news and the log below show whether it worked.
        carl.Refusal(AllianceOrders.CS_GUILD_DISMISS);
        // The server works on what is due when its clock moves, so one second must pass before the
        // news is read.
        server.Clock.Advance(1);
        // Single also fails if the same news arrives twice.
        Assert.Single(anna.ReadNews(), static news => news == "UIWar_Dissolved#Owls,Foxes,Foxes");
        Assert.Contains(
            server.Loop.Ask(() => Named("Owls").Log.Select(static entry => entry.Type).ToList()),
            static news => news == AllianceLogEvent.Peace
        );
    }

    [Fact]
    public void Repeating_an_order_cannot_push_out_the_letters_and_history_of_others()
    {
        const int repetitions = 110; // more letters than a mailbox can hold
        Found("Owls", "Anna");
        Found("Foxes", "Carl", "Bert");
        server.Loop.Ask(() =>
        {
            // This letter from Bert is the one that must survive the flood, so it has to be in the
            // box before the repetitions start.
            Mails.Send(
                server.Player("Carl"),
                SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD,
                server.Player("Bert"),
                "They come at nine",
                server.Clock.Now
            );
            return server.Sessions.Remove(server.Player("Carl"));
        });
        // Each round declares enmity and takes it back, so the next round starts from the same
        // relation and is a real change again. That makes 220 orders, all aimed at the Foxes.
        for (var i = 0; i < repetitions; i++)
        {
            anna.Ask(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Foxes", Kind = Enmity }
            );
            anna.Ask(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Foxes");
        }
        // Makes sure that the orders were really carried out. If they had been refused, the check
        // below would pass without testing anything.
        anna.AssertAccepted();
        // The first number counts Bert's letter in Carl's box, the second the founding in the
        // Foxes' log. A zero would mean that the repeated orders had pushed it out.
        Assert.Equal(
            (1, 1),
            server.Loop.Ask(() =>
                (
                    Mails
                        .Box(server.Player("Carl"))
                        .Count(static mail => mail.Content == MailContents.WrittenByPlayer + "They come at nine"),
                    Named("Foxes").Log.Count(static entry => entry.Type == AllianceLogEvent.Founded)
                )
            )
        );
    }

    [Fact]
    public void A_city_that_changes_hands_stands_in_both_logs()
    {
        Found("Owls", "Anna");
        Found("Foxes", "Carl");
        // A spot ten fields from the famous city, at (1813, 315), so that the lookup finds Anna's
        // extra city and not the landmark.
        var (x, y) = (famous.X + 10, famous.Y);
        server.Loop.Ask(() =>
        {
            server
                .Player("Anna")
                .Role.ExtraCities.Add(
                    new()
                    {
                        X = x,
                        Y = y,
                        CityUid = "C0",
                        Level = 1,
                    }
                );
            Cities.Take(server, server.Player("Carl"), Cities.At(server, x, y)!);
        });
        // Each log tells the event from its own side: first its own member, then the other player
        // and that player's alliance, then the coordinates. The Owls read
        // "Anna,Carl,Foxes,1813,315".
        Assert.Equal((AllianceLogEvent.MemberLostCity, $"Anna,Carl,Foxes,{x},{y}"), Latest("Owls"));
        Assert.Equal((AllianceLogEvent.MemberTookCity, $"Carl,Anna,Owls,{x},{y}"), Latest("Foxes"));
        // A bridge has no name of its own, so the log uses that of its province.
        Take("Anna", bridge);
        // Anna had to take the bridge first, because the Owls can only log a loss of something
        // they held.
        Take("Carl", bridge);
        var name = PlaceNames.Building(
            server.Loop.Ask(() => server.Places.AreaAt(bridge.X, bridge.Y).Province),
            "Redeploy_Bridge"
        );
        // The loser's entry names the alliance that took the place before the place itself, while
        // the winner's entry has only the place.
        Assert.Equal((AllianceLogEvent.CityLost, "Foxes," + name), Latest("Owls"));
        Assert.Equal((AllianceLogEvent.CityTaken, name), Latest("Foxes"));

        (AllianceLogEvent, string) Latest(string alliance) =>
            server.Loop.Ask(() =>
            {
                // Reads the last entry, so each check must come before the next event that writes
                // to the same log.
                var entry = Named(alliance).Log[^1];
                return (entry.Type, entry.Content);
            });
    }

    [Fact]
    public void Experience_ranks_alliances_of_the_same_level_but_equal_cities_or_exploit_share_a_prize()
    {
        Found("Owls", "Anna");
        Found("Foxes", "Carl");
        Take("Anna", famous);
        server.Loop.Ask(() =>
        {
            // Both alliances have level 3, so this experience is what puts the Foxes ahead.
            Named("Foxes").Experience = 10L;
            foreach (var name in new string[] { "Anna", "Carl" })
                server.Player(name).Role.ExploitTotal = 50L;
            // Adds a city of the same kind and level as the one Anna took, straight to the
            // alliance's list and without a place on the map. Each side then holds one equal city.
            return Named("Foxes")
                .Cities.Add(
                    new()
                    {
                        X = 100,
                        Y = 100,
                        Kind = (int)AreaKind.FamousCity,
                        Level = famous.Level,
                        Name = "Foxhole",
                    }
                );
        });
        // The eras begin one after the other, with a second between them for the server to do what
        // is due. The letters read below are sent along the way.
        foreach (var era in new int[] { 1, 2, 3 })
        {
            server.Loop.Ask(() => Eras.Begin(server.World, era, server.Clock.Now));
            server.Clock.Advance(1);
        }
        const string levels = "1";
        const string cities = "3";
        const string exploit = "5";
        // Experience breaks the tie in level, so Carl is first and Anna second. Cities and exploit
        // are equal and have no such tiebreak, so there both are first.
        Assert.Equal((2, 1), (PlaceOf("Anna", levels), PlaceOf("Carl", levels)));
        Assert.Equal((1, 1), (PlaceOf("Anna", cities), PlaceOf("Carl", cities)));
        Assert.Equal((1, 1), (PlaceOf("Anna", exploit), PlaceOf("Carl", exploit)));

        // A contest letter is a list parted by commas: text key, contest, place.
        // "Letter_ContestText#@,AllianceActivityScrollItem3,1" gives 1. Single throws if a player
        // has no letter for the contest or more than one, so this also checks that each result is
        // sent once.
        int PlaceOf(string name, string contest) =>
            server.Loop.Ask(() =>
                int.Parse(
                    Mails
                        .Box(server.Player(name))
                        .Select(static mail => mail.Content.Split(','))
                        .Single(letter =>
                            letter[0] == "Letter_ContestText#@" && letter[1] == "AllianceActivityScrollItem" + contest
                        )[2]
                )
            );
    }

    [Fact]
    public void Two_alliances_that_offer_each_other_the_same_relation_get_it()
    {
        Found("Owls", "Anna");
        Found("Foxes", "Bert");
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Foxes", Kind = Friendship }
            )
        );
        // One offer alone changes nothing: it is accepted as an order, but the relation stays
        // empty until the other side agrees.
        Assert.Equal(
            eGuideRelation.GUILD_RELATION_NULL,
            server.Loop.Ask(() => Alliances.RelationBetween(Named("Owls"), Named("Foxes")))
        );
        // The Owls accept no offers any more. But they have made the same offer themselves, so this one still counts.
        server.Loop.Ask(() => Named("Owls").Closed = true);
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = Friendship }
            )
        );
        // The relation is asked for from both sides, because it must hold in both directions.
        Assert.Equal(
            (Friendship, Friendship),
            server.Loop.Ask(() =>
                (
                    Alliances.RelationBetween(Named("Owls"), Named("Foxes")),
                    Alliances.RelationBetween(Named("Foxes"), Named("Owls"))
                )
            )
        );
    }

    [Fact]
    public void An_alliance_finds_all_that_it_holds_in_its_list()
    {
        Found("Owls", "Anna");
        foreach (var place in new Landmark[] { famous, bridge })
            Take("Anna", place);
        anna.Ask(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
        // The bridge must be listed as well as the city.
        Assert.Equal(2, anna.Answer<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO).Places.Count);
    }

    [Fact]
    public void A_refused_request_to_join_an_alliance_says_why()
    {
        Found("Owls", "Anna");
        // Nobody has founded the Foxes in this test, so the name is unknown to the server.
        Assert.Equal("UIAlliance_Gone", bert.Refusal(AllianceOrders.CS_GUILD_APPLY_JOIN, "Foxes"));
        // Higher than the level of Bert, who has only just settled. Setting it back to 0 below
        // lifts the limit, so the same request then passes.
        server.Loop.Ask(() => Named("Owls").ApplyLevel = 50);
        Assert.Equal("ui_form_guild_106", bert.Refusal(AllianceOrders.CS_GUILD_APPLY_JOIN, "Owls")); // "This alliance requires level {0}."
        server.Loop.Ask(() => Named("Owls").ApplyLevel = 0);
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_APPLY_JOIN, "Owls"));
        // Anna already leads the Owls, and belonging to an alliance rules out a request even to
        // that same one.
        Assert.Equal("UIAlliance_HasOne", anna.Refusal(AllianceOrders.CS_GUILD_APPLY_JOIN, "Owls"));
    }

    public override async Task DisposeAsync()
    {
        // The clients go first, while the server that they talk to is still running. The base
        // method is not called, so the server must be disposed of here.
        foreach (var client in new TestClient[] { anna, bert, carl })
            client.Dispose();
        await server.DisposeAsync();
    }
}
