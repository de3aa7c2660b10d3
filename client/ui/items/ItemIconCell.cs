namespace Ordovan.GameLogic.UI;

/// <summary>A cell that is one item icon, for rows of any kind that icons can show. Its layout holds the icon as "Item".</summary>
public abstract class ItemIconCell : ScrollCellBase
{
    [Child("Item")] protected PropItemBase mPropItem = null!;

    /// <summary>Null: a click tells what the thing is.</summary>
    protected virtual Action? Click => null;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is null) return;
        mPropItem.Init(Click);
        if (value is ItemInfo item) mPropItem.SetData(item.ItemID, item.Count);
        else mPropItem.SetData(value, 0, bShowFrame: true, bShowHeroLv: true);
    }

    public override void Destroy()
    {
        mPropItem.Destroy();
        base.Destroy();
    }
}
