namespace Common;

/// <summary>
/// A prediction of how a fight will probably end, from the strength of both armies. The battle itself also depends on
/// terrain, skills and luck.
/// </summary>
public static class Forecast
{
    /// <summary>The soldiers of one hero. Attack and defence include the hero's own.</summary>
    /// <param name="DamagePerSecond">The damage that one soldier does in a second.</param>
    public readonly record struct Team(int Soldiers, double Attack, double Defence, double DamagePerSecond);

    /// <summary>The player's prospects in a fight.</summary>
    public enum Odds
    {
        /// <summary>The enemy is too strong for the army.</summary>
        TooStrong,

        /// <summary>The two sides have about the same chance.</summary>
        Even,

        /// <summary>The army should win.</summary>
        Good,

        /// <summary>The army should win easily.</summary>
        Easy,
    }

    const double Percent = 100;
    const double MillisecondsPerSecond = 1000;

    /// <summary>
    /// The number by which strength is divided, so that a foot soldier of the first level without a hero counts as one.
    /// </summary>
    const double StrengthOfFootSoldier = 354;

    /// <summary>
    /// Returns the damage that a soldier does in a second: in close combat or from afar, whichever is more.
    /// </summary>
    /// <param name="meleePause">Milliseconds between two blows.</param>
    public static double DamagePerSecond(int melee, int meleePause, int remote, int remotePause) =>
        Math.Max(
            meleePause > 0 ? melee * MillisecondsPerSecond / meleePause : 0,
            remotePause > 0 ? remote * MillisecondsPerSecond / remotePause : 0
        );

    /// <summary>
    /// Returns how many soldiers are left after thirst, frost or a retreat took some percent. Losses are rounded down,
    /// so a small group loses no soldiers.
    /// </summary>
    public static int RemainingSoldiers(int soldiers, int lossPercent) =>
        soldiers - soldiers * lossPercent / (int)Percent;

    /// <summary>Returns the strength of an army as a number of foot soldiers of the first level.</summary>
    /// <param name="times">How many such armies have to be beaten one after the other.</param>
    public static double Strength(IEnumerable<Team> army, int times = 1) =>
        army.Sum(static team =>
            team.Soldiers * Math.Sqrt(team.DamagePerSecond * (Percent + team.Attack) * (Percent + team.Defence))
        )
        / StrengthOfFootSoldier
        * Math.Sqrt(times);

    public static Odds Of(double ownStrength, double enemyStrength) =>
        (ownStrength / enemyStrength) switch
        {
            < 0.8 => Odds.TooStrong,
            < 1.25 => Odds.Even,
            < 1.7 => Odds.Good,
            _ => Odds.Easy,
        };
}
