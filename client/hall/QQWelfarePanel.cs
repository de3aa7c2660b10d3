namespace Ordovan.GameLogic.UI;

/// <summary>The gifts for everybody who plays through the game hall.</summary>
[Layout("QQWelfarePanel")]
public sealed class QQWelfarePanel : HallGiftPanel;
