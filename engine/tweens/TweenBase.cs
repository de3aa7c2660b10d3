namespace Engine;

public enum TweenStyle { Once, Loop, PingPong }

/// <summary>
/// Changes something over time: moves its factor from 0 to 1, or back, and hands it on each frame. While it is switched on it
/// runs; one that plays once switches itself off at the end.
/// </summary>
public abstract class TweenBase : Component
{
    [Saved] public float Duration { get; set; } = 1;
    /// <summary>Counted anew each time it is switched on.</summary>
    [Saved] public float Delay { get; set; }
    [Saved] public TweenStyle Style { get; set; }
    /// <summary>Runs on while the game is paused.</summary>
    [Saved] public bool RealTime { get; set; }
    /// <summary>Moves in the even steps of the physics instead of with each frame.</summary>
    [Saved] public bool FixedSteps { get; set; }
    /// <summary>Bends the way from start to end. Null: straight.</summary>
    [Saved] public Curve? Shape { get; set; }
    /// <summary>0 at the start, 1 at the end.</summary>
    public float Factor { get; set; }
    /// <summary>After the last step, when the tween is off already: a call may start it anew.</summary>
    public Signal Finished { get; } = new();

    float waited;
    bool back;

    /// <summary>Found on the object or added, at its beginning, without the calls that an earlier start left, and switched on.</summary>
    public static T Begin<T>(SceneObject o, float duration, float delay = 0) where T : TweenBase, new()
    {
        var tween = o.Get<T>() ?? o.Add<T>();
        tween.Finished.Clear();
        (tween.Duration, tween.Delay, tween.Style, tween.Factor, tween.waited, tween.back) = (duration, delay, TweenStyle.Once, 0, 0, false);
        tween.Enabled = true;
        return tween;
    }

    /// <summary>Goes on from where it is. At the end already, it ends again at once.</summary>
    public virtual void Play(bool forward)
    {
        back = !forward;
        Enabled = true;
        if (Style == TweenStyle.Once && AtEnd) End();
        else if (Delay <= 0) Sample(Factor, false);
    }

    public void ToBeginning()
    {
        (Factor, waited) = (back ? 1 : 0, 0);
        Sample(Factor, false);
    }

    /// <summary>Applies one moment of it, without any call.</summary>
    public void Sample(float factor, bool finished) => OnUpdate(Shape?.At(factor) ?? factor, finished);

    public virtual void SetStartToCurrentValue() { }
    public virtual void SetEndToCurrentValue() { }

    protected abstract void OnUpdate(float factor, bool isFinished);

    /// <summary>For a start whose ends are set: one without length jumps to its end, and nobody is told.</summary>
    protected void JumpIfShort()
    {
        if (Duration > 0) return;
        Factor = 1;
        Sample(1, true);
        Enabled = false;
    }

    protected internal override void WhenEnabled() => waited = 0;
    protected internal override void WhenFrame() { if (!FixedSteps) Advance(RealTime ? Time.RealDelta : Time.Delta); }
    protected internal override void WhenFixed() { if (FixedSteps) Advance(Time.Delta); }

    bool AtEnd => back ? Factor <= 0 : Factor >= 1;

    void Advance(float seconds)
    {
        if (waited < Delay)
        {
            waited += seconds;
            if (waited < Delay) return;
            seconds = waited - Delay;
        }
        var step = Duration <= 0 ? 1 : seconds / Duration;
        Factor += back ? -step : step;
        if (!AtEnd) Sample(Factor, false);
        else if (Style == TweenStyle.Once) End();
        else
        {
            if (Style == TweenStyle.PingPong) back = !back;
            // What went beyond the end belongs to the next round.
            var over = Factor > 1 ? Factor - 1 : -Factor;
            over -= MathF.Floor(over);
            Factor = back ? 1 - over : over;
            Sample(Factor, false);
        }
    }

    void End()
    {
        Factor = back ? 0 : 1;
        Enabled = false;
        Sample(Factor, true);
        if (!Enabled) Finished.Raise();
    }
}
