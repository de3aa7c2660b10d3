namespace Ordovan.GameLogic.Service;

/// <summary>The window in which officers give a member an office.</summary>
public sealed class AllianceAssignService : AllianceWindowService<AllianceAssign>
{
    /// <summary>The name of the member who gets an office.</summary>
    public sealed record Arguments(string Member);

    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    protected override void OnStart(VarStore? varStore)
    {
        Receive<AssignableOfficeList>(AllianceAnswers.SC_GUILD_RESPONSE_ASSIGN_POS_INFO, OnPositionCombineInfos);
        FollowMembers(RequestOffices);
        Request(RequestOffices);
    }

    static void RequestOffices() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_ASSIGN_INFO);

    /// <summary>Closes the window if the member has left the alliance.</summary>
    public void OnMembers(List<MemberInfo> members)
    {
        if (Shown is { } panel && !members.Exists(panel.IsAbout))
            Dismiss();
    }

    /// <summary>Shows the offices that rank below the player's own, because officers can't assign any others.</summary>
    void OnPositionCombineInfos(AssignableOfficeList list)
    {
        if (API.DataService.Running<AllianceService>() is not { } alliances)
            return;
        var ownRank = AllianceManager.GetRank(API.Role.GuildPosition);
        Shown?.OnPositionCombineInfos([
            .. list
                .Offices.Where(office => ownRank < AllianceManager.GetRank(office.Id))
                .Select(office => new AllianceAuthor.PositionCellInfo(
                    office.Id,
                    alliances.ConvertGuildPos(office.Name),
                    office.IsOwn ? 1 : 0,
                    office.Holder
                )),
        ]);
    }
}
