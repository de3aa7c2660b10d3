namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: the wheel of fortune for tokens of the pub. The game opens <see cref="CommonDrawRollsPanelService"/> for
/// them.
/// </summary>
public sealed class DrawRollsPanelService : WheelService<DrawRollsPanel>
{
    const int Fields = 10;

    protected override string Ticket => ItemIds.TavernToken;
    protected override IEnumerable<int> FieldIds => Enumerable.Range(0, Fields);
    protected override (string Name, string Desc) Texts => ("DrawRolls_Tavern", "DrawRolls_TokenDes");

    protected override void SendDraw() =>
        API.DataService.Running<MaterialInfoService>()?.SendUseItem(Ticket, amount: 1, targetID: "");

    protected override void Refresh(DrawRollsPanel panel) => panel.FreshLeftTimes(TicketCount);
}
