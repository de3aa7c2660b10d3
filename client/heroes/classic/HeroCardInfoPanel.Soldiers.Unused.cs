/*
 * Keeps a hero's soldiers in mSoldiers, where the entry at an index belongs to the slot at the
 * same index, and shows the chosen one in detail. StartSoldiers must run first, because it
 * connects the buttons and creates the figure view that the details use. InitSoldierType then
 * fills the list from client data without drawing it, and SetSoldierInfo replaces it with the
 * server's rows. From there SetSoldierState redraws the slots and ends in SetCurSoldierInfo, which
 * a click on a slot also calls. Showing, changing, unlocking and upgrading soldiers leave the
 * class as events.
 */
using static Ordovan.GameLogic.UI.HeroSoldierInfoPanel;

namespace Ordovan.GameLogic.UI;

// Not in use, like the whole class: the soldiers that a hero leads, could lead, or may still learn to lead.
public sealed partial class HeroCardInfoPanel
{
    /// <summary>Whether the hero leads a kind of soldiers now, could lead it, or hasn't learned to.</summary>
    enum BtnState
    {
        None = 0,
        /// <summary>
        /// Refers to the soldiers that the hero leads, not to the slot that the player picked,
        /// which has its own Select marker.
        /// </summary>
        Selected = 1,

        /// <summary>The hero can't lead these soldiers yet.</summary>
        Lock = 2,
    }

    /// <summary>Soldiers in the list, and whether the hero can lead them.</summary>
    /// <param name="type">The kind of soldiers together with their level, as a row of <see
    /// cref="SoldierSubTypeLvSerializer"/>.</param>
    sealed record Soldier(int type, SoldierState state, int level);

    [Child("soilderType/Soldier{0}", From = 1, To = 4)]
    SceneObject[] mSlots = null!;

    [Child("soilderType/LearnSoldier")]
    SceneObject mLearn = null!;

    [Child("soilderType/LearnSoldier/baseIcon")]
    CButton mBtnLearn = null!;

    [Child("soilderType/LearnSoldier2")]
    SceneObject mLearn2 = null!;

    [Child("soilderType/LearnSoldier2/baseIcon")]
    CButton mBtnLearn2 = null!;

    [Child("soilder/soilderPhoto")]
    SceneObject mSoldierPhoto = null!;

    [Child("soilder/SoldierTypeName")]
    CText mSoldierTypeName = null!;

    [Child("soilder/cost")]
    CText mSoldierCost = null!;

    [Child("soilder/Attack")]
    CText mSoldierAttack = null!;

    [Child("soilder/Defend")]
    CText mSoldierDefend = null!;

    [Child("soilder/soilderValue")]
    Slider mSoldierValue = null!;

    [Child("soilder/soilderValue/SliderText")]
    CText mSoldierValueText = null!;

    [Child("soilder/infomation")]
    CText mSoldierInformation = null!;

    [Child("soilder/btnShow")]
    CButton mBtnShowSoldier = null!;

    [Child("soilder/btnUpgrade")]
    CButton mBtnUpgradeSoldier = null!;

    [Child("soilder/btnUpgrade/redpoint")]
    SceneObject mSoldierRedPoint = null!;

    [Child("soilder/btnChange")]
    CButton mBtnChangeSoldier = null!;

    [Child("soilder/btnUnLock")]
    CButton mBtnUnlockSoldier = null!;

    SoldierFormaSubUI mSoldierFormaSubUI = null!;
    List<Soldier> mSoldiers = [];
    /// <summary>
    /// Is -1 when GetSlot finds nothing; Selected is then null and no slot is marked.
    /// </summary>
    int mSetCurSoldierInfoiIndex;

    static SoldierSubTypeLvSerializer? SoldierTable => Tables.Get<SoldierSubTypeLvSerializer>();

    Soldier? Selected => mSoldiers.ElementAtOrDefault(mSetCurSoldierInfoiIndex);

    void StartSoldiers()
    {
        mSoldierFormaSubUI = new(mSoldierPhoto, Deep);
        for (var i = 0; i < mSlots.Length; i++)
        {
            // Each handler needs its own copy. The loop variable is shared, so after the loop
            // every click would pass mSlots.Length, an index with no slot.
            var slot = i;
            mSlots[i]
                .Transform.Find("baseIcon")!
                .Owner.Get<CButton>()!
                .Clicked.Add(() =>
                {
                    if (mGeneral is { } hero)
                        SetCurSoldierInfo(slot, hero.nSoldierLvType);
                });
        }
        mBtnLearn.Clicked.Add(OpenLearning);
        mBtnLearn2.Clicked.Add(OpenLearning);
        RaiseOnClick(mBtnShowSoldier, SOLDIER_SHOWINFO, hero => new HeroSoldierInfoPanelService.Arguments(
            Selected?.type ?? 0,
            hero,
            mFromType
        ));
        RaiseOnClick(mBtnChangeSoldier, SOLDIER_CHANGE, hero => new SoldiersOfHero(hero, Selected?.type ?? 0));
        RaiseOnClick(mBtnUnlockSoldier, SOLDIER_UNLOCK, hero => new SoldiersOfHero(hero, Selected?.type ?? 0));
        mBtnUpgradeSoldier.Clicked.Add(OnUpgradeSoldier);
    }

    void OpenLearning()
    {
        if (mGeneral is { } hero)
            SoldierLearnPanelService.OpenFor(hero);
    }

    /// <summary>
    /// Lists the soldiers that the client knows for this hero, until the server has sent their states and levels.
    /// </summary>
    void InitSoldierType(General hero)
    {
        var types = hero.nChangeType;
        // A missing or empty list on the hero falls back to the table row, and without a row the
        // list is empty.
        if (types is not { Length: > 0 })
            types = HeroManager.Instance.GetHeroInfoByHeroId(hero.strID)?.ChangeType ?? [];
        // Starting as Unlocked keeps the first server list from playing unlock effects, since
        // GetState looks for an entry that was Locked. Level 0 leaves the number blank.
        mSoldiers = [.. types.Select(static type => new Soldier(type, SoldierState.Unlocked, 0))];
        mSetCurSoldierInfoiIndex = GetSlot(hero.nSoldierLvType);
    }

    /// <summary>
    /// Compares lines because a type also includes the level, so an entry can be found again after
    /// its level has changed. Returns -1 if nothing matches.
    /// </summary>
    int GetSlot(int type) =>
        mSoldiers.FindIndex(soldier => SoldierRules.LineOf(soldier.type) == SoldierRules.LineOf(type));

    /// <summary>Shows the soldiers that the hero can lead or unlock.</summary>
    /// <param name="soldierStates">The states of the hero's soldiers from the server.</param>
    public void SetSoldierInfo(List<HeroSoldierState> soldierStates)
    {
        var oldSoldiers = mSoldiers;
        // Must be read before mSoldiers is replaced, because Selected looks up the index in the
        // current list.
        var selectedType = Selected?.type ?? 0;
        mSoldiers =
        [
            .. soldierStates.Take(mSlots.Length).Select(row => new Soldier(row.LevelType, GetState(row), row.Level)),
        ];

        SoldierState GetState(HeroSoldierState row)
        {
            // A change from Locked to Unlocked between two lists becomes JustUnlocked; other
            // states pass through as the server sent them.
            var wasLocked = oldSoldiers.Exists(oldSoldier =>
                oldSoldier.state == SoldierState.Locked
                && SoldierRules.LineOf(oldSoldier.type) == SoldierRules.LineOf(row.LevelType)
            );
            return wasLocked && row.State == SoldierState.Unlocked ? SoldierState.JustUnlocked : row.State;
        }

        if (mGeneral is not { } hero)
            return;
        // Keep the player's selection. If there is none, or it no longer exists, select the soldiers that the hero
        // leads.
        mSetCurSoldierInfoiIndex = GetSlot(selectedType);
        if (mSetCurSoldierInfoiIndex < 0)
            mSetCurSoldierInfoiIndex = GetSlot(hero.nSoldierLvType);
        SetSoldierState(hero.nSoldierLvType);
    }

    /// <summary>Updates the list of soldiers.</summary>
    /// <param name="currentType">The soldiers that the hero leads now.</param>
    public void SetSoldierState(int currentType)
    {
        for (var i = 0; i < mSlots.Length; i++)
        {
            mSlots[i].SetActive(i < mSoldiers.Count);
            if (i < mSoldiers.Count)
                SetSoldierObj(i, currentType);
        }
        var canLearn = IsOwn && API.DataService.Running<HeroSoldierDataService>()?.CanLearn(mGeneral!) == true;
        // The two learn buttons never appear together. With four slots, three soldiers show
        // mLearn, fewer show mLearn2, and a full list shows neither.
        mLearn.SetActive(canLearn && mSoldiers.Count == mSlots.Length - 1);
        mLearn2.SetActive(canLearn && mSoldiers.Count < mSlots.Length - 1);
        SetCurSoldierInfo(mSetCurSoldierInfoiIndex, currentType);
    }

    void SetSoldierObj(int slot, int currentType)
    {
        var soldier = mSoldiers[slot];
        var slotTransform = mSlots[slot].Transform;
        slotTransform.Find("lv")!.Owner.Get<CText>()!.text = soldier.level > 0 ? soldier.level.ToString() : "";
        API.UITools.SetRawImage(
            slotTransform.Find("baseIcon")!.Owner.Get<CRawImage>(),
            ResourceDefine.SoldierTexturePath,
            SoldierTable?.GetSoldierIcon(soldier.type) ?? ""
        );
        // The stored state goes back to Unlocked so that the effect plays once and not at each
        // redraw. The local copy is still JustUnlocked, which counts as unlocked below.
        if (soldier.state == SoldierState.JustUnlocked)
        {
            slotTransform.Find("effect")!.Owner.Get<EffectWatcher>()!.PlayOnce();
            mSoldiers[slot] = soldier with { state = SoldierState.Unlocked };
        }
        // This compares the exact type, level included, unlike GetSlot. Locked is checked last and
        // wins.
        var buttonState = soldier.type == currentType ? BtnState.Selected : BtnState.None;
        if (soldier.state == SoldierState.Locked)
            buttonState = BtnState.Lock;
        SetSoldierButtonState(slotTransform, buttonState);
    }

    static void SetSoldierButtonState(Transform slot, BtnState state)
    {
        slot.Find("Lock")!.Owner.SetActive(state == BtnState.Lock);
        slot.Find("Led")!.Owner.SetActive(state == BtnState.Selected);
    }

    /// <summary>Selects a slot, and shows its soldiers with what the player can do with them.</summary>
    /// <param name="currentType">The soldiers that the hero leads now.</param>
    void SetCurSoldierInfo(int slot, int currentType)
    {
        mSetCurSoldierInfoiIndex = slot;
        // The markers change even if there is nothing to show. With slot -1 they all go off, and
        // the details keep what they showed before.
        for (var i = 0; i < mSlots.Length; i++)
            mSlots[i].Transform.Find("Select")!.Owner.SetActive(i == slot);
        if (
            mGeneral is not { } hero
            || Selected is not { } soldier
            || SoldierTable?.GetSoldierInfoByType(soldier.type) is not { } row
        )
            return;
        var isUnlocked = soldier.state != SoldierState.Locked;
        // At most one of these three buttons shows, as their conditions exclude each other.
        // Soldiers that the hero leads get the upgrade, or nothing at their last level; other
        // unlocked ones get the change, and locked ones the unlock.
        mBtnUpgradeSoldier.Owner.SetActive(
            IsOwn && isUnlocked && soldier.type == currentType && SoldierTable.ConatinerNextLvSoldier(soldier.type)
        );
        mBtnChangeSoldier.Owner.SetActive(IsOwn && isUnlocked && soldier.type != currentType);
        mBtnUnlockSoldier.Owner.SetActive(IsOwn && !isUnlocked);
        mSoldierInformation.Owner.SetActive(!isUnlocked);
        mSoldierInformation.text = API.Text.GetUIString("SoldierSubType_Unlock", GetName(soldier.type));
        // Show is skipped for the same SubType, so picking another level of it leaves the figures
        // as they are.
        if (mSoldierFormaSubUI.SubSoldierType != row.SubType)
            mSoldierFormaSubUI.Show(row.SubType);
        mSoldierTypeName.text = GetName(soldier.type);
        mSoldierCost.text = API.Text.GetUIString("HeroCardInfoPanel_SoldierCost", row.SubCost);
        // The hero's bonus is added before rounding up: 10.2 + 1.5 = 11.7 shows 12, whereas
        // rounding each part would give 13.
        mSoldierAttack.text = API.Text.GetUIString(
            "HeroSoldierUnLockPanel_Attack",
            MathF.Ceiling(row.SubAttack + hero.SubAttackAdd)
        );
        mSoldierDefend.text = API.Text.GetUIString(
            "HeroSoldierUnLockPanel_Defend",
            MathF.Ceiling(row.SubDef + hero.SubDefAdd)
        );
    }

    void OnUpgradeSoldier()
    {
        if (
            mGeneral is not { } hero
            || Selected is not { } soldier
            || SoldierTable?.GetSoldierInfoByType(soldier.type) is not { } row
        )
            return;
        if (!SoldierRules.CanReachLevel(row.Color, row.Level + 1))
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(SoldierRules.NeedsStars), MessageBoxType.OK);
            return;
        }
        // Both conditions are needed. A level that calls for promotion but has no row in the
        // promotion table goes through the ordinary upgrade.
        var isPromotion =
            SoldierRules.NeedsPromotion(row.Level + 1)
            && Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(soldier.type) is not null;
        Raise(isPromotion ? SOLDIER_EVO : SOLDIER_UPGRADE, new SoldiersOfHero(hero, soldier.type));
    }
}
