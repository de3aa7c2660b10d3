using Common;
using Server.Wire;
using Server.World;
using static Server.Holdings.AwardState;

namespace Server.Features;

/// <summary>
/// Activities that run for a few days and then restart. Each counts something that players do, and gives rewards at
/// certain counts.
/// </summary>
sealed class ActivityFeature(LocalServer server) : IFeature
{
    const int Given = 1;

    // The kinds of activities, by the numbers that clients use.
    const int BuySilver = 2;
    const int BuySilverToday = 3;
    const int SpendSilver = 4;
    const int WinFights = 5;
    const int StayOnline = 6;
    const int GainVitality = 7;
    const int GainMoreVitality = 8;
    const int Rename = 13;

    const int SecondsOfMinute = 60;
    const long NoRound = -1;

    long minute;

    /// <summary>Players who were online when the current minute began and haven't been credited with it yet.</summary>
    readonly SpreadWork<Player> staying = new();

    static IReadOnlyList<PlainRow> Table => GameTables.Get("Activity").Rows;

    public void Register(Router router)
    {
        server.Events.Listen(
            (player, what, _, _) =>
            {
                if (what == GameEvent.Entered)
                    Mark(player);
                else
                    Count(player, what);
            }
        );
        router.EverySecond(now =>
        {
            if (now / SecondsOfMinute != minute)
                staying.Begin(server.Sessions.Keys);
            minute = now / SecondsOfMinute;
            foreach (var player in staying.Next())
                server.Events.Tell(player, GameEvent.Stayed);
        });
        router.EveryDay(Mark);
        router.On(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_LIST, (session, _) =>
            Tell(session, SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_LIST)
        );
        router.On(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_LIST_RED, (session, _) =>
            Tell(session, SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_LIST_RED)
        );
        router.On(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_INFO, (session, args) =>
        {
            if (Find(args.Int()) is { } activity)
                Describe(session, activity);
        });
        router.On(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_SUB_INFO, (session, args) =>
        {
            if (Find(args.Int()) is { } activity)
                TellSteps(session, activity);
        });
        router.On(CS_DYNAMIC_ACT.CS_DYNAMIC_ACT_GET_AWARD, (session, args) =>
        {
            if (Find(args.Int()) is { } activity)
                TakeAward(session, activity, args.Int());
        });
        router.On(NoticeSeenOrders.Activity, (session, args) =>
        {
            if (Find(args.Int()) is { } activity)
                Round(session.Me, activity)["seen"] = 1;
        });
    }

    static PlainRow? Find(int id) => GameTables.Get("Activity").Find("ID", id);

    // ---------- rounds

    static Wanted? WantedBy(PlainRow activity) =>
        activity.Int("Type") switch
        {
            BuySilver or BuySilverToday => new(GameEvent.Charged, Amount: true),
            SpendSilver => new(GameEvent.Spent, "Silver", Amount: true),
            WinFights => new(GameEvent.FightWon),
            StayOnline => new(GameEvent.Stayed),
            GainVitality or GainMoreVitality => new(GameEvent.Vitality, Amount: true),
            _ => null,
        };

    bool IsOpen(Player player, PlainRow activity) =>
        activity.Int("Type") switch
        {
            Rename => RenameFeature.MayRename(player),
            BuySilver or BuySilverToday => Payments.HasStore(server),
            _ => true,
        };

    long RoundOf(PlainRow activity) => server.World.Day / activity.Int("Days");

    /// <summary>Returns the player's progress in the current round.</summary>
    Row Round(Player player, PlainRow activity)
    {
        var row = player.Thing.Table("activity_rec").RowBy("activity", activity.Int("ID"))
            ?? player.Thing.Table("activity_rec").Add(("activity", activity.Int("ID")), ("round", NoRound));
        if (row.Long("round") != RoundOf(activity))
            RestartRounds(player);
        return row;
    }

    /// <summary>
    /// Restarts all activities whose round is over. Rewards that the player earned but never took arrive in a single
    /// letter.
    /// </summary>
    void RestartRounds(Player player)
    {
        var taken = player.Thing.Table("activity_award_rec");
        var left = new List<int>();
        foreach (var activity in Table)
        {
            if (
                player.Thing.Table("activity_rec").RowBy("activity", activity.Int("ID")) is not { } row
                || row.Long("round") == RoundOf(activity)
            )
                continue;
            var awards = taken.Rows.Where(award => award.Int("activity") == activity.Int("ID")).ToList();
            left.AddRange(
                activity
                    .Inner.Where(step =>
                        step.Int("Count") <= row.Int("count")
                        && !awards.Exists(award => award.Int("award") == step.Int("Award"))
                    )
                    .Select(static step => step.Int("Reward"))
            );
            foreach (var award in awards)
                taken.Remove(award);
            row["round"] = RoundOf(activity);
            row["count"] = 0;
            row["seen"] = 0;
            row["start"] = WantedBy(activity) is { } wanted ? Totals.AtStartOfDay(player, wanted) : 0;
        }
        Mails.SendUnclaimed(player, "UI_Activity_Events", left, server.Clock.Now);
    }

    void Count(Player player, GameEvent what)
    {
        var reached = false;
        foreach (var activity in Table)
        {
            if (WantedBy(activity) is not { } wanted || wanted.What != what)
                continue;
            var row = Round(player, activity);
            var last = activity.Inner.Max(static step => step.Int("Count"));
            var before = row.Int("count");
            var now = (int)Math.Min(last, Totals.Since(player, row, wanted));
            row["count"] = now;
            reached |= activity.Inner.Any(step => step.Int("Count") > before && step.Int("Count") <= now);
        }
        if (reached)
            Mark(player);
    }

    int StateOf(Player player, PlainRow activity, PlainRow step)
    {
        var now = Round(player, activity);
        if (
            player
                .Thing.Table("activity_award_rec")
                .Rows.Any(award =>
                    award.Int("activity") == activity.Int("ID") && award.Int("award") == step.Int("Award")
                )
        )
            return Taken;
        return now.Int("count") >= step.Int("Count") ? Ready : TooEarly;
    }

    // ---------- answers

    /// <summary>Tells the client whether a reward is ready, which shows or hides its red point.</summary>
    void Mark(Player player) =>
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                S2C_NOTIFY_TYPE.NEW_NOTIFY_DYNAMIC_REWARD_NOT_GET,
                Table.Any(activity =>
                    IsOpen(player, activity) && activity.Inner.Any(step => StateOf(player, activity, step) == Ready)
                )
                    ? 1
                    : 0
            );

    void Tell(Session session, Answer sub)
    {
        var open = Table.Where(activity => IsOpen(session.Me, activity)).ToList();
        session.Reply(
            sub,
            [
                0,
                open.Count,
                .. open.SelectMany(activity =>
                    (object[])
                        [
                            activity.Int("ID"),
                            new WideText(activity["Name"]),
                            activity.Int("Type"),
                            Round(session.Me, activity).Int("seen") == 0 ? 1 : 0,
                        ]
                ),
            ]
        );
    }

    void Describe(Session session, PlainRow activity)
    {
        const int runs = 1;
        const int mayJoin = 1;
        var days = activity.Int("Days");
        var round = RoundOf(activity);
        session.Reply(
            SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_INFO,
            activity.Int("ID"),
            activity.Int("Type"),
            0,
            0,
            runs,
            mayJoin,
            new WideText(activity["Name"]),
            new WideText(activity["Desc"]),
            Clock.StartOf(round * days),
            Clock.StartOf((round + 1) * days),
            0
        );
    }

    void TellSteps(Session session, PlainRow activity)
    {
        var count = Round(session.Me, activity).Int("count");
        session.Reply(
            SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_SUB_INFO,
            [
                activity.Int("ID"),
                activity.Int("Type"),
                activity.Inner.Count,
                .. activity.Inner.SelectMany(step =>
                {
                    var state = StateOf(session.Me, activity, step);
                    var reward = GameTables.Get("Reward").Find("ID", step["Reward"])!;
                    return (object[])
                        [
                            step.Int("Award"),
                            new WideText(step["Title"]),
                            $"{reward["Capital"]};{reward["Resource"]};{reward["Item"]}",
                            $"0:{step["Count"]}-0",
                            $"0:{Math.Min(count, step.Int("Count"))}",
                            state,
                            state == Taken ? 1 : 0,
                        ];
                }),
            ]
        );
    }

    /// <summary>
    /// Gives the reward if it's ready. The answer always holds the current state, so a repeated request does no harm.
    /// </summary>
    void TakeAward(Session session, PlainRow activity, int award)
    {
        if (activity.Inner.FirstOrDefault(step => step.Int("Award") == award) is not { } step)
            return;
        var ready = StateOf(session.Me, activity, step) == Ready;
        if (ready)
        {
            session.Role.Table("activity_award_rec").Add(("activity", activity.Int("ID")), ("award", award));
            Rewards.Give(session.Me, Rewards.Of(step.Int("Reward")));
        }
        var state = StateOf(session.Me, activity, step);
        session.Reply(
            SC_DYNAMIC_ACT.SC_DYNAMIC_ACT_GET_AWARD,
            activity.Int("ID"),
            award,
            ready ? Given : 0,
            state,
            state == Taken ? 1 : 0
        );
        Mark(session.Me);
    }
}
