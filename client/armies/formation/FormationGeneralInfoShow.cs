namespace Ordovan.GameLogic.UI;

/// <summary>
/// A hero slot of the editor: one of the army's five positions, with the hero's card and soldiers. Its events are
/// constants of <see cref="FormationEditorPanel"/>.
/// </summary>
public sealed class FormationGeneralInfoShow(SceneObject root, int position) : ISubUI(root)
{
    [Child("BG")]
    CButton mBtnAddGeneral = null!;

    [Child("BG")]
    DragHandler generalDragHandler = null!;

    [Child("heroParent")]
    SceneObject mHeroParent = null!;

    [Child("Type")]
    CImage mImageSoldier = null!;

    [Child("PosName")]
    CText mTextSoldierPosName = null!;

    [Child("Wanted")]
    CImage mSuggestedSoldier = null!;

    [Child("SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("SliderTroops/SliderText")]
    CText mTextTroops = null!;

    [Child("SliderPhyPower")]
    Slider mSliderPhyPower = null!;

    [Child("SliderPhyPower/SliderText")]
    CText mSliderPhyPowerText = null!;

    HeroItem? mHeroItem;
    bool hasSuggestion;

    /// <summary>The position in the army, starting with 1 for the leader.</summary>
    public int Position { get; } = position;

    public GeneralCardDragLogic logic { get; private set; } = null!;
    public General? Hero => logic.general;

    /// <summary>Sets up dragging for this position. It stays off until <see cref="CanDrag"/> allows it.</summary>
    /// <param name="group">The strip of heroes at the bottom of the editor.</param>
    public void InitDrag(CHorizontalCardLayoutGroup group)
    {
        generalDragHandler.Logic = logic = new(group.PrefabPool, group) { bCanDrag = false };
        Forward(logic, GeneralCardDragLogic.DROP_GENERAL, FormationEditorPanel.DROPADDGENERAL);
        Forward(logic, GeneralCardDragLogic.DROP_SCROLLL, FormationEditorPanel.DROPSCROLL);
        mBtnAddGeneral.Clicked.Add(() => Raise(FormationEditorPanel.CLICKGENERAL_FORMATION, Position));
        ClearGeneral();
    }

    public void CanDrag(bool can) => logic.bCanDrag = can;

    public void SetHeroItem(General hero)
    {
        logic.general = hero;
        if (mHeroItem is null && API.CommonUI.PopHeroItem(mHeroParent.Transform) is { } card)
        {
            mHeroItem = card;
            card.Owner.Add<DragHandler>().Logic = logic;
            card.Owner.Add<GeneralDropHandler>();
        }
        mHeroItem?.Init(() => Raise(FormationEditorPanel.SHOW_HERO_INFO, hero));
        mHeroItem?.SetData(hero, showPhotoByGained: true);
        PhyPowerItem.Fill(mSliderPhyPower, mSliderPhyPowerText, hero);
        PhyPowerItem.Fill(mSliderTroops, mTextTroops, hero.nCurSoldiers, hero.nMaxSoldiers);
        mImageSoldier.ChangeSprite(Squads.PictureOf(hero));
        UpdateGeneralState(hero);
        SetHeroItemShow(true);
        mImageSoldier.Owner.SetActive(hero.nCurSoldiers > 0);
    }

    public void ClearGeneral()
    {
        logic.general = null;
        mHeroItem?.ClearData();
        SetHeroItemShow(false);
    }

    /// <summary>
    /// Shows or hides the hero's card, soldiers and stamina. Without them, the slot shows the suggested soldier type.
    /// </summary>
    public void SetHeroItemShow(bool isVisible)
    {
        foreach (
            var widget in new SceneObject[]
            {
                mHeroParent,
                mSliderTroops.Owner,
                mSliderPhyPower.Owner,
                mImageSoldier.Owner,
            }
        )
            widget.SetActive(isVisible);
        mSuggestedSoldier.Owner.SetActive(!isVisible && hasSuggestion);
    }

    public void SetmTextSoldierPosName(string name) => mTextSoldierPosName.text = name;

    /// <summary>Sets the soldier type that the formation suggests here. Only empty slots show it.</summary>
    /// <param name="type">The type, or empty for none.</param>
    public void SetImageSoldier(string type)
    {
        hasSuggestion = type.Length > 0;
        mSuggestedSoldier.ChangeSprite(MidFormationInfoShow.GetSprite(type));
        mSuggestedSoldier.Owner.SetActive(Hero is null && hasSuggestion);
    }

    /// <summary>
    /// Shows whether the hero is wounded or tired, and how long this lasts. If both, the one that lasts longer is
    /// shown.
    /// </summary>
    void UpdateGeneralState(General hero)
    {
        var until = Math.Max(hero.lHurtTime, hero.lTiredToTime);
        var isResting = GameTime.GetServerTimestamp < until;
        mHeroItem?.SetTextGeneralState(
            isResting
                // "Wounded" / "Tired"
                ? API.Text.GetUIString(hero.lTiredToTime < hero.lHurtTime ? "ArmyStaticStatus3" : "ArmyStaticStatus2")
                : ""
        );
        mHeroItem?.SetTime(isResting ? until - GameTime.GetServerTimestamp : 0);
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.OnDestroy();
    }
}
