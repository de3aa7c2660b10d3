namespace Common;

/// <summary>Since when a player may take part in a kind of challenge, and whom he meets there.</summary>
public static class ChallengeRules
{
    public enum Lack { None, Era, Castle }

    public static Lack Missing(int castle, int castleNeeded, int era, int eraNeeded) =>
        era < eraNeeded ? Lack.Era : castle < castleNeeded ? Lack.Castle : Lack.None;

    /// <summary>Harder challenges have more soldiers: how many for one that the table of armies says.</summary>
    public static float Growth(float morePercent) => 1 + morePercent / 100;
}
