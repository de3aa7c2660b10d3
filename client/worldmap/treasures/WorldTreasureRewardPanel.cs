namespace Ordovan.GameLogic.UI;

/// <summary>What a treasure gave, and a text that says where it lay or who else found it.</summary>
[Layout("WorldTreasureRewardPanel")]
public sealed class WorldTreasureRewardPanel() : IPanel("WorldTreasureRewardPanel")
{
    const float AloneY = -96;

    const float ItemWidth = 128, Widest = 600;

    [Child("shade")] CButton mShade = null!;
    [Child("UI/BtnSure")] CButton mBtnSure = null!;
    [Child("UI/RewardArea/Text")] CText mInfo = null!;
    [Child("UI/RewardArea/ArmyReward")] CText mHeroes = null!;
    [Child("UI/RewardArea/ItemRewardScroll")] LoopHorizontalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mShade.Clicked.Add(Close);
        mBtnSure.Clicked.Add(Close);
        mScroll.SetCellClass<TreasureRewardCell>();
    }

    /// <param name="varStore">The text, the list of <see cref="AwardItemCellData"/>, and what a hero learned.</param>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.GetObject(1) is not List<AwardItemCellData> items) return;
        mInfo.text = varStore.GetString(0);
        // Heroes have it already: nothing of it lies in the bag.
        string[] lines = [varStore.GetString(2), .. items.Select(LineOf)];
        mHeroes.text = string.Join(" · ", lines.Where(static line => line.Length > 0));
        mHeroes.Owner.SetActive(mHeroes.text.Length > 0);
        items = items.FindAll(static item => LineOf(item).Length == 0);
        mScroll.Owner.SetActive(items.Count > 0);
        // Alone it stands where the things would.
        if (items.Count == 0) mHeroes.Box.AnchoredPosition = mHeroes.Box.AnchoredPosition with { Y = AloneY };
        // A few stand in the middle.
        mScroll.Box.Size = mScroll.Box.Size with { X = Math.Min(Widest, items.Count * ItemWidth) };
        mScroll.SetObjectsToFill(items.Select(static item => new TreasureRewardCellData(item.strID, item.ItemCount, false)).ToList());
        mScroll.RefillCells();
    }

    static string LineOf(AwardItemCellData item) => item.itemType switch
    {
        AwardItemCellData.ItemType.StaminaLimitAdd or AwardItemCellData.ItemType.StaminaUnLimitAdd =>
            API.Text.GetUIString("UI_WorldTreasure_05", item.ItemCount),
        AwardItemCellData.ItemType.HeroExpAdd => API.Text.GetUIString("UI_WorldTreasure_08", item.ItemCount),
        _ => "",
    };
}
