using System.Reflection;

namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The player's settings. They are stored on this device only. Each value is kept in memory, because some are read
/// every frame, and saved when it changes.
/// </summary>
public sealed partial class SystemSettingManager
{
    static bool IsGuideRunning => API.DataService?.Running<GuideDataService>()?.HasGuide() == true;
    static MainPanelService? Hud => API.UIService?.Get<MainPanelService>();

    // ---------- loading

    const string InstallVersion = "client_install_version";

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

    // ---------- sound

    readonly SavedSwitch soundState = new("game_sound_state", defaultValue: true);
    readonly SavedSwitch musicState = new("game_music_state", defaultValue: true);
    readonly SavedVolume soundVolume = new("game_sound_volume");
    readonly SavedVolume musicVolume = new("game_music_volume");

    public bool SoundState
    {
        get => soundState;
        set
        {
            if (soundState.Set(value))
                API.Sound.SetGameSFXActive(value);
        }
    }
    public bool MusicState
    {
        get => musicState;
        set
        {
            if (musicState.Set(value))
                API.Sound.SetGameMusicActive(value);
        }
    }
    public float SoundVolume
    {
        get => soundVolume;
        set
        {
            if (soundVolume.Set(value))
                API.Sound.SetGameSFXVolume(value);
        }
    }
    public float MusicVolume
    {
        get => musicVolume;
        set
        {
            if (musicVolume.Set(value))
                API.Sound.SetGameMusicVolume(value);
        }
    }

    // ---------- graphics

    readonly SavedSwitch fullScreen = new("KeyFullScreen", defaultValue: false);
    readonly SavedNumber graphicQuality = new("game_graphic_quality", defaultValue: 2);

    /// <summary>
    /// Whether the player last chose full screen. Saved, but never read: the settings show the state of the window.
    /// </summary>
    public bool FullScreen
    {
        get => fullScreen;
        set => fullScreen.Set(value);
    }

    public const int LowestQuality = 1;
    public const int HighestQuality = 3;

    /// <summary>
    /// The graphics quality, from 1 (low) to 3 (high). Changing it also changes the settings for clouds, lighting, and
    /// the details of battles and marches. Players can change each of these settings separately afterwards.
    /// </summary>
    public int GraphicQuality
    {
        get => Math.Clamp(graphicQuality, LowestQuality, HighestQuality);
        set
        {
            if (value is < LowestQuality or > HighestQuality || !graphicQuality.Set(value))
                return;
            MainSceneFog = value > LowestQuality;
            FightSceneLighting = value > LowestQuality;
            SimpleMarchStyle = value == LowestQuality;
            BattleEffectSetting = value - LowestQuality;
            ArmyLighting = value - LowestQuality;
        }
    }

    // ---------- chat

    const int DefaultLevelLimit = 20;

    readonly SavedNumber chatLevelLimit = new("ChatLevelLimit", defaultValue: 0);
    readonly SavedSwitch chatLevelLimitOn = new("ChatLevelLimitOn", defaultValue: true);
    readonly SavedSwitch showDiscord = new("KeyShowDiscord", defaultValue: true);

    /// <summary>
    /// The lowest value that players can choose for <see cref="ChatLevelLimit"/>. In the domestic edition, the chat
    /// hides players in their first days.
    /// </summary>
    public int ChatLevelLimitLow => LaunchInfo.bInternet ? 1 : 6;

    public int ChatLevelLimitTop => Tables.Get<PrestigeLevelSerializer>()?.MaxLevel ?? DefaultLevelLimit;

    /// <summary>
    /// The level below which the chat hides a player's messages. Messages of friends and members of the own alliance
    /// are always shown.
    /// </summary>
    public int ChatLevelLimit
    {
        get => Math.Max(Math.Min(chatLevelLimit, ChatLevelLimitTop), ChatLevelLimitLow);
        set
        {
            if (value >= ChatLevelLimitLow && value <= ChatLevelLimitTop && chatLevelLimit.Set(value))
                ChatDataService.ReapplyFilters();
        }
    }

    /// <summary>
    /// Whether the chat hides messages of players below <see cref="ChatLevelLimit"/>. This is always true, whatever
    /// value was saved.
    /// </summary>
    public bool ChatLevelLimitOn
    {
        get => true;
        set => chatLevelLimitOn.Set(value);
    }

    /// <summary>Whether the player wants the button for the game's community on the main screen.</summary>
    public bool ShowDiscord
    {
        get => showDiscord;
        set
        {
            if (showDiscord.Set(value))
                Hud?.UpdateDiscordFaceBookBtn();
        }
    }
}
