using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the members of one group of the alliance.</summary>
public sealed class AllianceGroupService : AllianceWindowService<AllianceGroup>
{
    const int First = 3;
    const int ValuesOfMember = 16;

    readonly MemberPages<GroupMemberInfo> members = new();
    string group = "";
    MemberSortType mMemberSortType;

    protected override void OnStart(VarStore? varStore)
    {
        group = varStore?.GetWideStr(0) ?? "";
        Listen(EventDefine.SC_GUILD_RESPONSE_GROUP_MEM_INFO, OnGroupMemberList);
        foreach (
            var change in (EventDefine[])
                [
                    EventDefine.SC_GUILD_BE_MOVE_TO_GROUP_RESULT,
                    EventDefine.SC_GUILD_BE_MOVE_OUT_GROUP_RESULT,
                    EventDefine.SC_GUILD_CLEAR_GROUP_RESULT,
                ]
        )
            Listen(change, e =>
            {
                if (e.data?.GetInt(First) == 1)
                    QueryGroupMemberInfo();
            });
        FollowMembers(QueryGroupMemberInfo);
        Request(QueryGroupMemberInfo);
    }

    protected override void OnPanel(AllianceGroup panel) => panel.On(AllianceGroup.ON_CLICK_SORT, by =>
        {
            mMemberSortType = (MemberSortType)by.GetInt(0);
            Fill();
            panel.GoToTop();
        });

    void QueryGroupMemberInfo() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GROUP_MEM_DATA, new WideText(group));

    void OnGroupMemberList(ObjectEvent e)
    {
        if (e.data is not { } args)
            return;
        var rows = new List<GroupMemberInfo>();
        for (var at = First + 3; at + ValuesOfMember <= args.GetCount(); at += ValuesOfMember)
            rows.Add(GroupMemberInfo.Read(args, at, group));
        members.Add(args.GetInt(First), args.GetInt(First + 1), rows);
        // An empty group no longer exists, because every group has at least its leader.
        if (group.Length > 0 && args.GetInt(First) == 1 && rows.Count == 0)
            Dismiss();
        else
            Fill();
    }

    void Fill()
    {
        members.Sort(mMemberSortType);
        Shown?.OnGroupMemberList(members.Rows);
    }
}
