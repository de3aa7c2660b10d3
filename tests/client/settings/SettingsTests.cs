/*
 * Checks that SystemSettingManager stores a setting when it is assigned and restores it in
 * LoadPlayerPrefs. A restart is played by building a new manager, with no explicit save before it,
 * so the values it holds must come from the stored preferences. One test covers chosen settings
 * and their ranges, the other finds the writable switches by reflection.
 */
using Engine;
using Ordovan.GameLogic.Manager;
using Xunit;

namespace ClientTests;

/// <summary>Tests that the player's settings survive a restart.</summary>
public sealed class SettingsTests : GameTest
{
    public SettingsTests() => StartGame();

    static SystemSettingManager LoadSettings()
    {
        var settings = new SystemSettingManager();
        settings.LoadPlayerPrefs();
        return settings;
    }

    [Fact]
    public void Settings_are_saved_and_values_out_of_range_are_ignored()
    {
        var settings = LoadSettings();
        Assert.Equal(
            (true, 0.5f, 100, 0, 1, false),
            (
                settings.MusicState,
                settings.MusicVolume,
                settings.BattleAlert,
                settings.MarchDeviation,
                settings.ChatLevelLimit,
                settings.ViewDistance
            )
        );
        settings.MusicState = false;
        settings.MusicVolume = 0.25f;
        settings.BattleAlert = 40;
        settings.ViewDistance = true;
        // 29 is out of range, so the 40 from before must survive the reload. Likewise a
        // MarchDeviation of 150 leaves the initial 0.
        settings.BattleAlert = 29;
        settings.BattleEffectSetting = 3;
        settings.MarchDeviation = 150;
        settings = LoadSettings();
        Assert.Equal(
            (false, 0.25f, 40, 1, 0, true),
            (
                settings.MusicState,
                settings.MusicVolume,
                settings.BattleAlert,
                settings.BattleEffectSetting,
                settings.MarchDeviation,
                settings.ViewDistance
            )
        );
        // Writing to Prefs directly goes round the setters, so this tests the check during
        // loading: 250 and 0 are replaced by the defaults 100 and 1.
        Prefs.Set("BattleAlert", 250);
        Prefs.Set("ChatLevelLimit", 0);
        settings = LoadSettings();
        Assert.Equal((100, 1), (settings.BattleAlert, settings.ChatLevelLimit));
    }

    [Fact]
    public void Every_switch_of_the_settings_is_saved()
    {
        var settings = LoadSettings();
        var switches = typeof(SystemSettingManager)
            .GetProperties()
            .Where(static property => property.PropertyType == typeof(bool) && property.CanWrite)
            .ToList();
        var expected = switches.ToDictionary(
            static property => property.Name,
            property =>
            {
                // Flipping the current value makes a switch that isn't saved stand out, because it
                // falls back to its old value after the reload. ToDictionary runs at once, so the
                // flips are done before that.
                property.SetValue(settings, !(bool)property.GetValue(settings)!);
                return property.GetValue(settings);
            }
        );
        settings = LoadSettings();
        // Comparing names with an empty list makes a failure show which switches were lost.
        Assert.Equal(
            [],
            switches
                .Where(property => !Equals(property.GetValue(settings), expected[property.Name]))
                .Select(static property => property.Name)
        );
    }
}
