namespace Ordovan.GameLogic.UI;

/// <summary>A reward as the features hand it over: things, heroes, and heroes who gained experience.</summary>
public sealed class FullRewardClass(List<PropItemCellClass2.ItemData>? items, List<FullRewardClass.GeneralExp>? generalExpList, List<General>? generalList)
{
    public sealed record GeneralExp(General general, int AddExp, int BeforeLevel, int CurLevel);

    /// <summary>Titles: text keys, or texts.</summary>
    public string strItemRewardContent { get; set; } = "";
    public string strGeneralExpContent { get; set; } = "";
    public List<PropItemCellClass2.ItemData> items { get; } = items ?? [];
    public List<General> generalList { get; } = generalList ?? [];
    public List<GeneralExp> generalExpList { get; } = generalExpList ?? [];
    /// <summary>What was used to get it.</summary>
    public string useItemId { get; set; } = "";

    public List<object> Entries => [.. items, .. generalList];
}

[Layout("FullRewardPanel")]
public sealed class FullRewardPanel() : IPanel("FullRewardPanel")
{
    /// <summary>Books come in numbers that cards have no room for.</summary>
    const string Books = "GiftBook";
    /// <summary>More things than these stand in the window as small pictures.</summary>
    const int MostCards = 8;
    /// <summary>The window is as wide as what came, and never narrower than its title.</summary>
    const float Narrowest = 560, Edges = 100;

    [Child("Mask")] CButton mMask = null!;
    [Child("RewardArea")] CanvasRect mArea = null!;
    [Child("RewardArea/BtnSure")] CButton mBtnSure = null!;
    [Child("GetHeroEffect")] EffectWatcher mEffect = null!;
    [Child("RewardArea/ItemArea/RewardScroll")] LoopVerticalScrollRect mItemScroll = null!;
    [Child("RewardArea/BigItemArea/RewardScroll")] LoopVerticalScrollRect mBigItemScroll = null!;
    [Child("RewardArea/GeneralExpArea/GeneralScroll")] LoopVerticalScrollRect mGeneralScroll = null!;
    [Child("RewardArea/ItemArea/Content")] CText mItemTitle = null!;
    [Child("RewardArea/BigItemArea/Content")] CText mBigItemTitle = null!;
    [Child("RewardArea/GeneralExpArea/Content")] CText mGeneralTitle = null!;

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
        var reward = varStore?.GetCount() > 0 && varStore.GetObject(0) is FullRewardClass given ? given : new(null, null, null);
        // The heroes among them are no newcomers any more.
        foreach (var entry in reward.Entries)
            API.DataService.Running<GeneralInfoService>()?.Greeted(entry is General hero ? hero.strID : ((PropItemCellClass2.ItemData)entry).strItemId);
        var small = reward.useItemId.Contains(Books, StringComparison.Ordinal) || reward.generalExpList.Count > 0 || reward.Entries.Count > MostCards;
        mItemScroll.FillToFit(small ? reward.Entries : []);
        mBigItemScroll.FillToFit(small ? [] : reward.Entries);
        mGeneralScroll.FillToFit(reward.generalExpList);
        var widest = new LoopScrollRect[] { mItemScroll, mBigItemScroll, mGeneralScroll }.Where(static list => list.totalCount > 0)
            .Max(static list => (float?)list.Box.Size.X);
        mArea.Size = mArea.Size with { X = Math.Max(Narrowest, (widest ?? 0) + Edges) };
        OneByOne(mBigItemScroll);
        mItemTitle.text = mBigItemTitle.text = API.Text.GetStringPlus(reward.strItemRewardContent);
        mGeneralTitle.text = API.Text.GetStringPlus(reward.strGeneralExpContent);
        mEffect.Owner.SetActive(true);
        mEffect.ResetEffect();
        API.Sound.PlayUIAudio("UI_GetReward");
    }

    /// <summary>Each thing springs into its place a moment after the one before it.</summary>
    static void OneByOne(LoopScrollRect list)
    {
        const float first = 0.25f, next = 0.14f;
        if (list.Content is not { } cells) return;
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i].Owner;
            var entrance = cell.Get<PopIn>() ?? cell.Add<PopIn>();
            (entrance.from, entrance.seconds, entrance.after) = (1.6f, 0.3f, first + next * i);
            entrance.Play();
        }
    }
}

/// <summary>A thing or a hero as a card, with its name below.</summary>
[Layout("RewardBigItemCell")]
public sealed class RewardBigItemCellClass : ScrollCellBase
{
    /// <summary>Larger than in lists: this is the moment to look at it.</summary>
    const float Scale = 1.4f;

    [Child("Name")] CText mName = null!;

    HeroItem? mHeroItem;

    public override void SetData(object? value)
    {
        base.SetData(value);
        var card = value switch
        {
            PropItemCellClass2.ItemData item => Card(item),
            General hero => hero,
            _ => null,
        };
        mHeroItem ??= API.CommonUI.PopHeroItem(Transform);
        if (card is null || mHeroItem is null) return;
        if (mHeroItem.Transform is CanvasRect box)
        {
            box.AnchorMin = box.AnchorMax = box.Pivot = new(0.5f, 1);
            box.AnchoredPosition = Vector2.Zero;
            box.LocalScale = new(Scale);
        }
        mHeroItem.SetData(card, false);
        mHeroItem.HideName();
        mName.text = API.Text.GetNameString(card.strID);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        base.Destroy();
    }

    static General? Card(PropItemCellClass2.ItemData item)
    {
        var card = API.DataService.Get<GeneralInfoService>()?.GetCard(item.strItemId);
        card?.nAmount = item.itemAmount;
        return card;
    }
}

/// <summary>What a hero has learned.</summary>
[Layout("HeroExpCell")]
public sealed class HeroExpCellClass : ScrollCellBase
{
    [Child("General")] CPhotoImage mHeroIcon = null!;
    [Child("Name")] CText mHeroNameTxt = null!;
    [Child("HeroLvTxt")] CText mHeroLvTxt = null!;
    [Child("HeroLvArrow")] SceneObject mHeroLvArrowImg = null!;
    [Child("ExpSlider")] Slider mHeroExpSlider = null!;
    [Child("ExpSlider/ExpTxt")] CText mHeroExpTxt = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FullRewardClass.GeneralExp { general: { } hero } gained) return;
        var risen = gained.CurLevel != gained.BeforeLevel;
        mHeroIcon.SetTexture(API.UITools.GetHeroPath(hero.strID));
        mHeroNameTxt.text = API.Text.GetNameString(DSerMgr.Ins.HeroSer?.GetHeroInfoByHeroId(hero.strID)?.Name);
        mHeroLvTxt.text = Level(gained.BeforeLevel) + (risen ? new string(' ', 10) + Level(gained.CurLevel) : "");
        mHeroLvArrowImg.SetActive(risen);
        if (hero.lMaxExp > 0) mHeroExpSlider.Value = hero.lExp / (float)hero.lMaxExp;
        mHeroExpTxt.text = API.Text.GetUIString("UI_HeroExpChange", gained.AddExp);

        static string Level(int level) => API.Text.GetUIString("UIBuildUpGrade0", level);
    }
}
