/*
 * Displays the formation challenge from two inputs: the progress of the day and the next army. The
 * service calls Fill on every refresh, and the window keeps no data of its own. The attack button
 * only raises Attack, and the service decides what follows. Reward texts and slots are filled by
 * static methods of NewFormationChallengePanel, so both windows show the same for the same data.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The details of the formation challenge: the next army, the reward for beating it, and the reward for beating all of
/// them.
/// </summary>
[Layout("NewChallengePanel")]
public sealed class NewChallengePanel : IPanel
{
    /// <summary>Raised when the player attacks the shown camp.</summary>
    public const int Attack = 10001;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("btnClose")]
    CButton mClose = null!;

    [Child("TopInfo/Process")]
    CText mLevel = null!;

    [Child("TopInfo/FormationName/FormationName")]
    CText mFormation = null!;

    [Child("TopInfo/ArmyCount")]
    CText mArmies = null!;

    [Child("TopInfo/SoldierCount/Value")]
    CText mSoldiers = null!;

    [Child("TopInfo/Head/HeadBg/HeroHead")]
    CRawImage mHero = null!;

    [Child("TopInfo/Head/stars")]
    SceneObject mStars = null!;

    [Child("TopInfo/HeroName/Name")]
    CText mHeroName = null!;

    [Child("Frame/UpArea")]
    CRawImage mField = null!;

    [Child("imgRewardBg/CText")]
    CText mRewardTip = null!;

    [Child("ChallengeCount/CText")]
    CText mTries = null!;

    [Child("LoopHorizontalScrollRect")]
    LoopHorizontalScrollRect mRewards = null!;

    /// <summary>
    /// ShowClearance hides the slots for which the reward has no item.
    /// </summary>
    [Child("BtnCountRwd/PropItem{0}", From = 1, To = 3)]
    PropItemBase[] mClearance = null!;

    [Child("Buttons/Attack")]
    CButton mAttack = null!;

    [Child("Buttons/Attack/Text")]
    CText mAttackText = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mAttack.Clicked.Add(() => Raise(Attack));
        mRewards.SetCellClass<ChallAwardItem>();
    }

    public void Fill(NewFormationChallengeData today, NpcArmy? army)
    {
        // The number of the army type completes the text key: type 2 reads
        // "UI_NewFormationArmyType2".
        mLevel.text = Wording.Level(API.Text.GetUIString("UI_NewFormationArmyType" + today.ArmyType), today.Difficult);
        // ArmyCount is the number of armies still to beat. With 10 in total and 7 left,
        // ShowNextReward works out 3 beaten.
        mArmies.text = API.Text.GetUIString("UI_TroopsOfEnemy", today.ArmyCount, today.TotalArmyCount);
        mTries.text = API.Text.GetUIString(
            "UIChallenge004", // "Tries {0} / {1}"
            today.TriesLeft,
            today.TotalChallengeCount
        );
        ChallengePanel.ShowAttack(mAttack, mAttackText, ChallengeDataService.GetObstacle(today));
        ShowRewards(today);
        // Without an army or a hero, the method ends here: progress, tries and rewards are already
        // up to date, while the soldiers, formation, field and leader keep what they showed
        // before.
        if (army?.Heroes is not [var hero, ..])
            return;
        mSoldiers.text = Wording.FullAmount(army.Soldiers);
        mFormation.text = API.Text.GetUIString(army.Formation?.Name ?? "");
        // If the table or the row for this difficulty is missing, ShowField gets null as the
        // terrain.
        ChallengePanel.ShowField(
            mField,
            Tables.Get<DFormationChallengeNewSer>()?.GetByDifficultID(today.Difficult)?.Terrian
        );
        ChallengePanel.ShowLeader(hero, mHero, mStars, mHeroName);
    }

    void ShowRewards(NewFormationChallengeData today)
    {
        // ShowNextReward also writes the tip. It returns at most one reward, and an empty list
        // when no army is left, which leaves the row without cells.
        mRewards.Fill(RewardItems.CellsOf(NewFormationChallengePanel.ShowNextReward(today, mRewardTip)));
        NewFormationChallengePanel.ShowClearance(today, mClearance);
    }
}
