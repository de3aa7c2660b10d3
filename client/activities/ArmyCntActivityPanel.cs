namespace Ordovan.GameLogic.UI;

/// <summary>The window with the rewards for the number of soldiers in the player's armies.</summary>
[Layout("ArmyCntActivityPanel")]
public sealed class ArmyCntActivityPanel : IPanel
{
    /// <summary>
    /// Raised when the player collects the reward of a stage, with its <see cref="ClientActivityItem"/>.
    /// </summary>
    public const int GETARMYACTIVITYAWARD = 10001;

    /// <summary>The row of the table "CapacityReward" whose reward is the hero in the picture.</summary>
    public const int HeroStage = 1013;

    [Child("UIFrame/CountDesc")]
    CText mCountDesc = null!;

    [Child("UIFrame/Close")]
    CButton mCloseBtn = null!;

    [Child("ArmyPart/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mScrollRect = null!;

    [Child("UIFrame1/CHeroPhotoImage")]
    CRawImage mHeroImage = null!;

    [Child("UIFrame1/CHeroPhotoImage")]
    CButton mHeroImageBtn = null!;

    [Child("UIFrame1/HeroName")]
    CText mHeroName = null!;

    RewardTabs? tabs;

    /// <summary>The id of the hero in the picture.</summary>
    string strHeroName = "";

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mHeroImageBtn.Clicked.Add(OnHeroPhotoImageBtnClick);
        mScrollRect.SetCellClass<ClientActivityLoopScrollItem>();
        mScrollRect.On<ClientActivityItem>(ClientActivityLoopScrollItem.Take, stage =>
            Raise(GETARMYACTIVITYAWARD, stage)
        );
        tabs = new(UIPrefab!);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mCountDesc.text = "";
        ShowHeroImg();
    }

    // "Most soldiers in your armies: {0}"
    public void ShowCount(int soldiers) => mCountDesc.text = API.Text.GetUIString("UI_ArmyCntActivity_03", soldiers);

    public void InitArmyActivityData(List<ClientActivityItem> stages) => mScrollRect.Renew(stages);

    /// <summary>Shows the hero that the player earns at <see cref="HeroStage"/>.</summary>
    void ShowHeroImg()
    {
        if (
            Tables.Get<DCapacityRewardSer>()?.GetByID(HeroStage) is not { } stage
            || RewardItems.Of(stage.RewardID).FirstOrDefault() is not { } hero
        )
            return;
        strHeroName = hero.ItemID;
        API.UITools.SetRawImage(mHeroImage, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(strHeroName));
        mHeroName.text = API.Text.GetNameString(hero.ItemNameStr);
    }

    void OnHeroPhotoImageBtnClick() => NewHeroCardInfoPanelSvr.OpenPreview(strHeroName);

    public override void OnDestroy()
    {
        tabs?.Destroy();
        base.OnDestroy();
    }
}
