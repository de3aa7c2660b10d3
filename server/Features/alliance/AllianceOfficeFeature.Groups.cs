/*
 * Lists the groups that officers lead and moves members in and out of them. A group has no record
 * of its own: its id is the office of its leader, and members carry that id in their row's Group,
 * or NoGroup. Lists and counts are worked out from the members for each request. An officer only
 * ever changes the group that belongs to their own office, which the handlers read from the
 * session and not from the order.
 */
using Common;
using Server.World;

namespace Server.Features;

// The groups of members that officers lead.
sealed partial class AllianceOfficeFeature
{
    /// <summary>
    /// Sends the groups, one for each officer who has the right to lead one. The last entry counts the members without
    /// a group.
    /// </summary>
    void SendGroups(Session session, Alliance alliance)
    {
        // An office whose kind may lead a group is left out while nobody holds it, because an
        // entry needs the name of a leader.
        var groups = new List<ListedGroup>();
        foreach (var office in OfficesOf(alliance))
            if (Alliances.LeadsGroup(alliance, office) && HolderOf(alliance, office) is { } leader)
                groups.Add(
                    new()
                    {
                        Office = Alliances.WriteOffice(alliance, office),
                        Leader = leader.Name,
                        Members = Alliances.MembersOfGroup(server.World, alliance, office).Count(),
                    }
                );
        // Empty texts for office and leader set this entry apart from those of the real groups.
        groups.Add(
            new()
            {
                Office = "",
                Leader = "",
                Members = Alliances.MembersOfGroup(server.World, alliance, Alliances.NoGroup).Count(),
            }
        );
        session.Reply(AllianceAnswers.SC_GUILD_RESPONSE_GROUP_NUM_INFO, new GroupList { Groups = groups });
    }

    void SendGroupMembers(Session session, Alliance alliance, string leadingOffice)
    {
        // Text that can't be read as an office selects the members without a group instead of
        // causing a refusal.
        var group = WrittenOffice.Read(leadingOffice)?.Id ?? Alliances.NoGroup;
        // Send at least one page, because the client waits for it.
        var pages = Alliances
            .MembersOfGroup(server.World, alliance, group)
            .Chunk(AllianceFeature.MembersOnPage)
            .DefaultIfEmpty([])
            .ToList();
        // Pages count from 0. If a page held 10 members, 23 members would give pages 0, 1 and 2
        // with 10, 10 and 3 of them, each saying Pages = 3. An empty group gives one page without
        // members.
        foreach (var (page, members) in pages.Index())
            session.Reply(
                AllianceAnswers.SC_GUILD_RESPONSE_GROUP_MEM_INFO,
                new GroupMemberPage
                {
                    Pages = pages.Count,
                    Page = page,
                    Members = [.. members.Select(member => Describe(alliance, member.Player, member.Row, group))],
                }
            );
    }

    /// <summary>
    /// Describes a member as seen from the requested group. They are marked as its leader if their
    /// office is the group's id; in the list of members without a group nobody is marked.
    /// </summary>
    static ListedGroupMember Describe(Alliance alliance, Player player, AllianceMember member, int group) =>
        new()
        {
            Scores = AllianceFeature.ScoresOf(player, member),
            Role = group != Alliances.NoGroup && member.Office == group ? ListedGroupMember.Leads : 0,
            Level = player.Role.Level,
            Nobility = player.Role.PlayerNobility,
            Office = Alliances.WriteOffice(alliance, member.Office),
            WeekAttackPoints = member.WeekAttack,
            AttackPoints = player.Role.TotalAtkCityValue,
        };

    void OnAddToGroup(Session session, Alliance alliance, string name) =>
        MoveMember(session, alliance, name, isJoining: true);

    void OnRemoveFromGroup(Session session, Alliance alliance, string name) =>
        MoveMember(session, alliance, name, isJoining: false);

    /// <summary>Takes a member into the group that the player leads, or removes them from it.</summary>
    void MoveMember(Session session, Alliance alliance, string name, bool isJoining)
    {
        var answer = isJoining
            ? AllianceAnswers.SC_GUILD_BE_MOVE_TO_GROUP_RESULT
            : AllianceAnswers.SC_GUILD_BE_MOVE_OUT_GROUP_RESULT;
        // The officer's office doubles as the id of the group. With office 4 they can take in
        // members whose group is NoGroup, and release members whose group is 4.
        var ownGroup = Alliances.OfficeOf(alliance, session.Me);
        var neededGroup = isJoining ? Alliances.NoGroup : ownGroup;
        var member = FindMember(alliance, name);
        if (member is null)
            session.RefuseAndAnswer(answer, AllianceRefusals.NoMember);
        // Members who lead a group, or belong to that of another officer, can't be moved.
        else if (
            Alliances.LeadsGroup(alliance, member.Office)
            || Alliances.GroupOf(alliance, member.Row) != neededGroup
        )
            session.RefuseAndAnswer(answer, AllianceRefusals.NoRight);
        else
        {
            // Only the group changes; the member's office stays as it is.
            member.Row.Group = isJoining ? ownGroup : Alliances.NoGroup;
            AddToLog(
                session,
                alliance,
                isJoining ? AllianceLogEvent.IntoGroup : AllianceLogEvent.OutOfGroup,
                session.Me.Name,
                member.Player.Name,
                Alliances.WriteOffice(alliance, ownGroup)
            );
            UpdateMembersAndConfirm(session, alliance, answer);
        }
    }

    void OnClearGroup(Session session, Alliance alliance)
    {
        var group = Alliances.OfficeOf(alliance, session.Me);
        // Setting Group changes the rows but not the collection, so it is allowed while the filter
        // is still running. What the members know is updated once after the loop, not for each of
        // them.
        foreach (var member in alliance.Members.Where(member => member.Group == group))
            member.Group = Alliances.NoGroup;
        UpdateMembersAndConfirm(session, alliance, AllianceAnswers.SC_GUILD_CLEAR_GROUP_RESULT);
    }
}
