using static Common.AllianceAnswers;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the members of the alliance, its groups, and the players who want to join.</summary>
public sealed class AllianceMemberService : AllianceWindowService<AllianceMember>
{
    readonly MemberPages<MemberInfo> members = new();
    AllianceService.MemberSortType mMemberSortType;
    LeadershipHandover? handover;
    List<ApplierInfo> applicants = [];

    /// <summary>
    /// The players who are still to be accepted after a click on "accept all". The next one is accepted when the server
    /// has answered, until the alliance is full.
    /// </summary>
    readonly Queue<ApplierInfo> acceptQueue = new();

    /// <summary>
    /// The time at which the leader began to hand over the alliance, in seconds since 1970, or 0 if they haven't.
    /// </summary>
    long mDemiseTime => handover?.StartedAt ?? 0;

    protected override void OnStart(VarStore? varStore)
    {
        Receive<MemberPage>(SC_GUILD_MEMBER_LIST, OnMemberList);
        Receive<ApplicantList>(SC_GUILD_APPLY_LIST, OnApplierList);
        Receive<GroupList>(SC_GUILD_RESPONSE_GROUP_NUM_INFO, OnGroupList);
        Receive<LeadershipHandover>(SC_GUILD_DEMISE_INFO, current =>
        {
            handover = current;
            ShowMembers();
        });
        FollowSuccess(
            OnMemberChangeResult,
            SC_GUILD_LEAVE_POS_RESULT,
            SC_GUILD_ASSIGN_POS,
            SC_GUILD_REPLACE_POS_RESULT,
            SC_GUILD_EXPEL_POS_RESULT,
            SC_GUILD_FIRE_RESULT,
            SC_GUILD_BE_MOVE_TO_GROUP_RESULT,
            SC_GUILD_BE_MOVE_OUT_GROUP_RESULT,
            SC_GUILD_CLEAR_GROUP_RESULT,
            SC_GUILD_DEMISE_HEADER,
            SC_GUILD_CANCEL_DEMISE_RESULT,
            SC_GUILD_REQUEST_DEMISE
        );
        Receive(SC_GUILD_REFUSE_RESULT, Query);
        Receive<ApplicantAnswered>(SC_GUILD_ACCEPT_RESULT, answered =>
        {
            Query();
            if (answered.Answer == ApplierAnswer.Waits)
                acceptQueue.Clear();
            else
                AcceptNext();
        });
        // Ignore the loss of rights when the player leaves: it arrives before the alliance's name is cleared.
        Follow(RolePropertyManager.GUILDRIGHT, () =>
        {
            if (API.Role.GuildState > 0)
                Query();
        });
        FollowAlliance(Query);
        FollowRequests(Query);
        Request(() =>
        {
            // A reconnect interrupts "accept all": the remaining applicants need another click.
            acceptQueue.Clear();
            Query();
        });
    }

    protected override void OnPanel(AllianceMember panel)
    {
        panel.On<AllianceService.MemberSortType>(AllianceMember.ON_CLICK_SORT, sortType =>
        {
            mMemberSortType = sortType;
            ShowMembers();
            panel.GoToTop();
        });
        panel.On<string>(AllianceMember.Accept, Accept);
        panel.On<string>(AllianceMember.Decline, Decline);
        panel.On(AllianceMember.AcceptAll, () =>
        {
            acceptQueue.Clear();
            foreach (var applicant in applicants)
                acceptQueue.Enqueue(applicant);
            AcceptNext();
        });
        panel.On(AllianceMember.DeclineAll, () =>
        {
            foreach (var applicant in applicants)
                Decline(applicant.Name);
        });
    }

    static void Accept(string applicant) =>
        Helper.Net.Send(AllianceOrders.CS_GUILD_ACCEPT_APPLY, new WideText(applicant));

    static void Decline(string applicant) =>
        Helper.Net.Send(AllianceOrders.CS_GUILD_REFUSE_APPLY, new WideText(applicant));

    void AcceptNext()
    {
        if (acceptQueue.TryDequeue(out var next))
            Accept(next.Name);
    }

    protected override void OnShown(AllianceMember panel) => ShowMembers();

    /// <summary>Asks for the data of all three tabs together, so that switching tabs needs no waiting.</summary>
    static void Query()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_DEMISE_INFO);
        Helper.Net.Send(AllianceOrders.CS_GUILD_MEMBER_LIST);
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GROUP_NUM);
        if (API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_ADD_MEMBER))
            Helper.Net.Send(AllianceOrders.CS_GUILD_APPLY_LIST);
    }

    /// <summary>
    /// Closes the windows about a single member after a change, and loads the lists again. The server also reports the
    /// change to all members, but up to a second later.
    /// </summary>
    static void OnMemberChangeResult()
    {
        API.UIService.Close<AllianceManagerService>();
        API.UIService.Close<AllianceAssignService>();
        Query();
    }

    /// <summary>Adds a page of members to the list. The server sends long lists in several pages.</summary>
    void OnMemberList(MemberPage page)
    {
        members.Add(page.Pages, page.Page, page.Members.Select(static member => new MemberInfo(member)));
        ShowMembers();
    }

    void ShowMembers()
    {
        foreach (var member in members.Rows)
        {
            member.DemiseTime = member.PositionID == AllianceOffices.Leader ? mDemiseTime : 0;
            member.IsNextLeader = member.Name == handover?.Heir;
        }
        members.Sort(mMemberSortType);
        Shown?.OnMemberList(members.Rows);
        // These two windows are about one member, whose office may have changed or who may have left.
        API.UIService.Running<AllianceManagerService>()?.OnMembers(members.Rows);
        API.UIService.Running<AllianceAssignService>()?.OnMembers(members.Rows);
    }

    void OnApplierList(ApplicantList list)
    {
        applicants = list.Applicants.ConvertAll(static applicant => new ApplierInfo(
            applicant.Name,
            applicant.Level,
            applicant.Region,
            applicant.X,
            applicant.Y
        ));
        Shown?.OnApplierList(applicants);
    }

    void OnGroupList(GroupList list)
    {
        // The group list also has a row for the members without a group. Officers who lead a group can add these
        // members, so for them its label says "not yet".
        var withoutGroup = API.Text.GetUIString(
            API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_GROUP_MANAGER)
                ? "AllianceMember026" // "Not in a group yet"
                : "AllianceMember022" // "No group"
        );
        Shown?.OnGroupList([
            .. list.Groups.Select(group => new GroupInfo(
                group.Office,
                group.Office.Length > 0
                    ? API.ChatDataTool.PositionName(group.Office, API.Role.GuildState)
                    : withoutGroup,
                group.Leader,
                group.Members
            )),
        ]);
    }
}
