namespace Ordovan.GameLogic.UI;

/// <summary>
/// The panel for one building of the alliance: effects and conditions of its next level, and the button that starts the
/// work.
/// </summary>
[Layout("AllianceBuildUPanel")]
public sealed partial class AllianceBuildUPanel()
    : BuildingWorkPanel(PlayerNames.LongestFort(API.Text.GetGameConfigInt(PlayerNames.FortSetting))),
        IFollowsPurse
{
    /// <summary>Raised when the player starts or cancels work on the building, with the order to send.</summary>
    public const int CLICK_UPGRADE = 1001;

    /// <summary>Raised when the player builds a new building, with the <see cref="BuildFort"/>.</summary>
    public const int CLICK_BUILDING_ALLIANCE = 1003;

    [Child("BackGround/View/Land")]
    CRawImage mLand = null!;

    bool isNew;
    int mPosX;
    int mPosY;
    DAllianceBuildInfo? mBuildInfo;

    /// <summary>The state of the building and the alliance, or null before the server has sent it.</summary>
    FortWork? work;

    /// <summary>The text that says why work can't start, or null if it can.</summary>
    string? obstacle;

    protected override bool IsNew => isNew;
    protected override string KindName => mBuildInfo!.Name;
    protected override string DefaultName => PlaceNames.Building(WorldMapManager.ProvinceAt(mPosX, mPosY), KindName);
    protected override long WorkEnd => work?.Fort.WorkEnd ?? 0;

    public SceneObject BuildButton => mBuildBtn.Owner;
    public SceneObject UpgradeButton => mUpgradeBtn.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mUpgradeBtn.Clicked.Add(() =>
            FortWork.StartOrStop(
                () => WorkEnd,
                obstacle,
                start: () => Raise(CLICK_UPGRADE, FortOrders.CS_SUB_MSG_FORT_LEVEL_UP),
                stop: () => Raise(CLICK_UPGRADE, FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP)
            )
        );
    }

    public override void OnShow(VarStore? varStore)
    {
        mCanLevel.SetActive(false);
        work = null;
        if (varStore?.Get<AllianceBuildUPanelSvr.Arguments>() is { } arguments)
        {
            isNew = arguments.IsNew;
            (mPosX, mPosY) = arguments.Place;
            mBuildInfo = Tables.Get<DAllianceBuildSer>()?.GetByType((int)arguments.Kind);
        }
        FortPicture.Show(mBuildInfo, mIcon, mLand);
        mTitle.text = API.Text.GetUIString(mBuildInfo?.Name ?? "");
        mDesc.text = API.Text.GetUIString(mBuildInfo?.Desc ?? "");
        if (mBuildInfo is not null)
            ShowTitles(level: 0);
        base.OnShow(varStore);
    }

    public void Show(FortWork newWork)
    {
        var isFirst = work is null;
        work = newWork;
        Refresh();
        // The first missing condition could be out of view.
        if (isFirst)
            mConditions.GoTo(mList.FindIndex(static condition => !condition.IsMet));
    }

    public void Refresh()
    {
        if (mBuildInfo is null || work is null)
            return;
        ShowTitles(work.Fort.Level);
        mDesc.text = AllianceCityTexts.GetFortDescription(mBuildInfo.Type, work.Fort.Level);
        mMaxLevel.Owner.SetActive(work.NextLevel is null);
        mCanLevel.SetActive(work.NextLevel is not null);
        if (work.NextLevel is not { } next)
            return;
        mNextEffects.Fill(FortEffects.List(work.CurrentLevel, next));
        ShowCondScroll(FortConditions.List(work));
        obstacle = FortConditions.FindObstacle(mList) ?? MissingText;
        ShowWork(obstacle);
    }

    protected override void OnClickBuildHandler()
    {
        if (obstacle is not null)
            API.CommonUI.ShowSystemText(obstacle);
        else if (mBuildInfo is not null)
            AskForName();
    }

    protected override void Build(string name) =>
        Raise(
            CLICK_BUILDING_ALLIANCE,
            new BuildFort
            {
                Name = name,
                Kind = (CityType)mBuildInfo!.Type,
                X = mPosX,
                Y = mPosY,
            }
        );
}
