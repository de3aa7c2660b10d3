using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.UI;

// The link between the parts and the service: events go to the service, and data to the parts.
public sealed partial class MainPanel
{
    // ---------- events for the service

    void ForwardFromParts()
    {
        ForwardEvents(PartType.LeftBottom, CLICK_CHAT);
        ForwardEvents(PartType.MidTop, CLICK_LandInfo);
        ForwardEvents(
            PartType.RightTop,
            CLICK_MIP_MAP,
            CLICK_Trend,
            CLICK_ResInfo,
            CLICK_SHOP,
            CLICK_SEARCH,
            GOTO_CITY_POS
        );
        ForwardEvents(
            PartType.RightMid,
            OPEN_GM,
            CLICK_ACTIVITY,
            CLICK_LOGIN_ACTIVITY,
            CLICK_ARMY_CNT_ACTIVITY,
            CLICK_SENEVNLOGIN,
            CLICK_WELFARE,
            CLICK_ALLIANCEACTIVITY,
            CLICK_GROWTHBUTTON,
            CLICK_RUINS_BATTLE,
            CLICK_FACEBOOK,
            CLICK_BINDPHONE,
            CLICK_OTHERTASK,
            CLICK_AMERICA_TREASURE,
            CLICK_OCEANIA_TREASURE,
            CLICK_Blue_Diamond,
            CLICK_QQ_Welfare,
            CLICK_INTRADUCTION,
            RETREAT_MARCH
        );
        ForwardEvents(
            PartType.RightBottom,
            CLICK_MAIL,
            CLICK_BAG,
            CLICK_INNER_BAG,
            CLICK_TASK,
            CLICK_ALLIANCE,
            CLICK_CITY,
            CLICK_REPORT,
            CLICK_INNER_GM,
            CLICK_INNER_CITY,
            CLICK_ARMY,
            CLICK_RANK,
            CLICK_ARENA
        );
        GetPartInfo(PartType.LeftMid)!.On(SELECT_MARCH_HANDLE, OnSelectMarch);
    }

    void ForwardEvents(PartType partType, params ReadOnlySpan<int> ids)
    {
        foreach (var id in ids)
            Forward(GetPartInfo(partType)!, id);
    }

    void OnSelectMarch(VarStore data)
    {
        if (data.Get<MainLeftArmyCellData>() is not { } cell)
            return;
        Raise(SELECT_MARCH_HANDLE, cell);
        GetPart<RightMidMainPart>(PartType.RightMid)?.ShowRetreatInfoByOnClickArmy(cell);
        if (cell is ArmyPosCellData { Source.bHighlight: true })
            Raise(QUERY_FIGHT, cell);
    }

    // ---------- data for the parts

    T? GetPart<T>(PartType type)
        where T : BaseMainPart => mMainPartArray[(int)type] as T;

    LeftMidMainPart? LeftMid => GetPart<LeftMidMainPart>(PartType.LeftMid);
    LeftBottomMainPart? LeftBottom => GetPart<LeftBottomMainPart>(PartType.LeftBottom);
    MidTopMainPart? MidTop => GetPart<MidTopMainPart>(PartType.MidTop);
    RightTopMainPart? RightTop => GetPart<RightTopMainPart>(PartType.RightTop);
    RightMidMainPart? RightMid => GetPart<RightMidMainPart>(PartType.RightMid);
    RightBottomMainPart? RightBottom => GetPart<RightBottomMainPart>(PartType.RightBottom);

    public void UpdateLeftArmyGrid(ArmyInfo? army) => LeftMid?.UpdateLeftArmyGrid(army);

    public void UpdateArmyDeviation() => LeftMid?.UpdateArmyDeviation();

    public void OnShowTask(TaskMainInfo? info1, TaskMainInfo? info2) => LeftBottom?.ShowTask(info1, info2);

    public void OnFightNotice(List<FightArmyItemData> armies) => LeftBottom?.SetArmyTip(armies);

    public void OnHideFightArmy() => LeftBottom?.HideFightArmyTip();

    public void ShowTileCount() => MidTop?.ShowTileCount();

    public void SetCityCount(int count, int countMax, int ExtraCount, int ExtraMax) =>
        MidTop?.SetCityCount(count, countMax, ExtraCount, ExtraMax);

    public void ShowChangeCity(bool bFlag) => GetPart<MidMidMainPart>(PartType.MidMid)?.ShowChangeCity(bFlag);

    public void SetResourceInfo(ResourceInfo? info) => RightTop?.SetResourceInfo(info);

    public void SetCapital(CapitalData? data) => RightTop?.SetCapital(data);

    public void UpdateMiniMap(int dataX, int dataY) => RightTop?.UpdateMiniMap(dataX, dataY);

    public void ForcedUpdateMiniMap() => RightTop?.ForcedUpdateMap();

    public void ForcedUpdateMiniMap(int posX, int posY) => RightTop?.ForcedUpdateMap(posX, posY);

    public void SetMapRegionState(RegionState? info) => RightTop?.SetMapRegionState(info);

    public void SetMapRegionStates() => RightTop?.SetMapRegionStates();

    public void ShowRetreatInfo(int nDatax, int nDatay) => RightMid?.ShowRetreatInfo(nDatax, nDatay);

    public void ShowRetreatInfo(MarchInfo armyInfo) => RightMid?.ShowRetreatInfo(armyInfo);

    public void UpdateMarch(MarchInfo march, bool ended) => RightMid?.UpdateMarch(march, ended);

    public void HideArmyInfo() => RightMid?.HideArmyInfo();

    public void MakeRoomForNotice(bool hasNotice) => RightMid?.MakeRoomForNotice(hasNotice);

    public void HideArmiesAtHome() => RightMid?.HideArmiesAtHome();

    public void SetGmButtonActive(bool active) => RightMid?.SetGmButtonActive(active);

    public void SetQQButtonActive(bool active) => RightMid?.SetQQButtonActive(active);

    public void UpdateDiscordFaceBookBtn() => RightMid?.UpdateDiscordFaceBookBtn();

    public void UpdateRereatHandler(ArmyInfo? army)
    {
        RightMid?.UpdateRereatHandler(army);
        UpdateLeftArmyGrid(army);
    }

    public void OnGuildAttacted(int guildAttacted) => RightBottom?.OnGuildAttacted(guildAttacted);

    /// <summary>
    /// Shows a note about a new battle report, unless the player is reading reports or watching a battle.
    /// </summary>
    public void ResolveReport(BattleReportUnit? unitData)
    {
        if (
            unitData is not null
            && !API.UIService.StateRunning<BattleReportPanelService>()
            && API.Scene.CurSceneType != SceneType.FightScene
        )
            RightBottom?.ShowReportTip(unitData);
    }
}
