namespace Ordovan.GameLogic.UI;

/// <summary>What a treasure gave, and a text that says where it lay or who else found it.</summary>
[Layout("WorldTreasureRewardPanel")]
public sealed class WorldTreasureRewardPanel() : IPanel("WorldTreasureRewardPanel")
{
    [Child("shade")] CButton mShade = null!;
    [Child("UI/BtnSure")] CButton mBtnSure = null!;
    [Child("UI/RewardArea/Text")] CText mInfo = null!;
    [Child("UI/RewardArea/ItemRewardScroll")] LoopHorizontalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mShade.Clicked.Add(Close);
        mBtnSure.Clicked.Add(Close);
        mScroll.SetCellClass<TreasureRewardCell>();
    }

    /// <param name="varStore">The text, and the list of <see cref="AwardItemCellData"/>.</param>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetObject(1) is not List<AwardItemCellData> items) return;
        mInfo.text = varStore.GetString(0);
        mScroll.SetObjectsToFill(items.Select(static item => new TreasureRewardCellData(item.strID, item.ItemCount, false)).ToList());
        mScroll.RefillCells();
    }

    public override void OnDestroy()
    {
        mScroll.ClearCells(true);
        base.OnDestroy();
    }
}
