namespace Ordovan.GameLogic.UI;

/// <summary>One thing of a reward, in the lists of activities.</summary>
[Layout("ActivityAwardCell")]
public sealed class ActivityAwardLoopScrollItem : ItemIconCell;
