namespace TestKit.Lords;

/// <summary>When a lord comes, and what he cares for.</summary>
/// <param name="FirstDay">Visits, the first at once.</param>
/// <param name="Plays">What he does, the most wanted first: later things only while time is left.</param>
public sealed record Habit(string Lord, string Words, Visit[] FirstDay, Visit[] EachDay, Action<Lord> Plays)
{
    const string Oak = "Oak", Wolves = "Wolves";
    static readonly Visit firstEvening = new(0, 120), evening = new(0, 60), night = new(3, 20), morning = new(14, 15), noon = new(18, 15);

    public static readonly Habit[] All =
    [
        new("Ida", "follows the tasks", [firstEvening, noon], [evening, noon], static ida =>
        {
            ida.TakeRewards();
            ida.HurryBuildings();
            if (!ida.FollowTask()) ida.Build();
            ida.JoinAlliance(Oak);
            ida.DoTheRest();
        }),
        new("Hasto", "does everything too early", [firstEvening, morning, noon], [evening, night, morning], static hasto =>
        {
            hasto.Wander(Wolves);
            hasto.Build();
            // What he has earned can wait.
            if (hasto.Minutes % 20 == 0) hasto.TakeRewards();
            hasto.DoTheRest();
        }),
        new("Sela", "comes once a day", [new(0, 20)], [new(1, 20)], static sela =>
        {
            sela.TakeRewards();
            sela.FollowTask();
            sela.Build();
            // With so little time she goes where the red marks are.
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
            warin.Found(Wolves, "WOLF");
            warin.Lead(Oak);
            warin.DoTheRest();
        }),
        new("Alba", "leads an alliance", [firstEvening, noon], [evening, morning, noon], static alba =>
        {
            alba.TakeRewards();
            alba.Build();
            alba.Found(Oak, "OAK");
            alba.Lead(Wolves);
            alba.BuildFort();
            alba.DoTheRest();
        }),
    ];
}

/// <param name="Hour">Since that day's evening began.</param>
public sealed record Visit(int Hour, int Minutes)
{
    public bool Holds(int second) => second >= Hour * 3600 && second < Hour * 3600 + Minutes * 60;
}
