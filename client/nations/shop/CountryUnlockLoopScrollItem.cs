/*
 * Shows one unlock row as a title with its city count and a sideways list of rewards. Init sets
 * the inner list's cell class, which SetData then fills.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The offers that a certain number of famous cities unlocks.</summary>
[Layout("CountryUnlockCell")]
public sealed class CountryUnlockLoopScrollItem : ScrollCellBase
{
    [Child("WonderCountVal")]
    CText mName = null!;

    [Child("AwardScroll")]
    LoopHorizontalScrollRect mScrollRect = null!;

    public override void Init()
    {
        base.Init();
        mScrollRect.SetCellClass<ActivityAwardLoopScrollItem>();
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DShopWaresUnlockInfo row)
            return;
        mName.text = API.Text.GetUIString("CountryShop_Cities", row.WonderCount);
        // Empty entries are dropped, so "101,,102" gives two rewards.
        mScrollRect.Fill(
            RewardItems.Of(API.StringHelper.Split(row.AwardID, ',', StringSplitOptions.RemoveEmptyEntries))
        );
    }

    public override void Destroy()
    {
        // The inner cells are cleared before the base class destroys this one.
        mScrollRect.ClearCells(true);
        base.Destroy();
    }
}
