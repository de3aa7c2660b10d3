/*
 * Sends alliance orders through test clients and checks the effects in two places: in what the
 * clients receive, and in the server's world, read through `Loop.Ask`. Each test starts its own
 * server at a fixed time, so tests share nothing but constants and helpers. A null from `Refusal`
 * means that the order was accepted, and a text is the reason why not. Time moves when a test
 * advances the clock, which is why tests about delays, or about news sent to viewers, do so
 * between a change and its check.
 */
using Server.World;

/// <summary>Tests of the members of an alliance and their offices, and of its relations with others.</summary>
public sealed class AllianceTests
{
    const int Done = 1;
    /// <summary>
    /// The number of an office, used both in orders and to look up the rights that belong to it.
    /// </summary>
    const int Marshal = 2;
    const eGuideRelation NoRelation = eGuideRelation.GUILD_RELATION_NULL;
    const eGuideRelation Friendship = eGuideRelation.GUILD_RELATION_FRIEND;
    const eGuideRelation Enmity = eGuideRelation.GUILD_RELATION_ENEMY;

    /// <summary>The relation in which the other alliance is, or would be, the vassal.</summary>
    const eGuideRelation Vassal = eGuideRelation.GUILD_RELATION_AFFILIATED;

    /// <summary>The relation in which the other alliance is, or would be, the liege.</summary>
    const eGuideRelation Liege = eGuideRelation.GUILD_RELATION_GET_AFFILIATE;

    /// <summary>
    /// Reads live data of the server, so callers wrap it in `Loop.Ask`.
    /// </summary>
    static Role Role(LocalServer server, string name) => server.Player(name).Role;

    /// <summary>
    /// Founds the alliance by a real order, after giving the player copper for it. The client must
    /// be the one that plays `player`, or the money goes to somebody else.
    /// </summary>
    static void Found(LocalServer server, TestClient client, string player, string name, string brief)
    {
        server.Loop.Ask(() => Purse.GiveMoney(server.Player(player), Purse.Copper, 10_000));
        client.Ask(AllianceOrders.CS_GUILD_CREATE, new FoundAlliance { Name = name, ShortName = brief });
        Assert.Equal([Done], client.Answer(AllianceAnswers.SC_GUILD_CREATE_RESULT));
    }

    [Fact]
    public async Task A_player_joins_an_alliance_gets_an_office_and_is_expelled()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Found(server, anna, "Anna", "Owls", "OWL");

        bert.Ask(AllianceOrders.CS_GUILD_APPLY_JOIN, "Owls");
        // The answer repeats the name of the alliance after the result, so the test reads it whole
        // instead of using `Refusal`.
        Assert.Equal([Done, new WideText("Owls")], bert.Answer(AllianceAnswers.SC_GUILD_APPLY_RESULT));
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_ACCEPT_APPLY, "Bert"));
        Assert.Equal("Owls", server.Loop.Ask(() => Role(server, "Bert").GuildName));
        // If an applicant has already gone, the answer must say so, because a leader who accepts all then continues
        // with the next.
        anna.Ask(AllianceOrders.CS_GUILD_ACCEPT_APPLY, "Bert");
        Assert.Equal(ApplierAnswer.Gone, anna.Answer<ApplicantAnswered>(AllianceAnswers.SC_GUILD_ACCEPT_RESULT).Answer);
        // A new member has no rights, no matter what the client sends.
        var moreRights = new ChangeOfficeRights
        {
            Office = Marshal,
            Rights = [(int)EAllianceRight.GUILD_AUZ_TABLE_MODIFY],
        };
        // The orders are sent in this sequence, and one that was accepted would leave a null that
        // fails the check below. The last one names Bert's own alliance and still gets the answer
        // about rights, so rights are checked before the target.
        string?[] refusals =
        [
            bert.Refusal(AllianceOrders.CS_GUILD_FIRE, "Anna"),
            bert.Refusal(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = "Bert", Office = Marshal }),
            bert.Refusal(AllianceOrders.CS_GUILD_CREATE_POS, "Jester"),
            bert.Refusal(AllianceOrders.CS_GUILD_MODIFY_PRIV, moreRights),
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = Enmity }
            ),
        ];
        Assert.All(refusals, static refusal => Assert.Equal("UIAlliance_NoRight", refusal));
        Assert.Null(
            anna.Refusal(AllianceOrders.CS_GUILD_ASSIGN_POS, new AppointMember { Member = "Bert", Office = Marshal })
        );
        // Equal, not merely included: Bert's attempt to change the rights of this office was
        // refused, so he gets just those that come with it.
        Assert.Equal(Alliances.RightsAlwaysOf(Marshal), server.Loop.Ask(() => Role(server, "Bert").GuildRight));
        // The leader can't lose the office. The leader first takes Bert's office away, and then expels Bert.
        Assert.Equal("UIAlliance_NoRight", bert.Refusal(AllianceOrders.CS_GUILD_EXPEL_POS, "Anna"));
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_EXPEL_POS, "Bert"));
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_FIRE, "Bert"));
        // A player without an alliance has an empty name here, not null.
        Assert.Equal("", server.Loop.Ask(() => Role(server, "Bert").GuildName));
        // The clock has not been advanced since the expulsion, so Bert must still wait before he
        // can apply again.
        Assert.Equal("UIAlliance_Wait", bert.Refusal(AllianceOrders.CS_GUILD_APPLY_JOIN, "Owls"));
    }

    [Fact]
    public async Task A_captain_who_leaves_ends_the_group_and_viewers_are_told_of_all_changes()
    {
        // Serves as Bert's office and as Carl's group, because a group is known by the office of
        // its captain.
        const int captain = 5;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        string GroupOfCarl() => server.Loop.Ask(() => Role(server, "Carl").GroupName);
        server.Loop.Ask(() =>
        {
            // Carl must join before his row can be found, and `UpdateMembers` comes last, because
            // it brings the new group into his role.
            var owls = server.FoundAlliance("Owls", "Anna");
            Alliances.Join(owls, server.Player("Bert"), server.Clock.Now, captain);
            Alliances.Join(owls, server.Player("Carl"), server.Clock.Now);
            Alliances.MemberRow(owls, server.Player("Carl"))!.Group = captain;
            Alliances.UpdateMembers(server.World, owls);
        });
        server.Clock.Advance(1);
        // The group's name begins with the captain's office, here "5;". What follows is not
        // checked.
        Assert.StartsWith($"{captain};", GroupOfCarl());
        server.Loop.Ask(() => Alliances.Named(server.World, "Owls")!.Notice = "Bread first, walls second.");
        server.Clock.Advance(1);
        // In spite of its name, this message doesn't mean that somebody left. Anna gets it, with
        // no content, after a mere change of the notice.
        Assert.Empty(anna.Answer(AllianceAnswers.SC_GUILD_LEAVE_GUILD));
        // Changed directly in the world, without an order, to show that viewers hear of such
        // changes too.
        server.Loop.Ask(() => Alliances.Named(server.World, "Owls")!.Experience += 10);
        server.Clock.Advance(1);
        Assert.Empty(anna.Answer(AllianceAnswers.SC_GUILD_LEAVE_GUILD));
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_QUIT));
        server.Clock.Advance(1);
        // Carl is still a member, but his group ended when Bert, its captain, quit.
        Assert.Equal("", GroupOfCarl());
        Assert.Empty(anna.Answer(AllianceAnswers.SC_GUILD_LEAVE_GUILD));
    }

    [Fact]
    public async Task An_alliance_is_told_when_its_offer_was_declined_or_the_other_dissolved()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Found(server, anna, "Anna", "Owls", "OWL");
        Found(server, bert, "Bert", "Foxes", "FOX");
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Foxes", Kind = Friendship }
            )
        );
        // Declining takes only the name of the alliance that made the offer.
        Assert.Null(
            bert.Refusal(AllianceOrders.CS_GUILD_REFUSE_RELAITIONSHIP, new RelationOrder { Alliance = "Owls" })
        );
        // Compares the whole list, so Anna must get this one piece of news and no other. The part
        // after "#" names the alliance that declined.
        Assert.Equal(["UIAlliance_OfferDeclined#Foxes"], anna.ReadNews());

        // A relation ends when one of the two alliances is dissolved.
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Foxes", Kind = Friendship }
            )
        );
        // The friendship must really exist before Bert dissolves his alliance, otherwise the empty
        // list at the end would prove nothing.
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, new RelationOrder { Alliance = "Owls" }));
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_DISMISS));
        // Looks for one piece of news among others, since the friendship itself may have been
        // announced as well.
        Assert.Contains("UIAlliance_OtherDissolved#Foxes", anna.ReadNews());
        // The Owls live on, so the relation must also be removed on their side.
        Assert.Empty(server.Loop.Ask(() => Alliances.Named(server.World, "Owls")!.Relations.ToList()));
    }

    /// <summary>
    /// Without its right, each order is refused. With that right alone, it gets as far as its other conditions.
    /// </summary>
    [Fact]
    public async Task Each_order_needs_its_own_right()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        // Bert is a member from the start, so the refusals below are about rights and not about
        // being outside an alliance.
        server.Loop.Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));
        // The router itself lists the orders with their rights and refusals, so an order added to
        // that table is tested without a change here.
        foreach (var (order, (right, refusal)) in server.Router.Rights)
        {
            // Sets all bits except the one for this right. For right 3, `1 << 3` is 8, and `~8`
            // leaves bit 3 alone clear.
            Give(~(1 << (int)right));
            // The order stands on both sides of the comparison so that a failure shows which order
            // it was.
            Assert.Equal((order, refusal), (order, bert.Refusal(order)));
            Give(1 << (int)right);
            // The order is sent without content, so it may well be refused for another reason. It
            // must just not be the refusal about this right.
            Assert.NotEqual((order, refusal), (order, bert.Refusal(order)));
        }

        // Replaces all of Bert's rights instead of adding to them, so nothing is left over from
        // the previous order in the loop.
        void Give(int rights) => server.Loop.Ask(() => Role(server, "Bert").GuildRight = rights);
    }

    [Fact]
    public async Task The_leadership_passes_on_after_a_day()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Found(server, anna, "Anna", "Owls", "OWL");
        bert.Ask(AllianceOrders.CS_GUILD_APPLY_JOIN, "Owls");
        // Waits for the answer, so that the application has arrived before Anna accepts it through
        // another connection.
        bert.Answer(AllianceAnswers.SC_GUILD_APPLY_RESULT);
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_ACCEPT_APPLY, "Bert"));
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_DO_DEMISE, "Bert"));
        // Stops one second before the day is over, when Anna must still be the leader.
        server.Clock.Advance(Day - 1);
        Assert.Equal(AllianceOffices.Leader, server.Loop.Ask(() => Role(server, "Anna").GuildPosition));
        // Choosing the same successor again doesn't begin another day.
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_DO_DEMISE, "Bert"));
        // This makes Day - 1 + 2, one second more than a day since the first choice but just two
        // seconds since the second. If the repeated choice restarted the wait, Bert would not be
        // leader yet.
        server.Clock.Advance(2);
        // The former leader keeps no office at all.
        Assert.Equal(
            (AllianceOffices.None, AllianceOffices.Leader),
            server.Loop.Ask(() => (Role(server, "Anna").GuildPosition, Role(server, "Bert").GuildPosition))
        );
    }

    [Fact]
    public async Task An_offer_of_protection_shows_who_would_be_the_liege()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Found(server, anna, "Anna", "Owls", "OWL");
        Found(server, bert, "Bert", "Foxes", "FOX");
        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Foxes", Kind = Vassal }
            )
        );
        // Each side sees what the other would be. Anna offered with the kind `Vassal`, so she sees
        // the Foxes as vassal, while Bert sees the Owls as liege.
        Assert.Equal((Vassal, Liege), (OfferedTo(anna), OfferedTo(bert)));
        // Bert has read about friendship, so his answer must not accept the new offer of protection.
        Assert.Equal(
            "UIAlliance_NoTie",
            bert.Refusal(
                AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = Friendship }
            )
        );
        // Bert accepts with the kind as he sees it, `Liege`, not with the `Vassal` that Anna sent.
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = Liege }
            )
        );
        // The relation itself is mirrored in the same way as the offer was.
        Assert.Equal((Vassal, Liege), (RelationOf(anna), RelationOf(bert)));

        // Works for the side that made the offer and for the one that received it. `Single` fails
        // if there is no offer or more than one.
        static eGuideRelation OfferedTo(TestClient client)
        {
            client.Ask(AllianceOrders.CS_GUILD_REQUEST_RELATION_APPLY_INFO);
            var answer = client.Answer<RelationOfferList>(AllianceAnswers.SC_GUILD_REQUEST_RELATION_APPLY_INFO);
            return answer.Offers.Single().Kind;
        }

        static eGuideRelation RelationOf(TestClient client)
        {
            client.Ask(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION_INFO);
            var answer = client.Answer<RelationList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_RELATION_INFO);
            return answer.Relations.Single().Kind;
        }
    }

    [Fact]
    public async Task Friendship_needs_consent_enmity_does_not_and_both_alliances_are_told()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Found(server, anna, "Anna", "Owls", "OWL");
        Found(server, bert, "Bert", "Foxes", "FOX");

        Assert.Null(
            anna.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Foxes", Kind = Friendship }
            )
        );
        // The offer alone must change nothing until the Foxes agree.
        Assert.Equal(NoRelation, Relation());
        // Players can't accept their own offer.
        Assert.Equal(
            "UIAlliance_NoTie",
            anna.Refusal(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, new RelationOrder { Alliance = "Foxes" })
        );
        Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_MAKE_RELAITIONSHIP, new RelationOrder { Alliance = "Owls" }));
        Assert.Equal(Friendship, Relation());
        var (x, y) = server.HomeOf("Bert");
        // The area is the single tile of Bert's home, so the Foxes are the one alliance in the
        // answer, marked as Anna's alliance sees them.
        Assert.Equal(TileAds.GRID_BELONG_FRIEND_ALLIANCE, anna.AskForMap(x, y, x, y).Alliances.Single().mAds);
        // Enmity replaces the friendship at once, without an answer from Anna.
        Assert.Null(
            bert.Refusal(
                AllianceOrders.CS_GUILD_REQUEST_MAKE_RELAITIONSHIP,
                new RelationOrder { Alliance = "Owls", Kind = Enmity }
            )
        );
        Assert.Equal(Enmity, Relation());
        Assert.Contains("UIAlliance_NowEnemies#Foxes,Owls", anna.ReadNews());
        // The map news goes out as time passes, so the clock must move before the test waits for
        // it.
        server.Clock.Advance(1);
        AwaitColour(TileAds.GRID_BELONG_EMENY_ALLIANCE);
        // Anna can end the enmity although Bert declared it.
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_CANCEL_RELAITIONSHIP, "Foxes"));
        Assert.Equal(NoRelation, Relation());
        // The newest entry is the last one. It names the alliance that acted first, and `:D`
        // writes the enum values as numbers, which is how the log holds them.
        Assert.Equal(
            $"Owls,Foxes,{RelationChange.Ended:D},{Enmity:D}",
            server.Loop.Ask(() => Alliances.Named(server.World, "Foxes")!.Log[^1].Content)
        );
        server.Clock.Advance(1);
        AwaitColour(TileAds.GRID_BELONG_NEUTRAL_ALLIANCE);

        // Reads news about the map until the Foxes' land shows this relation. Without such news, the test fails.
        void AwaitColour(TileAds relation)
        {
            while (
                !anna.NextMap().Alliances.Exists(foxes => foxes.mAllianceShortName == "FOX" && foxes.mAds == relation)
            ) { }
        }

        // Also checks that both alliances give the same answer. That holds for friendship, enmity
        // and no relation, the kinds used in this test, but not for protection, where the two
        // sides differ.
        eGuideRelation Relation() =>
            server.Loop.Ask(() =>
            {
                var owls = Alliances.Named(server.World, "Owls")!;
                var foxes = Alliances.Named(server.World, "Foxes")!;
                Assert.Equal(Alliances.RelationBetween(owls, foxes), Alliances.RelationBetween(foxes, owls));
                return Alliances.RelationBetween(owls, foxes);
            });
    }
}
