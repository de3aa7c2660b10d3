namespace Ordovan.GameLogic.UI;

/// <summary>Work that an officer offers to do.</summary>
/// <param name="eventID">The work, as an id in the table of officers' work.</param>
/// <param name="eventRow">The index of the offer among those of the officer.</param>
public sealed record AssistInterCellData(int eventID, General hero, int eventRow) : IRowAbout
{
    object IRowAbout.About => (hero.strUID, eventID, eventRow);
}
