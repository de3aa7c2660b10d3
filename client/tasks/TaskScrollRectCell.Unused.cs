namespace Ordovan.GameLogic.UI;

/// <summary>An older name of the cell.</summary>
public sealed class SevenItemCell : TaskScrollRectCell;
