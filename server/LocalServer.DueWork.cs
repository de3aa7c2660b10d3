using System.Diagnostics;
using Server.World;

namespace Server;

// The work that is due each second and on each new day. A timer starts it, or the clock when it is advanced.
public sealed partial class LocalServer
{
    static readonly TimeSpan maxPartTime = TimeSpan.FromMilliseconds(5);

    /// <summary>The part with which the work of the present second continues, or 0 if everything is done.</summary>
    int nextPart;

    /// <summary>The players for whom the present day must still begin. Null until the first day of this run.</summary>
    Queue<Player>? waitingForDay;

    /// <summary>
    /// Starts the timer for the next full second, so that work is finished at the moment when players see its countdown
    /// end, and not up to a second later.
    /// </summary>
    void ScheduleNextSecond()
    {
        // Add some milliseconds, because a timer can be early.
        const int second = 1000;
        const int safety = 20;
        secondTimer!.Change(second + safety - DateTime.UtcNow.Millisecond, Timeout.Infinite);
    }

    void OnSecond()
    {
        ScheduleNextSecond();
        Loop.Post(() =>
        {
            // If the work of the last second is still going on, don't begin it again. That can happen on a full server.
            if (nextPart == 0)
                DoNextPart();
        });
    }

    /// <summary>Does all work that is due, without interruptions.</summary>
    void DoDueWork()
    {
        if (IsHalted)
            return;
        BeginDay();
        BeginPlayerDays(TimeSpan.MaxValue);
        Router.Sweep(Clock.Now);
    }

    /// <summary>
    /// Does the work of a second in several parts, so that requests are answered in between on a full server.
    /// </summary>
    void DoNextPart()
    {
        nextPart = SweepPart(nextPart);
        if (nextPart > 0)
            Loop.Post(DoNextPart);
    }

    /// <summary>Does a part of a second's work, which takes only some milliseconds.</summary>
    /// <param name="from">0 for the beginning, 1 for players whose day must still begin, and from 2 on the
    /// features.</param>
    /// <returns>The part with which to continue, or 0 if everything is done.</returns>
    internal int SweepPart(int from)
    {
        const int playerDays = 1;
        if (IsHalted)
            return 0;
        if (from == 0)
        {
            FollowClock();
            BeginDay();
        }
        if (from <= playerDays && !BeginPlayerDays(maxPartTime))
            return playerDays;
        var nextFeature = Router.Sweep(Clock.Now, Math.Max(0, from - playerDays), maxPartTime);
        return nextFeature > 0 ? nextFeature + playerDays : 0;
    }

    void FollowClock(bool isStart = false)
    {
        var correctedDays = Clock.ContinueFrom(World.Day, isStart);
        if (correctedDays != 0)
            Log(
                "The computer's clock seems to be wrong: it is far from the world's last day. "
                    + $"The world's own clock differs from it by {Math.Abs(correctedDays)} days until the next start."
            );
    }

    void BeginDay()
    {
        if (Clock.Day <= World.Day && waitingForDay != null)
            return;
        World.Day = Math.Max(World.Day, Clock.Day);
        Store.KeepCopy(World.Day, Log);
        // After a restart of the server, this includes players for whom the day had not begun before.
        waitingForDay = new(World.Players);
    }

    /// <summary>
    /// Begins the new day for the waiting players, until the time is up. The day is saved with each player, so it never
    /// begins twice.
    /// </summary>
    /// <returns>Whether the day has begun for all players.</returns>
    bool BeginPlayerDays(TimeSpan maxTime)
    {
        var start = Stopwatch.GetTimestamp();
        while (waitingForDay!.TryDequeue(out var player))
        {
            Router.BeginDay(player);
            if (Stopwatch.GetElapsedTime(start) > maxTime)
                break;
        }
        return waitingForDay.Count == 0;
    }

    /// <summary>Continues counting the days of a world that was just created or loaded.</summary>
    void ContinueDays()
    {
        if (World.Day == 0)
            World.Day = Clock.Day;
        FollowClock(isStart: true);
        // Players in worlds saved by older versions don't have this value. The day had always begun for all players
        // then.
        foreach (var player in World.Players)
            if (player.Role.Morning == 0)
                player.Role.Morning = World.Day;
    }
}
