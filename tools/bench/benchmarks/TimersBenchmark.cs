/*
 * Compares the game's TimerSystem with a plain priority queue that holds timers of the same
 * periods. Both sides advance the same game clock by 25 frames per run, so the cost of the frames
 * is in both.
 */
using Engine;
using Ordovan.Core.Timer;

namespace Bench;

/// <summary>Ten thousand repeating timers, of which some are due in each frame.</summary>
sealed class TimersBenchmark : Benchmark
{
    const int Timers = 10000;
    const int Frames = 25;
    const float Frame = 1 / 60f;
    const float MaxSeconds = 10;

    readonly TimerSystem system = new();
    readonly PriorityQueue<(Action Call, float Every), float> queue = new();
    int fired;

    public override string Question => "a thousand frames of 10,000 named timers ÷ of a priority queue";
    public override double Limit => 3;

    public override double Run()
    {
        GameLoop.Boot(new());
        for (var i = 0; i < Timers; i++)
        {
            // The periods are spread evenly from 0.001 to 10 seconds, so some are shorter than a
            // frame.
            var every = MaxSeconds * (i + 1) / Timers;
            system.CreateLogicTimer("timer" + i, TIMERMODE.TM_Repeat, every, _ => fired++, varStore: null);
            queue.Enqueue((() => fired++, every), Time.RealNow + every);
        }
        return AlternatingRuns.Ratio(new(Named), new(Queued));
    }

    void Named()
    {
        for (var i = 0; i < Frames; i++)
        {
            GameLoop.Step(Frame);
            system.OnSystemUpdate();
        }
    }

    void Queued()
    {
        for (var i = 0; i < Frames; i++)
        {
            GameLoop.Step(Frame);
            var now = Time.RealNow;
            while (queue.TryPeek(out var next, out var due) && due <= now)
            {
                queue.Dequeue();
                next.Call();
                // Counting from now instead of from the due time lets a timer fire only once per
                // frame, even with a period of 0.001 seconds.
                queue.Enqueue(next, now + next.Every);
            }
        }
    }
}
