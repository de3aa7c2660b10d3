namespace Ordovan.GameLogic.UI;

/// <summary>A hero's small portrait in a row of others, with the level.</summary>
[Layout("HeroIconCell")]
public sealed class HeroIconCell : ScrollCellBase
{
    /// <summary>Raised with the hero whose icon was clicked.</summary>
    public const int ON_CLICK = 2001;

    [Child("Item")]
    PropItemBase mPropItem = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not General hero)
            return;
        mPropItem.Init(() => Raise(ON_CLICK, hero));
        mPropItem.SetData(hero, bshowLv: true);
    }

    public override void Destroy()
    {
        mPropItem.Destroy();
        base.Destroy();
    }
}
