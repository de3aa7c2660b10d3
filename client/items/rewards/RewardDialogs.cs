/*
 * Provides three reward windows and the sizing helper that two of them share. Each window wires
 * its mask and button to Close in OnStart, then fills itself from its arguments in OnShow. The two
 * with a list set the cell class in OnStart, before FillToFit creates cells, and clear those cells
 * in OnDestroy before the base class does its part.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A grid that is as large as what it shows, up to two lines.</summary>
static class FittingList
{
    const int MostLines = 2;

    /// <summary>An empty one goes, together with what stands round it.</summary>
    public static void FillToFit<T>(this LoopScrollRect list, List<T> rows)
    {
        // This switches the parent, not just the list, and a later fill with rows shows it again.
        list.Transform.Parent!.Owner.SetActive(rows.Count > 0);
        // Without rows, the gap counts below would be -1 and the size could turn negative.
        if (rows.Count > 0 && list.Content?.Owner.Get<GridGroup>() is { } grid)
        {
            // The line count rounds up: with 5 cells to a line, 7 rows give 5 columns and (7 + 4)
            // / 5 = 2 lines, while 12 give 3 lines, cut to 2.
            var (columns, lines) = (Math.Min(rows.Count, grid.Count), Math.Min((rows.Count + grid.Count - 1) / grid.Count, MostLines));
            // Gaps lie only between cells, so 5 columns and 2 lines add 4 gaps across and 1 down.
            list.Box.Size = grid.Cell * new Vector2(columns, lines) + grid.Spacing * new Vector2(columns - 1, lines - 1);
            if (list.Owner.Get<LayoutSize>() is { } wanted) wanted.Min = wanted.Preferred = list.Box.Size;
        }
        list.SetObjectsToFill(rows);
        list.RefillCells();
    }
}

/// <summary>A text above what the player has got.</summary>
[Layout("CommonRewardPanel")]
public sealed class CommonRewardPanel() : IPanel("CommonRewardPanel")
{
    [Child("Mask")] CButton mMask = null!;
    [Child("RewardArea/BtnSure")] CButton mBtnSure = null!;
    [Child("RewardArea/Content")] CText mContent = null!;
    [Child("RewardArea/Items/RewardScroll")] LoopVerticalScrollRect mRewardScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnSure.Clicked.Add(Close);
        mRewardScroll.SetCellClass<PropItemCellClass2>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var (items, heroes, text) = varStore is null ? ([], [], "") : DropItemDataService.ReadReward(varStore);
        mContent.text = text;
        // Items come before heroes, in one list of objects because their types differ.
        mRewardScroll.FillToFit<object>([.. items, .. heroes]);
    }

    public override void OnDestroy()
    {
        mRewardScroll.ClearCells(true);
        base.OnDestroy();
    }
}

/// <summary>What rewards hold.</summary>
[Layout("AwardPanel")]
public sealed class AwardPanel() : IPanel("AwardPanel")
{
    [Child("Mask")] CButton mMask = null!;
    [Child("RewardArea/btnClose")] CButton mBtnClose = null!;
    [Child("RewardArea/Items/LoopVerticalScrollRect")] LoopVerticalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<AwardItemCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // A missing or differently typed first argument counts as an empty list, which hides the
        // area.
        mScroll.FillToFit(varStore?.GetCount() > 0 && varStore.GetObject(0) is List<AwardItemCellData> list ? list : []);
    }

    public override void OnDestroy()
    {
        mScroll.ClearCells(true);
        base.OnDestroy();
    }
}

/// <summary>A text that tells of a reward.</summary>
[Layout("PropRewardPanel")]
public sealed class PropRewardPanel() : IPanel("PropRewardPanel")
{
    [Child("Mask")] CButton mMask = null!;
    [Child("RewardArea/BtnSure")] CButton mBtnSure = null!;
    [Child("RewardArea/Content")] CText mContent = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnSure.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mContent.text = varStore?.GetCount() > 0 ? varStore.GetString(0) : "";
    }
}
