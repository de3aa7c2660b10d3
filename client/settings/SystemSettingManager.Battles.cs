namespace Ordovan.GameLogic.Manager;

// The settings for battles.
public sealed partial class SystemSettingManager
{
    readonly SavedNumber battleEffects = new("KeyBattleEffectSetting", defaultValue: 1);
    readonly SavedNumber battleAlert = new("BattleAlert", defaultValue: 100);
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
}
