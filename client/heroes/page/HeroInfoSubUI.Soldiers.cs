/*
 * Fills the soldier part of a hero's page: the list of soldier types, and the name, values,
 * formation and buttons for the selected type. StartSoldiers must run before ShowSoldiers, because
 * it creates the formation view and links the list's events. ShowSoldiers first settles
 * mSelSoldier, then fills the list and the rest from it. A click on a type stores it in
 * mSelSoldier and calls ShowSoldiers again, so selecting changes the display but not the hero.
 */
namespace Ordovan.GameLogic.UI;

// The soldiers that the hero leads or could lead, and the selected ones in formation.
public sealed partial class HeroInfoSubUI
{
    [Child("Info/Soldier/Left/SoldierFormation")]
    SceneObject mFormation = null!;

    [Child("Info/Soldier/Left/EvoSoldierEffect")]
    SceneObject mPromoted = null!;

    [Child("Info/Soldier/Left/SoldierTypeNameBG/SoldierTypeName")]
    CText mSoldierName = null!;

    [Child("Info/Soldier/Left/btnDetailArea")]
    CButton mBtnSoldiers = null!;

    [Child("Info/Soldier/Left/btnSoldierFun")]
    CButton mBtnTrainSoldiers = null!;

    [Child("Info/Soldier/Left/btnSoldierFun/redpoint")]
    SceneObject mSoldierRedPoint = null!;

    [Child("Info/Soldier/Left/btnChange")]
    CButton mBtnChangeSoldiers = null!;

    [Child("Info/Soldier/Left/btnUnLock")]
    CButton mBtnUnlockSoldiers = null!;

    [Child("Info/Soldier/RightSoldierTypeScroll")]
    LoopVerticalScrollRect mKnownSoldiers = null!;

    [Child("Info/Soldier/Left/Attack")]
    CText mSoldierAttack = null!;

    [Child("Info/Soldier/Left/Defend")]
    CText mSoldierDefence = null!;

    SoldierFormaSubUI mSoldierFormaSubUI = null!;

    /// <summary>
    /// The soldiers that the page describes: those that the hero leads, or others that the player has selected.
    /// </summary>
    int mSelSoldier;

    /// <summary>The hero of the last update, and the soldiers that were still locked then.</summary>
    (string Hero, List<int> Soldiers) lastLocked = ("", []);

    void StartSoldiers()
    {
        mSoldierFormaSubUI = new(mFormation, UIDeep);
        RaiseSoldiersOnClick(mBtnSoldiers, NewHeroCardInfoPanel.SOLDIER_SHOWINFO);
        RaiseSoldiersOnClick(mBtnTrainSoldiers, NewHeroCardInfoPanel.SOLDIER_UPGRADE);
        RaiseSoldiersOnClick(mBtnChangeSoldiers, NewHeroCardInfoPanel.SOLDIER_CHANGE);
        RaiseSoldiersOnClick(mBtnUnlockSoldiers, NewHeroCardInfoPanel.SOLDIER_UNLOCK);
        mKnownSoldiers.SetCellClass<SoldierTypeCell>();
        mKnownSoldiers.On<int>(SoldierTypeCell.ON_SEL_SOLDIER, soldiers =>
        {
            mSelSoldier = soldiers;
            if (mGeneral is { } hero)
                ShowSoldiers(hero);
        });
        mKnownSoldiers.On(SoldierTypeCell.ON_LEARN_NEW_SOLDIER, () =>
        {
            if (mGeneral is { } hero)
                SoldierLearnPanelService.OpenFor(hero);
        });
    }

    /// <summary>
    /// The handler reads mGeneral and mSelSoldier at the moment of the click, so a button needs no
    /// new handler when the hero or the selection changes. Before the first Show there is no hero,
    /// and a click does nothing.
    /// </summary>
    void RaiseSoldiersOnClick(CButton button, int eventType) =>
        button.Clicked.Add(() =>
        {
            if (mGeneral is { } hero)
                Raise(eventType, new SoldiersOfHero(hero, mSelSoldier));
        });

    void ShowSoldiers(General hero)
    {
        // Without a service both lists are empty, as for a hero outside the player's data. The
        // train, unlock and change buttons and the red point are then hidden.
        var service = hero.InGeneralData ? API.DataService.Running<HeroSoldierDataService>() : null;
        var knownSoldiers = service?.GetSoldierTypeByHeropos(hero.objIndex) ?? [];
        var lockedSoldiers = service?.GetLockedSoldiers(hero) ?? [];
        // If the selected soldiers have gained a level or were promoted, select what they are now.
        if (knownSoldiers.Count > 0 && !knownSoldiers.Contains(mSelSoldier) && !lockedSoldiers.Contains(mSelSoldier))
        {
            // Suppose 101 is selected, and the hero now knows 102 with the same origin: 102
            // becomes selected. If no known type shares the origin, Find returns 0, and the next
            // step falls back to the hero's current soldiers.
            var origin = DSoldierEvoSer.OriginOf(mSelSoldier);
            mSelSoldier = knownSoldiers.Find(type => DSoldierEvoSer.OriginOf(type) == origin);
        }
        if (mSelSoldier == 0)
            mSelSoldier = hero.nSoldierLvType;
        // The selection must be final here, because the list marks the cell whose type equals
        // mSelSoldier.
        ShowSoldierList(hero, knownSoldiers, lockedSoldiers);
        var isKnown = knownSoldiers.Contains(mSelSoldier);
        mBtnTrainSoldiers.Owner.SetActive(isKnown);
        mBtnUnlockSoldiers.Owner.SetActive(lockedSoldiers.Contains(mSelSoldier));
        mBtnChangeSoldiers.Owner.SetActive(isKnown && mSelSoldier != hero.nSoldierLvType);
        mSoldierRedPoint.SetActive(isKnown && HeroUpgrades.CanImproveSoldiers(hero, mSelSoldier));
        mPromoted.SetActive(Tables.Get<DSoldierEvoSer>()?.GetUpgradeByTargetSoldierLvType(mSelSoldier) is not null);
        if (Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(mSelSoldier) is not { } row)
            return;
        // The formation depends on the subtype alone, so it isn't shown anew when just the level
        // differs.
        if (mSoldierFormaSubUI.SubSoldierType != row.SubType)
            mSoldierFormaSubUI.Show(row.SubType);
        mSoldierName.text = Wording.Level(API.Text.GetNameString("SoldierUpgrade" + row.SubType), row.Level);
        // The sum is rounded down, not its parts: 10.6 + 0.7 gives 11, not 10.
        mSoldierAttack.text = API.Text.GetUIString(
            "HeroSoldierUnLockPanel_Attack",
            MathF.Floor(row.SubAttack + hero.SubAttackAdd)
        );
        mSoldierDefence.text = API.Text.GetUIString(
            "HeroSoldierUnLockPanel_Defend",
            MathF.Floor(row.SubDef + hero.SubDefAdd)
        );
    }

    void ShowSoldierList(General hero, List<int> knownSoldiers, List<int> lockedSoldiers)
    {
        // For heroes that the player doesn't have, show the soldiers from the card.
        var soldiers = hero.InGeneralData ? knownSoldiers.Concat(lockedSoldiers) : hero.nChangeType;
        // A type is newly unlocked if the last fill for the same hero had it locked and this one
        // doesn't. If type 12 leaves the locked list, one fill marks it, and the next no longer
        // finds it in lastLocked. After a change of hero nothing is marked.
        var wereLocked = lastLocked.Hero == hero.strUID ? lastLocked.Soldiers : [];
        var cells = soldiers
            .Select(type => new SoldierTypeCellData(
                type,
                IsChosen: type == mSelSoldier,
                IsInUse: type == hero.nSoldierLvType,
                IsLocked: lockedSoldiers.Contains(type),
                IsLearned: hero.InGeneralData && !HeroSoldierDataService.IsNative(hero, type),
                IsNewlyUnlocked: wereLocked.Contains(type) && !lockedSoldiers.Contains(type)
            ))
            .ToList();
        lastLocked = (hero.strUID, lockedSoldiers);
        if (hero.InGeneralData && API.DataService.Running<HeroSoldierDataService>()?.CanLearn(hero) == true)
            cells.Add(new(LevelType: 0, IsChosen: false, IsInUse: false, IsLocked: false));
        // A single type offers no choice, so the list is hidden. One known type plus the cell for
        // learning makes two, and the list appears.
        mKnownSoldiers.Owner.SetActive(cells.Count > 1);
        mKnownSoldiers.Fill(cells);
    }
}
