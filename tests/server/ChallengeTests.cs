using Server.Features;
using Server.World;

/// <summary>Tests of armies that set out for the city's challenges. They come home without losses.</summary>
public sealed class ChallengeTests
{
    const ChallengeType Formations = ChallengeType.CHALLENGE_FORMATION_NEW;
    const ChallengeType HeroChallenge = ChallengeType.CHALLENGE_GENERAL;

    static SendToChallenge OrderTo(ChallengeType challenge, string army, string city) =>
        new()
        {
            Challenge = challenge,
            Army = army,
            City = city,
        };

    static Challenge State(LocalServer server) => server.Player("Anna").Role.FormationChallenges.Single();

    [Fact]
    public async Task An_army_beats_what_it_can_comes_home_whole_and_is_rewarded()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var army = server.Loop.Ask(() =>
        {
            // Make the army strong enough to beat even the last camp, no matter which soldiers defend it that day.
            server.Player("Anna").Role.MainCityLevel = 2;
            foreach (var hero in server.Player("Anna").Own<Hero>())
            {
                hero.Atk = 3000f;
                hero.Def = 3000f;
                hero.SoldierCount = 90;
            }
            Armies.UpdateTotals(server.Player("Anna"), Armies.Led(server.Player("Anna")).Single());
            return Armies.Led(server.Player("Anna")).Single().Uid;
        });
        var order = OrderTo(Formations, army, client.City);
        var copper = server.Loop.Ask(() => Purse.Money(server.Player("Anna"), Purse.Copper).Value);
        Assert.Null(client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, order));
        Assert.Equal("UIChallenge003", client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, order));
        Assert.Equal("UIArmyInBusy", client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ARMY_FORCED, army));
        for (var i = 0; i < 2; i++)
            server.Clock.Advance(6);
        server.Loop.Ask(() =>
        {
            var anna = server.Player("Anna");
            var state = State(server);
            Assert.Equal((0, 1, 0, true), ((int)state.State, state.Count, state.Armies, state.Cleared));
            Assert.Equal((270, 0), (Armies.Of(anna, army)!.TotalCount, (int)Armies.Of(anna, army)!.MoveStatus));
            Assert.Equal(copper + 300 + 600 + 900 + 1500, Purse.Money(anna, Purse.Copper).Value);
            Assert.Equal(6, anna.Role.Reports.Count);
            Assert.Single(anna.Role.Reports.Select(static report => report.FlowId).Distinct());
        });
        Assert.Equal("UIChallenge002", client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, order));
        Assert.False(Invites());
        server.Clock.Advance(86_400);
        Assert.True(Invites());
        Assert.Equal(
            (2, 8, 0),
            server.Loop.Ask(() => (State(server).Difficulty, State(server).Armies, State(server).Count))
        );

        // The next difficulty has more soldiers. After a defeat, the report tells how many of them there were.
        server.Loop.Ask(() =>
        {
            foreach (var hero in server.Player("Anna").Own<Hero>())
            {
                hero.Atk = 1f;
                hero.Def = 1f;
                hero.SoldierCount = 1;
            }
        });
        Assert.Null(client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, order));
        server.Clock.Advance(6);
        const int living = 19;
        const int soldiers = 20;
        var lost = server.Loop.Ask(() => server.Player("Anna").Role.Reports[^1].ReportText).Split('|');
        Assert.Equal(lost[soldiers], lost[living]);

        bool Invites() => server.Loop.Ask(() => (server.Player("Anna").Role.ChallengeFlag >> (int)Formations & 1) == 1);
    }

    [Fact]
    public async Task Each_won_stage_of_the_hero_challenge_opens_the_next_as_far_as_the_castle_allows()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var army = server.Loop.Ask(() =>
        {
            server.Player("Anna").Role.MainCityLevel = 2;
            foreach (var hero in server.Player("Anna").Own<Hero>())
            {
                hero.Atk = 3000f;
                hero.Def = 3000f;
                hero.SoldierCount = 90;
            }
            return Armies.Led(server.Player("Anna")).Single().Uid;
        });
        var order = OrderTo(HeroChallenge, army, client.City);
        for (var stage = 1; stage <= 5; stage++)
        {
            Assert.Null(client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, order));
            for (var i = 0; i < 2; i++)
                server.Clock.Advance(6);
        }
        Assert.Equal("UIChallenge001", client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, order));
        server.Loop.Ask(() =>
        {
            Assert.Equal(
                (5, 6),
                (
                    server.Player("Anna").Role.GernalChallengLevel,
                    server
                        .Player("Anna")
                        .Role.Challenges.Find(challenge => challenge.Type == HeroChallenge)!
                        .CurrentIndex
                )
            );
            // With the castle at its highest level and the challenge at its last stage, the player must still be able
            // to fight.
            server.Player("Anna").Role.MainCityLevel = 10;
            server.Player("Anna").Role.Challenges.Find(challenge => challenge.Type == HeroChallenge)!.CurrentIndex =
                GameTables.Get("GeneralChallenge").Rows.Count;
        });
        server.Clock.Advance(86_400);
        Assert.Null(client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, order));
    }

    [Theory]
    [InlineData(5001, "skillId\":108,\"level\":1")]
    [InlineData(5016, "\"level\":8")]
    public void Heroes_of_later_elite_guards_have_additional_skills(int elite, string skill) =>
        Assert.Contains(skill, Battles.ArmyOf(GameTables.Get<NpcArmyConf>().Find(elite)!));

    [Fact]
    public async Task Rewards_that_heroes_gather_over_time_are_paid_once_and_for_one_day_at_most()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Clock.Advance(3 * 86_400);
        client.Ask(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM);
        const SERVER_CUSTOMMSG_BATTLE_FIELD_Enum found = SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_CAL_ITEM;
        ItemAmount[] ofOneDay = [new() { Item = "Exp1001", Amount = 24 }, new() { Item = "SpeedUp5m", Amount = 8 }];
        Assert.Equal(ofOneDay, client.Answer<ItemsFound>(found).Items);
        var learned = server.Loop.Ask(() => Heroes.TotalExperience(server.Player("Anna").Own<Hero>().First()));
        client.Ask(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_GET_REWARD);
        Assert.Equal(
            ofOneDay,
            client.Answer<IdleRewards>(SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_GET_REWARD).Items
        );
        client.Ask(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_GET_REWARD);
        client.Ask(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM);
        Assert.Empty(client.Answer<ItemsFound>(found).Items);
        Assert.Equal(
            (24, learned + 24 * 60),
            server.Loop.Ask(() =>
                (
                    Bag.Count(server.Player("Anna"), "Exp1001"),
                    Heroes.TotalExperience(server.Player("Anna").Own<Hero>().First())
                )
            )
        );
    }

    [Fact]
    public async Task The_season_ends_once_pays_by_rank_and_begins_anew()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        Player Bert() => server.Player("Bert");
        Player Carl() => server.Player("Carl");
        Challenge Of(Player player) =>
            player.Role.RankingChallenges.Find(challenge => challenge.Type == ChallengeType.CHALLENGE_FORMATION_RANK)!;
        var army = server.Loop.Ask(() =>
        {
            foreach (var player in new Player[] { server.Player("Anna"), Bert(), Carl() })
            {
                player.Role.MainCityLevel = 6;
                server.Events.Tell(player, GameEvent.Built, 1, 6);
            }
            foreach (var hero in Bert().Own<Hero>())
            {
                hero.Atk = 30000f;
                hero.Def = 30000f;
                hero.SoldierCount = 90;
            }
            return Armies.Led(Bert()).Single().Uid;
        });
        for (var i = 0; i < 4; i++)
        {
            Assert.Null(
                bert.Refusal(
                    CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
                    OrderTo(ChallengeType.CHALLENGE_FORMATION_RANK, army, bert.City)
                )
            );
            for (var way = 0; way < 2; way++)
                server.Clock.Advance(6);
        }
        // Riders are forbidden against the fifth army.
        Assert.Equal(
            "Challenge_ForbiddenSoldiers",
            bert.Refusal(
                CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
                OrderTo(ChallengeType.CHALLENGE_FORMATION_RANK, army, bert.City)
            )
        );
        Assert.Equal((4, 16), server.Loop.Ask(() => (Bert().Role.RankChallengeVecNum, Of(Bert()).Armies)));
        // Carl beat as many armies. He comes first in the list because of his higher level.
        server.Loop.Ask(() => (Carl().Role.RankChallengeVecNum, Carl().Role.Level) = (4, Bert().Role.Level + 1));
        // Carl's castle has reached the highest level, and heroes go on growing in later eras.
        server.Loop.Ask(() =>
        {
            Carl().Role.MainCityLevel = 10;
            server.World.Only<Calendar>().Era = 5;
        });
        for (var day = 0; day < 7; day++)
            server.Clock.Advance(86_400);
        server.Loop.Ask(() =>
        {
            Assert.Equal((50, 80), (Of(Bert()).Difficulty, Of(Carl()).Difficulty));
            Assert.Equal((0, 20, 0), (Bert().Role.RankChallengeVecNum, Of(Bert()).Armies, Of(Bert()).Count));
            Assert.Equal(
                ["Letter_RankChallengeText#1", "Letter_RankChallengeText#2"],
                new[] { Carl(), Bert() }.SelectMany(static player =>
                    Mails
                        .Box(player)
                        .Select(static mail => mail.Content)
                        .Where(static text => text.Contains("RankChallenge"))
                )
            );
            // A player who beat nobody gets nothing.
            Assert.DoesNotContain(Mails.Box(server.Player("Anna")), static mail =>
                mail.Content.Contains("RankChallenge")
            );
        });
    }

    /// <summary>
    /// Tests the formation and the elite challenge: their stages, the few tries a day, and using a try to skip to the
    /// last reward.
    /// </summary>
    [Theory]
    [InlineData(ChallengeType.CHALLENGE_FORMATION, 4, 3)]
    [InlineData(ChallengeType.CHALLENGE_ELITE, 8, 2)]
    public async Task Stages_with_tries_open_with_the_castle_and_can_be_skipped_once_won(
        ChallengeType challenge,
        int castle,
        int tries
    )
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        string Army(int level) =>
            server.Loop.Ask(() =>
            {
                server.Player("Anna").Role.MainCityLevel = level;
                foreach (var hero in server.Player("Anna").Own<Hero>())
                {
                    hero.Atk = 3000f;
                    hero.Def = 3000f;
                    hero.SoldierCount = 90;
                }
                return Armies.Led(server.Player("Anna")).Single().Uid;
            });
        (int Stage, int Tries, int Home) State() =>
            server.Loop.Ask(() =>
                server.Player("Anna").Role.Challenges.Find(other => other.Type == challenge) is var row
                    ? (row!.CurrentIndex, row.Count, (int)row.State)
                    : default
            );
        Assert.StartsWith(
            "Challenge_Castle",
            client.Refusal(
                CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
                OrderTo(challenge, Army(castle - 1), client.City)
            )
        );
        Army(castle);
        Assert.Equal("Challenge_NoWin", client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, (int)challenge));
        Assert.Null(
            client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, OrderTo(challenge, Army(castle), client.City))
        );
        for (var i = 0; i < 2; i++)
            server.Clock.Advance(6);
        Assert.Equal((2, 1, 0), State());
        var copper = server.Loop.Ask(() => Purse.Money(server.Player("Anna"), Purse.Copper).Value);
        for (var left = tries - 1; left > 0; left--)
            Assert.Null(client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, (int)challenge));
        Assert.True(server.Loop.Ask(() => Purse.Money(server.Player("Anna"), Purse.Copper).Value) > copper);
        Assert.Equal("UIChallenge002", client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, (int)challenge));
        Assert.Equal((2, tries, 0), State());
        server.Clock.Advance(86_400);
        Assert.Equal((2, 0, 0), State());
    }
}
