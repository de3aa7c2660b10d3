namespace Ordovan.GameLogic.UI;

[Layout("QQWelfarePanel")]
public sealed class QQWelfarePanel : HallGiftPanel;
