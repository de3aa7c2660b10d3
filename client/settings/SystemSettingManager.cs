namespace Ordovan.GameLogic.Manager;

/// <summary>The marches that light up the fog around them.</summary>
public enum ArmyLightingEnum
{
    /// <summary>The setting is off: no march lights up the fog.</summary>
    Close,

    /// <summary>Only the player's own armies light up the fog.</summary>
    Middle,

    /// <summary>The armies of the player's alliance light up the fog, too.</summary>
    High,
}

/// <summary>
/// The player's settings. They are stored on this device only. Each value is kept in memory, because some are read
/// every frame, and saved when it changes.
/// </summary>
public sealed partial class SystemSettingManager
{
    const int NotChosen = -1;
    const int WideDeviation = 80;
    const float WideScreen = 2;
    const int DefaultLevelLimit = 20;

    static bool IsGuideRunning => API.DataService?.Running<GuideDataService>()?.HasGuide() == true;
    static MainPanelService? Hud => API.UIService?.Get<MainPanelService>();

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

    // ---------- armies

    readonly SavedSwitch showSmallArmyItem = new("KeyShowSmallArmyItem", defaultValue: false);
    readonly SavedSwitch autoRecruit = new("KeyAutoRecruitWhenLoadArmy", defaultValue: false);
    readonly SavedSwitch notCloseChoArmyPanel = new("KeyNotCloseChooseArmyPanel", defaultValue: false);
    readonly SavedSwitch batchLoadArmy = new("KeyBatchLoadArmyFormation", defaultValue: false);
    readonly SavedSwitch simpleMarchStyle = new("KeyShowMarchStyle", defaultValue: false);
    readonly SavedNumber armyLighting = new("KeyArmyLighting", (int)ArmyLightingEnum.Middle);
    readonly SavedNumber marchDeviation = new("KeyMarchDeviation", NotChosen);

    // The first two of these settings are off during the tutorial, because the tutorial needs the default windows.
    public bool ShowSmallArmyItem
    {
        get => showSmallArmyItem && !IsGuideRunning;
        set => showSmallArmyItem.Set(value);
    }
    public bool AutoRecruitWhenLoadArmy
    {
        get => autoRecruit && !IsGuideRunning;
        set => autoRecruit.Set(value);
    }
    public bool NotCloseChoArmyPanel
    {
        get => notCloseChoArmyPanel;
        set => notCloseChoArmyPanel.Set(value);
    }
    public bool BatchLoadArmy
    {
        get => batchLoadArmy;
        set => batchLoadArmy.Set(value);
    }

    /// <summary>Whether marches are shown without the rider in front of the soldiers.</summary>
    public bool SimpleMarchStyle
    {
        get => simpleMarchStyle;
        set
        {
            if (simpleMarchStyle.Set(value))
                API.SceneService.Running<WorldSceneService>()?.mWorldMarch?.RecreateFigures();
        }
    }

    /// <summary>The marches that light up the fog around them, as an <see cref="ArmyLightingEnum"/>.</summary>
    public int ArmyLighting
    {
        get => armyLighting;
        set
        {
            if (armyLighting.Set(value))
                API.DataService.Running<WorldViewService>()?.UpdateViewValue();
        }
    }

    public int MarchDeviationLow => 0;
    public int MarchDeviationLimit => 100;

    /// <summary>
    /// The distance of the army list from the side of the screen. Very wide phones get a default distance, because they
    /// may have a notch there.
    /// </summary>
    public int MarchDeviation
    {
        get
        {
            if (marchDeviation != NotChosen)
                return marchDeviation;
            return (LaunchInfo.bAndroid || LaunchInfo.bIPhone) && (float)Screen.Width / Screen.Height > WideScreen
                ? WideDeviation
                : 0;
        }
        set
        {
            if (value >= MarchDeviationLow && value <= MarchDeviationLimit)
                marchDeviation.Set(value);
            Hud?.UpdateArmyDeviation();
        }
    }

    // ---------- world and city

    readonly SavedSwitch worldSceneName = new("KeyWorldSceneName", defaultValue: true);
    readonly SavedSwitch mainSceneFog = new("KeyMainSceneFog", defaultValue: true);
    readonly SavedSwitch regionColor = new("worldmap_region_color", defaultValue: true);
    readonly SavedSwitch showHighlightAdsTile = new("KeyShowHighlightAdsTile", defaultValue: false);
    readonly SavedSwitch viewDistance = new("view_distance_message", defaultValue: false);
    readonly SavedSwitch innerViewDistance = new("view_inner_distance_message", defaultValue: false);

    /// <summary>
    /// Whether the map shows the names of places. They can only be hidden if the program was started with --console.
    /// </summary>
    public bool WorldSceneName
    {
        get => !LaunchInfo.bGM || worldSceneName;
        set
        {
            if (worldSceneName.Set(value))
                MapCity.ShowNames();
        }
    }

    /// <summary>Whether there are clouds over the map.</summary>
    public bool MainSceneFog
    {
        get => mainSceneFog;
        set => mainSceneFog.Set(value);
    }

    /// <summary>Whether the map shows borders and marks owned tiles.</summary>
    public bool RegionColor
    {
        get => regionColor;
        set
        {
            if (regionColor.Set(value))
                ShowAreaLines();
        }
    }

    /// <summary>Whether owned tiles are highlighted, with one colour for each side.</summary>
    public bool ShowHighlightAdsTile
    {
        get => showHighlightAdsTile;
        set
        {
            if (showHighlightAdsTile.Set(value))
                WorldMapManager.Instance.ShowMarksAgain();
        }
    }

    /// <summary>Whether the player sees more of the map at once.</summary>
    public bool ViewDistance
    {
        get => viewDistance;
        set => viewDistance.Set(value);
    }

    /// <summary>Returns whether the player sees more of the map at once.</summary>
    public bool GetViewDistance() => ViewDistance;

    /// <summary>Whether the player sees more of the city at once.</summary>
    public bool InnerViewDistance
    {
        get => innerViewDistance;
        set
        {
            if (!innerViewDistance.Set(value))
                return;
            MainCitySceneService.Shown?.FreshBounds();
            var changed = VarStore.CreateVarStore();
            changed.AddBool(value);
            API.Event.Send(EventDefine.CityViewDistance_Change, changed);
        }
    }

    /// <summary>
    /// Redraws the borders on the map and the marks on owned tiles, because their settings may have changed.
    /// </summary>
    static void ShowAreaLines()
    {
        Tile.RepaintLine();
        WorldMapManager.Instance.ShowMarksAgain();
    }

    // ---------- battles

    readonly SavedNumber battleEffects = new("KeyBattleEffectSetting", 1);
    readonly SavedNumber battleAlert = new("BattleAlert", 100);
    readonly SavedSwitch fightSceneLighting = new("KeyFightSceneLighting", defaultValue: true);
    readonly SavedSwitch showReportPreview = new("KeyShowReportPreview", defaultValue: true);
    readonly SavedSwitch battleOverview45 = new("KeyBattleOverview45", defaultValue: false);
    readonly SavedSwitch battleSoldiers3D = new("KeyBattleSoldiers3D", defaultValue: false);

    public int BattleEffectSettingLow => 0;
    public int BattleEffectSettingMax => 2;
    public int BattleAlertLow => 30;
    public int BattleAlertLimit => 100;

    /// <summary>
    /// The amount of effects in battles: 0 shows only the most important ones, 2 shows all. Values out of range are
    /// ignored.
    /// </summary>
    public int BattleEffectSetting
    {
        get => battleEffects;
        set
        {
            if (value >= BattleEffectSettingLow && value <= BattleEffectSettingMax)
                battleEffects.Set(value);
        }
    }

    /// <summary>The strength of the warning around the screen during an attack, in percent.</summary>
    public int BattleAlert
    {
        get => Math.Clamp(battleAlert, BattleAlertLow, BattleAlertLimit);
        set
        {
            if (value >= BattleAlertLow && value <= BattleAlertLimit)
                battleAlert.Set(value);
        }
    }

    /// <summary>Whether battlefields are shaded, with the ground in the colour of the side that holds it.</summary>
    public bool FightSceneLighting
    {
        get => fightSceneLighting;
        set => fightSceneLighting.Set(value);
    }

    /// <summary>
    /// Whether soldiers are 3D models instead of flat pictures. A change applies from the next battle on.
    /// </summary>
    public bool BattleSoldiers3D
    {
        get => battleSoldiers3D;
        set => battleSoldiers3D.Set(value);
    }

    /// <summary>Whether a card on the main screen reports the player's battles.</summary>
    public bool ShowReportPreview
    {
        get => showReportPreview;
        set => showReportPreview.Set(value);
    }

    /// <summary>
    /// Whether battles are seen from high above, with the field turned, instead of from a low angle. A change applies
    /// from the next battle on.
    /// </summary>
    public bool BattleOverview45
    {
        get => battleOverview45;
        set => battleOverview45.Set(value);
    }

    // ---------- chat

    readonly SavedNumber chatLevelLimit = new("ChatLevelLimit", 0);
    readonly SavedSwitch chatLevelLimitOn = new("ChatLevelLimitOn", defaultValue: true);
    readonly SavedSwitch showDiscord = new("KeyShowDiscord", defaultValue: true);

    /// <summary>
    /// The lowest value that players can choose for <see cref="ChatLevelLimit"/>. In the domestic edition, the chat
    /// hides players in their first days. The value isn't higher, because new players would be hidden for weeks.
    /// </summary>
    public int ChatLevelLimitLow => LaunchInfo.bInternet ? 1 : 3;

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

    public bool ShowDiscord
    {
        get => showDiscord;
        set
        {
            if (showDiscord.Set(value))
                Hud?.UpdateDiscordFaceBookBtn();
        }
    }

    // ---------- notifications, and other settings

    readonly SavedSwitch mainCityBuildQueue = new("KeyMainCityBuildQueue", defaultValue: true);
    readonly SavedSwitch officialLeiSure = new("KeyOfficialLeiSure", defaultValue: true);
    readonly SavedSwitch allianceEmail = new("KeyAllianceEmail", defaultValue: true);
    readonly SavedSwitch castleTreasure = new("KeyCastleTreasureBeAttacking", defaultValue: true);
    readonly SavedSwitch mainSubBuild = new("KeyMainSubBuildBeAttacked", defaultValue: true);
    readonly SavedSwitch villageDockFerry = new("KeyVilliageDockFerryBeAttacked", defaultValue: true);
    readonly SavedSwitch territory = new("KeyTerritoryBeAttacked", defaultValue: true);
    readonly SavedSwitch castle = new("KeyCastleBeAttacked", defaultValue: true);
    readonly SavedSwitch allianceMember = new("KeyAllianceMemberBeAttacked", defaultValue: true);
    readonly SavedSwitch noticeMessage = new("receive_notice_message", defaultValue: true);
    readonly SavedSwitch recSwitch = new("click_client_rec_switch", defaultValue: false);
    readonly SavedSwitch fullScreen = new("KeyFullScreen", defaultValue: false);
    readonly SavedNumber graphicQuality = new("game_graphic_quality", 2);

    /// <summary>Whether to report finished works in the city. Saved, but without effect yet.</summary>
    public bool MainCityBuildQueue
    {
        get => mainCityBuildQueue;
        set => mainCityBuildQueue.Set(value);
    }

    /// <summary>Whether to report officers without work. Saved, but without effect yet.</summary>
    public bool OfficialLeiSure
    {
        get => officialLeiSure;
        set => officialLeiSure.Set(value);
    }

    /// <summary>Whether to report letters to the alliance. Saved, but without effect yet.</summary>
    public bool AllianceEmail
    {
        get => allianceEmail;
        set => allianceEmail.Set(value);
    }

    /// <summary>Whether to report fights for treasures. Saved, but without effect yet.</summary>
    public bool CastleTreasureBeAttacking
    {
        get => castleTreasure;
        set => castleTreasure.Set(value);
    }

    /// <summary>Whether to report attacks on the player's cities. Saved, but without effect yet.</summary>
    public bool MainSubBuildBeAttacked
    {
        get => mainSubBuild;
        set => mainSubBuild.Set(value);
    }

    /// <summary>Whether to report attacks on villages, docks and ferries. Saved, but without effect yet.</summary>
    public bool VilliageDockFerryBeAttacked
    {
        get => villageDockFerry;
        set => villageDockFerry.Set(value);
    }

    /// <summary>Whether to report attacks on the player's land. Saved, but without effect yet.</summary>
    public bool TerritoryBeAttacked
    {
        get => territory;
        set => territory.Set(value);
    }

    /// <summary>Whether to report attacks on the player's castles. Saved, but without effect yet.</summary>
    public bool CastleBeAttacked
    {
        get => castle;
        set => castle.Set(value);
    }

    /// <summary>Whether to report attacks on members of the alliance. Saved, but without effect yet.</summary>
    public bool AllianceMemberBeAttacked
    {
        get => allianceMember;
        set => allianceMember.Set(value);
    }

    /// <summary>Not in use.</summary>
    public bool NoticeMessage
    {
        get => noticeMessage;
        set => noticeMessage.Set(value);
    }

    /// <summary>Not in use.</summary>
    public bool RecSwitch
    {
        get => recSwitch;
        set => recSwitch.Set(value);
    }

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
}
