namespace Ordovan.GameLogic.UI;

/// <summary>
/// A list cell with an item icon, for all kinds of rows that icons can show. Its layout must have the icon as "Item".
/// </summary>
public abstract class ItemIconCell : ScrollCellBase
{
    [Child("Item")]
    protected PropItemBase mPropItem = null!;

    /// <summary>The action for a click. If it is null, a click shows the item's details.</summary>
    protected virtual Action? Click => null;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is null)
            return;
        mPropItem.Init(Click);
        if (value is ItemInfo item)
            mPropItem.SetData(item.ItemID, item.Count);
        else if (value is PropItemCellClass2.ItemData stack)
            mPropItem.SetData(stack.strItemId, stack.itemAmount);
        else
            mPropItem.SetData(value, amount: 0, bShowFrame: true, bShowHeroLv: true);
    }

    public override void Destroy()
    {
        mPropItem.Destroy();
        base.Destroy();
    }
}

// The cells of several lists. They all look the same.

/// <summary>Not in use: an item in a list.</summary>
[Layout("ItemCell")]
public sealed class PropItemCellClass : ItemIconCell;

/// <summary>An item in a list, given by its id and amount.</summary>
[Layout("ItemCell")]
public sealed class PropItemCellClass2 : ItemIconCell
{
    /// <summary>The id of an item, and how many of it there are.</summary>
    public sealed record ItemData(string strItemId, int itemAmount);
}

/// <summary>An item in a list of rewards, such as those of a mail.</summary>
[Layout("ItemCell")]
public sealed class AwardItemCell : ItemIconCell;

/// <summary>A reward for freeing a region of the city.</summary>
[Layout("ItemCell")]
public sealed class UnLockAwardItem : ItemIconCell;

/// <summary>A reward, for example of the ranked challenge or the formation challenge.</summary>
[Layout("ItemCell")]
public class ChallAwardItem : ItemIconCell;

/// <summary>A reward, for example of the hero challenge, or an idle reward.</summary>
[Layout("ItemCell")]
public sealed class ChallengeAwardItem : ChallAwardItem;
