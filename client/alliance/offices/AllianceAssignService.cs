using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window in which officers give a member an office. Its argument is the member's name.</summary>
public sealed class AllianceAssignService : AllianceWindowService<AllianceAssign>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    const int First = 3;

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.SC_GUILD_RESPONSE_ASSIGN_POS_INFO, OnPositionCombineInfos);
        FollowMembers(Query);
        Request(Query);
    }

    static void Query() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_ASSIGN_INFO);

    /// <summary>Closes the window if the member has left the alliance.</summary>
    public void OnMembers(List<MemberInfo> members)
    {
        if (Shown is { } panel && !members.Exists(panel.IsAbout))
            Dismiss();
    }

    void OnPositionCombineInfos(ObjectEvent e)
    {
        const int values = 4;
        if (e.data is not { } args || API.DataService.Running<AllianceService>() is not { } hub)
            return;
        var offices = new List<AllianceAuthor.PositionCellInfo>();
        for (var at = First + 1; at + values <= args.GetCount(); at += values)
            offices.Add(
                new(
                    args.GetInt(at),
                    hub.ConvertGuildPos(args.GetWideStr(at + 2)),
                    args.GetInt(at + 1),
                    args.GetWideStr(at + 3)
                )
            );
        // Officers can only give away offices of a lower rank than their own.
        var mine = AllianceManager.Rank(API.Role.GuildPosition);
        Shown?.OnPositionCombineInfos(offices.FindAll(office => mine < AllianceManager.Rank(office.ID)));
    }
}
