namespace Common;

/// <summary>What a march takes of the stamina of each hero. Players read it before they send an army.</summary>
public static class MarchPrice
{
    const string Usual = "ArmyCostPower", OfStudy = "StudySingularityCostPower", IntoFog = "SearchInFogCostPower";
    const int Train = 14, ToBuy = 18, Study = 21, Probe = 25;

    /// <param name="purpose">As clients and server number it.</param>
    /// <param name="setting">Reads a number among the game's settings.</param>
    /// <param name="rounds">Of training.</param>
    /// <param name="amongFoes">Who meets others in the ruins never tires of it.</param>
    public static int Of(int purpose, Func<string, int> setting, int rounds = 1, bool amongFoes = false) => purpose switch
    {
        Train => rounds * Training.StaminaOfRound,
        // It is out already.
        ToBuy => 0,
        Study => setting(OfStudy),
        Probe => setting(IntoFog),
        _ => amongFoes ? 0 : setting(Usual),
    };

    /// <summary>Whoever has less left is tired.</summary>
    public static int Least(Func<string, int> setting) => setting(Usual);
}
