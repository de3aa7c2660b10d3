/*
 * Checks what a new day brings by moving the server's clock in whole days and comparing the
 * answers to the client's orders with the player's state on the server. Two sets of gifts are
 * covered, a list for the first seven days and a round of 28, each with its own orders for listing
 * and taking. Most tests share the server and client of the base class; the one about a stop at
 * midnight runs two servers in turn on one folder, so that the second continues from what the
 * first has saved.
 */
using Server.World;

/// <summary>Tests of the gifts for logging in, and of the tasks and limits that begin anew each day.</summary>
public sealed class LoginGiftTests : PlayerTest
{
    const GetAwardState TooEarly = GetAwardState.ACT_AWARD_STATE_CANNOT;
    const GetAwardState Taken = GetAwardState.ACT_AWARD_STATE_GOT;
    const GetAwardState Ready = GetAwardState.ACT_AWARD_STATE_CAN;
    /// <summary>
    /// The numbers rise by ten per day: 3011, 3021, 3031.
    /// </summary>
    const int FirstDaysTask = 3011;
    const int SecondDaysTask = 3021;
    const int ThirdDaysTask = 3031;

    int Days => Ask(() => Anna.Role.MonthlyLoginCount);

    /// <summary>
    /// Looks just for the presence of the task, whatever its progress.
    /// </summary>
    bool Has(int task) => Ask(() => Anna.Role.Tasks.Exists(known => known.TaskId == task));

    /// <summary>Returns the states of the gifts for the first seven days.</summary>
    GetAwardState[] States()
    {
        // The states keep the order of the answer, so index 0 is the gift for the first day.
        client.Ask(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_LIST);
        return
        [
            .. client
                .Answer<WelcomeGifts>(SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_LIST)
                .Gifts.Select(static gift => gift.State),
        ];
    }

    [Fact]
    public void Each_day_that_the_player_is_there_brings_its_own()
    {
        Assert.Equal([Ready, TooEarly, TooEarly, TooEarly, TooEarly, TooEarly, TooEarly], States());
        Assert.Equal((true, false), (Has(FirstDaysTask), Has(SecondDaysTask)));
        server.Clock.Advance(Day);
        Assert.Equal(2, Days);
        Assert.Equal((true, false), (Has(SecondDaysTask), Has(ThirdDaysTask)));

        // Closing the client doesn't mean that the server has already ended the session. The test
        // waits until no session is left, as the days that follow must pass without the player:
        // the count then stays at 2.
        client.Dispose();
        while (Ask(() => server.Sessions.Count) > 0)
            Thread.Yield();
        server.Clock.Advance(3 * Day);
        Assert.Equal(2, Days);
    }

    [Fact]
    public async Task After_a_stop_at_midnight_the_day_begins_for_players_who_missed_it()
    {
        using var folder = new TempFolder();
        var options = new ServerOptions { FixedTime = TestClock.Start, Folder = folder.Path };
        // The first server must be disposed of before the second one opens the same folder, hence
        // the block.
        await using (var first = new LocalServer(options))
        {
            foreach (var name in new string[] { "Anna", "Bert" })
                TestClient.Settled(first, name).Dispose();
            first.Loop.Ask(() =>
            {
                // Both players start from a count other than zero, so that a reset can be seen.
                // Just Bert's last morning is moved back a day, so he alone should drop to 0 while
                // Anna keeps her 2.
                foreach (var player in first.World.Players)
                    player.Role.ForceCollectCount = 2;
                return first.Player("Bert").Role.Morning = first.World.Day - 1;
            });
        }
        await using var second = new LocalServer(options);
        second.Clock.Advance(1);
        Assert.Equal(
            (2, 0),
            second.Loop.Ask(() =>
                (second.Player("Anna").Role.ForceCollectCount, second.Player("Bert").Role.ForceCollectCount)
            )
        );
    }

    [Fact]
    public void A_reward_is_given_once_and_not_before_its_day()
    {
        // The gift for the first day includes a hero. Comparing with the count from before shows
        // that two orders for it bring one hero, not two.
        var heroes = Ask(() => Anna.Own<Hero>().Count);
        Assert.Equal((false, TooEarly), Take(2));
        Assert.Equal((true, Taken), Take(1));
        Assert.Equal((false, Taken), Take(1));
        Assert.Equal(heroes + 1, Ask(() => Anna.Own<Hero>().Count));
        Assert.Equal(Taken, States()[0]);

        (bool IsGiven, GetAwardState State) Take(int day)
        {
            // The answer names the state of the gift even if it was refused, which tells a gift
            // that is too early from one already taken.
            client.Ask(CS_LOGIN_REWARD.CS_LOGIN_WEEK_REWARD_GET, day);
            var gift = client.Answer<CollectedReward>(SC_LOGIN_REWARD.SC_LOGIN_WEEK_REWARD_GET);
            Assert.Equal(day, gift.Id);
            return (gift.IsGiven, gift.State);
        }
    }

    /// <summary>After the last gift, the first one follows again. Gifts that were not taken come by mail.</summary>
    [Fact]
    public void Each_day_brings_a_gift_and_the_round_begins_anew()
    {
        const int gifts = 28;
        const int first = 1201; // the gift for the first day
        Assert.Equal((1, false), (CountReady(1), Take(first + 1)));
        Assert.Equal((true, false), (Take(first), Take(first)));
        // Steps of one day let each day begin in turn. The count goes from 1 to 28, and 27 gifts
        // are ready because the first was taken.
        server.PassTime((gifts - 1) * Day, step: Day);
        Assert.Equal((gifts, gifts - 1), (Days, CountReady(gifts)));
        server.Clock.Advance(Day);
        // The count of logins runs on to 29, but the round starts over with a single gift ready.
        Assert.Equal(1, CountReady(gifts + 1));
        // Gifts that the player didn't take come by mail, including the last and best one.
        Assert.Contains(
            "GiftHero1",
            Ask(() =>
                Mails
                    .Gifts(
                        Mails
                            .Box(server.World.Players.Single())
                            .Single(static mail => mail.Title == "UI_LoginActivity_01")
                    )
                    .Select(static gift => gift.Id)
                    .ToList()
            )
        );

        // Returns the number of gifts that the player can take on a day.
        int CountReady(int day)
        {
            // Each call also checks the count of logins and that the list still has all 28 gifts.
            client.Ask(CS_LOGIN_REWARD.CS_LOGIN_REWARD_LIST);
            var month = client.Answer<DailyGifts>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_LIST);
            Assert.Equal((day, gifts), (month.Logins, month.Gifts.Count));
            return month.Gifts.Count(static gift => gift.State == Ready);
        }

        bool Take(int gift)
        {
            client.Ask(CS_LOGIN_REWARD.CS_LOGIN_REWARD_GET, gift);
            return client.Answer<CollectedReward>(SC_LOGIN_REWARD.SC_LOGIN_REWARD_GET).IsGiven;
        }
    }
}
