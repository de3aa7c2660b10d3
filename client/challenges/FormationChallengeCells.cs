namespace Ordovan.GameLogic.UI;

/// <summary>A page of the landscape in the formation challenge, with its camps.</summary>
public sealed record FormatioBGCellData(int Page, List<FormatioNGuardCellData> guardCellDataList);

/// <summary>A camp of the formation challenge.</summary>
/// <param name="offset">The position on the page, as shares of its width and height.</param>
/// <param name="index">The number of the camp, starting with 0.</param>
/// <param name="bIsFighting">Whether this is the next camp to defeat, and the player's army is out: on its way, fighting
/// or returning.</param>
/// <param name="showFight">Several defeats are animated one after the other. This is the camp's position among them,
/// starting with 0, or -1 if its defeat isn't animated.</param>
public sealed record FormatioNGuardCellData(
    NewFormationChallengeGuardData guardData,
    NewFormationChallengeData challengeData,
    Vector2 offset,
    int index,
    bool bIsFighting,
    int showFight = -1
)
{
    /// <summary>Whether the defeat of the camp has been animated, or doesn't have to be.</summary>
    public bool IsDefeatShown { get; set; } = showFight < 0;
}

/// <summary>A page of the landscape. Every second one is mirrored, so that neighbouring pages fit together.</summary>
[Layout("FormationBGItemCell")]
public sealed class FormationBGItemCell : ScrollCellBase
{
    const int MaxCamps = 4;

    [Child("Bg")]
    SceneObject mBGImg = null!;

    [Child("ClickBG")]
    CButton mBGBtn = null!;

    [Child("Camps")]
    CanvasRect mField = null!;

    [Child("Camps/{0}", From = 1, To = MaxCamps)]
    SceneObject[] mPlaces = null!;

    FormationCampItemCell[] camps = [];
    Vector2 minSize;

    public override void Init()
    {
        base.Init();
        minSize = ((CanvasRect)Transform).Size;
        camps = Array.ConvertAll(mPlaces, static place => new FormationCampItemCell(place));
        mBGBtn.Clicked.Add(() => Raise(NewFormationChallengePanel.ClickFormationScrollBG));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not FormatioBGCellData page)
            return;
        // A page is at least as large as the window, so that no camp of the next page is visible.
        ResetItemSize(Vector2.Max(minSize, Owner.GetAbove<LoopHorizontalScrollRect>()?.Box.Size ?? minSize));
        mBGImg.Transform.LocalScale = new(page.Page % 2 == 0 ? 1 : -1, 1, 1);
        for (var i = 0; i < camps.Length; i++)
            camps[i].SetData(page.guardCellDataList.ElementAtOrDefault(i), mField.Size);
    }
}

/// <summary>A camp with the army that holds it, or its ruins.</summary>
public sealed class FormationCampItemCell
{
    [Child("Index")]
    CText mIndexTxt = null!;

    [Child("CampImg")]
    SceneObject mCampImg = null!;

    [Child("Beaten")]
    SceneObject mRuins = null!;

    [Child("Effect_Army_Attack")]
    SceneObject mEffetFight = null!;

    [Child("Fall")]
    EffectWatcher mFall = null!;

    [Child("GuardItem")]
    SceneObject mGuardItem = null!;

    [Child("GuardItem/HeroHead")]
    CPhotoImage mHeroPhoto = null!;

    [Child("GuardItem/Formation")]
    CText mFormationTxt = null!;

    [Child("GuardItem/SoldierAmount")]
    CText mSoldierAmountTxt = null!;

    const float SecondsBetweenDefeats = 0.15f;
    const float FallSeconds = 0.35f;
    const float BeatenScale = 1.2f;
    const float RiseSeconds = 0.5f;
    const float NameSeconds = 0.3f;
    const float StartScale = 0.7f;

    readonly SceneObject root;
    FormatioNGuardCellData? shownCamp;

    public FormationCampItemCell(SceneObject root)
    {
        this.root = root;
        Layouts.Bind(this, root);
    }

    public void SetData(FormatioNGuardCellData? camp, Vector2 field)
    {
        root.SetActive(camp is not null);
        if (camp is null)
            return;
        ((CanvasRect)root.Transform).AnchoredPosition = new(
            (camp.offset.X - 0.5f) * field.X,
            (camp.offset.Y - 0.5f) * field.Y
        );
        if (shownCamp?.index != camp.index)
            AnimateAppearance();
        shownCamp = camp;
        // Animate the defeats one after the other.
        if (!camp.IsDefeatShown)
            Helper.Timer.CreateNormalTimer(
                "DelayShowFightState" + camp.showFight,
                camp.showFight * SecondsBetweenDefeats,
                _ =>
                {
                    if (shownCamp is { IsDefeatShown: false } pendingCamp)
                        AnimateDefeat(pendingCamp);
                }
            );
        var isDefeated = camp.guardData.IsDefeated && camp.IsDefeatShown;
        mIndexTxt.text = (camp.index + 1).ToString();
        mCampImg.SetActive(!isDefeated);
        mRuins.SetActive(isDefeated);
        mEffetFight.SetActive(camp.bIsFighting);
        mGuardItem.SetActive(!isDefeated);
        if (!isDefeated)
            ShowArmyInfo(camp);
    }

    /// <summary>
    /// Animates a camp that comes into sight: first the tents appear, then the information about its army.
    /// </summary>
    void AnimateAppearance()
    {
        UTweenAlpha.Begin(root, RiseSeconds, fromalpha: 0, toalpha: 1);
        mCampImg.Transform.LocalScale = new(StartScale, StartScale, 1);
        TweenScale.Begin(mCampImg, RiseSeconds, Vector3.One).Ease = TweenEase.Out;
        UTweenAlpha.Begin(mGuardItem, NameSeconds, fromalpha: 0, toalpha: 1, RiseSeconds);
    }

    void AnimateDefeat(FormatioNGuardCellData camp)
    {
        if (!root.Alive)
            return;
        camp.IsDefeatShown = true;
        NewFormationChallengePanel.MarkDefeatSeen(camp.index);
        mCampImg.SetActive(false);
        mGuardItem.SetActive(false);
        mRuins.SetActive(true);
        mRuins.Transform.LocalScale = new(BeatenScale, BeatenScale, 1);
        TweenScale.Begin(mRuins, FallSeconds, Vector3.One);
        mFall.Owner.SetActive(true);
        mFall.ResetEffect();
    }

    void ShowArmyInfo(FormatioNGuardCellData camp)
    {
        if (
            API
                .Serial.GetCombineSerializer<npc_army_confSerializer>(camp.guardData.NPCArmyID)
                ?.GetNpcArmy(camp.guardData.NPCArmyID)
            is not { } army
        )
            return;
        mSoldierAmountTxt.text = API.Text.GetUIString(
            "UIChooseArmy7", // "{0} soldiers"
            Tables.Get<DFormationChallengeConfSer>()?.Enlarged(army, camp.challengeData.Difficult) ?? army.Soliders
        );
        mFormationTxt.text = API.Text.GetUIString(
            FormationEditorPanel.GetFormationByFormationId(army.FormationID)?.Name ?? ""
        );
        if (army.Arrays is [{ } chief, ..])
            mHeroPhoto.SetTexture(API.UITools.GetHeroPath(chief.Config));
    }
}
