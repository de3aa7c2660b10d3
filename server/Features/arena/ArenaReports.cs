/*
 * Keeps a capped list of arena fight reports for each player and answers requests to list or open
 * them. ArenaFights calls Add after a fight, once for the attacker and once more for a defender
 * who is a player, then Show to send the attacker the result. A report is a short row in the
 * player's role plus a saved battle found by its BattleUid, and the two are added and removed
 * together here. SendList needs only the rows, while Show and OnDetail also need the saved battle
 * for its recording.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Reports of arena fights, which players can read, watch and share. They are kept apart from the reports of battles on
/// the map.
/// </summary>
sealed class ArenaReports(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<AskArenaReports>(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_LIST, SendList);
        router.On<AskArenaFight>(ArenaReportOrders.CS_SUB_MSG_ARENA_REPORT_INFO, OnDetail);
    }

    /// <summary>
    /// Returns the stored row so that the caller can pass it to Show, which relies on the battle
    /// having been saved here first.
    /// </summary>
    public static ReportRow Add(Player player, bool isAttacker, FoughtBattle battle, long now, int score)
    {
        var reports = player.Role.ArenaReports;
        // Making room before adding keeps the list within MaxReports: a full list loses its first
        // row, then gains the new one. The saved battle has to go with its row, since nothing in
        // the list would refer to it afterwards.
        while (reports.Count >= ArenaRules.MaxReports)
        {
            var oldest = reports[0];
            reports.Remove(oldest);
            BattleReports.DeleteSavedBattle(player, oldest.BattleUid);
        }
        var (text, result) = BattleReports.StoreBattle(player, isAttacker, battle);
        return reports.Add(
            new()
            {
                BattleTime = now,
                BattleUid = battle.Uid,
                SubType = isAttacker ? ShowAttack.Attack : ShowAttack.Defend,
                Result = result,
                Score = score,
                ReportText = text,
            }
        );
    }

    /// <summary>Shows the attacker the report right after the fight.</summary>
    public static void Show(Session session, ReportRow report) =>
        session.Reply(
            SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_BY_UID,
            new ArenaFightReport
            {
                Report = SummaryOf(report),
                Recording = BattleReports.RecordingOf(BattleReports.SavedBattleOf(session.Me, report.BattleUid)!),
            }
        );

    static ArenaReport SummaryOf(ReportRow report) =>
        new()
        {
            Time = report.BattleTime,
            FightId = report.BattleUid,
            Kind = report.SubType,
            Result = report.Result,
            Points = report.Score,
            Text = report.ReportText,
        };

    /// <summary>Sends the player's reports, latest first.</summary>
    static void SendList(Session session, AskArenaReports order)
    {
        // Filtering and reversing come before paging, so First counts from the latest report of
        // the requested kind. With five matches, First 1 and Count 2 give the fourth and then the
        // third oldest. A negative First counts as 0, and a negative Count gives an empty list.
        var listed = session
            .Role.ArenaReports.Where(report => order.Kind.Includes(report.SubType))
            .Reverse()
            .Skip(Math.Max(0, order.First))
            .Take(Math.Clamp(order.Count, 0, ArenaRules.MaxReports))
            .ToList();
        session.Reply(
            SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_LIST,
            new ArenaReportList
            {
                Source = order.Source,
                Kind = order.Kind,
                Reports = listed.ConvertAll(SummaryOf),
            }
        );
    }

    void OnDetail(Session session, AskArenaFight order)
    {
        // An unknown source or player leaves the owner null, which ends in the refusal below.
        var owner = order.Source switch
        {
            ArenaReportSource.Personal => session.Me,
            ArenaReportSource.Chat => server.World.PlayerBy(order.Owner),
            _ => null,
        };
        // Reports of other players can only be read if they were shared.
        if (
            owner?.Role.ArenaReports.Find(report => report.BattleUid == order.FightId) is not { } report
            || BattleReports.SavedBattleOf(owner, order.FightId) is not { } saved
            || order.Source == ArenaReportSource.Chat && !saved.Shared
        )
        {
            session.Refuse(ReportLists.Unknown);
            // The report was deleted to make room for a newer one, so the player's list is outdated.
            if (order.Source == ArenaReportSource.Personal)
                SendList(session, new() { Count = ArenaRules.MaxReports });
        }
        else
        {
            // Owner comes from the player found above, so for a personal report it is the
            // requester, whatever the order named.
            session.Reply(
                SC_SUB_MSG_ARENA_REPORT.SC_SUB_MSG_ARENA_REPORT_INFO,
                new ArenaReportDetail
                {
                    Recording = BattleReports.RecordingOf(saved),
                    Source = order.Source,
                    Owner = owner.Uid,
                    Report = SummaryOf(report),
                }
            );
        }
    }
}
