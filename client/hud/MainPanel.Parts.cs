namespace Ordovan.GameLogic.UI;

// The link between the parts and the service, which handles the clicks and tells the parts what other features want to
// show.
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
            CLICK_ARMY_CNT_ACTIVITY,
            CLICK_SENEVNLOGIN,
            CLICK_WELFARE,
            CLICK_ALLIANCEACTIVITY,
            CLICK_GROWTHBUTTON,
            CLICK_RUINS_BATTLE,
            CLICK_FACEBOOK,
            CLICK_BINDPHONE,
            CLICK_OTHERTASK,
            CLICK_Blue_Diamond,
            CLICK_QQ_Welfare,
            CLICK_INTRADUCTION,
            RETREAT_MARCH
        );
        ForwardEvents(
            PartType.RightBottom,
            CLICK_MAIL,
            CLICK_BAG,
            CLICK_TASK,
            CLICK_ALLIANCE,
            CLICK_CITY,
            CLICK_REPORT,
            CLICK_INNER_CITY,
            CLICK_ARMY,
            CLICK_RANK,
            CLICK_ARENA
        );
        ForwardUnusedEvents();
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

    // ---------- what the service shows in the parts

    T? GetPart<T>(PartType type)
        where T : BaseMainPart => mMainPartArray[(int)type] as T;

    LeftMidMainPart? LeftMid => GetPart<LeftMidMainPart>(PartType.LeftMid);
    LeftBottomMainPart? LeftBottom => GetPart<LeftBottomMainPart>(PartType.LeftBottom);
    RightTopMainPart? RightTop => GetPart<RightTopMainPart>(PartType.RightTop);
    RightMidMainPart? RightMid => GetPart<RightMidMainPart>(PartType.RightMid);
    RightBottomMainPart? RightBottom => GetPart<RightBottomMainPart>(PartType.RightBottom);

    /// <summary>Moves the list of armies as far from the side of the screen as the player has set.</summary>
    public void UpdateArmyDeviation() => LeftMid?.UpdateArmyDeviation();

    /// <summary>Shows the notice with the number of these armies, whose battles are new to the player.</summary>
    public void OnFightNotice(List<FightArmyItemData> armies) => LeftBottom?.SetArmyTip(armies);

    public void OnHideFightArmy() => LeftBottom?.HideFightArmyTip();

    /// <summary>Shows or hides the button for choosing a new main city after the loss of the old one.</summary>
    public void ShowChangeCity(bool bFlag) => GetPart<MidMidMainPart>(PartType.MidMid)?.ShowChangeCity(bFlag);

    public void UpdateMiniMap(int dataX, int dataY) => RightTop?.UpdateMiniMap(dataX, dataY);

    /// <summary>Draws the minimap again, even though its position hasn't changed.</summary>
    public void ForcedUpdateMiniMap() => RightTop?.ForcedUpdateMap();

    /// <summary>Draws all of the minimap again around this place.</summary>
    public void ForcedUpdateMiniMap(int posX, int posY) => RightTop?.ForcedUpdateMap(posX, posY);

    /// <summary>Lists the armies on this tile.</summary>
    public void ShowRetreatInfo(int nDatax, int nDatay) => RightMid?.ShowRetreatInfo(nDatax, nDatay);

    /// <summary>Shows this marching army in the list of armies on the right.</summary>
    public void ShowRetreatInfo(MarchInfo armyInfo) => RightMid?.ShowRetreatInfo(armyInfo);

    public void HideArmyInfo() => RightMid?.HideArmyInfo();

    /// <summary>Returns whether the event buttons, or the tip below them, cover some of this area on the screen.</summary>
    public bool EventsCover(Rect area) => RightMid?.EventsCover(area) == true;

    public void MakeRoomForNotice(bool hasNotice) => RightMid?.MakeRoomForNotice(hasNotice);

    /// <summary>Updates the list of armies on the right.</summary>
    public void RefreshRetreatInfo() => RightMid?.RefreshArmies();

    public void SetGmButtonActive(bool active) => RightMid?.SetGmButtonActive(active);

    public void SetQQButtonActive(bool active) => RightMid?.SetQQButtonActive(active);

    public void UpdateDiscordFaceBookBtn() => RightMid?.UpdateDiscordFaceBookBtn();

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
