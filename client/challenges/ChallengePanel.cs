namespace Ordovan.GameLogic.UI;

/// <summary>The window for one stage of a challenge: the enemy army, the reward and the tries left today.</summary>
[Layout("ChallengePanel")]
public sealed partial class ChallengePanel : IPanel
{
    /// <summary>Raised when the player starts the challenge.</summary>
    public const int Attack = 10001;

    /// <summary>Raised when the player skips the challenge.</summary>
    public const int ClickSkip = 10004;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("btnClose")]
    CButton mClose = null!;

    [Child("Tile")]
    CText mTitle = null!;

    [Child("Tips")]
    CButton mTips = null!;

    [Child("Tips2")]
    CText mMessage = null!;

    [Child("TopInfo/Process")]
    CText mProcess = null!;

    [Child("TopInfo/FormationName/FormationName")]
    CText mFormation = null!;

    [Child("TopInfo/ArmyCount/ArmyCount")]
    CText mSoldiers = null!;

    [Child("TopInfo/Head/HeadBg/HeroHead")]
    CRawImage mHero = null!;

    [Child("TopInfo/Head/stars")]
    SceneObject mStars = null!;

    [Child("TopInfo/HeroName/Name")]
    CText mHeroName = null!;

    [Child("Frame/UpArea")]
    CRawImage mField = null!;

    [Child("ChallengeCount")]
    CText mTries = null!;

    [Child("LoopHorizontalScrollRect")]
    LoopHorizontalScrollRect mRewards = null!;

    [Child("Buttons/Attack")]
    CButton mAttack = null!;

    [Child("Buttons/Attack/Text")]
    CText mAttackText = null!;

    [Child("Buttons/Skip")]
    CButton mSkip = null!;

    string tips = "";

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mTips.Clicked.Add(() => API.CommonUI.ShowMsgBox(API.Text.GetUIString(tips)));
        mAttack.Clicked.Add(() => Raise(Attack));
        mSkip.Clicked.Add(() => Raise(ClickSkip));
        mRewards.SetCellClass<ChallengeAwardItem>();
    }

    /// <summary>
    /// Greys out the attack button if there is an obstacle. If an army is already out, the button's text says so. Any
    /// other reason is shown when the player clicks the button.
    /// </summary>
    public static void ShowAttack(CButton button, CText text, string? obstacle)
    {
        const string armyIsAway = ChallengeDataService.ArmyIsAway;
        button.LooksDisabled = obstacle is not null;
        text.text = API.Text.GetUIString(obstacle == armyIsAway ? armyIsAway : "MainPanel_MarchStateFight");
    }

    /// <param name="tries">How many more times the player can fight today.</param>
    /// <param name="obstacle">The text key of the reason why no army can fight now, or null.</param>
    public void Fill(DChallengeConfInfo terms, ChallengeStage stage, int tries, string? obstacle)
    {
        tips = terms.Tips;
        mTitle.text = API.Text.GetUIString(terms.UIChallengeName);
        mProcess.text = API.Text.GetUIString("UIchallenge005", stage.Stage); // "Stage {0}"
        mMessage.text = API.Text.GetUIString(stage.Message);
        mTries.text = API.Text.GetUIString("UIChallenge004", tries, terms.DailyCount); // "Tries {0} / {1}"
        mFormation.text = API.Text.GetUIString(stage.Army.Formation?.Name ?? "");
        mSoldiers.text = Wording.FullAmount(stage.Army.Soldiers);
        ShowAttack(mAttack, mAttackText, obstacle);
        mSkip.LooksDisabled = tries == 0 || stage.IsFirst;
        if (terms.ChallengeType == ChallengeType.CHALLENGE_GENERAL)
            ShowHeroChallenge(stage);
        mRewards.Fill(RewardItems.CellsOf(stage.Reward));
        if (stage.Army.Heroes is not [var hero, ..])
            return;
        ShowField(mField, stage.Ground);
        ShowLeader(hero, mHero, mStars, mHeroName);
    }

    /// <summary>Not in use: players see the hero challenge in <see cref="NewGeneralChallengePanel"/>.</summary>
    partial void ShowHeroChallenge(ChallengeStage stage);

    /// <summary>Shows the battlefield of the challenge.</summary>
    /// <param name="ground">The terrain number from the challenge's configuration.</param>
    internal static void ShowField(CRawImage picture, int? ground) =>
        API.UITools.SetRawImage(
            picture,
            ResourceDefine.BattleTexture,
            Tables.Get<DBattleTerrainTypeSer>()?.FieldOf(ground ?? 0)?.Background ?? ""
        );

    internal static void ShowLeader(General hero, CRawImage picture, SceneObject stars, CText name)
    {
        API.UITools.SetRawImage(picture, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero.strID));
        HeroManager.Instance.SetHereStar(stars.Transform, hero.nColor, hero.nStage, Card_Type.HeroCard);
        name.text = Wording.Level(HeroManager.GetName(hero.strID), hero.nLevel);
    }
}
