/*
 * Checks three ways to run work later: handlers called on each update and keyed by an object,
 * calls planned for a later frame, and jobs on worker threads that report back. Callbacks write
 * into the shared list called, which the tests compare after they have moved the frames on by
 * hand. Because frames only advance through Steps, a test can check what has not run yet.
 */
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.Utils;
using Ordovan.Launch.Event;
using Xunit;

namespace ClientTests.Core;

/// <summary>Tests of work that runs in each frame, in a later frame or on another thread.</summary>
public class FrameListTests : GameTest
{
    readonly List<string> called = [];

    [Fact]
    public void Each_object_has_one_handler_and_may_leave_while_the_others_run()
    {
        var list = new EnterFrame();
        EventDispatcher first = new();
        EventDispatcher second = new();
        list.Add(first, _ => called.Add("old"));
        // The same key replaces the old handler, so "old" is never heard.
        list.Add(first, _ =>
        {
            called.Add("first");
            list.Remove(second);
        });
        list.Add(second, _ => called.Add("second"));
        list.Update();
        list.Update();
        Assert.Equal(["first", "first"], called);
        // The removed object is gone before its turn in the same update, unlike a handler of an
        // event, which still gets the event under way.
        Assert.Equal((true, false, 1), (list.Has(first), list.Has(second), list.Count));
    }

    [Fact]
    public void Calls_run_in_their_frame_and_a_failing_one_stops_no_others()
    {
        Expect("NextFrame::Execute failed!  StackTrace:");
        var later = new NextFrame();
        void Cancelled(Ordovan.Core.Var.VarStore? _) => called.Add("cancelled");
        later.Add(nextFrame: 2, _ => called.Add("second frame"));
        later.Next(_ => throw new InvalidOperationException("broken"));
        // A call planned for frame 0 from inside a running call still runs in that same update.
        later.Next(_ => later.Add(nextFrame: 0, _ => called.Add("at once")));
        later.Next(Cancelled);
        later.Next(Cancelled);
        // One removal is enough for a call that was added twice.
        later.Remove(Cancelled);
        // No frame has passed since the calls were planned, so this update must run none of them.
        later.Update();
        Assert.Empty(called);
        Steps(1);
        later.Update();
        Assert.Equal(["at once"], called);
        Steps(1);
        later.Update();
        Assert.Equal(["at once", "second frame"], called);
        Assert.Equal(0, later.Count);
    }

    sealed class Job(Action work) : ThreadJob
    {
        public override void Execute() => work();
    }

    [Fact]
    public void Jobs_run_one_after_another_and_report_on_the_main_thread()
    {
        // Needs a lock, because the next job can end while the end of the previous one is being reported.
        void Record(string call)
        {
            lock (called)
                called.Add(call);
        }

        Expect("ThreadJob Job");
        var pools = new Engine.SceneObject("jobs").Add<ThreadPools>();
        var main = Environment.CurrentManagedThreadId;
        Job broken = new(() => throw new InvalidOperationException("broken"));
        Job second = new(() => Record(Environment.CurrentManagedThreadId == main ? "main" : "worker"));
        foreach (var job in new Job[] { broken, second, second })
        {
            // This lambda captures nothing of the loop, so the two delegates added to second are
            // equal and only one "done" is heard. Capturing job would make them differ.
            job.AddEventListener(DispatchEventDefine.THREAD_JOB_COMPLETE, e =>
                Record(ReferenceEquals(((ThreadJobEvent)e).threadJob, broken) ? "broken" : "done")
            );
            pools.Push(job);
        }
        // Three pushes leave one job running and one waiting, because second is already queued
        // when it is pushed again.
        Assert.Equal((1, 1), (pools.RuningCount, pools.WaitCount));
        // The wait is for the worker, and the step gives the main thread a frame to report the end
        // and start the next job. A job that throws must become Done as well, or the wait would
        // time out.
        foreach (var job in new Job[] { broken, second })
        {
            Assert.True(SpinWait.SpinUntil(() => job.Done, TimeSpan.FromSeconds(60)));
            Steps(1);
        }
        Steps(1);
        // Sorted, because "worker" may be recorded before or after "broken". Only the last entry
        // has a fixed place.
        Assert.Equal(["broken", "done", "worker"], called.Order());
        Assert.Equal("done", called[^1]);
        Assert.Equal(0, pools.RuningCount);
    }

    [Fact]
    public void The_next_job_runs_even_if_a_completion_handler_fails()
    {
        Expect("broken handler");
        var pools = new Engine.SceneObject("jobs").Add<ThreadPools>();
        Job first = new(() => { });
        Job next = new(() => { });
        first.AddEventListener(DispatchEventDefine.THREAD_JOB_COMPLETE, _ =>
            throw new InvalidOperationException("broken handler")
        );
        pools.Push(first);
        pools.Push(next);
        Assert.True(SpinWait.SpinUntil(() => first.Done, TimeSpan.FromSeconds(60)));
        // The handler throws in this step, and next must be started all the same.
        Steps(1);
        Assert.True(SpinWait.SpinUntil(() => next.Done, TimeSpan.FromSeconds(60)));
    }
}
