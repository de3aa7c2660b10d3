using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Battle reports: players read the details, watch battles again, keep some reports for good, and see those of their
/// alliance.
/// </summary>
sealed class ReportFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<AskReports>(CSSubMsgReport.CS_SUB_MSG_QUERY_INTRO_REPORTS, OnList);
        router.On<AskBattle>(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, OnDetail);
        router.On(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_READ_ALL, static (session, _) =>
        {
            BattleReports.ReadAll(session.Me);
            session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_ALL_READ);
        });
        router.On<KeepReport>(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_COLLECT, OnKeep);
        router.On<AskEarlierFights>(CSSubMsgReport.CS_SUB_MSG_SET_REPORT_OVERLAY, OnEarlierFights);
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => BattleReports.PrepareKept(player));
    }

    /// <summary>
    /// Sends the reports that the player has marked to be kept, or those of other alliance members. Clients already
    /// have the player's recent reports.
    /// </summary>
    void OnList(Session session, AskReports order)
    {
        var reports = order.Source switch
        {
            ReportSource.Alliance => AlliesOf(session.Me)
                .SelectMany(static ally => BattleReports.Of(ally).Select(report => (Owner: ally, Report: report)))
                // Leave out the challenges of other members: each has several a day, and they would hide the real
                // battles.
                .Where(static listed => !BattleReports.IsOfChallenge(listed.Report)),
            ReportSource.Kept => BattleReports.KeptBy(session.Me).Select(report => (Owner: session.Me, Report: report)),
            _ => [],
        };
        var page = reports
            .Where(listed => order.Filter.Includes(listed.Report.SubType))
            // Several fights can have the same time. The latest of them was added last.
            .Reverse()
            .OrderByDescending(static listed => listed.Report.BattleTime)
            .Skip(Math.Max(0, order.First))
            .Take(Math.Clamp(order.Count, 0, BattleReports.MaxReports))
            .Select(listed => (listed.Owner, Summary: BattleReports.SummaryOf(listed.Report, session.Me)))
            .ToList();
        session.Reply(
            SCSubMsgReport.SC_SUB_MSG_SEND_INTRO_REPORTS,
            new ReportList
            {
                Source = order.Source,
                Filter = order.Filter,
                // Only one of the two lists is sent, depending on the source.
                AllianceReports = page.ConvertAll(static listed => new AllianceReport
                {
                    Report = listed.Summary,
                    Member = listed.Owner.Name,
                }),
                Reports = page.ConvertAll(static listed => listed.Summary),
            }
        );
    }

    IEnumerable<Player> AlliesOf(Player player) =>
        server.World.Players.Where(other => other != player && Alliances.AreAllies(player, other));

    /// <summary>
    /// Sends the details of a battle. If it was shared in the chat, the reader's client doesn't have its report yet, so
    /// that is sent, too.
    /// </summary>
    void OnDetail(Session session, AskBattle order)
    {
        var owner = order.IsShared
            ? server.World.PlayerBy(order.Owner)
            : OwnerOf(session.Me, order.Source, order.Battle);
        // Until a player shares a battle, only they and their allies can watch it.
        if (
            owner is null
            || BattleReports.SavedBattleOf(owner, order.Battle) is not { } saved
            || order.IsShared && !saved.Shared
        )
        {
            session.Refuse(ReportLists.Unknown);
            return;
        }
        if (order.Source == ReportSource.Personal)
            BattleReports.Read(session.Me, order.Battle);
        var recording = BattleReports.RecordingOf(saved);
        if (order.IsShared && BattleReports.Find(owner, order.Battle) is { } report)
            session.Reply(
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT,
                new SharedBattle { Report = BattleReports.SummaryOf(report, session.Me), Recording = recording }
            );
        else
            session.Reply(
                SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_INFO,
                new BattleDetail { Recording = recording, Battle = order.Battle }
            );
    }

    /// <summary>
    /// Returns the player among whose reports a battle is: the reader or, in the list of the alliance's battles, an
    /// ally. Null for other lists, and if no ally has a report of the battle.
    /// </summary>
    Player? OwnerOf(Player reader, ReportSource source, string battle) =>
        source switch
        {
            ReportSource.Personal or ReportSource.Kept => reader,
            ReportSource.Alliance => AlliesOf(reader)
                .FirstOrDefault(ally => BattleReports.SavedBattleOf(ally, battle) is not null),
            _ => null,
        };

    /// <summary>Marks a report to be kept for good, or removes the mark.</summary>
    void OnKeep(Session session, KeepReport order)
    {
        var (battle, source) = (order.Battle, order.Source);
        if (
            !BattleReports.IsKept(session.Me, battle)
            && BattleReports.KeptBy(session.Me).Count >= BattleReports.MaxReports
        )
            session.Refuse("BattleReport_KeepsEnough", BattleReports.MaxReports);
        else if (
            OwnerOf(session.Me, source, battle) is not { } owner
            || BattleReports.SwitchMark(session.Me, owner, battle) is not { } isKept
        )
            session.Refuse(ReportLists.Unknown);
        else if (isKept)
            session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_COLLECT, battle);
        else
            session.Reply(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_NO_COLLECT, battle);
    }

    /// <summary>Sends the earlier fights that are grouped under a report.</summary>
    void OnEarlierFights(Session session, AskEarlierFights order)
    {
        var battle = order.Battle;
        var earlier = OwnerOf(session.Me, order.Source, battle) is { } owner
            ? BattleReports.EarlierFights(owner, battle).ToList()
            : [];
        session.Reply(
            SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_OVERLAY,
            new EarlierFights
            {
                LastBattle = battle,
                Reports = earlier.ConvertAll(report => BattleReports.SummaryOf(report, session.Me)),
            }
        );
    }
}
