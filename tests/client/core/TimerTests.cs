using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Xunit;

namespace ClientTests.Core;

public class TimerTests : GameTest
{
    readonly TimeHelper timers;
    readonly List<string> fired = [];

    public TimerTests() => Helper.Timer = timers = new();

    void Pass(float seconds, float frame = 0.25f)
    {
        for (var passed = 0f; passed < seconds; passed += frame)
        {
            Steps(1, frame);
            timers.Update();
        }
    }

    void Note(VarStore? varStore) => fired.Add(varStore?.GetString(0) ?? "fired");

    [Fact]
    public void A_count_goes_down_to_zero_and_then_ends()
    {
        Assert.True(
            timers.CreateCountTimer("city", 3.9f, (left, _) => fired.Add(left.ToString()), runImmediately: true)
        );
        Assert.False(timers.CreateCountTimer("city", 9, (left, _) => fired.Add("again " + left), runImmediately: true));
        Pass(5);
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
                timers.CreateNormalTimer("a", 1, Note);
            timers.DestroyTimerPrefix("b");
            timers.CreateNormalTimer("new", 0, _ => fired.Add("new"));
        });
        timers.CreateNormalTimer("b1", 1, Note);
        timers.CreateRepeatTimer("c", 1, _ => fired.Add("c"));
        Pass(1);
        Assert.Equal(["a", "c"], fired);
        Pass(1.25f);
        Assert.Equal(["a", "c", "new", "c", "fired"], fired);
        Assert.Equal((false, true), (timers.IsHaveTimerPrefix("b"), timers.IsHaveTimerPrefix("c")));
    }

    [Fact]
    public void A_timer_that_is_restarted_several_times_runs_once()
    {
        timers.CreateNormalTimer("save", 1, Note);
        for (var i = 0; i < 8; i++)
        {
            Pass(0.5f);
            timers.ResetDuration("save", 1);
        }
        Assert.Empty(fired);
        Pass(1.2f);
        Pass(3);
        Assert.Single(fired);
    }

    [Fact]
    public void After_a_long_frame_a_timer_runs_once()
    {
        timers.CreateRepeatTimer("beat", 1, Note);
        timers.CreateNormalTimer("three", 1, 3, _ => fired.Add("three"));
        Pass(10, 10);
        Assert.Equal(["fired", "three"], fired);
    }

    [Fact]
    public void A_frame_of_waiting_timers_costs_no_memory()
    {
        for (var i = 0; i < 100; i++)
            timers.CreateRepeatTimer("t" + i, 1000, Note);
        timers.Update();
        var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            timers.Update();
        Assert.Equal(bytesAtStart, GC.GetAllocatedBytesForCurrentThread());
    }
}
