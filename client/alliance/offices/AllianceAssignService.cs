namespace Ordovan.GameLogic.Service;

/// <summary>The window in which officers give a member an office.</summary>
public sealed class AllianceAssignService : AllianceWindowService<AllianceAssign>
{
    /// <summary>The name of the member who gets an office.</summary>
    public sealed record Arguments(string Member);

    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    string member = "";

    protected override void OnStart(VarStore? varStore)
    {
        member = varStore?.Get<Arguments>()?.Member ?? "";
        Receive<AssignableOfficeList>(AllianceAnswers.SC_GUILD_RESPONSE_ASSIGN_POS_INFO, OnPositionCombineInfos);
        FollowAlliance(RequestOffices);
        Request(RequestOffices);
    }

    protected override void OnPanel(AllianceAssign panel) =>
        panel.On<AllianceAuthor.PositionCellInfo>(AllianceAssign.ON_CLICK_ASSIGN_POS, AssignOffice);

    static void RequestOffices() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_ASSIGN_INFO);

    void AssignOffice(AllianceAuthor.PositionCellInfo office)
    {
        if (office.PlayerName.Length == 0)
            Helper.Net.Send(
                AllianceOrders.CS_GUILD_ASSIGN_POS,
                new AppointMember { Member = member, Office = office.ID }
            );
        else
            Helper.Net.Send(
                AllianceOrders.CS_GUILD_REPLACE_POS,
                new ReplaceOfficeHolder
                {
                    Holder = office.PlayerName,
                    NewHolder = member,
                    Office = office.ID,
                }
            );
    }

    /// <summary>Closes the window if the member has left the alliance.</summary>
    public void OnMembers(List<MemberInfo> members)
    {
        if (!members.Exists(current => current.Name == member))
            RequestClose();
    }

    /// <summary>Shows the offices that rank below the player's own, because officers can't assign any others.</summary>
    void OnPositionCombineInfos(AssignableOfficeList list) =>
        Shown?.OnPositionCombineInfos([
            .. list
                .Offices.Where(static office => AllianceService.RanksAbove(office.Id))
                .Select(static office =>
                    AllianceAuthor.PositionCellInfo.From(office.Id, office.Name, office.IsCustom, office.Holder)
                ),
        ]);
}
