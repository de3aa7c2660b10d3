using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Affairs, in which people of the city ask the player to decide something. Each person has one affair at a time. The
/// next one comes on the day after the player's decision.
/// </summary>
sealed class AffairFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.EveryDay(ReplaceDecidedAffairs);
        router.On(CS_Affairs_Sub_Msg.CS_AFFAIRS_GET_CHOOSE, static (session, args) => SendOptions(session, args.Int()));
        router.On(CS_Affairs_Sub_Msg.CS_AFFAIRS_CHOOSE, (session, args) => OnChoose(session, args.Int(), args.Int()));
    }

    static DailyAffairsConfig? AffairOf(int id) => GameTables.Get<DailyAffairsConfig>().Find(id);

    /// <summary>
    /// Gives each person their next affair if the player has decided the previous one. After the last affair, the first
    /// one follows again.
    /// </summary>
    static void ReplaceDecidedAffairs(Player player)
    {
        var rows = player.Role.Affairs;
        foreach (
            var affairsOfPerson in GameTables.Get<DailyAffairsConfig>().Rows.GroupBy(static affair => affair.NpcType)
        )
        {
            var row = rows.FirstOrDefault(row => AffairOf(row.AffairId)?.NpcType == affairsOfPerson.Key);
            if (row is null)
            {
                rows.Add(
                    new() { AffairId = affairsOfPerson.First().ID, CanChoose = AffairsChooseState.AFFAIRS_CAN_CHOOSE }
                );
                continue;
            }
            if (row.CanChoose == AffairsChooseState.AFFAIRS_CAN_CHOOSE)
                continue;
            var decidedAffair = row.AffairId;
            var nextAffair = affairsOfPerson.SkipWhile(affair => affair.ID != decidedAffair).Skip(1).FirstOrDefault()
                ?? affairsOfPerson.First();
            row.History = "";
            row.AffairId = nextAffair.ID;
            row.CanChoose = AffairsChooseState.AFFAIRS_CAN_CHOOSE;
        }
    }

    static void SendOptions(Session session, int affair) =>
        session.Reply(
            SC_Affairs_Sub_Msg.SC_AFFAIRS_GET_CHOOSE,
            new AffairOptions { Affair = affair, Options = [.. (AffairOf(affair)?.Option ?? []).Select(int.Parse)] }
        );

    /// <summary>
    /// Applies the option that the player has chosen. Options that they have chosen before are ignored, and those that
    /// the affair doesn't offer now are refused.
    /// </summary>
    /// <param name="rowIndex">The affair's row in the player's table.</param>
    void OnChoose(Session session, int rowIndex, int option)
    {
        var rows = session.Role.Affairs;
        if (rowIndex < 0 || rowIndex >= rows.Count)
            return;
        var row = rows[rowIndex];
        var history = row.History.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (history.Contains(option.ToString()))
            return;
        // Each option can lead to further options.
        var offered = history is [.., var last]
            ? GameTables.Get<AffairsOptionConfig>().Find(last)?.Option
            : AffairOf(row.AffairId)?.Option;
        if (row.CanChoose != AffairsChooseState.AFFAIRS_CAN_CHOOSE || offered?.Contains(option.ToString()) != true)
        {
            session.Refuse("UIAffair_Over");
            return;
        }
        row.History = string.Join(',', [.. history, option.ToString()]);
        if (GameTables.Get<AffairsOptionConfig>().Find(option)?.Option is not { Length: > 0 })
        {
            row.CanChoose = AffairsChooseState.AFFAIRS_CANNOT_CHOOSE;
            server.Events.Tell(session.Me, GameEvent.AffairDecided, row.AffairId, option);
        }
        // The reward of an option has the same id as the option.
        Rewards.Give(session.Me, Rewards.Of(option));
        session.Reply(
            SC_Affairs_Sub_Msg.SC_AFFAIRS_CHOOSE_SUC,
            GameTables.Get<RewardConfig>().Find(option) is null ? 0 : option
        );
    }
}
