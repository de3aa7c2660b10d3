namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service that keeps the main screen up to date, even while a large window covers it, and handles its buttons.
/// </summary>
public sealed partial class MainPanelService : BaseService
{
    const string VersionFault = "client vs server CompereMapDataVersion() cs version error!!!! server ";

    // Static, because each scene creates its own main screen, and these values must outlive it.
    static bool mblIsFirstEnterScene = true;

    /// <summary>
    /// Whether the alarm has sounded for the current attack. It sounds only once, however many enemies are on their
    /// way.
    /// </summary>
    static bool hasSoundedAlarm;

    readonly ArmyPosRecord stationedArmies = new();
    MainPanel? mPanel;
    BeAttackEffect? mBeAttackEffect;

    static MainPanelService() =>
        StaticState.OnReset(() =>
        {
            mblIsFirstEnterScene = true;
            hasSoundedAlarm = false;
        });

    /// <summary>The phone number that the account is bound to.</summary>
    public string Mobile { get; set; } = "";

    static string SceneName => API.Scene.CurSceneType.ToString();

    // ---------- start and end

    public override bool Create()
    {
        LogHelper.Log("MainPanelService.Create, \tCurSceneType: ", SceneName);
        if (API.Scene.CurSceneType == SceneType.FightScene || API.Scene.IsLeaving || !base.Create())
            return false;
        Listen(EventDefine.ArmyInfoDataView_Change, _ => ShowFights());
        Keep(stationedArmies, ShowFights);
        Listen(EventDefine.BattleAlert_Change, OnBattleAlertClrChange);
        Follow(RolePropertyManager.MAINCITYPOS, OnMainCityPosChange);
        // Handled here, not in the panel, so that the alarm also works while a large window covers the main screen.
        Follow(RolePropertyManager.ALERTFLAG, OnAlertFlag);
        Follow(RolePropertyManager.PLAYER_NOBILITY, OnNoBilityChange);
        AllianceService.AskForColours();
        if (!API.Role.IsGuest)
            Helper.Sdk.Aided.iOSGetBindMobileOrEmailStatus(OnBindStatus);
        ListenWithoutEffect();
        return true;
    }

    public override bool Start(VarStore? varStore)
    {
        LogHelper.Log("MainPanelService.Start, \tCurSceneType: ", SceneName);
        // Some windows open the main screen again when they end. If they end with the scene, it would stay open in the
        // next one.
        if (API.Scene.IsLeaving || !base.Start(varStore))
            return false;
        if (API.Scene.CurSceneType == SceneType.MainScene)
            WorldMapManager.Instance.AllowMousePan(true);
        mPanel = Helper.GUI.ShowPanelLow<MainPanel>(varStore);
        API.DataService.Running<GuideDataService>()?.Init();
        API.DataService.Running<GeneralInfoService>()?.MarkAllSeen();
        if (mPanel is null)
            return false;
        // Show all parts again: the player may have left the game while a window hid everything but the armies. After a
        // reconnect, this window can still be open.
        if (
            API.UIService.Running<ChooseArmyPanelService>() is { HidesMainScreen: true }
            || API.UIService.StateRunning<ChooseFortPanelService>()
        )
            ShowMainLeftMidPart();
        else
            ShowPart();
        AddButtons(mPanel);
        ShowInitialState();
        ReSelectMainCity();
        if (mBeAttackEffect is null)
        {
            mBeAttackEffect = new();
            mBeAttackEffect.Init();
        }
        OnAlertFlag();
        return true;
    }

    void ShowInitialState()
    {
        ShowFights();
        if (mblIsFirstEnterScene)
        {
            mblIsFirstEnterScene = false;
            Receive<MapVersions>(MapAnswers.SC_SUB_MSG_BYTE_FILE_VERSION, OnSceneHandler);
            Helper.Net.Send(MapOrders.CS_SUB_MSG_BYTE_FILE_VERSION);
        }
    }

    /// <summary>
    /// Lets the player choose another main city if they have lost theirs, but still have other cities. <see
    /// cref="CityInfoService"/> does the same at the moment of the loss, if the player is on the map or in a city.
    /// </summary>
    void ReSelectMainCity()
    {
        if (API.Role is not { Inited: true, IsMainCityExist: false, HasOtherCity: true } role)
            return;
        if (!role.IsAlreadyChooseProvince())
            return;
        ShowChangeCity(true);
        API.UIService.Open<CityPanleService>();
    }

    public override bool Stop()
    {
        LogHelper.Log("MainPanelService.Stop 1, \tCurSceneType: ", SceneName);
        if (!base.Stop())
        {
            Helper.GUI.HidePanel<MainPanel>();
            LogHelper.Log("MainPanelService.Stop A, \tCurSceneType: ", SceneName);
            return false;
        }
        WorldMapManager.Instance.AllowMousePan(false);
        mPanel?.RemoveEventListeners();
        Helper.GUI.HidePanel<MainPanel>();
        LogHelper.Log("MainPanelService.Stop 5, \tCurSceneType: ", SceneName);
        return true;
    }

    public override bool Destroy()
    {
        LogHelper.Log("MainPanelService.Destroy, \tCurSceneType: ", SceneName);
        if (!base.Destroy())
            return false;
        WorldMapManager.Instance.AllowMousePan(false);
        Helper.GUI.DestroyPanel<MainPanel>();
        mPanel = null;
        mBeAttackEffect?.Destroy();
        mBeAttackEffect = null;
        return true;
    }

    public override bool Reset()
    {
        if (Status != ServiceBaseManager.Running)
            return false;
        Stop();
        Destroy();
        Create();
        Start(null);
        return true;
    }

    // ---------- called by other features

    /// <inheritdoc cref="MainPanel.ShowChangeCity"/>
    public void ShowChangeCity(bool show) => mPanel?.ShowChangeCity(show);

    /// <summary>Hides everything except the list of armies on the left.</summary>
    public void ShowMainLeftMidPart() => mPanel?.ShowMainPartByPartType(MainPanel.PartType.LeftMid);

    /// <summary>Shows all parts again after <see cref="ShowMainLeftMidPart"/>.</summary>
    public void ShowPart() => mPanel?.ShowMainPart();

    /// <summary>Announces a new battle report, unless the player is watching a battle or reading reports.</summary>
    public void ShowLastReport(BattleReportUnit? report) => mPanel?.ResolveReport(report);

    /// <summary>Lists the march that the player has clicked on the map.</summary>
    public void OnSelectMarchInfo(MarchInfo march) => mPanel?.ShowRetreatInfo(march);

    public void HideArmyInfo() => mPanel?.HideArmyInfo();

    public void SetGmButtonActive(bool active) => mPanel?.SetGmButtonActive(active);

    public void SetQQButtonActive(bool active) => mPanel?.SetQQButtonActive(active);

    public void UpdateScreenResolution() => mPanel?.UpdateScreenResolution();

    /// <summary>
    /// Moves the list of armies to the distance from the side of the screen that the settings contain.
    /// </summary>
    public void UpdateArmyDeviation() => mPanel?.UpdateArmyDeviation();

    public void UpdateDiscordFaceBookBtn() => mPanel?.UpdateDiscordFaceBookBtn();

    public void UpdateMiniMap(int x, int y) => mPanel?.UpdateMiniMap(x, y);

    /// <summary>Draws all of the minimap again around this place.</summary>
    public void ForcedUpdateMiniMap(int x, int y) => mPanel?.ForcedUpdateMiniMap(x, y);

    /// <summary>Draws the minimap again, even though its position hasn't changed.</summary>
    public void ForcedUpdateMiniMap() => mPanel?.ForcedUpdateMiniMap();

    /// <summary>Lists the armies on the tile that the player has clicked.</summary>
    public void UpdateArmyInfo(TileInfo? tile)
    {
        if (tile is not null)
            mPanel?.ShowRetreatInfo(tile.ServerX, tile.ServerY);
    }

    /// <summary>Shows or hides the main screen. Hiding it also ends the animation of new mail.</summary>
    public void SetShowState(bool bShow)
    {
        LogHelper.Log("MainPanelService.SetShowState:", bShow);
        mPanel?.SetShowState(bShow);
        // Remove the animation of new mail, which would otherwise go on above whatever replaces the main screen.
        if (!bShow)
            Helper.GUI.DestroyPanel<GotMailPanel>();
    }

    /// <summary>Removes an army from the notice about fights, because the player has seen its fight.</summary>
    public void OnClearFightNoctice(FightArmyItemData army)
    {
        FightNotices.MarkAsSeen(army);
        ShowFights();
    }

    // ---------- not in use

    public int GetOrderInLayer() => mPanel?.Deep ?? 0;
}
