using Condition = Ordovan.GameLogic.UI.PersonalBuildUPanel.ResLoopScrollItemData;
using UIType = Ordovan.GameLogic.Service.AllianceBuildUPanelSvr.UIType;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The panel for one building of the alliance: effects and conditions of its next level, and the button that starts the
/// work. <see cref="FortUpgradePanel"/> does the same from the list of the alliance's places.
/// </summary>
[Layout("AllianceBuildUPanel")]
public sealed partial class AllianceBuildUPanel()
    : BuildingWorkPanel(
        "AllianceBuildUPanel",
        PlayerNames.LongestFort(Tolerant.Int(API.Text.GetGameConfigString(PlayerNames.FortSetting)))
    )
{
    /// <summary>Raised when the player starts or cancels work on the building, with the order to send.</summary>
    public const int CLICK_UPGRADE = 1001;

    /// <summary>Raised when the player builds a new building, with the <see cref="BuildFort"/>.</summary>
    public const int CLICK_BUILDING_ALLIANCE = 1003;

    [Child("BackGround/View/Land")]
    CRawImage mLand = null!;

    UIType muiType;
    int mPosX;
    int mPosY;
    DAllianceBuildInfo? mBuildInfo;
    AllianceBuildState state = new();
    List<Condition> mList = [];

    protected override bool IsNew => muiType == UIType.NewBuild;
    protected override string KindName => mBuildInfo!.Name;
    protected override string DefaultName =>
        PlaceNames.Building(WorldMapManager.GetRegionProvinceId(WorldMapManager.GetAreaId(mPosX, mPosY)), KindName);

    /// <summary>
    /// Whether building work is in progress. It stays true until the server confirms the end, because the next price
    /// isn't known before.
    /// </summary>
    bool UpGrading => state.WorkEnd > 0;

    static DGuidBuildLevelConfSer? Levels => Tables.Get<DGuidBuildLevelConfSer>();
    DGuidBuildLevelConfInfo? mCurrentLvInfo => Levels?.GetByLevel(mBuildInfo!.Type, state.BuildLevel);
    DGuidBuildLevelConfInfo? mNextLvInfo => Levels?.GetByLevel(mBuildInfo!.Type, state.BuildLevel + 1);

    public SceneObject BuildButton => mBuildBtn.Owner;
    public SceneObject UpgradeButton => mUpgradeBtn.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mUpgradeBtn.Clicked.Add(() =>
        {
            if (UpGrading)
                Spending.Ask(
                    API.Text.GetUIString("AllianceFortInfoPanel9"), // "Stop the work? You won't get back what it cost."
                    () => state.WorkEnd,
                    () => Send(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP)
                );
            else if (mUpgradeBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(ObstacleKey));
            else
                Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        mCanLevel.SetActive(false);
        mList = [];
        if (varStore?.Get<AllianceBuildUPanelSvr.Arguments>() is { } arguments)
        {
            muiType = arguments.Type;
            (mPosX, mPosY) = arguments.Place;
            mBuildInfo = Tables.Get<DAllianceBuildSer>()?.GetByType(arguments.Kind);
        }
        AllianceBuildPanelService.ShowPicture(mBuildInfo, mIcon, mLand);
        mTitle.text = API.Text.GetUIString(mBuildInfo?.Name ?? "");
        mDesc.text = API.Text.GetUIString(mBuildInfo?.Desc ?? "");
        if (mBuildInfo is not null)
            ShowTitles(0);
        base.OnShow(varStore);
    }

    public void Refresh(AllianceBuildState newMeans)
    {
        if (mBuildInfo is null)
            return;
        state = newMeans;
        ShowTitles(state.BuildLevel);
        mDesc.text = AllianceCityTexts.GetFortDescription(mBuildInfo.Type, state.BuildLevel);
        mMaxLevel.Owner.SetActive(mNextLvInfo is null);
        mCanLevel.SetActive(mNextLvInfo is not null);
        if (mNextLvInfo is not { } next)
            return;
        mNextEffects.Fill(GetEffects(mCurrentLvInfo, next));
        var isFirst = mList.Count == 0;
        // Work in progress has already been paid for, so it has no conditions.
        mList = UpGrading ? [] : [.. GetConditions(next)];
        mConditionTitle.Owner.SetActive(mList.Count > 0);
        mConditions.Fill(mList);
        // If the list was empty before, scroll to the first missing condition, which could be out of view.
        if (isFirst)
            mConditions.GoTo(mList.FindIndex(static row => row.State == UPGRADEITEM_STATE.GET_MORE));
        ShowWork();
    }

    /// <summary>Returns the effects of the next level.</summary>
    public static List<BuildLevelUpEffect> GetEffects(DGuidBuildLevelConfInfo? current, DGuidBuildLevelConfInfo next)
    {
        List<BuildLevelUpEffect> effects =
        [
            Effect("UIFortPanel003", current?.MaxDur, next.MaxDur), // "Durability"
            new()
            {
                PropName = API.Text.GetUIString("UIBuild_Takes"),
                Next = Wording.PreciseDuration(next.LevelUpTime),
            },
        ];
        if (next.ArmyCapa > 0)
            effects.Add(Effect("UIFortPanel002", current?.ArmyCapa, next.ArmyCapa)); // "Armies"
        if (next.ArmyCapa > 0 && next.Level == FortReach.LevelFor(isForeign: true))
            effects.Add(new() { IsBuffDes = true, PropName = API.Text.GetUIString("Fort_AgainstOthers") });
        if (API.Buff.GetEffectTypeInfo(next.BuffID) is { } effect)
            effects.Add(new() { IsBuffDes = true, PropName = API.Text.GetBuffString(effect.Des) });
        if (GetWarEffect(next.CityType, next.Level) is var (textKey, nextStrength))
            effects.Add(
                new()
                {
                    PropName = API.Text.GetUIString(textKey),
                    Current = GetWarEffect(next.CityType, current?.Level ?? 0)?.Strength ?? "",
                    Next = nextStrength,
                }
            );
        // Show the reach for new buildings only. It is the same at all levels, but helps to choose the place.
        if (current is null && GetRange(next.CityType) is { } range)
            effects.Add(new() { IsBuffDes = true, PropName = API.Text.GetUIString("UI_SearchAddressTip", range) });
        effects.Add(Capacity("Fort_Room", ofReserves: false));
        if (next.ArmyCapa > 0)
            effects.Add(Capacity("Detail_MaxReserve", ofReserves: true));
        return effects;

        BuildLevelUpEffect Capacity(string name, bool ofReserves) =>
            Effect(
                name,
                FortStores.Capacity(current?.Level ?? 0, ofReserves),
                FortStores.Capacity(next.Level, ofReserves)
            );

        static BuildLevelUpEffect Effect(string name, int? currentValue, int nextValue) =>
            new()
            {
                PropName = API.Text.GetUIString(name),
                Current = Wording.FullAmount(currentValue ?? 0),
                Next = Wording.FullAmount(nextValue),
            };
    }

    /// <summary>
    /// Returns how far a fort's armies march, a catapult shoots or a beacon works, in tiles. Null for buildings without
    /// a range.
    /// </summary>
    static int? GetRange(int kind) =>
        (CityType)kind switch
        {
            CityType.CONF_CITY_TYPE_CATAPULT => FortReach.CatapultRange,
            CityType.CONF_CITY_TYPE_PRODUCT => null,
            _ => Tolerant.Int(API.Text.GetGameConfigString(FortReach.Setting(kind))),
        };

    /// <summary>
    /// Returns the text key and the strength of the effect that this building can have in a war, or null if it has
    /// none.
    /// </summary>
    static (string TextKey, string Strength)? GetWarEffect(int kind, int level)
    {
        return (CityType)kind switch
        {
            CityType.CONF_CITY_TYPE_CATAPULT when Tables.Get<DCatapultSer>()?.GetInfo(level) is { } catapult => (
                "Fort_Harm",
                Wording.FullAmount(catapult.Harm)
            ),
            CityType.CONF_CITY_TYPE_WAR_FORT => GetStrongest(
                "UIWar_Inspire",
                Tables
                    .Get<WarFortEffectSer>()
                    ?.GetData()
                    ?.Where(row => row.LimitLevel <= level)
                    .Select(static row => row.Params)
            ),
            CityType.CONF_CITY_TYPE_WAR_WARNNING => GetStrongest(
                "UIWar_Warn",
                Tables
                    .Get<WarWarnEffectSer>()
                    ?.GetData()
                    ?.Where(row => row.LimitLevel <= level)
                    .Select(static row => row.Params)
            ),
            _ => null,
        };

        static (string, string)? GetStrongest(string textKey, IEnumerable<int>? percents)
        {
            var maxPercent = percents?.DefaultIfEmpty().Max() ?? 0;
            return maxPercent > 0 ? (textKey, Wording.Percent(maxPercent)) : null;
        }
    }

    void ShowWork()
    {
        var canStart = mList.TrueForAll(static row => row.State != UPGRADEITEM_STATE.GET_MORE);
        // "Upgrade"
        mUpgradeText.text = API.Text.GetUIString(UpGrading ? "UIEstate_Stop" : "UIBuildFunc02");
        mBuildBtn.LooksDisabled = !canStart;
        mUpgradeBtn.LooksDisabled = !canStart;
        mTips.Owner.SetActive(UpGrading || !canStart);
        if (UpGrading)
            ShowRemainingTime(state.WorkEnd);
        else
        {
            Countdown.End(mTips);
            mTips.text = API.Text.GetUIString("StaticsFontColorRed2", API.Text.GetStringPlus(ObstacleKey));
        }
    }

    /// <summary>The text key of the message that a condition isn't met.</summary>
    string ObstacleKey
    {
        get
        {
            if (IsNew)
                return "UI_PersonalBuildBuild_Tip";
            return mNextLvInfo is { } next && LacksGoods(next) ? "Fort_BringGoods" : "UI_FortUpgrade_Tip";
        }
    }

    void Send(FortOrders order) => Raise(CLICK_UPGRADE, order);

    protected override void OnClickBuildHandler()
    {
        if (mBuildBtn.LooksDisabled)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(ObstacleKey));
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
