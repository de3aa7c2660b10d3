namespace Ordovan.GameLogic.UI;

/// <summary>The rewards for the stages of the hero challenge, with a picture of the hero in one of them.</summary>
[Layout("HeroChallengeRewardPanel")]
public sealed class HeroChallengeRewardPanel : IPanel
{
    /// <summary>The stage of the hero challenge whose reward is the hero in the picture.</summary>
    public const int StageWithHero = 200;

    const int RowsPerPage = 7;

    [Child("UIFrame/NowDesc")]
    CText mNowDesc = null!;

    [Child("UIFrame/Close")]
    CButton mClose = null!;

    [Child("RewardPart/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("UIFrame1/CHeroPhotoImage")]
    CRawImage mHeroPhoto = null!;

    [Child("UIFrame1/CHeroPhotoImage")]
    CButton mHeroButton = null!;

    [Child("UIFrame1/CHeroPhotoImage2")]
    CRawImage mHeroShadow = null!;

    [Child("UIFrame1/HeroName")]
    CText mHeroName = null!;

    RewardTabs? tabs;
    string mChallengeHeroID = "";

    /// <summary>The index of the first reward on the page that the list has jumped to, or -1.</summary>
    int currentPage;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mHeroButton.Clicked.Add(OnClickHero);
        mScroll.SetCellClass<GernalRewardItemCell>();
        Forward(mScroll, GernalRewardItemCell.GETREWARD);
        tabs = new(UIPrefab!);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        SetLevel(API.Role.GernalChallengLevel);
        ShowHeroImg();
        currentPage = -1;
    }

    // "Stages won: {0}"
    public void SetLevel(int level) => mNowDesc.text = API.Text.GetUIString("UI_HeroChallenge_05", level);

    /// <summary>
    /// Fills the list. It opens at the page with the first uncollected reward, and moves on once all of a page are
    /// collected.
    /// </summary>
    public void SetReward(List<GernalRewardItemData> rewards)
    {
        var firstUncollected = rewards.FindIndex(reward =>
            reward.State != GernaerRewardStatus.GENERAL_REWARD_STATUS_DONE
        );
        var page = Math.Max(0, firstUncollected) / RowsPerPage * RowsPerPage;
        mScroll.SetObjectsToFill(rewards);
        if (page == currentPage)
            mScroll.RefreshCells();
        else
            mScroll.GoTo(page);
        currentPage = rewards.Count == 0 ? -1 : page;
    }

    void ShowHeroImg()
    {
        if (Tables.Get<DGeneralRewardSer>()?.GetByRoundLimit(StageWithHero) is not { } row)
            return;
        if (RewardItems.Of(row.RewardID.ToString()).FirstOrDefault() is not { } hero)
            return;
        mChallengeHeroID = hero.ItemID;
        var picture = API.UITools.Get2048HeroPath(hero.ItemID);
        API.UITools.SetRawImage(mHeroPhoto, ResourceDefine.Hero2048PhotoPath, picture);
        API.UITools.SetRawImage(mHeroShadow, ResourceDefine.Hero2048PhotoPath, picture);
        mHeroName.text = API.Text.GetNameString(hero.ItemNameStr);
    }

    void OnClickHero() => NewHeroCardInfoPanelSvr.OpenPreview(mChallengeHeroID);

    public override void OnDestroy()
    {
        tabs?.Destroy();
        base.OnDestroy();
    }
}

/// <summary>The cell of a reward with the button that collects it.</summary>
[Layout("GernalRewardItemCell")]
public sealed class GernalRewardItemCell : ScrollCellBase
{
    /// <summary>Raised with the stage and the reward's id when the player collects a reward.</summary>
    public const int GETREWARD = 20001;

    [Child("txtName")]
    CText mName = null!;

    [Child("btnGetReward")]
    CButton mGetBtn = null!;

    [Child("btnGetReward/ResNum")]
    CText mGetBtnText = null!;

    [Child("PropItem")]
    SceneObject mPropItem = null!;

    public override void Init()
    {
        base.Init();
        mGetBtn.Clicked.Add(() =>
        {
            if (m_data is GernalRewardItemData reward)
                Raise(GETREWARD, reward.Level, reward.AwardID);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not GernalRewardItemData reward)
            return;
        API.CommonUI.DynamicLoadPropItem(mPropItem, reward, click: null);
        var canCollect = reward.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_CAN_GET;
        var isCollected = reward.State == GernaerRewardStatus.GENERAL_REWARD_STATUS_DONE;
        mName.text = API.Text.GetUIString("UI_HeroChallenge_03", reward.Level); // "Stage {0}"
        // "Collected" / "Collect"
        mGetBtnText.text = API.Text.GetUIString(isCollected ? "UI_Activity_03" : "UI_Activity_02");
        mGetBtn.Owner.SetActive(canCollect || isCollected);
        mGetBtn.Interactable = canCollect;
    }
}
