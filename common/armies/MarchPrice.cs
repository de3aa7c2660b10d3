namespace Common;

/// <summary>The stamina that a march costs each hero. The client shows it before the player sends the army.</summary>
public static class MarchPrice
{
    /// <summary>The stamina of a rested hero.</summary>
    public const int FullStamina = 100;

    /// <summary>How many alliance orders a watch at sea costs the player. Each is an item in the bag.</summary>
    public const int OrdersOfSeaWatch = 1;

    const string UsualSetting = "ArmyCostPower";
    const string StudySetting = "StudySingularityCostPower";
    const string FogSetting = "SearchInFogCostPower";

    /// <summary>Returns the stamina that a march costs each hero.</summary>
    /// <param name="setting">Reads a number from the game's settings.</param>
    /// <param name="rounds">The number of training rounds. Other marches ignore it.</param>
    /// <param name="isOpponentCity">Whether the target is the city of an opponent in the ruins or on the
    /// island. An attack on it costs no stamina.</param>
    public static int Of(MarchType purpose, Func<string, int> setting, int rounds = 1, bool isOpponentCity = false) =>
        purpose switch
        {
            MarchType.PURPOSE_TYPE_TRAIN => rounds * FieldTraining.StaminaOfRound,
            // Free, because the army is already away from home.
            MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST => 0,
            MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY => setting(StudySetting),
            MarchType.PURPOSE_TYPE_SINGULARITY_PROBE => setting(FogSetting),
            _ => isOpponentCity ? 0 : setting(UsualSetting),
        };

    /// <summary>Returns the stamina below which a hero counts as tired.</summary>
    public static int MinStamina(Func<string, int> setting) => setting(UsualSetting);
}
