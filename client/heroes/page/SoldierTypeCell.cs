namespace Ordovan.GameLogic.UI;

/// <summary>Soldiers in the list on a hero's page, or the button to learn new ones.</summary>
/// <param name="LevelType">The level type of the soldiers; 0 for the button to learn new ones.</param>
/// <param name="IsChosen">Whether the page describes these soldiers.</param>
/// <param name="IsInUse">Whether the hero leads them now.</param>
/// <param name="IsLocked">Whether they are on the hero's card, but not unlocked yet.</param>
/// <param name="IsLearned">Whether the hero has learned them in a lesson. They aren't on the hero's card.</param>
/// <param name="IsNewlyUnlocked">Whether they have just been unlocked.</param>
public sealed record SoldierTypeCellData(
    int LevelType,
    bool IsChosen,
    bool IsInUse,
    bool IsLocked,
    bool IsLearned = false,
    bool IsNewlyUnlocked = false
) : IRowAbout
{
    object IRowAbout.About => SoldierRules.LineOf(LevelType);
}

/// <summary>A cell of the list of soldiers on a hero's page.</summary>
[Layout("SoldierTypeCell")]
public sealed class SoldierTypeCell : ScrollCellBase
{
    /// <summary>Raised when soldiers are clicked. Value: their type, as in the column SoldierLvType.</summary>
    public const int ON_SEL_SOLDIER = 1277;

    /// <summary>Raised when the player wants the hero to learn to lead other soldiers.</summary>
    public const int ON_LEARN_NEW_SOLDIER = 1278;

    [Child("Soldier")]
    CButton mBtnSoldier = null!;

    [Child("SoldierIcon")]
    CRawImage mIcon = null!;

    [Child("UsingBG")]
    SceneObject mUsing = null!;

    [Child("Chosen")]
    SceneObject mChosen = null!;

    [Child("Lock")]
    SceneObject mLock = null!;

    [Child("LearnedBG")]
    SceneObject mLearned = null!;

    [Child("effect")]
    EffectWatcher mUnlocked = null!;

    [Child("Learn")]
    CButton mBtnLearn = null!;

    public override void Init()
    {
        base.Init();
        mBtnSoldier.Clicked.Add(() =>
        {
            if (m_data is SoldierTypeCellData soldiers)
                Raise(ON_SEL_SOLDIER, soldiers.LevelType);
        });
        mBtnLearn.Clicked.Add(() => Raise(ON_LEARN_NEW_SOLDIER));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not SoldierTypeCellData soldiers)
            return;
        mBtnLearn.Owner.SetActive(soldiers.LevelType == 0);
        mIcon.Owner.SetActive(soldiers.LevelType != 0);
        mLock.SetActive(soldiers.IsLocked);
        mLearned.SetActive(soldiers.IsLearned);
        if (soldiers.IsNewlyUnlocked)
            mUnlocked.PlayOnce();
        API.UITools.SetRawImage(
            mIcon,
            ResourceDefine.SoldierTexturePath,
            Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(soldiers.LevelType) ?? ""
        );
        mUsing.SetActive(soldiers.IsInUse);
        mChosen.SetActive(soldiers.IsChosen);
    }
}
