/*
 * Runs the change of leader, which is stored in the alliance as Heir and HandedOver; an empty Heir
 * means that none is under way. OnBeginHandover sets both, OnCancelHandover clears them, and
 * FinishHandovers looks every second for one whose time is up. ReplaceLeader then moves the office
 * and tells the members.
 */
using Common;
using Server.World;

namespace Server.Features;

// The handover of the leadership. The next leader takes over after a day, unless the present one stops it.
sealed partial class AllianceOfficeFeature
{
    void SendHandover(Session session, Alliance alliance) =>
        session.Reply(
            AllianceAnswers.SC_GUILD_DEMISE_INFO,
            new LeadershipHandover
            {
                StartedAt = alliance.HandedOver,
                Heir = server.World.PlayerBy(alliance.Heir)?.Name ?? "",
            }
        );

    void OnBeginHandover(Session session, Alliance alliance, string name)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_REQUEST_DEMISE;
        var heir = FindMember(alliance, name)?.Player;
        if (heir is null)
            session.RefuseAndAnswer(answer, AllianceRefusals.NoMember);
        else if (!Alliances.IsLeader(alliance, session.Me) || heir == session.Me)
            session.RefuseAndAnswer(answer, AllianceRefusals.NoRight);
        else
        {
            // Choosing the next leader again doesn't restart the handover.
            if (alliance.Heir != heir.Uid)
            {
                // NotifyHeir reads the heir from the alliance, so this call reaches the previous
                // one and the call after the assignment reaches the new one.
                NotifyHeir(session, alliance, "UIAlliance_OtherHeir");
                alliance.Heir = heir.Uid;
                alliance.HandedOver = session.Clock.Now;
                NotifyHeir(session, alliance, "UIAlliance_WillLead");
            }
            session.Reply(answer, true);
        }
    }

    void OnCancelHandover(Session session, Alliance alliance)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_CANCEL_DEMISE_RESULT;
        if (!Alliances.IsLeader(alliance, session.Me))
        {
            session.RefuseAndAnswer(answer, AllianceRefusals.NoRight);
            return;
        }
        // Has to come before the handover ends, because the recipient is taken from alliance.Heir.
        NotifyHeir(session, alliance, "UIAlliance_LeadsOn");
        Alliances.EndHandover(alliance);
        session.Reply(answer, true);
    }

    /// <summary>Sends news to the next leader, if one has been chosen.</summary>
    void NotifyHeir(Session session, Alliance alliance, string text)
    {
        if (server.World.PlayerBy(alliance.Heir) is { } heir)
            News.Tell(server, heir, text, session.Me.Name, alliance.Name);
    }

    /// <summary>
    /// Compares times on each tick instead of keeping a timer. With a length of 86400 seconds, a
    /// handover begun at 1000 is finished at the first tick from 87400 on.
    /// </summary>
    void FinishHandovers(long now)
    {
        foreach (var alliance in server.World.All<Alliance>())
            if (
                alliance.Heir.Length > 0
                && alliance.HandedOver + GameTables.Setting(LeadershipHandover.LengthSetting) <= now
            )
                ReplaceLeader(alliance, now);
    }

    void ReplaceLeader(Alliance alliance, long now)
    {
        // Both players are looked up before the handover is ended. It is ended even if the heir
        // turns out to be missing, or the same handover would come up again every second.
        var oldLeader = server.World.PlayerBy(alliance.Leader);
        var newLeader = server.World.PlayerBy(alliance.Heir);
        Alliances.EndHandover(alliance);
        if (newLeader is null || Alliances.MemberRow(alliance, newLeader) is not { } newMembership)
            return;
        // The old leader becomes a member without an office. If they can't be found, the heir
        // still takes over and the log gets an empty name.
        if (oldLeader is not null && Alliances.MemberRow(alliance, oldLeader) is { } oldMembership)
            oldMembership.Office = AllianceOffices.None;
        // The leader is recorded twice, in the member's row and in the alliance, and both must
        // change together. Any office the heir held before falls vacant.
        newMembership.Office = AllianceOffices.Leader;
        alliance.Leader = newLeader.Uid;
        Alliances.AddToLog(alliance, now, AllianceLogEvent.NewLeader, oldLeader?.Name ?? "", newLeader.Name);
        Alliances.UpdateMembers(server.World, alliance);
        News.Tell(server, newLeader, "UIAlliance_Leads", alliance.Name);
        foreach (var member in Alliances.OnlineMembersOf(server, alliance))
            member.Reply(AllianceAnswers.SC_GUILD_DEMISE_HEADER, true);
    }
}
