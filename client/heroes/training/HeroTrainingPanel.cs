namespace Ordovan.GameLogic.UI;

/// <summary>
/// The base of windows for training heroes. The player drags a hero from the strip to the drill ground.
/// </summary>
public abstract class HeroTrainingPanel : IPanel, IFollowsPurse
{
    /// <summary>
    /// Raised when a hero is selected for the training. Value: the hero, or null after removing them. Nothing listens
    /// to it.
    /// </summary>
    public const int SelectGeneralBackEvent = 10002;

    /// <summary>Raised when the player trains the hero once. Value: the hero.</summary>
    public const int SingleBtnClickEvent = 10004;

    /// <summary>Raised when the player chooses "Keep training". Value: the hero.</summary>
    public const int ContinueBtnClickEvent = 10005;

    [Child("UI/Close")]
    CButton mClose = null!;

    [Child("UI/General/Figure")]
    CRawImage mFigure = null!;

    [Child("UI/General/Name")]
    CText mName = null!;

    [Child("UI/General/txtTips")]
    SceneObject mTip = null!;

    [Child("UI/General/dragImage/Item")]
    DragHandler generalDragHandler = null!;

    [Child("UI/General/dragImage/Item")]
    CButton mGeneralObj = null!;

    [Child("UI/General/Effect_UI_HeroExpUp")]
    EffectWatcher mExpEffect = null!;

    [Child("UI/General/Effect_UI_HeroLvlUp")]
    EffectWatcher mLevelUpEffect = null!;

    [Child("UI/GeneralScrollView/ViewPort/Content")]
    CHorizontalCardLayoutGroup mStrip = null!;

    [Child("UI/GeneralScrollView/Toggles")]
    SceneObject mFilterBar = null!;

    [Child("UI/GeneralScrollView/None")]
    SceneObject mNobody = null!;

    HeroFilterSubPanel mHavingGeneralHeroFilterSubPanel = null!;
    GeneralCardDragLogic mPlace = null!;
    List<General> mListGeneral = [];

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();

    /// <summary>The hero on the drill ground; null for none.</summary>
    public General? Hero => mPlace.general;

    /// <summary>
    /// Shows what the training costs and brings. Without a hero on the drill ground the argument is null.
    /// </summary>
    protected abstract void ShowTraining(General? hero);

    protected virtual bool CanLearn(General hero) => true;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mStrip.SetCellClass<FormationLoopScrollItem>();
        mStrip.SetDragLogic<ScrollDragCardLogic>();
        mPlace = new(mStrip.PrefabPool, mStrip);
        generalDragHandler.Logic = mPlace;
        mPlace.On<DropHandler?, General?>(GeneralCardDragLogic.DROP_GENERAL, (target, hero) =>
        {
            if (hero is not null)
                SelectHero(target?.Logic == mPlace ? hero : null);
        });
        mPlace.On(GeneralCardDragLogic.DROP_SCROLLL, _ => SelectHero(null));
        mGeneralObj.Clicked.Add(() =>
        {
            if (Hero is { } hero)
                ShowDetails(hero);
        });
        mHavingGeneralHeroFilterSubPanel = new(mFilterBar, Deep);
        mHavingGeneralHeroFilterSubPanel.On(HeroFilterSubPanel.ON_CLICK_FILTER, () => ShowStrip(fromTheStart: true));
        Subscriptions.Listen<General>(EventDefine.OnClickGeneral, ShowDetails);
    }

    /// <summary>Selects the first hero in the strip when the window opens.</summary>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowStrip(fromTheStart: true);
        SelectHero(GeneralInfoService.FindByUID(mListGeneral.FirstOrDefault()?.strUID));
    }

    public override void OnDestroy()
    {
        mStrip.ClearCells();
        mHavingGeneralHeroFilterSubPanel.OnDestroy();
        base.OnDestroy();
    }

    public void Refresh() => Refresh(null);

    /// <summary>Updates the window after a change of a hero, or of something that the training needs.</summary>
    /// <param name="change">The change of a hero, who may have left the player; null for other changes.</param>
    public void Refresh(ObjectEvent? change)
    {
        var oldHero = Hero;
        var newHero = GeneralInfoService.FindByUID(oldHero?.strUID);
        if (
            newHero is not null
            && oldHero is not null
            && (newHero.nLevel != oldHero.nLevel || newHero.lExp != oldHero.lExp)
        )
            PlayEffect(newHero.nLevel > oldHero.nLevel);
        ShowStrip(fromTheStart: false);
        // During a reconnect there are no heroes for a moment, so keep the current one.
        var hasLeft = change is not null && Heroes?.IsGone(change, oldHero?.strUID) == true;
        ShowHero(hasLeft ? null : newHero ?? oldHero);
    }

    void SelectHero(General? hero)
    {
        API.Sound.PlayUIAudio("ButtonClick");
        Raise(SelectGeneralBackEvent, hero);
        ShowHero(hero);
    }

    void ShowHero(General? hero)
    {
        mPlace.general = hero;
        mFigure.Owner.SetActive(hero is not null);
        mTip.SetActive(hero is null);
        mName.text = hero is null ? "" : API.Text.GetNameString(hero.strID);
        if (hero is not null)
            API.UITools.SetRawImage(mFigure, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero.strID));
        ShowTraining(hero);
    }

    void PlayEffect(bool isNewLevel)
    {
        if (!isNewLevel)
        {
            mExpEffect.PlayOnce();
            return;
        }
        mLevelUpEffect.PlayOnce();
        API.Sound.PlayUIAudio("UI_HeroLvlUp");
    }

    /// <summary>
    /// Fills the strip. Heroes with low levels come first, and those who can't learn anything now come last.
    /// </summary>
    void ShowStrip(bool fromTheStart)
    {
        mListGeneral =
        [
            .. (Heroes?.GetHerosByFilter(mHavingGeneralHeroFilterSubPanel.GetFilter()) ?? [])
                .OrderByDescending(CanLearn)
                .ThenBy(static hero => hero, Comparer<General>.Create(HeroManager.Instance.SortHeroLvReverse))
                .Select(CopyWithoutState),
        ];
        var position = mStrip.Box.AnchoredPosition.X;
        mStrip.SetObjectsToFill(mListGeneral);
        mStrip.RefreshCells();
        mStrip.ResetPos(fromTheStart ? CHorizontalCardLayoutGroup.Start : position);
        mNobody.SetActive(mListGeneral.Count == 0);
    }

    /// <summary>
    /// Returns a copy of the hero for the card. It doesn't show marches, posts or recovery, because they don't matter
    /// for the training.
    /// </summary>
    static General CopyWithoutState(General hero)
    {
        var card = hero.Clone();
        card.strArmyID = "";
        card.lHurtTime = 0;
        card.lTiredToTime = 0;
        card.SumState = HeroAssistDef.SumState.SS_NONE;
        return card;
    }

    void ShowDetails(General hero) => NewHeroCardInfoPanelSvr.OpenFor(hero, mListGeneral);
}
