namespace Ordovan.GameLogic.UI;

/// <summary>The window for a larger reward: its items, its heroes, and the heroes who gained experience.</summary>
[Layout("FullRewardPanel")]
public sealed class FullRewardPanel : IPanel
{
    /// <summary>
    /// The part of an item's id that marks books. Books bring so many items that these are shown as small icons.
    /// </summary>
    const string BookIdPart = "GiftBook";

    /// <summary>The largest number of entries that are shown as cards. More are shown as small icons.</summary>
    const int MaxCards = 8;

    /// <summary>The minimum width of the window, which its title needs.</summary>
    const float MinWidth = 560;

    /// <summary>The width of the window's borders.</summary>
    const float BorderWidth = 100;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("RewardArea")]
    CanvasRect mArea = null!;

    [Child("RewardArea/BtnSure")]
    CButton mBtnSure = null!;

    [Child("GetHeroEffect")]
    EffectWatcher mEffect = null!;

    [Child("RewardArea/ItemArea/RewardScroll")]
    LoopVerticalScrollRect mItemScroll = null!;

    [Child("RewardArea/BigItemArea/RewardScroll")]
    LoopVerticalScrollRect mBigItemScroll = null!;

    [Child("RewardArea/GeneralExpArea/GeneralScroll")]
    LoopVerticalScrollRect mGeneralScroll = null!;

    [Child("RewardArea/ItemArea/Content")]
    CText mItemTitle = null!;

    [Child("RewardArea/BigItemArea/Content")]
    CText mBigItemTitle = null!;

    [Child("RewardArea/GeneralExpArea/Content")]
    CText mGeneralTitle = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnSure.Clicked.Add(Close);
        mItemScroll.SetCellClass<PropItemCellClass2>();
        mBigItemScroll.SetCellClass<RewardBigItemCellClass>();
        mGeneralScroll.SetCellClass<HeroExpCellClass>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var reward = varStore?.Get<FullRewardClass>() ?? new();
        // The player sees these heroes here, so they needn't be introduced again.
        foreach (var entry in reward.Entries)
            API.DataService.Running<GeneralInfoService>()
                ?.MarkSeen(entry is General hero ? hero.strID : ((PropItemCellClass2.ItemData)entry).strItemId);
        var showsIcons =
            reward.useItemId.Contains(BookIdPart, StringComparison.Ordinal)
            || reward.generalExpList.Count > 0
            || reward.Entries.Count > MaxCards;
        mItemScroll.FillToFit(showsIcons ? reward.Entries : []);
        mBigItemScroll.FillToFit(showsIcons ? [] : reward.Entries);
        mGeneralScroll.FillToFit(reward.generalExpList);
        var maxListWidth = new LoopScrollRect[] { mItemScroll, mBigItemScroll, mGeneralScroll }
            .Where(static list => list.totalCount > 0)
            .Max(static list => (float?)list.Box.Size.X);
        mArea.Size = mArea.Size with { X = Math.Max(MinWidth, (maxListWidth ?? 0) + BorderWidth) };
        AnimateCells(mBigItemScroll);
        var title = API.Text.GetStringPlus(reward.strItemRewardContent);
        mItemTitle.text = title;
        mBigItemTitle.text = title;
        mGeneralTitle.text = API.Text.GetStringPlus(reward.strGeneralExpContent);
        mEffect.Owner.SetActive(true);
        mEffect.ResetEffect();
        API.Sound.PlayUIAudio("UI_GetReward");
    }

    /// <summary>Plays the entrance of each cell shortly after the one before it.</summary>
    static void AnimateCells(LoopScrollRect list)
    {
        const float firstDelay = 0.25f;
        const float delayBetweenCells = 0.14f;
        if (list.Content is not { } cells)
            return;
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i].Owner;
            var entrance = cell.Get<PopIn>() ?? cell.Add<PopIn>();
            entrance.from = 1.6f;
            entrance.seconds = 0.3f;
            entrance.after = firstDelay + delayBetweenCells * i;
            entrance.Play();
        }
    }
}

/// <summary>An item or a hero as a card, with the name below.</summary>
[Layout("RewardBigItemCell")]
public sealed class RewardBigItemCellClass : ScrollCellBase
{
    /// <summary>The cards are larger than in other lists, because this is the moment to look at them.</summary>
    const float Scale = 1.4f;

    [Child("Name")]
    CText mName = null!;

    HeroItem? mHeroItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        var card = value switch
        {
            PropItemCellClass2.ItemData item => CreateCard(item),
            General hero => hero,
            _ => null,
        };
        mHeroItem ??= API.CommonUI.PopHeroItem(Transform);
        if (card is null || mHeroItem is null)
            return;
        if (mHeroItem.Transform is CanvasRect box)
        {
            box.AnchorMin = box.AnchorMax = box.Pivot = new(0.5f, 1);
            box.AnchoredPosition = Vector2.Zero;
            box.LocalScale = new(Scale);
        }
        mHeroItem.SetData(card, showPhotoByGained: false);
        mHeroItem.HideName();
        mName.text = HeroManager.GetName(card.strID);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        base.Destroy();
    }

    static General? CreateCard(PropItemCellClass2.ItemData item)
    {
        var card = API.DataService.Running<GeneralInfoService>()?.GetCard(item.strItemId);
        card?.nAmount = item.itemAmount;
        return card;
    }
}

/// <summary>The experience that a hero has gained.</summary>
[Layout("HeroExpCell")]
public sealed class HeroExpCellClass : ScrollCellBase
{
    [Child("General")]
    CPhotoImage mHeroIcon = null!;

    [Child("Name")]
    CText mHeroNameTxt = null!;

    [Child("HeroLvTxt")]
    CText mHeroLvTxt = null!;

    [Child("HeroLvArrow")]
    SceneObject mHeroLvArrowImg = null!;

    [Child("ExpSlider")]
    Slider mHeroExpSlider = null!;

    [Child("ExpSlider/ExpTxt")]
    CText mHeroExpTxt = null!;

    /// <summary>Spaces between the old and the new level, where the layout has an arrow.</summary>
    static readonly string roomForArrow = new(' ', count: 10);

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FullRewardClass.GeneralExp { general: { } hero } gained)
            return;
        var hasRisen = gained.CurLevel != gained.BeforeLevel;
        mHeroIcon.SetTexture(API.UITools.GetHeroPath(hero.strID));
        mHeroNameTxt.text = API.Text.GetNameString(Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(hero.strID)?.Name);
        mHeroLvTxt.text =
            FormatLevel(gained.BeforeLevel) + (hasRisen ? roomForArrow + FormatLevel(gained.CurLevel) : "");
        mHeroLvArrowImg.SetActive(hasRisen);
        if (hero.lMaxExp > 0)
            mHeroExpSlider.Value = hero.lExp / (float)hero.lMaxExp;
        mHeroExpTxt.text = API.Text.GetUIString("UI_HeroExpChange", gained.AddExp);

        // "Level {0}"
        static string FormatLevel(int level) => API.Text.GetUIString("UIBuildUpGrade0", level);
    }
}
