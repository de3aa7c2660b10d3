/*
 * Fills the soldier part of the hero page: a row of slots, plus the details and buttons of the
 * selected soldiers. For a new hero, UpdateGeneral calls InitSoldierType, which lists what the
 * client knows, and then SetSoldierState, which draws the slots and ends in SetCurSoldierInfo for
 * the details. SetSoldierInfo replaces that list with the server's and draws it in the same way.
 * The selection is a position in mSoldiers, so code that replaces the list must also find the
 * position again. StartSoldiers has to run first, because it creates the formation view that the
 * details use.
 */
using static Ordovan.GameLogic.UI.HeroSoldierInfoPanel;

namespace Ordovan.GameLogic.UI;

// The soldiers that a hero leads, could lead, or may still learn to lead.
public sealed partial class HeroCardInfoPanel
{
    enum BtnState
    {
        None = 0,
        Selected = 1,
        Lock = 2,
    }

    /// <param name="type">The kind of soldiers together with their level, as a row of <see
    /// cref="SoldierSubTypeLvSerializer"/>.</param>
    sealed record Soldier(int type, int state, int level);

    const int Locked = 0;
    /// <summary>
    /// Lasts until the slot is next drawn: SetSoldierObj plays the effect and stores Unlocked
    /// instead.
    /// </summary>
    const int JustUnlocked = 1;
    const int Unlocked = 2;

    /// <summary>The lowest colour of strong soldiers.</summary>
    const int Strong = 4;

    /// <summary>The last level of weak soldiers.</summary>
    const int MaxWeakLevel = 3;

    /// <summary>At this level, strong soldiers become a better kind instead of reaching the next level.</summary>
    const int PromotionLevel = 7;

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
    /// Index into both mSoldiers and mSlots. It is -1 when SlotOf finds nothing, and Selected is
    /// then null.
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
            // every handler would see mSlots.Length.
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
        foreach (var learn in (CButton[])[mBtnLearn, mBtnLearn2])
            learn.Clicked.Add(() =>
            {
                if (mGeneral is { } hero)
                    SoldierLearnPanelService.OpenFor(hero);
            });
        Tell(mBtnShowSoldier, SOLDIER_SHOWINFO, hero => [Selected?.type ?? 0, hero, (int)mFromType]);
        Tell(mBtnChangeSoldier, SOLDIER_CHANGE, hero => [hero, Selected?.type ?? 0]);
        Tell(mBtnUnlockSoldier, SOLDIER_UNLOCK, hero => [hero, Selected?.type ?? 0]);
        mBtnUpgradeSoldier.Clicked.Add(OnUpgradeSoldier);
    }

    /// <summary>
    /// Lists the soldiers that the client knows for this hero, until the server has sent their states and levels.
    /// </summary>
    void InitSoldierType(General hero)
    {
        // An empty array counts as unknown, like null. If the hero's table row is missing too, the
        // list stays empty.
        var types = hero.nChangeType is { Length: > 0 } known
            ? known
            : HeroManager.Instance.GetHeroInfoByHeroId(hero.strID)?.ChangeType ?? [];
        // Level 0 leaves the level text blank. As nothing is Locked here, the first list from the
        // server can't turn an entry into JustUnlocked.
        mSoldiers = [.. types.Select(static type => new Soldier(type, Unlocked, 0))];
        mSetCurSoldierInfoiIndex = SlotOf(hero.nSoldierLvType);
    }

    /// <summary>
    /// Compares lines, not exact types, so soldiers are still found after their type has changed
    /// within the same line. Returns -1 if there is no match.
    /// </summary>
    int SlotOf(int type) => mSoldiers.FindIndex(soldier => LineOf(soldier.type) == LineOf(type));

    /// <param name="args">The number of soldier types, then the type, state and level of each.</param>
    public void SetSoldierInfo(VarStore args)
    {
        // Both values must be read before the list is emptied, because Selected looks into
        // mSoldiers.
        var before = mSoldiers;
        var chosen = Selected?.type ?? 0;
        mSoldiers = [];
        // Reads no more entries than there are slots: with four slots and a count of 6, the last
        // two stay unread. A count of 0 leaves the list empty.
        for (var left = Math.Min(args.GetInt(), mSlots.Length); left > 0; left--)
        {
            var type = args.GetInt();
            var state = args.GetInt();
            var level = args.GetInt();
            // Soldiers that were Locked in the previous list and are Unlocked now become
            // JustUnlocked, so that their slot plays the effect once.
            if (
                state == Unlocked
                && before.Exists(soldier => soldier.state == Locked && LineOf(soldier.type) == LineOf(type))
            )
                state = JustUnlocked;
            mSoldiers.Add(new(type, state, level));
        }
        if (mGeneral is not { } hero)
            return;
        // Keep the player's selection. If there is none, or it no longer exists, select the soldiers that the hero
        // leads.
        mSetCurSoldierInfoiIndex = SlotOf(chosen) is >= 0 and var slot ? slot : SlotOf(hero.nSoldierLvType);
        SetSoldierState(hero.nSoldierLvType);
    }

    /// <param name="led">The soldiers that the hero leads now.</param>
    public void SetSoldierState(int led)
    {
        // Runs over the slots, not the soldiers, so that slots left over from a longer list are
        // hidden.
        for (var i = 0; i < mSlots.Length; i++)
        {
            mSlots[i].SetActive(i < mSoldiers.Count);
            if (i < mSoldiers.Count)
                SetSoldierObj(i, led);
        }
        // IsOwn has to come first: it is false without a hero, which keeps null from reaching
        // CanLearn.
        var canLearn = IsOwn && API.DataService.Running<HeroSoldierDataService>()?.CanLearn(mGeneral!) == true;
        // At most one of the two learn buttons shows. With four slots, three soldiers show mLearn,
        // none to two show mLearn2, and four show neither.
        mLearn.SetActive(canLearn && mSoldiers.Count == mSlots.Length - 1);
        mLearn2.SetActive(canLearn && mSoldiers.Count < mSlots.Length - 1);
        SetCurSoldierInfo(mSetCurSoldierInfoiIndex, led);
    }

    void SetSoldierObj(int slot, int led)
    {
        var soldier = mSoldiers[slot];
        var at = mSlots[slot].Transform;
        at.Find("lv")!.Owner.Get<CText>()!.text = soldier.level > 0 ? soldier.level.ToString() : "";
        API.UITools.SetRawImage(
            at.Find("baseIcon")!.Owner.Get<CRawImage>(),
            ResourceDefine.SoldierTexturePath,
            SoldierTable?.GetSoldierIcon(soldier.type) ?? "",
            "default"
        );
        // The list gets the new state at once, or the effect would play again at every redraw. The
        // local copy keeps the old state, which makes no difference below, where just Locked
        // matters.
        if (soldier.state == JustUnlocked)
        {
            at.Find("effect")!.Owner.Get<EffectWatcher>()!.PlayOnce();
            mSoldiers[slot] = soldier with { state = Unlocked };
        }
        // Lock wins over Selected. Selected means the soldiers that the hero leads, compared by
        // exact type; the slot that the player has picked is marked by SetCurSoldierInfo.
        SetSoldierButtonState(
            at,
            soldier.state == Locked ? BtnState.Lock
                : soldier.type == led ? BtnState.Selected
                : BtnState.None
        );
    }

    static void SetSoldierButtonState(Transform slot, BtnState state)
    {
        slot.Find("Lock")!.Owner.SetActive(state == BtnState.Lock);
        slot.Find("Led")!.Owner.SetActive(state == BtnState.Selected);
    }

    void SetCurSoldierInfo(int slot, int led)
    {
        // The index and the frames change even if the checks below end the method. The details
        // then keep their previous content.
        mSetCurSoldierInfoiIndex = slot;
        for (var i = 0; i < mSlots.Length; i++)
            mSlots[i].Transform.Find("Select")!.Owner.SetActive(i == slot);
        if (
            mGeneral is not { } hero
            || Selected is not { } soldier
            || SoldierTable?.GetSoldierInfoByType(soldier.type) is not { } row
        )
            return;
        var unlocked = soldier.state != Locked;
        // At most one of the three buttons shows, and none for a hero that isn't IsOwn. Locked
        // soldiers get unlock, unlocked ones that the hero doesn't lead get change, and those that
        // the hero leads get upgrade, provided that the table has a next level.
        mBtnUpgradeSoldier.Owner.SetActive(
            IsOwn && unlocked && soldier.type == led && SoldierTable.ConatinerNextLvSoldier(soldier.type)
        );
        mBtnChangeSoldier.Owner.SetActive(IsOwn && unlocked && soldier.type != led);
        mBtnUnlockSoldier.Owner.SetActive(IsOwn && !unlocked);
        mSoldierInformation.Owner.SetActive(!unlocked);
        mSoldierInformation.text = API.Text.GetUIString("SoldierSubType_Unlock", NameOf(soldier.type));
        // Opens the formation view again just for another subtype, so a mere change of level
        // leaves it alone.
        if (mSoldierFormaSubUI.SubSoldierType != row.SubType)
            mSoldierFormaSubUI.Open(VarStores.Of(row.SubType));
        mSoldierTypeName.text = NameOf(soldier.type);
        mSoldierCost.text = API.Text.GetUIString("HeroCardInfoPanel_SoldierCost", row.SubCost);
        // Rounds the sum up, not its parts: 10.4 + 0.3 shows 11, where rounding each part would
        // give 12. Defence works the same way.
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
        // Weak soldiers stop here with a message and raise no event: colour 3 at level 3 is
        // refused, while at level 2 it goes on to SOLDIER_UPGRADE.
        if (row.Color < Strong && row.Level >= MaxWeakLevel)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UI_SoldierEvoTips_10"), MessageBoxType.OK);
            return;
        }
        // Needs all three conditions. Colour 4 at level 7 raises SOLDIER_EVO if the promotion
        // table has a row for the type; without that row, or at level 6, it raises
        // SOLDIER_UPGRADE.
        var isPromotion =
            row.Color >= Strong
            && row.Level == PromotionLevel
            && Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(soldier.type) is not null;
        Raise(isPromotion ? SOLDIER_EVO : SOLDIER_UPGRADE, hero, soldier.type);
    }
}
