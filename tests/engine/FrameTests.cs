/*
 * Tests the frame loop: the order of hooks, routines, scene changes, failing hooks and the cost of
 * a frame. Most tests build objects, call GameLoop.Step with a chosen time and compare the log
 * that Diary components and the test itself have written. Only the test of the real clock lets
 * GameLoop.Run drive the frames. Diary's log and the engine are static, so the constructor empties
 * the one and boots the other.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;
using TestKit;
using Xunit;

public class FrameTests : ErrorWatch
{
    public FrameTests()
    {
        GameLoop.Boot(new EngineOptions());
        // Drops entries that an earlier test may have left in the static log.
        Diary.Take();
    }

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    [Fact]
    public void Each_frame_calls_its_hooks_in_a_fixed_order()
    {
        GameLoop.BeforeDraw += () => Diary.Lines.Add("layout");
        GameLoop.Post(() => Diary.Lines.Add("posted"));
        var a = new SceneObject("a").Add<Diary>();
        // Run carries the routine to its first yield at once, so "step1" is logged before any
        // frame.
        new SceneObject("b").Add<Diary>().Run(Steps());
        Assert.Equal("a.created a.enabled b.created b.enabled step1", Diary.Take());

        // A routine that yields null goes on between the frame and late hooks, and one that waits
        // for FrameEnd goes on after BeforeDraw.
        GameLoop.Step(0.02f);
        Assert.Equal(
            "posted a.started a.fixed b.started b.fixed a.frame b.frame step2 a.late b.late layout end",
            Diary.Take()
        );

        // Destroy takes effect at the end of the next step, so a still gets its frame and late
        // hooks. The step of 0.01 s is too short for another fixed call.
        EngineObject.Destroy(a);
        GameLoop.Step(0.01f);
        Assert.Equal("a.frame b.frame a.late b.late layout a.disabled a.destroyed", Diary.Take());
        // The variable still refers to an object, or Equals could not be called on it. Destroyed
        // objects merely compare equal to null.
        Assert.True(a == null && a!.Equals(null));

        static IEnumerator<Wait?> Steps()
        {
            Diary.Lines.Add("step1");
            yield return null;
            Diary.Lines.Add("step2");
            yield return Wait.FrameEnd;
            Diary.Lines.Add("end");
        }
    }

    [Fact]
    public void Objects_below_an_inactive_parent_are_inactive()
    {
        var pool = new SceneObject("pool");
        // A component is created only once its object is first active, so adding the Diary below
        // an inactive parent logs nothing.
        pool.SetActive(false);
        var o = new SceneObject("o", pool.Transform);
        o.Add<Diary>();
        Assert.Equal("", Diary.Take());
        o.Transform.SetParent(null);
        Assert.Equal("o.created o.enabled", Diary.Take());
        o.Transform.SetParent(pool.Transform);
        GameLoop.Step(1);
        Assert.Equal("o.disabled", Diary.Take());
        Assert.Null(SceneObject.Find("o"));
        // DestroyNow acts without a step and takes the children along. The child is already
        // disabled, so no second "disabled" is logged.
        EngineObject.DestroyNow(pool);
        Assert.Equal("o.destroyed", Diary.Take());
    }

    class Faulty : Component
    {
        public int Frames;

        protected override void WhenFrame()
        {
            Frames++;
            throw new InvalidOperationException("broken hook");
        }
    }

    [Fact]
    public void A_hook_that_throws_ends_only_its_own_call()
    {
        var faulty = new SceneObject("bad").Add<Faulty>();
        new SceneObject("good").Add<Diary>();
        // The hook throws once in each of the two steps, so two errors are expected.
        Expect("broken hook");
        Expect("broken hook");
        GameLoop.Step(0.01f);
        GameLoop.Step(0.01f);
        Assert.Equal(2, faulty.Frames);
        Assert.EndsWith("good.frame good.late", Diary.Take());
    }

    [Fact]
    public void Routines_wait_by_their_clock_and_end_with_their_object()
    {
        var owner = new SceneObject("o").Add<Diary>();
        var log = new List<string>();
        // At half speed a step of 1 s moves game time by 0.5 s. The real wait ends after one step,
        // the game wait after two.
        Time.Scale = 0.5f;
        var game = owner.Run(After(Wait.Seconds(1), "game"));
        owner.Run(After(Wait.RealSeconds(1), "real"));
        var endless = owner.Run(After(Wait.Until(() => false), "never"));
        GameLoop.Step(1);
        Assert.Equal(["real"], log);
        GameLoop.Step(1);
        Assert.Equal(["real", "game"], log);
        Assert.True(game.Done && !endless.Done);
        // Switching the object off ends its routines for good; switching it on again does not
        // revive them.
        owner.Owner.SetActive(false);
        owner.Owner.SetActive(true);
        Assert.True(endless.Done);

        IEnumerator<Wait?> After(Wait wait, string text)
        {
            yield return wait;
            log.Add(text);
        }
    }

    [Fact]
    public void A_scene_change_destroys_all_objects_that_are_not_marked_to_stay()
    {
        Scenes.Register("city", () => new SceneObject("house") { Tag = "home" });
        Scenes.Keep(new SceneObject("hub"));
        new SceneObject("old");
        // The change is spread over frames: it is not done after the first step, only after the
        // second.
        var change = Scenes.LoadAsync("city");
        GameLoop.Step(0.1f);
        Assert.False(change.Done);
        GameLoop.Step(0.1f);
        Assert.True(change.Done);
        Assert.Null(SceneObject.Find("old"));
        Assert.NotNull(SceneObject.Find("hub"));
        Assert.NotNull(SceneObject.FindTagged("home"));
        // An unknown scene logs an error, yet the request still completes and carries an Error, so
        // nobody waits for ever.
        Expect("no scene \"nowhere\"");
        var missing = Scenes.LoadAsync("nowhere");
        GameLoop.Step(0.1f);
        Assert.True(missing.Done && missing.Error != "");
    }

    [Fact]
    public void A_still_frame_allocates_nothing_and_costs_next_to_nothing()
    {
        for (var i = 0; i < 1000; i++)
            new SceneObject("tile", new SceneObject("block").Transform);
        new SceneObject("hub").Add<Still>();
        // Warms up first, so that work done only in early frames, such as compiling methods, stays
        // out of the measurement.
        for (var i = 0; i < 100; i++)
            GameLoop.Step(0.016f);
        // Other programs can disturb single rounds, so take the best of five.
        var minMilliseconds = double.MaxValue;
        var minBytes = long.MaxValue;
        for (var round = 0; round < 5; round++)
        {
            // Counts only this thread, which is the one that steps the loop.
            var bytesAtStart = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < 1000; i++)
                GameLoop.Step(0.016f);
            minBytes = Math.Min(minBytes, GC.GetAllocatedBytesForCurrentThread() - bytesAtStart);
            minMilliseconds = Math.Min(minMilliseconds, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Assert.Equal(0, minBytes);
        // On an idle machine, a thousand frames take a few milliseconds. The limit leaves room for a busy one.
        Assert.True(minMilliseconds < 200, $"{minMilliseconds} ms");
    }

    class Player : Component
    {
        public Request? Load;

        protected override void WhenFrame()
        {
            // Asks once and keeps the request. Quitting waits for it, so Run returns only if the
            // loop also completes requests, even failed ones.
            Load ??= Assets.LoadAsync("nowhere");
            if (Load.Done && Time.Now > 0.02f)
                Host.Quit();
        }
    }

    [Fact]
    public void Game_time_follows_the_real_clock_while_the_program_runs()
    {
        Time.TargetRate = 500;
        new SceneObject("player").Add<Player>();
        var start = Stopwatch.GetTimestamp();
        GameLoop.Run();
        // The player quits only after 0.02 s of game time, which gives the lower limit. Game time
        // must not outrun the stopwatch, apart from a millisecond of tolerance.
        Assert.InRange(Time.Now, 0.02, Stopwatch.GetElapsedTime(start).TotalSeconds + 0.001);
    }

    /// <summary>
    /// Overrides the three hooks of a frame and writes a new position each time, so the measurement
    /// includes hook calls and a changing transform.
    /// </summary>
    class Still : Component
    {
        protected override void WhenFrame() => Transform.LocalPosition = new Vector3(Time.Now, Input.Pointer.X, 0);

        protected override void WhenFixed() { }

        protected override void WhenLate() { }
    }
}
