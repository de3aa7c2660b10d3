namespace Ordovan.GameLogic.UI;

/// <summary>One item of a reward, as the activity lists show it.</summary>
[Layout("ActivityAwardCell")]
public sealed class ActivityAwardLoopScrollItem : ItemIconCell;
