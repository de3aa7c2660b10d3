namespace Engine;

/// <summary>Whether a tween runs once, starts again, or runs back and forth.</summary>
public enum TweenStyle
{
    Once,

    /// <summary>The tween starts again from the beginning.</summary>
    Loop,

    /// <summary>The tween runs forwards and backwards in turn.</summary>
    PingPong,
}

/// <summary>Whether a tween is slower at its start (In), at its end (Out), or at both.</summary>
public enum TweenEase
{
    Linear,

    /// <summary>The tween starts slowly.</summary>
    In,

    /// <summary>The tween ends slowly.</summary>
    Out,

    /// <summary>The tween starts and ends slowly.</summary>
    InOut,
}

/// <summary>
/// Base class of animations from a start to an end value. A tween runs while it is enabled. Unless it repeats, it
/// disables itself at the end and then calls <see cref="Finished"/>. The delay starts again each time it is enabled.
/// </summary>
public abstract class TweenBase : Component
{
    float elapsedSeconds;
    int direction = 1; // 1 forwards, -1 backwards
    Action<object?>? callback;
    object? arguments;

    [Saved]
    public float Duration { get; set; } = 1;

    [Saved]
    public float Delay { get; set; }

    [Saved]
    public TweenStyle Style { get; set; }

    [Saved]
    public TweenEase Ease { get; set; }

    /// <summary>Whether to use real time, which ignores <see cref="Time.Scale"/>.</summary>
    [Saved]
    public bool RealTime { get; set; }

    /// <summary>Whether to advance in steps of a fixed length instead of once per frame.</summary>
    [Saved]
    public bool FixedStep { get; set; }

    /// <summary>The progress from 0 at the start to 1 at the end, before easing.</summary>
    public float Factor { get; set; }

    /// <summary>
    /// Called when the tween has run to its end by itself, or back to its start if it plays in reverse. Tweens that
    /// repeat never call it.
    /// </summary>
    public List<Action> Finished { get; } = [];

    /// <summary>
    /// Starts the tween of this type on an object, and adds one if there is none. Listeners for the end of an earlier
    /// run are removed without a call.
    /// </summary>
    public static T Begin<T>(SceneObject sceneObject, float duration, float delay = 0)
        where T : TweenBase, new()
    {
        var tween = sceneObject.Get<T>() ?? sceneObject.Add<T>();
        tween.Finished.Clear();
        tween.Duration = duration;
        tween.Delay = delay;
        tween.Style = TweenStyle.Once;
        tween.Factor = 0;
        tween.direction = 1;
        tween.elapsedSeconds = 0;
        tween.Enabled = true;
        return tween;
    }

    /// <summary>Continues from the current state. A callback that was still waiting is dropped.</summary>
    public virtual void Play(bool forward) => Play(forward, callback: null);

    /// <param name="callback">Called once with its arguments when the end value is reached, by the types of tweens that
    /// use <see cref="InvokeCallback"/>.</param>
    public void Play(bool forward, Action<object?>? callback, object? arguments = null)
    {
        this.callback = callback;
        this.arguments = arguments;
        direction = forward ? 1 : -1;
        Enabled = true;
    }

    /// <summary>Goes back to the start, or to the end if the tween plays in reverse.</summary>
    public void ToBeginning()
    {
        elapsedSeconds = 0;
        Factor = direction > 0 ? 0 : 1;
        Sample(Factor, finished: false);
    }

    /// <summary>Runs the tween if the condition is true. Otherwise stops it and shows its start value.</summary>
    public void RunWhile(bool condition)
    {
        if (Enabled == condition)
            return;
        Enabled = condition;
        if (!condition)
            Sample(0, finished: false);
    }

    /// <summary>Shows the state at a certain progress.</summary>
    public void Sample(float factor, bool finished) => OnUpdate(ApplyEase(Math.Clamp(factor, 0, 1)), finished);

    public virtual void SetStartToCurrentValue() { }

    public virtual void SetEndToCurrentValue() { }

    /// <param name="factor">From 0 to 1, eased.</param>
    protected abstract void OnUpdate(float factor, bool isFinished);

    /// <summary>
    /// Calls the callback of the last <see cref="Play(bool, Action{object?}?, object?)"/>, unless it was already
    /// called.
    /// </summary>
    protected void InvokeCallback()
    {
        var oldCallback = callback;
        var oldArguments = arguments;
        callback = null;
        arguments = null;
        oldCallback?.Invoke(oldArguments);
    }

    protected internal override void WhenEnabled() => elapsedSeconds = 0;

    protected internal override void WhenFrame()
    {
        if (!FixedStep)
            Advance(RealTime ? Time.RealDelta : Time.Delta);
    }

    protected internal override void WhenFixed()
    {
        if (FixedStep)
            Advance(Time.FixedDelta);
    }

    void Advance(float seconds)
    {
        elapsedSeconds += seconds;
        if (elapsedSeconds < Delay)
            return;
        // Count only the part of the frame that is after the delay.
        seconds = Math.Min(seconds, elapsedSeconds - Delay);
        Factor += Duration > 0 ? direction * seconds / Duration : direction;
        var isRunning = direction > 0 ? Factor is >= 0 and < 1 : Factor is > 0 and <= 1;
        if (isRunning)
        {
            Sample(Factor, finished: false);
            return;
        }
        if (Style == TweenStyle.Once)
        {
            Factor = Math.Clamp(Factor, 0, 1);
            Enabled = false;
            Sample(Factor, finished: true);
            foreach (var call in Finished.ToArray())
                call();
            return;
        }
        if (Style == TweenStyle.Loop)
            Factor -= MathF.Floor(Factor);
        else
        {
            Factor = Math.Clamp(direction > 0 ? 2 - Factor : Math.Abs(Factor), 0, 1);
            direction = -direction;
        }
        Sample(Factor, finished: false);
    }

    float ApplyEase(float factor) =>
        Ease switch
        {
            TweenEase.In => 1 - MathF.Cos(factor * MathF.PI / 2),
            TweenEase.Out => MathF.Sin(factor * MathF.PI / 2),
            TweenEase.InOut => (1 - MathF.Cos(factor * MathF.PI)) / 2,
            _ => factor,
        };
}
