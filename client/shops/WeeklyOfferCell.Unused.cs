namespace Ordovan.GameLogic.UI;

/// <summary>An older name of the cell and of its events.</summary>
public sealed class OperateActivityLoopScrollItem : WeeklyOfferCell
{
    public const int OperateActivityLoopScrollItemBuyClick = Buy;
    public const int OperateActivityLoopScrollItemIconClick = ShowItems;
}
