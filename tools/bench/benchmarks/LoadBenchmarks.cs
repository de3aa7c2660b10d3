namespace Bench;

/// <summary>
/// The load of a full server. In each second, all players move the map, one in five sends an army, and one in ten
/// writes in the chat.
/// </summary>
sealed class LoadBenchmark : Benchmark
{
    const int Players = 1000;
    const int Seconds = 20;
    const double MaxSeconds99 = 0.05;

    public override string Question => $"one answer in a hundred to {Players} players who move, march and talk ÷ 50 ms";
    public override double Limit => 1;

    public override double Run()
    {
        using var crowd = new Crowd();
        crowd.Add(Players);
        // Don't count the first seconds, which differ from the others.
        for (var i = 0; i < Seconds; i++)
            Play(crowd, i);
        crowd.Answers.Clear();
        for (var i = 0; i < Seconds; i++)
            Play(crowd, i);
        crowd.PrintDetails();
        return crowd.Answers.Order().ElementAt(crowd.Answers.Count * 99 / 100) / MaxSeconds99;
    }

    static void Play(Crowd crowd, int second)
    {
        for (var i = 0; i < crowd.Members.Count; i++)
        {
            var member = crowd.Members[i];
            crowd.Ask(member.MoveView);
            if ((i + second) % 5 == 0)
                crowd.Ask(member.MoveArmy);
            if ((i + second) % 10 == 0)
                crowd.Ask(member.Chat);
        }
        crowd.RunSecond();
    }
}

/// <summary>
/// A server that has just opened: all players come together, as fast as their passwords can be checked.
/// </summary>
sealed class CrowdBenchmark : Benchmark
{
    const int Players = 1000;
    const int NewPlayersPerSecond = 160;
    const int Seconds = 30;
    const int SecondsOfStart = 4;
    const double MaxSeconds = 0.2;

    public override string Question => $"the longest that somebody waits while {Players} new players come ÷ 0.2 s";
    public override double Limit => 1;

    public override double Run()
    {
        using var crowd = new Crowd();
        // Don't count the first player, who has to wait until everything has started.
        crowd.Add();
        for (var i = 0; i < SecondsOfStart; i++)
            crowd.RunSecond();
        crowd.Answers.Clear();
        while (crowd.Members.Count < Players)
            RunSecond(Math.Min(NewPlayersPerSecond, Players - crowd.Members.Count));
        while (crowd.Members.Exists(static member => !member.IsHere))
            RunSecond(newPlayers: 0);
        for (var i = 0; i < Seconds; i++)
            RunSecond(newPlayers: 0);
        crowd.PrintDetails();
        return crowd.Answers.Max() / MaxSeconds;

        void RunSecond(int newPlayers)
        {
            foreach (var member in crowd.Members.Where(static member => member.IsHere))
                crowd.Ask(member.MoveView);
            for (var i = 0; i < newPlayers; i++)
                crowd.Add();
            crowd.RunSecond();
        }
    }
}

/// <summary>The load at midnight, when everything that players can do once a day starts anew for all of them.</summary>
sealed class MidnightBenchmark : Benchmark
{
    const int Players = 1000;
    const int SecondsBefore = 12;
    const int Seconds = 10;
    const double MaxSeconds = 0.2;

    public override string Question => $"the longest that one of {Players} players waits at midnight ÷ 0.2 s";
    public override double Limit => 1;

    public override double Run()
    {
        using var crowd = new Crowd();
        crowd.Add(Players);
        while (crowd.Members.Exists(static member => !member.IsHere))
            crowd.RunSecond();
        crowd.Server.Clock.Stopped = Server.Clock.StartOf(crowd.Server.Clock.Day + 1) - SecondsBefore;
        // Let the server first do everything that is due only because of the jump in time.
        for (var i = 0; i < SecondsBefore / 2; i++)
            crowd.RunSecond();
        crowd.Answers.Clear();
        for (var i = 0; i < Seconds; i++)
        {
            foreach (var member in crowd.Members)
                crowd.Ask(member.MoveView);
            crowd.RunSecond();
        }
        crowd.PrintDetails();
        return crowd.Answers.Max() / MaxSeconds;
    }
}
