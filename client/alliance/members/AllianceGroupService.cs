namespace Ordovan.GameLogic.Service;

/// <summary>The window with the members of one group of the alliance, or with those who have no group.</summary>
public sealed class AllianceGroupService : AllianceWindowService<AllianceGroup>
{
    /// <param name="Group">The <see cref="WrittenOffice"/> that leads the group. Empty for the members without a
    /// group.</param>
    /// <param name="Name">The name of the group in the player's language.</param>
    public sealed record Arguments(string Group, string Name);

    readonly MemberPages<GroupMemberInfo> members = new();
    string group = "";
    AllianceService.MemberSortType mMemberSortType;

    protected override void OnStart(VarStore? varStore)
    {
        group = varStore?.Get<Arguments>()?.Group ?? "";
        Receive<GroupMemberPage>(AllianceAnswers.SC_GUILD_RESPONSE_GROUP_MEM_INFO, OnGroupMemberList);
        FollowSuccess(
            QueryGroupMemberInfo,
            AllianceAnswers.SC_GUILD_BE_MOVE_TO_GROUP_RESULT,
            AllianceAnswers.SC_GUILD_BE_MOVE_OUT_GROUP_RESULT,
            AllianceAnswers.SC_GUILD_CLEAR_GROUP_RESULT
        );
        FollowAlliance(QueryGroupMemberInfo);
        Request(QueryGroupMemberInfo);
    }

    protected override void OnPanel(AllianceGroup panel) =>
        panel.On<AllianceService.MemberSortType>(AllianceGroup.ON_CLICK_SORT, sortType =>
        {
            mMemberSortType = sortType;
            ShowMembers();
            panel.GoToTop();
        });

    void QueryGroupMemberInfo() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GROUP_MEM_DATA, new WideText(group));

    /// <summary>
    /// Shows the members that the server has sent, or closes the window if the group no longer exists.
    /// </summary>
    void OnGroupMemberList(GroupMemberPage page)
    {
        members.Add(page.Pages, page.Page, page.Members.Select(member => new GroupMemberInfo(member, group)));
        // An empty group no longer exists, because every group has at least its leader.
        if (group.Length > 0 && page.Pages == 1 && page.Members.Count == 0)
            RequestClose();
        else
            ShowMembers();
    }

    void ShowMembers()
    {
        members.Sort(mMemberSortType);
        Shown?.OnGroupMemberList(members.Rows);
    }
}
