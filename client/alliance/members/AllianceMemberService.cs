using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the members of the alliance, its groups and the applications.</summary>
public sealed class AllianceMemberService : AllianceWindowService<AllianceMember>
{
    const int First = 3;
    const int ValuesOfMember = 16;

    /// <summary>Results of actions after which the lists must be loaded again.</summary>
    static readonly EventDefine[] changes =
    [
        EventDefine.SC_GUILD_LEAVE_POS_RESULT,
        EventDefine.SC_GUILD_ASSIGN_POS,
        EventDefine.SC_GUILD_REPLACE_POS_RESULT,
        EventDefine.SC_GUILD_EXPEL_POS_RESULT,
        EventDefine.SC_GUILD_FIRE_RESULT,
        EventDefine.SC_GUILD_BE_MOVE_TO_GROUP_RESULT,
        EventDefine.SC_GUILD_BE_MOVE_OUT_GROUP_RESULT,
        EventDefine.SC_GUILD_CLEAR_GROUP_RESULT,
        EventDefine.SC_GUILD_DEMISE_HEADER,
        EventDefine.SC_GUILD_CANCEL_DEMISE_RESULT,
        EventDefine.SC_GUILD_REQUEST_DEMISE,
        EventDefine.SC_GUILD_ACCEPT_RESULT,
        EventDefine.SC_GUILD_REFUSE_RESULT,
    ];

    readonly MemberPages<MemberInfo> members = new();
    MemberSortType mMemberSortType;
    long mDemiseTime;
    string nextLeader = "";

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.SC_GUILD_MEMBER_LIST, OnMemberList);
        Listen(EventDefine.SC_GUILD_APPLY_LIST, OnApplierList);
        Listen(EventDefine.SC_GUILD_RESPONSE_GROUP_NUM_INFO, OnGroupList);
        Listen(EventDefine.SC_GUILD_DEMISE_INFO, e =>
        {
            (mDemiseTime, nextLeader) = (e.data?.GetInt64(First) ?? 0, e.data?.GetWideStr(First + 1) ?? "");
            ShowMembers();
        });
        foreach (var change in changes)
            Listen(change, OnMemberChangeResult);
        Listen(EventDefine.SC_GUILD_ACCEPT_RESULT, e => Shown?.OnAnswered((ApplierAnswer)(e.data?.GetInt(First) ?? 0)));
        // Ignore the loss of rights when the player leaves: it arrives before the alliance's name is cleared.
        Follow(RolePropertyManager.GUILDRIGHT, () =>
        {
            if (API.Role.GuildState > 0)
                Query();
        });
        FollowMembers(Query);
        FollowRequests(Query);
        Request(() =>
        {
            // A reconnect interrupts "accept all": the remaining applicants need another click.
            Shown?.OnAnswered(ApplierAnswer.Waits);
            Query();
        });
    }

    protected override void OnPanel(AllianceMember panel)
    {
        panel.On(AllianceMember.ON_CLICK_SORT, data =>
        {
            mMemberSortType = (MemberSortType)data.GetInt(0);
            ShowMembers();
            panel.GoToTop();
        });
    }

    protected override void OnShown(AllianceMember panel) => ShowMembers();

    /// <summary>Asks for the data of all three tabs at once, so that switching tabs needs no waiting.</summary>
    static void Query()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_DEMISE_INFO);
        Helper.Net.Send(AllianceOrders.CS_GUILD_MEMBER_LIST);
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GROUP_NUM);
        if (API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_ADD_MEMBER))
            Helper.Net.Send(AllianceOrders.CS_GUILD_APPLY_LIST);
    }

    static void OnMemberChangeResult(ObjectEvent e)
    {
        if (e.data?.GetInt(First) != 1)
            return;
        API.UIService.Close<AllianceManagerService>();
        API.UIService.Close<AllianceAssignService>();
        Query();
    }

    void OnMemberList(ObjectEvent e)
    {
        if (e.data is not { } args)
            return;
        members.Add(args.GetInt(First), args.GetInt(First + 1), Rows().Select(at => MemberInfo.Read(args, at)));
        ShowMembers();

        IEnumerable<int> Rows()
        {
            for (
                int at = First + 3, left = args.GetInt(First + 2);
                left > 0 && at + ValuesOfMember <= args.GetCount();
                at += ValuesOfMember, left--
            )
                yield return at;
        }
    }

    void ShowMembers()
    {
        foreach (var member in members.Rows)
            (member.DemiseTime, member.IsNextLeader) = (
                member.PositionID == LeaderID ? mDemiseTime : 0,
                member.Name == nextLeader
            );
        members.Sort(mMemberSortType);
        Shown?.OnMemberList(members.Rows);
        // These two windows are about one member, whose office may have changed or who may have left.
        API.UIService.Running<AllianceManagerService>()?.OnMembers(members.Rows);
        API.UIService.Running<AllianceAssignService>()?.OnMembers(members.Rows);
    }

    void OnApplierList(ObjectEvent e)
    {
        const int values = 5;
        if (e.data is not { } args)
            return;
        var appliers = new List<ApplierInfo>();
        for (var at = First + 1; at + values <= args.GetCount(); at += values)
            appliers.Add(
                new(
                    args.GetWideStr(at),
                    args.GetInt(at + 1),
                    args.GetInt(at + 2),
                    args.GetInt(at + 3),
                    args.GetInt(at + 4)
                )
            );
        Shown?.OnApplierList(appliers);
    }

    void OnGroupList(ObjectEvent e)
    {
        const int values = 3;
        if (e.data is not { } args)
            return;
        var groups = new List<GroupInfo>();
        // Group leaders find new members in the entry without a group, so its label says "not yet" for them.
        var without = API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_GROUP_MANAGER)
            ? "AllianceMember026"
            : "AllianceMember022";
        for (var at = First + 1; at + values <= args.GetCount(); at += values)
        {
            var key = args.GetWideStr(at);
            groups.Add(
                new(
                    key,
                    key.Length > 0
                        ? API.ChatDataTool.PositionName(key, API.Role.GuildState)
                        : API.Text.GetUIString(without),
                    args.GetWideStr(at + 1),
                    args.GetInt(at + 2)
                )
            );
        }
        Shown?.OnGroupList(groups);
    }
}
