namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the content of a treasure, and a text about where it was or who else got something.
/// </summary>
[Layout("WorldTreasureRewardPanel")]
public sealed class WorldTreasureRewardPanel : IPanel
{
    const float HeroTextYWithoutItems = -96;

    const float ItemWidth = 128;
    const float MaxListWidth = 600;

    [Child("shade")]
    CButton mShade = null!;

    [Child("UI/BtnSure")]
    CButton mBtnSure = null!;

    [Child("UI/RewardArea/Text")]
    CText mInfo = null!;

    [Child("UI/RewardArea/ArmyReward")]
    CText mHeroes = null!;

    [Child("UI/RewardArea/ItemRewardScroll")]
    LoopHorizontalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mShade.Clicked.Add(Close);
        mBtnSure.Clicked.Add(Close);
        mScroll.SetCellClass<TreasureRewardCell>();
    }

    /// <param name="Lesson">A text about what a hero has learned; empty if there is none.</param>
    public sealed record Arguments(string Text, List<AwardItemCellData> Items, string Lesson);

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<Arguments>() is not { } reward)
            return;
        mInfo.text = reward.Text;
        // Show the heroes' rewards as text, because they have already received them and nothing is in the player's bag.
        string[] lines = [reward.Lesson, .. reward.Items.Select(GetHeroLine)];
        mHeroes.text = string.Join(" · ", lines.Where(static line => line.Length > 0));
        mHeroes.Owner.SetActive(mHeroes.text.Length > 0);
        var items = reward.Items.FindAll(static item => GetHeroLine(item).Length == 0);
        mScroll.Owner.SetActive(items.Count > 0);
        // If there are no items, move the text to their place.
        if (items.Count == 0)
            mHeroes.Box.AnchoredPosition = mHeroes.Box.AnchoredPosition with { Y = HeroTextYWithoutItems };
        // Make the list as wide as its items, so that a few of them are centred.
        mScroll.Box.Size = mScroll.Box.Size with { X = Math.Min(MaxListWidth, items.Count * ItemWidth) };
        mScroll.Fill(
            items
                .Select(static item => new TreasureRewardCellData(item.strID, item.ItemCount, showRewardPercent: false))
                .ToList()
        );
    }

    static string GetHeroLine(AwardItemCellData item) =>
        item.itemType switch
        {
            ItemType.StaminaLimitAdd or ItemType.StaminaUnLimitAdd => API.Text.GetUIString(
                "UI_WorldTreasure_05", // "+ {0} stamina"
                item.ItemCount
            ),
            // "+ {0} hero experience"
            ItemType.HeroExpAdd => API.Text.GetUIString("UI_WorldTreasure_08", item.ItemCount),
            _ => "",
        };
}
