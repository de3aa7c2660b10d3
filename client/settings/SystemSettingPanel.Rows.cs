/*
 * Describes rows of the settings window as data and links them to the controls of the layout.
 * Three tables hold a path and delegates for each switch, slider and platform button. BindRows
 * goes through them once and adds the handlers. From then on a click or a slider move runs the
 * delegate of its row, which usually writes to API.Setting. ShowRows works the other way and
 * copies the current values into the controls. Some settings change others, so the handlers
 * refresh further rows after a write.
 */
namespace Ordovan.GameLogic.UI;

// One entry for each setting: its path in the layout, how to read it, and how to write it.
public sealed partial class SystemSettingPanel
{
    /// <summary>A setting that is either on or off.</summary>
    sealed record Switch(string Path, Func<bool> Get, Action<bool> Set);

    /// <summary>A setting with a slider.</summary>
    /// <param name="Write">Formats the value for the title and for both ends of the slider.</param>
    /// <param name="IsWhole">Whether the slider only stops at whole numbers.</param>
    /// <param name="ChangesOthers">Whether the setting changes other ones too.</param>
    sealed record Amount(
        string Path,
        float Low,
        float High,
        Func<float> Get,
        Action<float> Set,
        string Title = "",
        Func<int, string>? Write = null,
        bool IsWhole = true,
        bool ChangesOthers = false
    );

    /// <summary>A button for a service of the platform. It is hidden on platforms without this service.</summary>
    sealed record Offer(string Path, Func<bool> Offered, Action Use);

    /// <summary>
    /// Looks up API.Setting at each use, so the delegates in the tables work on the current manager
    /// even if it is replaced while the panel exists.
    /// </summary>
    static SystemSettingManager Setting => API.Setting;

    /// <summary>
    /// Get supplies the state that ShowRows copies into the toggle. The full screen row reads
    /// Screen.Full instead of the saved value, so its switch also follows a change by key. Its Set
    /// assigns from right to left: it saves the choice in Setting.FullScreen first, and then
    /// changes the screen.
    /// </summary>
    readonly Switch[] switches =
    [
        new(Game + "Sound/TroggleSound", static () => Setting.SoundState, static on => Setting.SoundState = on),
        new(Game + "Music/TroggleMusic", static () => Setting.MusicState, static on => Setting.MusicState = on),
        new(
            Game + "ShowReportPreview/Toggle",
            static () => Setting.ShowReportPreview,
            static on => Setting.ShowReportPreview = on
        ),
        new(
            Game + "AreaLine/TroggleAreaLine",
            static () => Setting.RegionColor,
            static on =>
            {
                Setting.RegionColor = on;
                // Together with the next row, this keeps the highlight from staying on without the
                // borders. If both are on and the player switches the borders off, both end up
                // off. Switching the borders on leaves the highlight as it was.
                if (!on)
                    Setting.ShowHighlightAdsTile = false;
            }
        ),
        // Highlighted tiles are only visible together with the coloured borders, so this also switches the borders on.
        new(
            Game + "HighlightAdsTile/Toggle",
            static () => Setting.ShowHighlightAdsTile,
            static on =>
            {
                // This is only needed when switching on. Switching the highlight off leaves the
                // borders as they are.
                if (on)
                    Setting.RegionColor = true;
                Setting.ShowHighlightAdsTile = on;
            }
        ),
        new(
            Game + "WorldSceneName/Toggle",
            static () => Setting.WorldSceneName,
            static on => Setting.WorldSceneName = on
        ),
        new(Game + "DiscordSetting/Toggle", static () => Setting.ShowDiscord, static on => Setting.ShowDiscord = on),
        new(View + "FullScreen/Toggle", static () => Screen.Full, static on => Screen.Full = Setting.FullScreen = on),
        new(
            View + "ViewDistance/TroggleViewDistance",
            static () => Setting.ViewDistance,
            static on => Setting.ViewDistance = on
        ),
        new(
            View + "InnerViewDistance/TroggleViewDistance",
            static () => Setting.InnerViewDistance,
            static on => Setting.InnerViewDistance = on
        ),
        new(View + "MainSceneFog/Toggle", static () => Setting.MainSceneFog, static on => Setting.MainSceneFog = on),
        new(
            View + "FightSceneLighting/Toggle",
            static () => Setting.FightSceneLighting,
            static on => Setting.FightSceneLighting = on
        ),
        new(
            View + "BattleSoldiers3D/Toggle",
            static () => Setting.BattleSoldiers3D,
            static on => Setting.BattleSoldiers3D = on
        ),
        new(
            View + "BattleOverview45/Toggle",
            static () => Setting.BattleOverview45,
            static on => Setting.BattleOverview45 = on
        ),
        new(
            View + "ShowSmallArmyItem/Troggle",
            static () => Setting.ShowSmallArmyItem,
            static on => Setting.ShowSmallArmyItem = on
        ),
        new(
            View + "SimpleMarchStyle/Troggle",
            static () => Setting.SimpleMarchStyle,
            static on => Setting.SimpleMarchStyle = on
        ),
        // The game sends no notifications yet, so these switches are only saved on this device. The server saves those in
        // NoticeSetSubUI.
        new(
            Notice + "CityBuildQueueNotice/Toggle",
            static () => Setting.MainCityBuildQueue,
            static on => Setting.MainCityBuildQueue = on
        ),
        new(
            Notice + "OfficialNotice/Toggle",
            static () => Setting.OfficialLeiSure,
            static on => Setting.OfficialLeiSure = on
        ),
        new(
            Notice + "AllianceEmailNotice/Toggle",
            static () => Setting.AllianceEmail,
            static on => Setting.AllianceEmail = on
        ),
        new(
            Notice + "CastleTreasureNotice/Toggle",
            static () => Setting.CastleTreasureBeAttacking,
            static on => Setting.CastleTreasureBeAttacking = on
        ),
        new(
            Notice + "CityBeAttackedNotice/Toggle",
            static () => Setting.MainSubBuildBeAttacked,
            static on => Setting.MainSubBuildBeAttacked = on
        ),
        new(
            Notice + "VilliageDockFerryNotice/Toggle",
            static () => Setting.VilliageDockFerryBeAttacked,
            static on => Setting.VilliageDockFerryBeAttacked = on
        ),
        new(
            Notice + "TerritoryNotice/Toggle",
            static () => Setting.TerritoryBeAttacked,
            static on => Setting.TerritoryBeAttacked = on
        ),
        new(
            Notice + "CastleNotice/Toggle",
            static () => Setting.CastleBeAttacked,
            static on => Setting.CastleBeAttacked = on
        ),
        new(
            Notice + "AllianceMemberNotice/Toggle",
            static () => Setting.AllianceMemberBeAttacked,
            static on => Setting.AllianceMemberBeAttacked = on
        ),
    ];

    /// <summary>
    /// Limits that come from Setting are read once, when the panel object is created, so
    /// API.Setting must be ready by then. Get and Set run later, at each use. The rows that cast to
    /// int keep the default IsWhole, so the cast loses no fraction. Only the volumes use fractions,
    /// and they have no Write, so ShowTitle leaves them alone.
    /// </summary>
    readonly Amount[] amounts =
    [
        new(
            Game + "Sound/SoundSlider",
            Low: 0,
            High: 1,
            static () => Setting.SoundVolume,
            static value => Setting.SoundVolume = value,
            IsWhole: false
        ),
        new(
            Game + "Music/MusicSlider",
            Low: 0,
            High: 1,
            static () => Setting.MusicVolume,
            static value => Setting.MusicVolume = value,
            IsWhole: false
        ),
        new(
            Game + "Chat/ChatSlider",
            Setting.ChatLevelLimitLow,
            Setting.ChatLevelLimitTop,
            static () => Setting.ChatLevelLimit,
            static value => Setting.ChatLevelLimit = (int)value,
            "UI_SystemSetting_27", // "Chat from strangers of level {0}+"
            static level => Wording.FullAmount(level)
        ),
        new(
            View + "VideoQua/Slider",
            SystemSettingManager.LowestQuality,
            SystemSettingManager.HighestQuality,
            static () => Setting.GraphicQuality,
            static value => Setting.GraphicQuality = (int)value,
            "UISetting_Quality",
            static quality => GetLevelText(quality - SystemSettingManager.LowestQuality),
            ChangesOthers: true
        ),
        new(
            View + "MarchSetting/Slider",
            Setting.MarchDeviationLow,
            Setting.MarchDeviationLimit,
            static () => Setting.MarchDeviation,
            static value => Setting.MarchDeviation = (int)value,
            "UI_SystemSetting_36", // "March list: distance from the edge {0}"
            static distance => Wording.FullAmount(distance)
        ),
        new(
            View + "BattleAlert/Slider",
            Setting.BattleAlertLow,
            Setting.BattleAlertLimit,
            static () => Setting.BattleAlert,
            SetBattleAlert,
            "UI_SystemSetting_29", // "Warn of attacks"
            static strength => Wording.Percent(strength)
        ),
        new(
            View + "BattleEffectSetting/Slider",
            Setting.BattleEffectSettingLow,
            Setting.BattleEffectSettingMax,
            static () => Setting.BattleEffectSetting,
            static value => Setting.BattleEffectSetting = (int)value,
            "UI_BattleEffectSetting",
            GetLevelText
        ),
        new(
            View + "ArmyLighting/Slider",
            (int)ArmyLightingEnum.Close,
            (int)ArmyLightingEnum.High,
            static () => Setting.ArmyLighting,
            static value => Setting.ArmyLighting = (int)value,
            "UISetting_ArmyLighting",
            static light =>
                light == (int)ArmyLightingEnum.Close ? API.Text.GetUIString("UISetting_Off") : GetLevelText(light)
        ),
    ];

    /// <summary>
    /// Offered is asked again in each ShowRows, not just when the panel is created, so a row can
    /// appear or disappear while the window is open.
    /// </summary>
    readonly Offer[] offers =
    [
        new(
            Game + "VideoRecord",
            static () => Helper.Sdk.ReplayKit.IsSupportReplayKit(),
            static () =>
            {
                // One button both starts and stops the recording, so RecordState decides what a
                // click means. ShowRows picks the text of the button from the same flag.
                if (API.CommonUI.RecordState)
                    API.CommonUI.StopRecord();
                else
                    API.CommonUI.StartRecord();
            }
        ),
        new(
            Account + "AccountInfo",
            static () => Helper.Sdk.Aided.HasUserCenter,
            static () => Helper.Sdk.Aided.ShowUserCenterView()
        ),
    ];

    /// <summary>
    /// Must run only once for each panel, and OnStart does that. A second call would add each
    /// handler again, and one click would then run its delegate twice. A row is skipped if GetChild
    /// returns null for its path, so after renaming something in the layout, check the paths in the
    /// tables.
    /// </summary>
    void BindRows()
    {
        // Update the rows when the player switches to full screen with a key.
        Subscriptions.Listen(EventDefine.ScreenSize_Change, _ => ShowRows());
        // Each pass of the loop has its own row variable, so each handler keeps the row that it
        // was added for.
        foreach (var row in offers)
            GetChild<CButton>(row.Path + "/Button")
                ?.Clicked.Add(() =>
                {
                    row.Use();
                    // Use can change what the rows show, such as the text of the record button.
                    ShowRows();
                });
        foreach (var row in switches)
            GetChild<CToggle>(row.Path)?.onValueChanged.Add(changed => OnSwitch(row, changed.isOn));
        // Bind sets only the range, the texts at the ends and the handler. The value and the title
        // come from ShowRows, which OnShow calls.
        foreach (var row in amounts)
            if (GetChild<Slider>(row.Path) is { } slider)
                Bind(slider, row);
    }

    /// <summary>
    /// Handles a click on a switch. The new value must be written before the loop, because the loop
    /// reads the other settings again. For example, switching HighlightAdsTile on also sets
    /// RegionColor, and the loop then moves the AreaLine switch to on.
    /// </summary>
    void OnSwitch(Switch row, bool isOn)
    {
        row.Set(isOn);
        // If the screen changes only later, this still shows the old mode. The listener for
        // ScreenSize_Change in BindRows then corrects it through ShowRows.
        ShowScreen();
        // Some switches change other settings too, so update the other switches. Leave out the clicked one: full screen
        // starts a moment later, so its switch would jump back.
        foreach (var other in switches)
            if (other != row)
                GetChild<CToggle>(other.Path)?.Set(other.Get());
    }

    void Bind(Slider slider, Amount row)
    {
        // The range is set before the handler is added. If the slider moves its value into the new
        // range, that move can't reach row.Set and overwrite the saved setting.
        slider.Min = row.Low;
        slider.Max = row.High;
        slider.WholeNumbers = row.IsWhole;
        // A row with Write needs texts named "Low", "Limit" and "txtTitle" beside its slider. If
        // one is missing, the assignment throws. Rows without Write need none of them.
        if (row.Write is { } write)
        {
            FindText(row, "Low")!.text = write((int)row.Low);
            FindText(row, "Limit")!.text = write((int)row.High);
        }
        slider.Changed.Add(value =>
        {
            row.Set(value);
            // The title reads the value back through row.Get, so it shows what was stored and not
            // the raw position of the slider. That is why row.Set comes first.
            ShowTitle(row);
            // Graphic quality is the row that sets this. Its new value can alter other settings,
            // so all rows are read again.
            if (row.ChangesOthers)
                ShowRows();
        });
    }

    /// <summary>
    /// Brings the controls in line with the current settings. It runs when the window is shown,
    /// after a change of screen size, after a click on a platform button, and after a slider with
    /// ChangesOthers moves. Hidden rows are updated too.
    /// </summary>
    void ShowRows()
    {
        GetChild(Game + "DiscordSetting")?.SetActive(FacebookSharePanelService.Link.Length > 0);
        ShowScreen();
        GetChild(Game + "WorldSceneName")?.SetActive(LaunchInfo.bGM);
        foreach (var row in offers)
            GetChild(row.Path)?.SetActive(row.Offered());
        if (GetChild<CText>(Game + "VideoRecord/Button/Text") is { } recordText)
            recordText.text = API.Text.GetUIString(
                API.CommonUI.RecordState ? "UI_SystemSetting_24" : "UI_SystemSetting_22" // "Stop recording" / "Record"
            );
        foreach (var row in switches)
            if (GetChild<CToggle>(row.Path) is { } toggle)
                toggle.Set(row.Get());
        foreach (var row in amounts)
            if (GetChild<Slider>(row.Path) is { } slider)
            {
                slider.Value = row.Get();
                ShowTitle(row);
            }
    }

    // "Window"
    void ShowScreen() => mScreen.text = Screen.Full ? "" : API.Text.GetUIString("UI_SystemSetting_43");

    /// <summary>Shows the title with the value, either in its placeholder or in brackets.</summary>
    void ShowTitle(Amount row)
    {
        // Without Write there is no text to show, and Get isn't even called.
        if (row.Write?.Invoke((int)row.Get()) is not { } value)
            return;
        var title = API.Text.GetUIString(row.Title, value);
        // If the title has no placeholder, formatting changes nothing and both texts are equal, so
        // the value is added in brackets. With the value 10, "Chat from strangers of level {0}+"
        // becomes "Chat from strangers of level 10+", while "Warn of attacks" gets its value as
        // "Warn of attacks (…)".
        FindText(row, "txtTitle")!.text = title == API.Text.GetUIString(row.Title) ? $"{title} ({value})" : title;
    }

    /// <summary>
    /// Finds a text beside the slider by replacing the last part of the path. For example, a path
    /// that ends in "Chat/ChatSlider" is cut after "Chat/", and with "txtTitle" it ends in
    /// "Chat/txtTitle".
    /// </summary>
    CText? FindText(Amount row, string name) => GetChild<CText>(row.Path[..(row.Path.LastIndexOf('/') + 1)] + name);

    /// <summary>
    /// Expects stages that count from 0. Graphic quality subtracts its lowest value first, so its
    /// lowest stage gives "Low" and the next one "Medium". Any number other than 0 and 1 gives
    /// "High", even a negative one.
    /// </summary>
    static string GetLevelText(int stage) =>
        API.Text.GetUIString(
            stage switch
            {
                0 => "UI_SystemSetting_9", // "Low"
                1 => "UI_SystemSetting_8", // "Medium"
                _ => "UI_SystemSetting_7", // "High"
            }
        );

    /// <summary>
    /// Stores the value before sending the event, so listeners that read Setting.BattleAlert get
    /// the new one.
    /// </summary>
    static void SetBattleAlert(float value)
    {
        Setting.BattleAlert = (int)value;
        API.Event.Send(EventDefine.BattleAlert_Change);
    }
}
