/*
 * Runs timers in simulated time and checks when and in which order their callbacks fire. The
 * constructor makes one TimeHelper both the object under test and the shared Helper.Timer. RunFor
 * advances the clock frame by frame and calls Update after each, while the callbacks append to
 * fired, which the tests then read.
 */
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Xunit;

namespace ClientTests.Core;

public class TimerTests : GameTest
{
    readonly TimeHelper timers;
    readonly List<string> fired = [];

    public TimerTests() => Helper.Timer = timers = new();

    void RunFor(float seconds, float frame = 0.25f)
    {
        // The last frame runs in full, so 1.2 seconds in frames of 0.25 make five frames, or 1.25
        // seconds.
        for (var passed = 0f; passed < seconds; passed += frame)
        {
            Steps(1, frame);
            timers.Update();
        }
    }

    void RecordCall(VarStore? varStore) => fired.Add(varStore?.GetString(0) ?? "fired");

    [Fact]
    public void A_count_goes_down_to_zero_and_then_ends()
    {
        Assert.True(
            timers.CreateCountTimer("city", 3.9f, (left, _) => fired.Add(left.ToString()), runImmediately: true)
        );
        // The name is taken, so this returns false and calls its own callback just once, with 9.
        // The running timer keeps its callback and goes on with 2.
        Assert.False(timers.CreateCountTimer("city", 9, (left, _) => fired.Add("again " + left), runImmediately: true));
        RunFor(5);
        Assert.Equal(["3", "again 9", "2", "1", "0"], fired);
        Assert.False(timers.IsHaveTimer("city"));
    }

    [Fact]
    public void A_running_timer_can_restart_itself_and_end_others()
    {
        timers.CreateNormalTimer("a", 1, _ =>
        {
            fired.Add("a");
            if (fired.Count < 3)
                timers.CreateNormalTimer("a", 1, RecordCall);
            // b1 is due in this frame too, but is destroyed before its turn. "new" has no delay,
            // yet waits for the next frame.
            timers.DestroyTimerPrefix("b");
            timers.CreateNormalTimer("new", 0, _ => fired.Add("new"));
        });
        timers.CreateNormalTimer("b1", 1, RecordCall);
        timers.CreateRepeatTimer("c", 1, _ => fired.Add("c"));
        RunFor(1);
        Assert.Equal(["a", "c"], fired);
        RunFor(1.25f);
        Assert.Equal(["a", "c", "new", "c", "fired"], fired);
        Assert.Equal((false, true), (timers.IsHaveTimerPrefix("b"), timers.IsHaveTimerPrefix("c")));
    }

    [Fact]
    public void A_timer_that_is_restarted_several_times_runs_once()
    {
        timers.CreateNormalTimer("save", 1, RecordCall);
        for (var i = 0; i < 8; i++)
        {
            RunFor(0.5f);
            timers.ResetDuration("save", 1);
        }
        Assert.Empty(fired);
        RunFor(1.2f);
        RunFor(3);
        Assert.Single(fired);
    }

    [Fact]
    public void After_a_long_frame_a_timer_runs_once()
    {
        timers.CreateRepeatTimer("beat", 1, RecordCall);
        timers.CreateNormalTimer("three", 1, 3, _ => fired.Add("three"));
        // The frame spans ten periods of "beat", but missed periods are not made up for.
        RunFor(10, frame: 10);
        Assert.Equal(["fired", "three"], fired);
    }

    [Fact]
    public void A_frame_of_waiting_timers_costs_no_memory()
    {
        for (var i = 0; i < 100; i++)
            timers.CreateRepeatTimer("t" + i, 1000, RecordCall);
        // One update before the measurement keeps one-time allocations out of it.
        timers.Update();
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            timers.Update();
        Assert.Equal(bytesAtStart, GC.GetAllocatedBytesForCurrentThread());
    }
}
