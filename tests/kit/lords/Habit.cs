namespace TestKit.Lords;

/// <summary>The times at which a lord plays, and what the lord does then.</summary>
/// <param name="Words">The lord's way to play, as the end of a sentence that begins with the lord's name.</param>
/// <param name="FirstDay">The visits of the first day. The first one begins immediately.</param>
/// <param name="Plays">The lord's actions, the most important ones first. Later ones only happen while time is
/// left.</param>
public sealed record Habit(string Lord, string Words, Visit[] FirstDay, Visit[] EachDay, Action<Lord> Plays)
{
    const string Oak = "Oak";
    const string Wolves = "Wolves";
    static readonly Visit firstEvening = new(Hour: 0, Minutes: 120);
    static readonly Visit evening = new(Hour: 0, Minutes: 60);
    static readonly Visit night = new(Hour: 3, Minutes: 20);
    static readonly Visit morning = new(Hour: 14, Minutes: 15);
    static readonly Visit noon = new(Hour: 18, Minutes: 15);

    public static readonly Habit[] All =
    [
        new("Ida", "follows the tasks", [firstEvening, noon], [evening, noon], static ida =>
        {
            ida.TakeRewards();
            ida.HurryBuildings();
            if (!ida.FollowTask())
                ida.Build();
            ida.JoinAlliance(Oak);
            ida.DoTheRest();
        }),
        new(
            "Hasto",
            "does everything too early",
            [firstEvening, morning, noon],
            [evening, night, morning],
            static hasto =>
            {
                hasto.Wander(Wolves);
                hasto.Build();
                // Hasto rarely takes rewards.
                if (hasto.MinutesToday % 20 == 0)
                    hasto.TakeRewards();
                hasto.DoTheRest();
            }
        ),
        new("Sela", "comes once a day", [new(Hour: 0, Minutes: 20)], [new(Hour: 1, Minutes: 20)], static sela =>
        {
            sela.TakeRewards();
            sela.FollowTask();
            sela.Build();
            // Sela has little time, so shopping and her heroes come before the many things in DoTheRest.
            sela.Shop();
            sela.RaiseHeroes();
            sela.PerfectHeroes();
            sela.SpendSilver();
            sela.JoinAlliance(Oak);
            sela.DoTheRest();
        }),
        new("Warin", "wants to fight", [firstEvening, night, noon], [evening, night, noon], static warin =>
        {
            warin.SailToIsland();
            warin.EnterRuins();
            warin.TakeTown();
            warin.Raid();
            warin.TakeRewards();
            warin.Train();
            warin.FreeRegions();
            warin.TakeLand();
            warin.Challenge();
            warin.Build();
            warin.FoundAlliance(Wolves, "WOLF");
            warin.Lead(Oak);
            warin.DoTheRest();
        }),
        new("Alba", "leads an alliance", [firstEvening, noon], [evening, morning, noon], static alba =>
        {
            alba.TakeRewards();
            alba.Build();
            alba.FoundAlliance(Oak, "OAK");
            alba.Lead(Wolves);
            alba.BuildFort();
            alba.DoTheRest();
        }),
    ];
}

/// <param name="Hour">The start of the visit, in hours after the beginning of the simulated day, which is usually at
/// six in the evening.</param>
public sealed record Visit(int Hour, int Minutes)
{
    /// <param name="second">The second of the simulated day.</param>
    public bool Contains(int second)
    {
        var start = Hour * Durations.Hour;
        return second >= start && second < start + Minutes * Durations.Minute;
    }
}
