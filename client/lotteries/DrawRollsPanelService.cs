/*
 * Supplies WheelService with the ticket, places and texts of the tavern wheel, and sends each draw
 * as the use of one token.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The wheel of fortune for the tavern's tokens.</summary>
public sealed class DrawRollsPanelService : WheelService<DrawRollsPanel>
{
    const int Slots = 10;

    protected override string Ticket => ItemIds.TavernToken;
    protected override IEnumerable<int> Places => Enumerable.Range(0, Slots);
    protected override (string Name, string Desc) Texts => ("DrawRolls_Tavern", "DrawRolls_TokenDes");

    protected override void SendDraw() => Helper.Net.Send(CS_ITEM.CS_SUB_MSG_USE_ITEM, Ticket, 1, "");

    /// <summary>
    /// At a count of 0 the panel disables its draw button.
    /// </summary>
    protected override void Refresh(DrawRollsPanel panel) => panel.FreshLeftTimes(Count);
}
