/*
 * Checks the timing of tweens by stepping the game loop by hand and reading back what a tween was
 * told. Diary writes down each update as text, and Run turns a number of quarter-second frames
 * into one line that can be compared. The last test uses TweenPosition instead, to see the effect
 * on a real object.
 */
using Engine;
using TestKit;
using Xunit;

public class TweenTests : ErrorWatch
{
    public TweenTests() => GameLoop.Boot(new EngineOptions());

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    /// <summary>A tween that records what it is told.</summary>
    sealed class Diary : TweenBase
    {
        public readonly List<string> Lines = [];

        protected override void OnUpdate(float factor, bool isFinished)
        {
            Lines.Add(FormattableString.Invariant($"{factor:0.##}{(isFinished ? "!" : "")}"));
            // Runs the callback given to Play. As this happens inside the update, it comes before
            // the Finished listeners.
            if (isFinished)
                InvokeCallback();
        }
    }

    static string Run(Diary tween, int frames)
    {
        // Drops what earlier runs recorded, so the result covers these frames only.
        tween.Lines.Clear();
        for (var i = 0; i < frames; i++)
            GameLoop.Step(0.25f);
        return string.Join(" ", tween.Lines);
    }

    /// <summary>
    /// With a duration of 1, each frame adds 0.25. A delay of 0.6 swallows two frames, and the
    /// third gives 0.75 - 0.6 = 0.15. Ten frames are run in each case, so the short results also
    /// show that a finished tween gets no more updates.
    /// </summary>
    [Theory]
    [InlineData(TweenStyle.Once, TweenEase.Linear, 0f, "0.25 0.5 0.75 1!")]
    [InlineData(TweenStyle.Once, TweenEase.InOut, 0f, "0.15 0.5 0.85 1!")]
    [InlineData(TweenStyle.Once, TweenEase.Linear, 0.6f, "0.15 0.4 0.65 0.9 1!")]
    [InlineData(TweenStyle.Loop, TweenEase.Linear, 0f, "0.25 0.5 0.75 0 0.25 0.5 0.75 0 0.25 0.5")]
    [InlineData(TweenStyle.PingPong, TweenEase.Linear, 0f, "0.25 0.5 0.75 1 0.75 0.5 0.25 0 0.25 0.5")]
    public void A_tween_follows_its_style_easing_and_delay(
        TweenStyle style,
        TweenEase ease,
        float delay,
        string expected
    )
    {
        var tween = TweenBase.Begin<Diary>(new("Object"), 1, delay);
        tween.Style = style;
        tween.Ease = ease;
        Assert.Equal(expected, Run(tween, frames: 10));
        Assert.Equal(style != TweenStyle.Once, tween.Enabled);
    }

    [Fact]
    public void The_end_is_reported_once_and_replaying_drops_the_callback_with_arguments()
    {
        var tween = TweenBase.Begin<Diary>(new("Object"), 0.5f);
        var calls = "";
        tween.Finished.Add(() => calls += "f");
        tween.Play(forward: true, a => calls += a, "a");
        Run(tween, frames: 5);
        Assert.Equal("af", calls);
        tween.Play(forward: false, a => calls += a, "dropped");
        // Playing again without a callback discards the one just set, so this end adds only the
        // "f" of the lasting listener.
        tween.Play(forward: false);
        Assert.Equal("0.5 0!", Run(tween, frames: 5));
        Assert.Equal("aff", calls);
        tween.Owner.SetActive(false);
        tween.Play(forward: true);
        Assert.Equal("", Run(tween, frames: 5));
    }

    [Fact]
    public void Tweens_can_run_in_real_time_or_in_fixed_steps()
    {
        Time.Scale = 0.5f;
        Time.FixedDelta = 0.1f;
        var real = TweenBase.Begin<Diary>(new("Real"), 1);
        real.RealTime = true;
        var stepped = TweenBase.Begin<Diary>(new("Stepped"), 1);
        stepped.FixedStep = true;
        // At half speed, half a second of real time is 0.25 seconds of game time. That holds two
        // fixed steps of 0.1, while the real-time tween ignores the scale.
        GameLoop.Step(0.5f);
        Assert.Equal(["0.5"], real.Lines);
        Assert.Equal(["0.1", "0.2"], stepped.Lines);
    }

    [Fact]
    public void A_tween_without_duration_ends_at_once_and_reports_nothing()
    {
        var o = new SceneObject("Object");
        TweenPosition
            .Begin(o, 1, new(9, 9, 9))
            .Finished.Add(() => Assert.Fail("the replaced tween must not report its end"));
        var tween = TweenPosition.Begin(o, 0, new(1, 2, 3));
        Assert.Equal(new(1, 2, 3), o.Transform.LocalPosition);
        Assert.False(tween.Enabled);
        // As long as the replaced tween would have run, so it would report its end here if it were
        // still alive.
        GameLoop.Step(1);
    }
}
