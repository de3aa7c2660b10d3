namespace Common;

/// <summary>How often heroes train, for the player who reads of it and for the server.</summary>
public static class TrainingRules
{
    /// <summary>A day's trainings: the first cost no silver, and there are no more than these.</summary>
    public const int Free = 8, Most = 16;

    /// <summary>Whoever is far behind trains as often as he likes.</summary>
    public static bool IsFarBehind(int heroLevel, int eraLevel) => heroLevel <= eraLevel - 15;

    /// <summary>What a master teaches: a level, the three values that he adds to, and how well soldiers fight.</summary>
    /// <param name="Promotes">Soldiers of that level are promoted too.</param>
    public readonly record struct Height(int Level, float Values, int Soldiers, bool Promotes = false)
    {
        /// <summary>Nothing is left to learn.</summary>
        /// <param name="waits">His soldiers can be promoted from their level.</param>
        public bool IsReached(int level, float leastValue, int soldiers, bool waits) =>
            level >= Level && leastValue >= Values && soldiers >= Soldiers && !(Promotes && waits);
    }
}
