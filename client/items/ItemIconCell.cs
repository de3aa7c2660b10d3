namespace Ordovan.GameLogic.UI;

/// <summary>
/// A list cell with an item icon, for all kinds of rows that icons can show. Its layout must have the icon as "Item".
/// </summary>
public abstract class ItemIconCell : ScrollCellBase
{
    [Child("Item")]
    protected PropItemBase mPropItem = null!;

    /// <summary>The action for a click. If it is null, a click shows the item's description.</summary>
    protected virtual Action? Click => null;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is null)
            return;
        mPropItem.Init(Click);
        if (value is ItemInfo item)
            mPropItem.SetData(item.ItemID, item.Count);
        else if (value is PropItemCellClass2.ItemData data)
            mPropItem.SetData(data.strItemId, data.itemAmount);
        else
            mPropItem.SetData(value, 0, bShowFrame: true, bShowHeroLv: true);
    }

    public override void Destroy()
    {
        mPropItem.Destroy();
        base.Destroy();
    }
}

// The cells of several lists. They look the same, but each list has a class of its own.

[Layout("ItemCell")]
public sealed class PropItemCellClass : ItemIconCell;

[Layout("ItemCell")]
public sealed class PropItemCellClass2 : ItemIconCell
{
    public sealed record ItemData(string strItemId, int itemAmount);
}

[Layout("ItemCell")]
public sealed class AwardItemCell : ItemIconCell;

[Layout("ItemCell")]
public sealed class UnLockAwardItem : ItemIconCell;

[Layout("ItemCell")]
public class ChallAwardItem : ItemIconCell;

[Layout("ItemCell")]
public sealed class ChallengeAwardItem : ChallAwardItem;
