namespace Ordovan.GameLogic.UI;

/// <summary>The window for one stage of a challenge: the enemy army, the reward and the tries left today.</summary>
[Layout("ChallengePanel")]
public sealed class ChallengePanel : IPanel
{
    /// <summary>Raised when the player starts the challenge.</summary>
    public const int Attack = 10001;

    /// <summary>Raised when the player skips the challenge.</summary>
    public const int ClickSkip = 10004;

    /// <summary>Raised when the player opens the rewards for challenges.</summary>
    public const int ClickReward = 10005;

    /// <summary>Raised when the player opens the ranking.</summary>
    public const int ClickRank = 10006;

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

    [Child("BtnCountRwd")]
    CButton mStageRewards = null!;

    [Child("BtnCountRwd/Effect")]
    SceneObject mRewardWaits = null!;

    [Child("BtnCountItem")]
    SceneObject mCountItem = null!;

    [Child("BtnRank")]
    CButton mRank = null!;

    [Child("Troggle")]
    CToggle mSkipReplays = null!;

    string tips = "";
    NextStageReward? mNextStageReward;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mTips.Clicked.Add(() => API.CommonUI.ShowMsgBox(API.Text.GetUIString(tips)));
        foreach (
            var (button, eventId) in new (CButton, int)[]
            {
                (mAttack, Attack),
                (mSkip, ClickSkip),
                (mStageRewards, ClickReward),
                (mRank, ClickRank),
            }
        )
            button.Clicked.Add(() => Raise(eventId));
        mRewards.SetCellClass<ChallengeAwardItem>();
        mSkipReplays.Set(ChallengeDataService.SkipsFights);
        mSkipReplays.onValueChanged.Add(static toggle => ChallengeDataService.SkipsFights = toggle.isOn);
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

    public void Fill(ChallengeStage stage)
    {
        // Not in use: players see the hero challenge in NewGeneralChallengePanel.
        var isHeroChallenge = stage.Terms.ChallengeType == ChallengeType.CHALLENGE_GENERAL;
        tips = stage.Terms.Tips;
        mTitle.text = API.Text.GetUIString(stage.Terms.UIChallengeName);
        mProcess.text = API.Text.GetUIString("UIchallenge005", stage.Stage); // "Stage {0}"
        mMessage.text = API.Text.GetUIString(stage.Message);
        mTries.text = isHeroChallenge
            ? ""
            : API.Text.GetUIString("UIChallenge004", stage.Tries, stage.Terms.DailyCount); // "Tries {0} / {1}"
        mFormation.text = API.Text.GetUIString(stage.Army.Formation?.Name ?? "");
        mSoldiers.text = Wording.FullAmount(stage.Army.Soldiers);
        ShowAttack(mAttack, mAttackText, stage.Obstacle);
        mSkip.Owner.SetActive(!isHeroChallenge);
        mSkip.LooksDisabled = stage is not { Tries: > 0, Stage: > 1 };
        mStageRewards.Owner.SetActive(isHeroChallenge);
        mRewardWaits.SetActive(API.Role.GeneralRewardStatus);
        mRank.Owner.SetActive(isHeroChallenge);
        if (isHeroChallenge)
            mNextStageReward ??= new(mCountItem);
        mSkipReplays.Owner.SetActive(isHeroChallenge && stage.Stage >= ChallengeDataService.SkipLevel);
        var rewards = new List<AwardItemCellData>();
        API.CommonUI.GetAward([stage.Reward], rewards);
        mRewards.Fill(rewards);
        if (stage.Army.Heroes is not [var hero, ..])
            return;
        ShowField(mField, stage.Ground);
        ShowLeader(hero, mHero, mStars, mHeroName);
    }

    /// <summary>Shows the battlefield of the challenge.</summary>
    /// <param name="ground">The terrain number from the challenge's configuration.</param>
    internal static void ShowField(CRawImage picture, int? ground) =>
        API.UITools.SetRawImage(
            picture,
            ResourceDefine.BattleTexture,
            Tables.Get<DBattleTerrainTypeSer>()?.FieldOf(ground ?? 0)?.Background ?? "",
            "default"
        );

    internal static void ShowLeader(General hero, CRawImage picture, SceneObject stars, CText name)
    {
        API.UITools.SetRawImage(
            picture,
            ResourceDefine.Hero2048PhotoPath,
            API.UITools.Get2048HeroPath(hero.strID),
            "default"
        );
        HeroManager.Instance.SetHereStar(stars.Transform, hero.nColor, hero.nStage, Card_Type.HeroCard);
        name.text = Wording.Level(HeroManager.GetName(hero.strID), hero.nLevel);
    }

    public override void OnDestroy()
    {
        mNextStageReward?.OnDestroy();
        base.OnDestroy();
    }
}
