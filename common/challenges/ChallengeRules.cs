namespace Common;

/// <summary>
/// Rules for challenges: the conditions for taking part, the rewards for ranks, and the strength of the enemies.
/// </summary>
public static class ChallengeRules
{
    // The text keys of refusals.
    public const string NeedsCastle = "UIChallenge001"; // "Upgrade your castle to open more stages."
    public const string NoTriesLeft = "UIChallenge002"; // "You have no tries left today."
    public const string WrongFormation = "Challenge_Formation";
    public const string WrongSoldiers = "Challenge_ForbiddenSoldiers";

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

    /// <summary>
    /// Returns the bit for a kind of challenge in the player's property "ChallengeFlag", which decides whether the city
    /// shows a red point for it.
    /// </summary>
    public static int FlagOf(ChallengeType challenge) => 1 << (int)challenge;

    /// <summary>Returns the condition that the player doesn't meet yet.</summary>
    public static Lack Missing(int castle, int castleNeeded, int era, int eraNeeded)
    {
        if (era < eraNeeded)
            return Lack.Era;
        return castle < castleNeeded ? Lack.Castle : Lack.None;
    }

    /// <summary>Returns the class of soldiers that fights in a formation challenge.</summary>
    /// <param name="armyType">The challenge's number for the class, which counts from 1.</param>
    public static SoldierClass SoldiersOf(int armyType) => (SoldierClass)(armyType - 1);

    /// <summary>
    /// The value of the column "ConditionNum" for the reward that players of the formation challenge get for beating
    /// all armies. Other values are numbers of beaten armies.
    /// </summary>
    public const int AllArmies = 0;

    /// <summary>
    /// Returns whether a reward of the ranked challenge is for a player with this rank. The first such reward in the
    /// table counts. Players below rank 100 get one of two rewards, which depends on their victories.
    /// </summary>
    /// <param name="condition">The reward's value in the column "ConditionNum".</param>
    public static bool IsForRank(int condition, int rank, int victories)
    {
        const int lastRewardedRank = 100;
        const int manyVictories = 10;
        const int afterFewVictories = 0;
        const int afterManyVictories = -10;
        if (rank <= lastRewardedRank)
            return condition >= rank;
        return condition == (victories >= manyVictories ? afterManyVictories : afterFewVictories);
    }

    /// <summary>
    /// Returns the factor by which a harder challenge has more soldiers than the table of armies says.
    /// </summary>
    public static float Growth(float morePercent) => 1 + morePercent / 100;
}
