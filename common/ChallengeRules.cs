namespace Common;

/// <summary>Since when a player may take part in a kind of challenge.</summary>
public static class ChallengeRules
{
    public enum Lack { None, Era, Castle }

    public static Lack Missing(int castle, int castleNeeded, int era, int eraNeeded) =>
        era < eraNeeded ? Lack.Era : castle < castleNeeded ? Lack.Castle : Lack.None;
}
