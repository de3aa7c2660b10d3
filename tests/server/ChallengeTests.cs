using Server.World;

/// <summary>Tests of armies that set out for the city's challenges. They come home without losses.</summary>
public sealed class ChallengeTests : PlayerTest
{
    const ChallengeType Formations = ChallengeType.CHALLENGE_FORMATION_NEW;
    const ChallengeType HeroChallenge = ChallengeType.CHALLENGE_GENERAL;

    /// <summary>The strength with which an army beats any guard, no matter which soldiers defend that day.</summary>
    const float Strong = 3000;

    /// <summary>The number of soldiers whom each hero leads into a challenge.</summary>
    const int Soldiers = 90;

    const int SecondsToOpponent = 6;

    /// <summary>Sends an army to a challenge. Returns the text key of a refusal, or null.</summary>
    static string? Send(TestClient client, string army, ChallengeType challenge) =>
        client.Refusal(
            CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE,
            new SendToChallenge
            {
                Challenge = challenge,
                Army = army,
                City = client.City,
            }
        );

    /// <summary>Waits until an army has fought and come home.</summary>
    void AwaitReturn()
    {
        server.Clock.Advance(SecondsToOpponent);
        server.Clock.Advance(SecondsToOpponent);
    }

    [Fact]
    public void An_army_beats_what_it_can_comes_home_whole_and_is_rewarded()
    {
        Ask(() => Anna.Role.MainCityLevel = 2);
        var army = server.Arm("Anna", Soldiers, strength: Strong);
        var copper = server.Money("Anna", Purse.Copper);
        Assert.Null(Send(client, army, Formations));
        Assert.Equal("UIChallenge003", Send(client, army, Formations)); // "One moment, your army is still getting ready."
        Assert.Equal(ArmyRules.Busy, client.Refusal(ArmyOrders.CS_SUB_MSG_FIRE_ARMY_FORCED, army));
        AwaitReturn();
        Assert.Equal(copper + 300 + 600 + 900 + 1500, server.Money("Anna", Purse.Copper));
        Ask(() =>
        {
            var state = State();
            Assert.Equal(
                (ChallengeState.CHALLENGE_NONE, 1, 0, true),
                (state.State, state.Count, state.Armies, state.Cleared)
            );
            Assert.Equal(
                (270, ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL),
                (Armies.Of(Anna, army)!.TotalCount, Armies.Of(Anna, army)!.MoveStatus)
            );
            Assert.Equal(6, Anna.Role.Reports.Count);
            Assert.Single(Anna.Role.Reports.Select(static report => report.FlowId).Distinct());
        });
        Assert.Equal("UIChallenge002", Send(client, army, Formations)); // "You have no tries left today."

        // The next day brings more armies, and a mark invites the player.
        Assert.False(Invites());
        server.Clock.Advance(Day);
        Assert.True(Invites());
        Assert.Equal((2, 8, 0), Ask(() => (State().Difficulty, State().Armies, State().Count)));

        // After a defeat, the report tells how many soldiers the enemy had.
        server.Arm("Anna", soldiers: 1, strength: 1);
        Assert.Null(Send(client, army, Formations));
        server.Clock.Advance(SecondsToOpponent);
        var report = Ask(() => Anna.Role.Reports[^1].ReportText).Split(BattleReportText.Separator);
        var enemy = report[BattleReportText.SideFields..];
        Assert.Equal(enemy[(int)ReportSideField.SoldiersBefore], enemy[(int)ReportSideField.SoldiersAfter]);

        // An army that is on its way at midnight uses one of the next day's tries.
        server.Clock.Advance(Clock.StartOf(server.Clock.Day + 1) - server.Clock.Now - 2);
        Assert.Null(Send(client, army, Formations));
        server.Clock.Advance(2);
        Assert.Equal(0, Ask(() => State().Count));
        AwaitReturn();
        Assert.Equal(1, Ask(() => State().Count));

        Challenge State() => Anna.Role.FormationChallenges.Single();
        bool Invites() => Ask(() => (Anna.Role.ChallengeFlag >> (int)Formations & 1) == 1);
    }

    [Fact]
    public void Each_won_stage_of_the_hero_challenge_opens_the_next_as_far_as_the_castle_allows()
    {
        Ask(() => Anna.Role.MainCityLevel = 2);
        var army = server.Arm("Anna", Soldiers, strength: Strong);
        for (var stage = 1; stage <= 5; stage++)
        {
            Assert.Null(Send(client, army, HeroChallenge));
            AwaitReturn();
        }
        Assert.Equal("UIChallenge001", Send(client, army, HeroChallenge)); // "Upgrade your castle to open more stages."
        Assert.Equal((5, 6), Ask(() => (Anna.Role.GernalChallengLevel, State().CurrentIndex)));

        // With the castle at its highest level and the challenge at its last stage, the player must still be able to
        // fight.
        Ask(() =>
        {
            Anna.Role.MainCityLevel = 10;
            State().CurrentIndex = GameTables.Get("GeneralChallenge").Rows.Count;
        });
        server.Clock.Advance(Day);
        Assert.Null(Send(client, army, HeroChallenge));

        Challenge State() => Anna.Role.Challenges.Find(other => other.Type == HeroChallenge)!;
    }

    [Theory]
    [InlineData(5001, "skillId\":108,\"level\":1")]
    [InlineData(5016, "\"level\":8")]
    public void Heroes_of_later_elite_guards_have_additional_skills(int elite, string skill) =>
        Assert.Contains(skill, Battles.WriteArmy(GameTables.Get<NpcArmyConf>().Find(elite)!));

    [Fact]
    public void Rewards_that_heroes_gather_over_time_are_paid_once_and_for_one_day_at_most()
    {
        server.Clock.Advance(3 * Day);
        client.Ask(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM);
        const SERVER_CUSTOMMSG_BATTLE_FIELD_Enum found = SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_CAL_ITEM;
        ItemAmount[] ofOneDay = [new() { Item = "Exp1001", Amount = 24 }, new() { Item = "SpeedUp5m", Amount = 8 }];
        Assert.Equal(ofOneDay, client.Answer<ItemsFound>(found).Items);
        var learned = Ask(() => Heroes.TotalExperience(Anna.Own<Hero>().First()));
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
            Ask(() => (Bag.Count(Anna, "Exp1001"), Heroes.TotalExperience(Anna.Own<Hero>().First())))
        );
    }

    [Fact]
    public void The_season_ends_once_pays_by_rank_and_begins_anew()
    {
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        const ChallengeType ranking = ChallengeType.CHALLENGE_FORMATION_RANK;
        Ask(() =>
        {
            foreach (var player in server.World.Players)
            {
                player.Role.MainCityLevel = 6;
                server.Events.Tell(player, GameEvent.Built, (int)BuildType.BUILD_TYPE_CASTLE, amount: 6);
            }
        });
        // Bert beats four armies. The fifth one can't be attacked with riders.
        var army = server.Arm("Bert", Soldiers, strength: 10 * Strong);
        for (var won = 0; won < 4; won++)
        {
            Assert.Null(Send(bert, army, ranking));
            AwaitReturn();
        }
        Assert.Equal("Challenge_ForbiddenSoldiers", Send(bert, army, ranking));
        Assert.Equal((4, 16), Ask(() => (Bert().Role.RankChallengeVecNum, Of(Bert()).Armies)));
        Ask(() =>
        {
            // Carl beat as many armies. He comes first in the list because of his higher level.
            (Carl().Role.RankChallengeVecNum, Carl().Role.Level) = (4, Bert().Role.Level + 1);
            // Carl's castle has reached the highest level, and heroes go on growing in later eras.
            Carl().Role.MainCityLevel = 10;
            server.World.Only<Calendar>().Era = 5;
        });
        server.PassTime(7 * Day, step: Day);
        Ask(() =>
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
            Assert.DoesNotContain(Mails.Box(Anna), static mail => mail.Content.Contains("RankChallenge"));
        });
        // An army that is on its way when a season begins uses one of the new season's tries.
        var nextSeason = Clock.StartOf(Clock.FirstDayOf(Clock.WeekOf(server.Clock.Day) + 1));
        server.Clock.Advance(nextSeason - server.Clock.Now - 2);
        Assert.Null(Send(bert, army, ranking));
        server.Clock.Advance(2);
        Assert.Equal(1, Ask(() => Of(Bert()).Count));
        // The clock can fall behind the beginning of a season, for example when the computer's time zone changes.
        Ask(() => Bert().Role.RankChallengeVecNum = 3);
        server.Clock.Advance(-Hour);
        Assert.Equal(3, Ask(() => Bert().Role.RankChallengeVecNum));

        Player Bert() => server.Player("Bert");
        Player Carl() => server.Player("Carl");
        Challenge Of(Player player) =>
            player.Role.RankingChallenges.Find(static challenge => challenge.Type == ranking)!;
    }

    /// <summary>
    /// Tests the formation and the elite challenge: their stages, the few tries a day, and using a try to skip to the
    /// last reward.
    /// </summary>
    [Theory]
    [InlineData(ChallengeType.CHALLENGE_FORMATION, 4, 3)]
    [InlineData(ChallengeType.CHALLENGE_ELITE, 8, 2)]
    public void Stages_with_tries_open_with_the_castle_and_can_be_skipped_once_won(
        ChallengeType challenge,
        int castle,
        int tries
    )
    {
        var army = server.Arm("Anna", Soldiers, strength: Strong);
        Ask(() => Anna.Role.MainCityLevel = castle - 1);
        Assert.StartsWith("Challenge_Castle", Send(client, army, challenge));
        Ask(() => Anna.Role.MainCityLevel = castle);
        Assert.Equal("Challenge_NoWin", client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, (int)challenge));
        Assert.Null(Send(client, army, challenge));
        AwaitReturn();
        Assert.Equal((2, 1, ChallengeState.CHALLENGE_NONE), State());
        var copperBefore = server.Money("Anna", Purse.Copper);
        for (var left = tries - 1; left > 0; left--)
            Assert.Null(client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, (int)challenge));
        Assert.True(server.Money("Anna", Purse.Copper) > copperBefore);
        Assert.Equal("UIChallenge002", client.Refusal(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, (int)challenge)); // "You have no tries left today."
        Assert.Equal((2, tries, ChallengeState.CHALLENGE_NONE), State());
        server.Clock.Advance(Day);
        Assert.Equal((2, 0, ChallengeState.CHALLENGE_NONE), State());

        (int Stage, int Tries, ChallengeState State) State() =>
            Ask(() =>
            {
                var row = Anna.Role.Challenges.Find(other => other.Type == challenge)!;
                return (row.CurrentIndex, row.Count, row.State);
            });
    }
}
