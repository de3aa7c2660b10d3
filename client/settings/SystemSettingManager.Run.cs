namespace Ordovan.GameLogic.Manager;

/// <summary>Loading, the way back to the login, and switches that last for a run.</summary>
public sealed partial class SystemSettingManager
{
    const string InstallVersion = "client_install_version";

    // The makers' console and single windows set these; nothing saves them.
    public bool GM_CanSelect, ForceMainPanelToPhoneMode, ShowObjIndex, QuickAttack, OpenAutoSaoDang;
    public bool SuperBattleDebugMode, BattlePause;
    public bool ShowBattleEffect = true, ShowBattleFlag = true, ShowBattleUI = true, ShowBattleNameState = true;
    /// <summary>Off, it keeps the whole field in sight.</summary>
    public bool EnableBattleCamera = true;
    public int BoatType, ShowTalentLearnStyle;

    public void Init() => LoadPlayerPrefs();

    public void LoadPlayerPrefs()
    {
        foreach (var setting in (SavedSetting[])[soundState, musicState, soundVolume, musicVolume, showSmallArmyItem, autoRecruit, notCloseChoArmyPanel,
            batchLoadArmy, simpleMarchStyle, armyLighting, marchDeviation, worldSceneName, mainSceneFog, regionColor, showHighlightAdsTile,
            viewDistance, innerViewDistance, battleEffects, battleAlert, fightSceneLighting, showReportPreview, battleOverview45, battleSoldiers3D,
            chatLevelLimit, chatLevelLimitOn, showDiscord, mainCityBuildQueue, officialLeiSure, allianceEmail, castleTreasure, mainSubBuild,
            villageDockFerry, territory, castle, allianceMember, noticeMessage, recSwitch, graphicQuality]) setting.Load();
        ShowTalentLearnStyle = 0;
        ShowAreaLines();
    }

    public void SetClientVersion(string installVersion) => Helper.Sdk.Aided.SaveDataToDevice(InstallVersion, installVersion, true);

    /// <summary>Whether another version was installed since the last start.</summary>
    public bool GetClientVersion(string installVersion) => Helper.Sdk.Aided.GetDataFromDevice(InstallVersion, "0") != installVersion;

    /// <summary>The states of the servers and the notices may have changed since the player logged in.</summary>
    public void BackToLogin()
    {
        ServerStateManager.GetInstance().RequestServerState(static () => Helper.GUI?.GetPanel<LoginPanel>()?.UpdateServerState());
        ConfigUpdater.RefreshNotices(notice =>
        {
            Config.SetServerNotice(notice);
            API.UIService?.Get<BillboardPanelService>()?.FreshPanel();
        });
        API.Scene.GoBackLogin();
        ShowTalentLearnStyle = 0;
    }

    public void Destroy() { }
}
