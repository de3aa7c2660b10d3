/*
 * Changes who holds which office. The holder is stored only as the Office value in a member's row,
 * so an office is vacant when no row carries its id. The handlers follow one pattern: find the
 * members by name, check that the office is still as the client showed it, check the ranks, then
 * change the rows. After that they write the log, tell the members concerned, and finish with
 * UpdateMembersAndConfirm, which has to come after the change.
 */
using Common;
using Server.World;

namespace Server.Features;

// The holders of offices: appointing, replacing and relieving members, and giving up an office.
sealed partial class AllianceOfficeFeature
{
    /// <summary>The refusal if another officer has changed the office since the player saw the list.</summary>
    const string OfficeChanged = "UIQuestionVoid"; // "This has changed since."

    /// <summary>
    /// Returns whether the player may give a member an office. Both the new office and the member's current one must
    /// rank below the player's.
    /// </summary>
    static bool CanAppoint(Session session, Alliance alliance, Member member, int office) =>
        CanManage(session, alliance, office) && RanksAbove(session, alliance, member.Office);

    /// <summary>
    /// Fills a vacant office only; a held one is the business of OnReplace. An office that was
    /// filled or abolished since the list was sent is refused as changed, before the ranks are
    /// compared.
    /// </summary>
    void OnAppoint(Session session, Alliance alliance, AppointMember order)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_ASSIGN_POS;
        var member = FindMember(alliance, order.Member);
        var office = order.Office;
        if (member is null)
            session.RefuseAndAnswer(answer, AllianceRefusals.NoMember);
        else if (HolderOf(alliance, office) is not null || !OfficesOf(alliance).Contains(office))
            session.RefuseAndAnswer(answer, OfficeChanged);
        else if (!CanAppoint(session, alliance, member, office))
            session.RefuseAndAnswer(answer, AllianceRefusals.NoRight);
        else
        {
            // A row has room for one office, so appointing a member who already holds a lower one
            // leaves that one vacant.
            member.Office = office;
            AddToLog(
                session,
                alliance,
                AllianceLogEvent.Appointed,
                session.Me.Name,
                member.Player.Name,
                Alliances.WriteOffice(alliance, office)
            );
            NotifyMember(session, alliance, member.Player, "UIAlliance_Appointed", office);
            UpdateMembersAndConfirm(session, alliance, answer);
        }
    }

    /// <summary>
    /// Passes a held office from one member to another in a single step. Only the new holder's rank
    /// is checked separately, because the old holder's rank is that of the office itself.
    /// </summary>
    void OnReplace(Session session, Alliance alliance, ReplaceOfficeHolder order)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_REPLACE_POS_RESULT;
        var office = order.Office;
        var oldHolder = FindMember(alliance, order.Holder);
        var newHolder = FindMember(alliance, order.NewHolder);
        // If the old holder isn't found, oldHolder?.Office is null and differs from any office, so
        // the order is refused as changed. The last branch can therefore use oldHolder without a
        // null check.
        if (newHolder is null)
            session.RefuseAndAnswer(answer, AllianceRefusals.NoMember);
        else if (oldHolder?.Office != office)
            session.RefuseAndAnswer(answer, OfficeChanged);
        else if (!CanAppoint(session, alliance, newHolder, office))
            session.RefuseAndAnswer(answer, AllianceRefusals.NoRight);
        else
        {
            // The order of these two lines matters if both names mean the same member: clearing
            // first and setting second leaves them in office.
            oldHolder.Office = AllianceOffices.None;
            newHolder.Office = office;
            AddToLog(
                session,
                alliance,
                AllianceLogEvent.Replaced,
                oldHolder.Player.Name,
                newHolder.Player.Name,
                Alliances.WriteOffice(alliance, office)
            );
            NotifyMember(session, alliance, oldHolder.Player, "UIAlliance_Relieved", office);
            NotifyMember(session, alliance, newHolder.Player, "UIAlliance_Appointed", office);
            UpdateMembersAndConfirm(session, alliance, answer);
        }
    }

    void OnRelieve(Session session, Alliance alliance, string name)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_EXPEL_POS_RESULT;
        var member = FindMember(alliance, name);
        // A member without an office counts as changed, because another officer may have relieved
        // them already. CanManage then rejects the leader's office, whatever the player's rank.
        if (member is null)
            session.RefuseAndAnswer(answer, AllianceRefusals.NoMember);
        else if (member.Office == AllianceOffices.None)
            session.RefuseAndAnswer(answer, OfficeChanged);
        else if (!CanManage(session, alliance, member.Office))
            session.RefuseAndAnswer(answer, AllianceRefusals.NoRight);
        else
        {
            // Kept because the row is cleared next, while the log and the news still have to name
            // the office.
            var office = member.Office;
            member.Office = AllianceOffices.None;
            AddToLog(
                session,
                alliance,
                AllianceLogEvent.Relieved,
                session.Me.Name,
                member.Player.Name,
                Alliances.WriteOffice(alliance, office)
            );
            NotifyMember(session, alliance, member.Player, "UIAlliance_Relieved", office);
            UpdateMembersAndConfirm(session, alliance, answer);
        }
    }

    void OnResign(Session session, Alliance alliance)
    {
        const AllianceAnswers answer = AllianceAnswers.SC_GUILD_LEAVE_POS_RESULT;
        // The order is registered for members only and the player acts on themselves, so a row is
        // expected and no rank is compared.
        var member = Alliances.MemberRow(alliance, session.Me)!;
        var office = member.Office;
        // The leader can't step down this way, since the alliance would have no leader. The
        // leadership changes hands through the handover.
        if (office <= AllianceOffices.Leader)
        {
            session.RefuseAndAnswer(answer, AllianceRefusals.NoRight);
            return;
        }
        member.Office = AllianceOffices.None;
        AddToLog(
            session,
            alliance,
            AllianceLogEvent.GaveUpOffice,
            session.Me.Name,
            Alliances.WriteOffice(alliance, office)
        );
        UpdateMembersAndConfirm(session, alliance, answer);
    }
}
