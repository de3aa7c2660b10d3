namespace Common;

/// <summary>The stamina that a march costs each hero. The client shows it before the player sends the army.</summary>
public static class MarchPrice
{
    const string Usual = "ArmyCostPower";
    const string OfStudy = "StudySingularityCostPower";
    const string IntoFog = "SearchInFogCostPower";
    const int Train = (int)MarchType.PURPOSE_TYPE_TRAIN;
    const int ToBuy = (int)MarchType.PURPOSE_TYPE_TRADE_SRC_TO_DST;
    const int Study = (int)MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY;
    const int Probe = (int)MarchType.PURPOSE_TYPE_SINGULARITY_PROBE;

    /// <param name="purpose">The purpose of the march, as client and server number it.</param>
    /// <param name="setting">Reads a number from the game's settings.</param>
    /// <param name="rounds">Rounds of a training.</param>
    /// <param name="amongFoes">Whether the army meets another player's inside the ruins, which costs no
    /// stamina.</param>
    public static int Of(int purpose, Func<string, int> setting, int rounds = 1, bool amongFoes = false) =>
        purpose switch
        {
            Train => rounds * Training.StaminaOfRound,
            // Free, because the army is already away from home.
            ToBuy => 0,
            Study => setting(OfStudy),
            Probe => setting(IntoFog),
            _ => amongFoes ? 0 : setting(Usual),
        };

    /// <summary>Returns the stamina below which a hero counts as tired.</summary>
    public static int Least(Func<string, int> setting) => setting(Usual);
}
