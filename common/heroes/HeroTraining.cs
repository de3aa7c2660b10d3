namespace Common;

/// <summary>Limits for the training of heroes. The client shows them, and the server applies them.</summary>
public static class HeroTraining
{
    /// <summary>The number of trainings each day that cost no silver. Heroes who are far behind don't count.</summary>
    public const int FreePerDay = 8;

    /// <summary>The maximum number of trainings each day. Heroes who are far behind don't count.</summary>
    public const int MaxPerDay = 16;

    /// <summary>The value with which a client asks for a single training.</summary>
    public const int SingleTraining = 1;

    /// <summary>The value with which a client asks for one training, and for more that cost no silver.</summary>
    public const int ContinuedTraining = 2;

    /// <summary>
    /// Returns whether a hero is so far behind the era's highest level that the daily limit of trainings doesn't hold
    /// for them.
    /// </summary>
    public static bool IsFarBehind(int heroLevel, int eraLevel)
    {
        const int levelsBehind = 15;
        return heroLevel <= eraLevel - levelsBehind;
    }

    /// <summary>
    /// Returns whether a hero can train today. The daily limit doesn't hold for heroes who are far behind.
    /// </summary>
    /// <param name="trainingsToday">How many trainings have counted towards the limit today.</param>
    public static bool CanTrainToday(int heroLevel, int eraLevel, int trainingsToday) =>
        trainingsToday < MaxPerDay || IsFarBehind(heroLevel, eraLevel);

    /// <summary>
    /// The values up to which a master can train a hero: a level, three attributes, and the level of the soldiers.
    /// </summary>
    /// <param name="IncludesPromotion">Whether soldiers who have reached that level are promoted, too.</param>
    public readonly record struct MasterLimits(int Level, float Values, int Soldiers, bool IncludesPromotion = false)
    {
        /// <summary>Returns whether the master has nothing left to teach the hero.</summary>
        /// <param name="canPromote">Whether the hero's soldiers can be promoted from their level.</param>
        public bool IsReached(int level, float lowestValue, int soldiers, bool canPromote) =>
            level >= Level && lowestValue >= Values && soldiers >= Soldiers && !(IncludesPromotion && canPromote);
    }
}
