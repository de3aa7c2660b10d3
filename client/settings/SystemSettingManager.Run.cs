using System.Reflection;

namespace Ordovan.GameLogic.Manager;

// Loading the settings, and switches that aren't saved.
public sealed partial class SystemSettingManager
{
    const string InstallVersion = "client_install_version";

    // The developers' console and some windows change these settings. They aren't saved.
    public bool GM_CanSelect;
    public bool ForceMainPanelToPhoneMode;
    public bool ShowObjIndex;

    /// <summary>Whether armies set out without a confirmation. Transports and training still need one.</summary>
    public bool QuickAttack;

    /// <summary>Whether all kinds of sweeps are available, whatever the game's configuration says.</summary>
    public bool OpenAutoSaoDang;

    /// <summary>Whether a battle stays on the screen after its end, so that developers can examine it.</summary>
    public bool SuperBattleDebugMode;
    public bool BattlePause;
    public bool ShowBattleEffect = true;
    public bool ShowBattleFlag = true;
    public bool ShowBattleUI = true;
    public bool ShowBattleNameState = true;

    /// <summary>Whether the camera follows the battle. Otherwise it shows the whole field.</summary>
    public bool EnableBattleCamera = true;

    /// <summary>The look of the player's ships, used if the server hasn't sent any.</summary>
    public int BoatType;

    /// <summary>The index of the tab that is selected in the window for learning talents from books.</summary>
    public int ShowTalentLearnStyle;

    public void Init() => LoadPlayerPrefs();

    /// <summary>Loads all settings from the device: the fields whose type is a <see cref="SavedSetting"/>.</summary>
    public void LoadPlayerPrefs()
    {
        foreach (var field in typeof(SystemSettingManager).GetFields(BindingFlags.NonPublic | BindingFlags.Instance))
            if (field.GetValue(this) is SavedSetting setting)
                setting.Load();
        ShowTalentLearnStyle = 0;
        ShowAreaLines();
    }

    /// <summary>Saves the version of the installed program on the device.</summary>
    public void SetClientVersion(string installVersion) =>
        Helper.Sdk.Aided.SaveDataToDevice(InstallVersion, installVersion, isUpdate: true);

    /// <summary>Returns whether a different version has been installed since the last start.</summary>
    public bool GetClientVersion(string installVersion) =>
        Helper.Sdk.Aided.GetDataFromDevice(InstallVersion, "0") != installVersion;

    /// <summary>Returns the player to the login.</summary>
    public void BackToLogin() => LoginSceneService.Return();

    public void Destroy() { }
}
