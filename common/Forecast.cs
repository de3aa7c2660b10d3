namespace Common;

/// <summary>How a fight will end as a rule, from what both armies are worth. The battle itself also knows ground, skills and luck.</summary>
public static class Forecast
{
    /// <summary>A hero's soldiers who march. Attack and defence are his and theirs together.</summary>
    /// <param name="Blow">What one of them does in a second.</param>
    public readonly record struct Team(int Soldiers, double Attack, double Defence, double Blow);

    public enum Odds { TooStrong, Even, Good, Easy }

    const double Whole = 100, Second = 1000;
    /// <summary>So a soldier on foot of the first level who follows nobody counts as one.</summary>
    const double Plain = 354;

    /// <param name="pause">Milliseconds from one blow to the next.</param>
    public static double Blow(int melee, int pause, int remote, int remotePause) =>
        Math.Max(pause > 0 ? melee * Second / pause : 0, remotePause > 0 ? remote * Second / remotePause : 0);

    /// <summary>Those who are left of so many soldiers once thirst, frost or a retreat took some percent. Of a few, nobody is lost.</summary>
    public static int Left(int soldiers, int percent) => soldiers - soldiers * percent / (int)Whole;

    /// <param name="times">So many of these armies have to be beaten one after the other.</param>
    public static double Strength(IEnumerable<Team> army, int times = 1) =>
        army.Sum(static team => team.Soldiers * Math.Sqrt(team.Blow * (Whole + team.Attack) * (Whole + team.Defence))) / Plain * Math.Sqrt(times);

    public static Odds Of(double own, double theirs) => (own / theirs) switch
    {
        < 0.8 => Odds.TooStrong,
        < 1.25 => Odds.Even,
        < 1.7 => Odds.Good,
        _ => Odds.Easy,
    };
}
