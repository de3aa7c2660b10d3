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

    public void ShowAchievementList(List<AchievementItemData> list)
    {
        var hasSameLength = mScroll.totalCount == list.Count;
        mScroll.SetObjectsToFill(list);
        if (hasSameLength)
            mScroll.RefreshCells();
        else
            mScroll.RefillCells();
    }
}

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
            if (m_data is not AchievementItemData item)
                return;
            mGet.Interactable = false;
            Raise(AchievementPanel.CLICK_ACHIEVEMENT, item.Data.nID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AchievementItemData item)
            return;
        var now = item.Data.lProgress;
        var most = item.Item.Progress;
        mDesc.text = API.Text.GetTaskString(item.Item.Desc, most);
        mProgress.text = API.Text.GetUIString("UI_Achievement_Progress", Math.Min(now, most), most);
        mBar.Value = most > 0 ? Math.Min(1, (float)now / most) : 0;
        ShowStars(item.Data);
        if (item.Won > 0)
            AnimateStar(item.Won);
        item.Won = 0;
        var awards = new List<AwardItemCellData>();
        API.CommonUI.GetAward([item.Item.AwardID.ToString()], awards);
        mAwards.SetObjectsToFill(awards);
        mAwards.RefillCells();
        SetButton(item.Data.eState);
    }

    /// <summary>
    /// Shows the stars. The first three stages fill them, and each further three give them another colour.
    /// </summary>
    void ShowStars(AchievementData data)
    {
        var sprites = API.Text.GetGameConfigString("AchievementStarSprite").Split(',');
        var tier = Math.Max(0, data.nStage - 1) / Stars;
        var slot = Math.Max(0, data.nStage - 1) % Stars;
        foreach (var (at, star) in (new CImage[] { mStar1, mStar2, mStar3 }).Index())
        {
            var reached =
                data.nStage > 0
                && (at < slot || at == slot && data.eState == AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE);
            if (reached)
                star.ChangeSprite(SpriteOf(tier));
            else
                star.ChangeSprite(tier > 0 ? SpriteOf(tier - 1) : EmptyStar);
        }

        string SpriteOf(int tier) => tier < sprites.Length ? sprites[tier] : DefaultStar;
    }

    /// <summary>Animates the star of a stage whose reward has just been collected.</summary>
    void AnimateStar(int stage)
    {
        var tier = (stage - 1) / Stars;
        var slot = (stage - 1) % Stars;
        var won = (new CImage[] { mStar1, mStar2, mStar3 })[slot].Transform.Find("Won")!.Owner;
        var colors = API.Text.GetGameConfigString("AchievementStarColor").Split(',');
        won.Transform.Find("Halo")!.Owner.Get<CImage>()!.Color = Tolerant.Color(
            tier < colors.Length ? colors[tier] : ""
        );
        won.Get<EffectWatcher>()!.PlayOnce(GlowSeconds);
    }

    void SetButton(AchievementState state)
    {
        mGet.Interactable = state == AchievementState.ACHIEVEMENT_STATE_DONE;
        mGetText.text = API.Text.GetUIString(
            state switch
            {
                AchievementState.ACHIEVEMENT_STATE_DONE => "UI_Achievement_02",
                AchievementState.ACHIEVEMENT_STATE_AWD_RECIEVE => "MailPanel22",
                _ => "UI_Achievement_05",
            }
        );
    }

    public override void Destroy()
    {
        mAwards.ClearCells(true);
        base.Destroy();
    }
}
