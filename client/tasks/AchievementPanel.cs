/*
 * Draws the achievements as a scrolling list and reports clicks on their reward buttons. The panel
 * neither sorts nor requests anything: AchievementPanelService passes a finished list to
 * ShowAchievementList and listens for CLICK_ACHIEVEMENT. The list hands each item to a cell
 * through SetData, which sets the texts, bar, stars, awards and button. A click travels the other
 * way, from the cell through the scroll list to the panel's listeners.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with the list of achievements.</summary>
[Layout("AchievementPanel")]
public sealed class AchievementPanel : IPanel
{
    /// <summary>Raised when the player collects the reward of an achievement. Value: its id.</summary>
    public const int CLICK_ACHIEVEMENT = 1001;

    [Child("Frame/Close")]
    CButton mClose = null!;

    [Child("Frame/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<AchievementLoopScrollItem>();
        Forward(mScroll, CLICK_ACHIEVEMENT);
    }

    public void ShowAchievementList(List<AchievementItemData> list) => mScroll.Renew(list);
}

/// <summary>An achievement in the list.</summary>
[Layout("AchievementLoopScrollItem")]
public sealed class AchievementLoopScrollItem : ScrollCellBase
{
    const int Stars = 3;
    const float GlowSeconds = 1.2f;
    const string EmptyStar = "UI_CardInfo_EmptyStar";
    const string DefaultStar = "UI_Achievement_Star";

    [Child("Desc")]
    CText mDesc = null!;

    [Child("Stars/imgStarBg1")]
    CImage mStar1 = null!;

    [Child("Stars/imgStarBg2")]
    CImage mStar2 = null!;

    [Child("Stars/imgStarBg3")]
    CImage mStar3 = null!;

    [Child("Bar")]
    Slider mBar = null!;

    [Child("Bar/SliderText")]
    CText mProgress = null!;

    [Child("Awards")]
    LoopHorizontalScrollRect mAwards = null!;

    [Child("Get")]
    CButton mGet = null!;

    [Child("Get/Text")]
    CText mGetText = null!;

    public override void Init()
    {
        base.Init();
        mAwards.SetCellClass<TaskAwardItem>();
        mGet.Clicked.Add(() =>
        {
            // The handler is added once in Init, so it reads the item that the cell shows at the
            // moment of the click.
            if (m_data is not AchievementItemData item)
                return;
            // Disabled before the event is raised, so that a second click can't request the same
            // reward. SetButton sets it again from the state when the cell next gets data.
            mGet.Interactable = false;
            Raise(AchievementPanel.CLICK_ACHIEVEMENT, item.Data.nID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AchievementItemData item)
            return;
        var progress = item.Data.lProgress;
        var requiredProgress = item.Item.Progress;
        mDesc.text = API.Text.GetTaskString(item.Item.Desc, requiredProgress);
        mProgress.text = API.Text.GetUIString(
            "UI_Achievement_Progress",
            Math.Min(progress, requiredProgress),
            requiredProgress
        );
        // A requirement of 0 would divide by zero, so the bar stays empty. Progress beyond the
        // requirement is capped: 15 of 10 fills the bar.
        mBar.Value = requiredProgress > 0 ? Math.Min(1, (float)progress / requiredProgress) : 0;
        ShowStars(item.Data);
        if (item.CollectedStage > 0)
            AnimateStar(item.CollectedStage);
        // The item outlives this call, so the stage is cleared to keep the animation from playing
        // again when the item is next shown.
        item.CollectedStage = 0;
        mAwards.Fill(RewardItems.CellsOf(item.Item.AwardID.ToString()));
        SetButton(item.Data.eState);
    }

    /// <summary>
    /// Shows the stars. The first three stages fill them, and each further three give them another colour.
    /// </summary>
    void ShowStars(AchievementData data)
    {
        var sprites = API.Text.GetGameConfigString("AchievementStarSprite").Split(',');
        // Stage 5 gives index 4, so colour 1 with one filled star: the first star has colour 1,
        // the other two still have colour 0. Stage 0 counts as stage 1.
        var stageIndex = Math.Max(0, data.nStage - 1);
        var colour = stageIndex / Stars;
        // Collecting a reward starts the next stage. Only the last stage stays in the state "reward collected".
        var filledStars = stageIndex % Stars;
        // At a collected last stage 3, the index alone would fill two stars; this adds the third.
        if (data.eState == AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE && data.nStage > 0)
            filledStars++;
        CImage[] stars = [mStar1, mStar2, mStar3];
        for (var index = 0; index < stars.Length; index++)
        {
            if (index < filledStars)
                stars[index].ChangeSprite(SpriteOf(colour));
            else
                stars[index].ChangeSprite(colour > 0 ? SpriteOf(colour - 1) : EmptyStar);
        }

        string SpriteOf(int colour) => colour < sprites.Length ? sprites[colour] : DefaultStar;
    }

    /// <summary>Animates the star of a stage whose reward has just been collected.</summary>
    void AnimateStar(int stage)
    {
        CImage[] stars = [mStar1, mStar2, mStar3];
        // Uses the same arithmetic as ShowStars, so the effect plays on the star that the stage
        // filled: stage 4 is the first star in colour 1. The stage must be at least 1, which
        // SetData checks.
        var star = stars[(stage - 1) % Stars];
        var colour = (stage - 1) / Stars;
        var colours = API.Text.GetGameConfigString("AchievementStarColor").Split(',');
        // Every star in the layout needs a child "Won" with an EffectWatcher, and inside it a
        // "Halo" with an image.
        var effect = star.Transform.Find("Won")!.Owner;
        var halo = effect.Transform.Find("Halo")!.Owner.Get<CImage>()!;
        halo.Color = Tolerant.Color(colour < colours.Length ? colours[colour] : "");
        effect.Get<EffectWatcher>()!.PlayOnce(GlowSeconds);
    }

    void SetButton(AchievementState state)
    {
        mGet.Interactable = state == AchievementState.ACHIEVEMENT_STATE_DONE;
        mGetText.text = API.Text.GetUIString(
            state switch
            {
                AchievementState.ACHIEVEMENT_STATE_DONE => "UI_Achievement_02", // "Collect"
                AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE => "MailPanel22", // "Taken"
                _ => "UI_Achievement_05", // "Not done yet"
            }
        );
    }

    public override void Destroy()
    {
        // The nested award list is emptied before the base class destroys the cell around it.
        mAwards.ClearCells(true);
        base.Destroy();
    }
}
