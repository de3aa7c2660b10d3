namespace Common;

/// <summary>Conditions for taking part in a kind of challenge, and the strength of its enemies.</summary>
public static class ChallengeRules
{
    /// <summary>The ranking of the ranked challenge.</summary>
    public const string Ranking = "rank_challenge_list";

    /// <summary>The ranking of the hero challenge.</summary>
    public const string HeroRanking = "general_rank_list";

    /// <summary>
    /// The condition for a challenge that the player doesn't meet yet: a later era or a higher castle.
    /// </summary>
    public enum Lack
    {
        /// <summary>The player can take part.</summary>
        None,

        /// <summary>The challenge opens in a later era.</summary>
        Era,

        /// <summary>The player's castle has too low a level.</summary>
        Castle,
    }

    public static Lack Missing(int castle, int castleNeeded, int era, int eraNeeded)
    {
        if (era < eraNeeded)
            return Lack.Era;
        return castle < castleNeeded ? Lack.Castle : Lack.None;
    }

    /// <summary>
    /// Returns the factor by which a harder challenge has more soldiers than the table of armies says.
    /// </summary>
    public static float Growth(float morePercent) => 1 + morePercent / 100;
}
