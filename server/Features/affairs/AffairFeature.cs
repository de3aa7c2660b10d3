using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Townspeople ask the player to decide their affairs. Each brings a new one the day after a decision, and waits until
/// then.
/// </summary>
sealed class AffairFeature(LocalServer server) : IFeature
{
    const int Open = (int)AffairsChooseState.AFFAIRS_CAN_CHOOSE;
    const int Over = (int)AffairsChooseState.AFFAIRS_CANNOT_CHOOSE;

    public void Register(Router router)
    {
        router.EveryDay(Begin);
        router.On(CS_Affairs_Sub_Msg.CS_AFFAIRS_GET_CHOOSE, static (session, args) => Offer(session, args.Int()));
        router.On(CS_Affairs_Sub_Msg.CS_AFFAIRS_CHOOSE, (session, args) => Answer(session, args.Int(), args.Int()));
    }

    static PlainRow? AffairOf(int id) => GameTables.Get("DailyAffairs").Find("ID", id);

    static void Begin(Player player)
    {
        var rows = player.Thing.Table("DailyAffairsRec");
        foreach (var stories in GameTables.Get("DailyAffairs").Rows.GroupBy(static affair => affair.Int("NpcType")))
        {
            if (
                rows.Rows.FirstOrDefault(row => AffairOf(row.Int("affair id"))?.Int("NpcType") == stories.Key)
                is not { } row
            )
            {
                rows.Add(("affair id", stories.First().Int("ID")), ("can choose", Open));
                continue;
            }
            if (row.Int("can choose") == Open)
                continue;
            var told = row.Int("affair id");
            row["history"] = "";
            row["affair id"] = (
                stories.SkipWhile(affair => affair.Int("ID") != told).Skip(1).FirstOrDefault() ?? stories.First()
            ).Int("ID");
            row["can choose"] = Open;
        }
    }

    static void Offer(Session session, int affair) =>
        session.Reply(
            SC_Affairs_Sub_Msg.SC_AFFAIRS_GET_CHOOSE,
            [affair, .. (AffairOf(affair)?.List("Option") ?? []).Select(static option => (object)int.Parse(option))]
        );

    /// <summary>
    /// Applies the player's decision. Repeated decisions are ignored, and those that are no longer on offer are
    /// refused.
    /// </summary>
    void Answer(Session session, int at, int option)
    {
        var rows = session.Role.Table("DailyAffairsRec").Rows;
        if (at < 0 || at >= rows.Count)
            return;
        var row = rows[at];
        var history = rows[at].Text("history").Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (history.Contains(option.ToString()))
            return;
        var offered = history is [.., var last]
            ? GameTables.Get("AffairsOption").Find("ID", last)?.List("Option")
            : AffairOf(row.Int("affair id"))?.List("Option");
        if (row.Int("can choose") != Open || offered?.Contains(option.ToString()) != true)
        {
            session.Refuse("UIAffair_Over");
            return;
        }
        row["history"] = string.Join(',', [.. history, option.ToString()]);
        if (GameTables.Get("AffairsOption").Find("ID", option)?.List("Option") is not { Length: > 0 })
        {
            row["can choose"] = Over;
            server.Events.Tell(session.Me, GameEvent.AffairDecided, row.Int("affair id"), option);
        }
        // The reward of an option has the same id as the option.
        Rewards.Give(session.Me, Rewards.Of(option));
        session.Reply(
            SC_Affairs_Sub_Msg.SC_AFFAIRS_CHOOSE_SUC,
            GameTables.Get("Reward").Find("ID", option) is null ? 0 : option
        );
    }
}
