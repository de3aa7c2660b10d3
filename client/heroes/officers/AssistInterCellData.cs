namespace Ordovan.GameLogic.UI;

/// <summary>A task that an officer is offered.</summary>
/// <param name="eventRow">The index of the task among those that the hero is offered.</param>
public sealed record AssistInterCellData(int eventID, General hero, int eventRow) : IRowAbout
{
    object IRowAbout.About => (hero.strUID, eventID, eventRow);
}
