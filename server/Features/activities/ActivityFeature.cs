/*
 * Keeps a progress row per player and activity, and turns game events into counts, prizes and red
 * points. Register connects events, timers and client orders to the handlers. Most of these reach
 * RefreshProgress, which creates a missing row and calls RestartRounds if the stored round isn't
 * the current one, so a round rolls over when its row is next used. Counts aren't added up event
 * by event but worked out from totals, measured from the Start that RestartRounds saved. Code that
 * needs the Count or Seen of the current round must therefore get the row from RefreshProgress.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Activities that run for a few days and then restart. Most count something that players do, and give prizes at
/// certain counts.
/// </summary>
sealed class ActivityFeature(LocalServer server) : IFeature
{
    const int SecondsOfMinute = 60;
    /// <summary>
    /// Marks a new row. It differs from the rounds that RoundOf returns, so RefreshProgress
    /// restarts the row at once and thereby sets its Start.
    /// </summary>
    const long NoRound = -1;

    /// <summary>The current minute, counted since 1970.</summary>
    long minute;

    /// <summary>Players who were online when the current minute began and haven't been credited with it yet.</summary>
    readonly SpreadWork<Player> playersToCredit = new();

    static IReadOnlyList<ActivityConfig> Activities => GameTables.Get<ActivityConfig>().Rows;

    public void Register(Router router)
    {
        server.Events.Listen(
            (player, gameEvent, _, _) =>
            {
                if (gameEvent == GameEvent.Entered)
                    SendRedPoint(player);
                else
                    UpdateProgress(player, gameEvent);
            }
        );
        router.EverySecond(now =>
        {
            // The division drops the seconds, so 120 to 179 all give minute 2 and the first tick
            // from 180 on begins a new batch. The comparison must come before the field is
            // updated, or no change would be noticed.
            if (now / SecondsOfMinute != minute)
                playersToCredit.Begin(server.Sessions.Keys);
            minute = now / SecondsOfMinute;
            // Telling Stayed comes back through the listener above into UpdateProgress, which is
            // how minutes online are counted.
            foreach (var player in playersToCredit.Next())
                server.Events.Tell(player, GameEvent.Stayed);
        });
        // For players with a session, this also rolls over finished rounds, because SendRedPoint
        // reaches RefreshProgress through StateOf.
        router.EveryDay(SendRedPoint);
        router.On(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_LIST, (session, _) =>
            session.Reply(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_LIST, ListOpen(session.Me))
        );
        router.On(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_LIST_RED, (session, _) =>
            session.Reply(SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_LIST_RED, ListOpen(session.Me))
        );
        OnActivity(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_INFO, SendDescription);
        OnActivity(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_SUB_INFO, SendPrizes);
        // Refreshing first puts the mark on the current round. On a row of an earlier round, the
        // next restart would clear it again.
        OnActivity(NoticeSeenOrders.Activity, (session, activity) => RefreshProgress(session.Me, activity).Seen = true);
        router.On<CollectPrize>(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_GET_AWARD, (session, order) =>
        {
            if (Find(order.Activity) is { } activity)
                GivePrize(session, activity, order.Prize);
        });

        // Registers a handler for an order that contains the id of an activity.
        void OnActivity(Order order, Action<Session, ActivityConfig> handler)
        {
            router.On<int>(order, (session, id) =>
            {
                if (Find(id) is { } activity)
                    handler(session, activity);
            });
        }
    }

    static ActivityConfig? Find(int id) => GameTables.Get<ActivityConfig>().Find(id);

    // ---------- rounds

    /// <summary>Returns the events that an activity counts, or null if it counts nothing.</summary>
    static CountedEvents? EventsFor(ActivityConfig activity) =>
        activity.Type switch
        {
            ActivityKind.SilverBought or ActivityKind.SilverBoughtToday => new(GameEvent.Charged, AddsAmounts: true),
            ActivityKind.SilverSpent => new(GameEvent.Spent, Currencies.Silver, AddsAmounts: true),
            ActivityKind.FightsWon => new(GameEvent.FightWon),
            ActivityKind.MinutesOnline => new(GameEvent.Stayed),
            ActivityKind.Vitality or ActivityKind.MuchVitality => new(GameEvent.Vitality, AddsAmounts: true),
            _ => null,
        };

    bool IsOpen(Player player, ActivityConfig activity) =>
        activity.Type switch
        {
            ActivityKind.Rename => RenameFeature.MayRename(player),
            ActivityKind.SilverBought or ActivityKind.SilverBoughtToday => Payments.HasStore(server),
            _ => true,
        };

    /// <summary>Returns the number of an activity's current round.</summary>
    long RoundOf(ActivityConfig activity) => server.World.Day / activity.Days;

    /// <summary>
    /// Returns the row with the player's progress in the current round. If the row is of an earlier round,
    /// <see cref="RestartRounds"/> updates it first.
    /// </summary>
    ActivityProgress RefreshProgress(Player player, ActivityConfig activity)
    {
        var id = activity.ID;
        // The row is added on first use, so merely listing the activities can create rows.
        var progress = player.Role.Activities.Find(progress => progress.Activity == id)
            ?? player.Role.Activities.Add(new() { Activity = id, Round = NoRound });
        // This restarts all finished activities and not just the requested one, so that their
        // leftover prizes can share a letter.
        if (progress.Round != RoundOf(activity))
            RestartRounds(player);
        return progress;
    }

    /// <summary>
    /// Restarts all activities whose round is over. Prizes that the player earned but didn't collect arrive in a single
    /// letter.
    /// </summary>
    void RestartRounds(Player player)
    {
        var uncollectedRewards = new List<int>();
        foreach (var activity in Activities)
        {
            var id = activity.ID;
            // An activity without a row has no progress to close. It gets its row when
            // RefreshProgress is first called for it.
            if (
                player.Role.Activities.Find(progress => progress.Activity == id) is not { } progress
                || progress.Round == RoundOf(activity)
            )
                continue;
            // The copy is needed because the loop below removes these rows from the table they are
            // read from.
            var collectedPrizes = player.Role.TakenPrizes.Where(prize => prize.Activity == id).ToList();
            // This must run before the count is reset and the collected prizes are removed. With
            // goals of 10, 20 and 30, a count of 25 and the first prize collected, just the reward
            // for 20 goes into the letter.
            uncollectedRewards.AddRange(
                activity
                    .Prizes.Where(prize =>
                        prize.Count <= progress.Count
                        && !collectedPrizes.Exists(collected => collected.Award == prize.Award)
                    )
                    .Select(static prize => prize.Reward)
            );
            foreach (var prize in collectedPrizes)
                prize.Table.Remove(prize);
            progress.Round = RoundOf(activity);
            progress.Count = 0;
            progress.Seen = false;
            // The total at the start of the day serves as the baseline, and not the total now, so
            // what the player already did today counts towards the new round.
            progress.Start = EventsFor(activity) is { } counted ? Totals.AtStartOfDay(player, counted) : 0;
        }
        Mails.SendUnclaimed(player, "UI_Activity_Events", uncollectedRewards, server.Clock.Now);
    }

    /// <summary>Updates the player's progress in all activities that count an event.</summary>
    void UpdateProgress(Player player, GameEvent gameEvent)
    {
        var hasNewPrize = false;
        foreach (var activity in Activities)
        {
            if (EventsFor(activity) is not { } counted || counted.What != gameEvent)
                continue;
            var progress = RefreshProgress(player, activity);
            // Max throws on an empty sequence of numbers, so an activity that counts events needs
            // at least one prize.
            var highestGoal = activity.Prizes.Max(static prize => prize.Count);
            var oldCount = progress.Count;
            // The count is derived anew from the totals, and stops at the highest goal, which also
            // keeps large totals within the range of int. With goals of 10 and 50 and a total of
            // 70 since the start, it is 50.
            var newCount = (int)Math.Min(highestGoal, Totals.Since(player, progress, counted));
            progress.Count = newCount;
            // A prize is new only if this update reached its goal. Going from 8 to 12 reaches a
            // goal of 10, but going from 10 to 12 doesn't reach it again.
            if (activity.Prizes.Any(prize => prize.Count > oldCount && prize.Count <= newCount))
                hasNewPrize = true;
        }
        if (hasNewPrize)
            SendRedPoint(player);
    }

    /// <summary>
    /// The state isn't stored. It follows from the taken prizes and the count, so the red point,
    /// the prize list and the collecting of a prize all judge by the same rule.
    /// </summary>
    GetAwardState StateOf(Player player, ActivityConfig activity, PrizeConfig prize)
    {
        // Refresh the progress first, because that removes the collected prizes of an earlier round.
        var progress = RefreshProgress(player, activity);
        var id = activity.ID;
        return RewardStates.Of(
            isCollected: player.Role.TakenPrizes.Exists(taken => taken.Activity == id && taken.Award == prize.Award),
            isEarned: progress.Count >= prize.Count
        );
    }

    // ---------- answers

    /// <summary>Tells the client whether a prize is ready, which shows or hides its red point.</summary>
    void SendRedPoint(Player player)
    {
        // Without a session there is nobody to tell. The Entered event calls this method again
        // when the player comes back.
        if (!server.Sessions.TryGetValue(player, out var session))
            return;
        var isPrizeReady = Activities.Any(activity =>
            IsOpen(player, activity)
            && activity.Prizes.Any(prize => StateOf(player, activity, prize) == GetAwardState.ACT_AWARD_STATE_CAN)
        );
        session.Reply(S2C_NOTIFY_TYPE.NEW_NOTIFY_DYNAMIC_REWARD_NOT_GET, new RedPointState { IsOn = isPrizeReady });
    }

    ActivityList ListOpen(Player player) =>
        new()
        {
            Activities =
            [
                .. Activities
                    .Where(activity => IsOpen(player, activity))
                    .Select(activity => new ListedActivity
                    {
                        Id = activity.ID,
                        Name = activity.Name,
                        Type = activity.Type,
                        IsNew = !RefreshProgress(player, activity).Seen,
                    }),
            ],
        };

    void SendDescription(Session session, ActivityConfig activity)
    {
        var days = activity.Days;
        // Rounds follow the day number and are the same for all players. With 7 days per round,
        // day 20 is in round 2, which starts with day 14 and ends where day 21 starts.
        var round = RoundOf(activity);
        session.Reply(
            SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_INFO,
            new ActivityDescription
            {
                Id = activity.ID,
                Type = activity.Type,
                Name = activity.Name,
                Text = activity.Desc,
                Start = Clock.StartOf(round * days),
                End = Clock.StartOf((round + 1) * days),
            }
        );
    }

    void SendPrizes(Session session, ActivityConfig activity)
    {
        var count = RefreshProgress(session.Me, activity).Count;
        session.Reply(
            SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_SUB_INFO,
            new ActivityPrizes
            {
                Activity = activity.ID,
                Type = activity.Type,
                Prizes = [.. activity.Prizes.Select(DescribePrize)],
            }
        );

        // The shown progress stops at the prize's own goal. A count of 25 appears as 10, 20 and 25
        // for goals of 10, 20 and 30.
        ActivityPrize DescribePrize(PrizeConfig prize)
        {
            var state = StateOf(session.Me, activity, prize);
            // Each prize must name an existing row of RewardConfig, because a missing one would
            // make the next statement throw.
            var reward = GameTables.Get<RewardConfig>().Find(prize.Reward)!;
            return new()
            {
                Id = prize.Award,
                Title = prize.Title,
                Reward = ActivityPrize.WriteReward(reward.Capital, reward.Resource, reward.Item),
                Goal = ActivityPrize.WriteGoal(prize.Count),
                Progress = ActivityPrize.WriteProgress(Math.Min(count, prize.Count)),
                State = state,
                IsCollected = state == GetAwardState.ACT_AWARD_STATE_GOT,
            };
        }
    }

    void GivePrize(Session session, ActivityConfig activity, int award)
    {
        if (activity.Prizes.FirstOrDefault(prize => prize.Award == award) is not { } prize)
            return;
        // The state is worked out before Collect runs. The callback records the prize as taken,
        // which is what StateOf looks for when the prize is requested again.
        var collected = Rewards.Collect(session.Me, award, prize.Reward, StateOf(session.Me, activity, prize), () =>
            session.Role.TakenPrizes.Add(new() { Activity = activity.ID, Award = award })
        );
        session.Reply(
            SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_GET_AWARD,
            new CollectedPrize
            {
                Activity = activity.ID,
                Prize = collected,
                IsCollected = collected.State == GetAwardState.ACT_AWARD_STATE_GOT,
            }
        );
        // Other prizes may still be ready, so the red point is worked out again and not simply
        // switched off.
        SendRedPoint(session.Me);
    }
}
