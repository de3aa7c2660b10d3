namespace Ordovan.GameLogic.UI;

/// <summary>An older name of the cell, from the time when only the first seven days had such a list.</summary>
public sealed class SevenItemCell : TaskScrollRectCell;
