namespace Engine;

public enum TweenStyle { Once, Loop, PingPong }
public enum TweenEase { Linear, In, Out, InOut }

/// <summary>
/// Leads something from a start to an end while it is enabled. It disables itself at the end and then tells so; a new delay begins
/// each time it is enabled.
/// </summary>
public abstract class TweenBase : Component
{
    float waited, speed = 1;
    Action<object?>? then;
    object? arguments;

    [Saved] public float Duration { get; set; } = 1;
    [Saved] public float Delay { get; set; }
    [Saved] public TweenStyle Style { get; set; }
    [Saved] public TweenEase Ease { get; set; }
    /// <summary>By the clock on the wall, whatever <see cref="Time.Scale"/> says.</summary>
    [Saved] public bool RealTime { get; set; }
    /// <summary>Moves in the fixed time step: a slow frame makes no jump that is longer than the others.</summary>
    [Saved] public bool FixedStep { get; set; }
    /// <summary>How far it is, from 0 at the start to 1 at the end, before easing.</summary>
    public float Factor { get; set; }
    /// <summary>Called at each end that is reached by itself.</summary>
    public List<Action> Finished { get; } = [];

    /// <summary>The tween of this kind on the object, added when there is none, from its start on. Nobody who waited for an earlier end is told.</summary>
    public static T Begin<T>(SceneObject o, float duration, float delay = 0) where T : TweenBase, new()
    {
        var tween = o.Get<T>() ?? o.Add<T>();
        tween.Finished.Clear();
        (tween.Duration, tween.Delay, tween.Style, tween.Factor, tween.speed, tween.waited) = (duration, delay, TweenStyle.Once, 0, 1, 0);
        tween.Enabled = true;
        return tween;
    }

    /// <summary>Goes on from where it is. A callback that still waited is dropped.</summary>
    public virtual void Play(bool forward) => Play(forward, null);

    /// <param name="then">Called once with its arguments by kinds that support it, when the end value is reached: see <see cref="CallThen"/>.</param>
    public void Play(bool forward, Action<object?>? then, object? arguments = null)
    {
        (this.then, this.arguments) = (then, arguments);
        speed = forward ? 1 : -1;
        Enabled = true;
    }

    /// <summary>Back to the start, or to the end when it plays in reverse.</summary>
    public void ToBeginning()
    {
        waited = 0;
        Factor = speed > 0 ? 0 : 1;
        Sample(Factor, false);
    }

    /// <summary>Moves as long as something lasts, and stands at its start when that is over.</summary>
    public void RunWhile(bool lasts)
    {
        if (Enabled == lasts) return;
        Enabled = lasts;
        if (!lasts) Sample(0, false);
    }

    /// <summary>Shows the state at a part of the way.</summary>
    public void Sample(float factor, bool finished) => OnUpdate(Eased(Math.Clamp(factor, 0, 1)), finished);

    public virtual void SetStartToCurrentValue() { }
    public virtual void SetEndToCurrentValue() { }

    /// <param name="factor">From 0 to 1, eased.</param>
    protected abstract void OnUpdate(float factor, bool isFinished);

    /// <summary>Calls what the last <see cref="Play(bool, Action{object?}?, object?)"/> was given, if it was not called yet.</summary>
    protected void CallThen()
    {
        var (call, with) = (then, arguments);
        (then, arguments) = (null, null);
        call?.Invoke(with);
    }

    protected internal override void WhenEnabled() => waited = 0;
    protected internal override void WhenFrame()
    {
        if (!FixedStep) Advance(RealTime ? Time.RealDelta : Time.Delta);
    }
    protected internal override void WhenFixed()
    {
        if (FixedStep) Advance(Time.FixedDelta);
    }

    void Advance(float seconds)
    {
        waited += seconds;
        if (waited < Delay) return;
        // What the frame lasted beyond the delay already counts.
        seconds = Math.Min(seconds, waited - Delay);
        Factor += Duration > 0 ? speed * seconds / Duration : speed;
        if (Factor is >= 0 and < 1 && speed > 0 || Factor is > 0 and <= 1 && speed < 0)
        {
            Sample(Factor, false);
            return;
        }
        if (Style == TweenStyle.Once)
        {
            Factor = Math.Clamp(Factor, 0, 1);
            Enabled = false;
            Sample(Factor, true);
            foreach (var call in Finished.ToArray()) call();
            return;
        }
        if (Style == TweenStyle.Loop) Factor -= MathF.Floor(Factor);
        else
        {
            Factor = Math.Clamp(speed > 0 ? 2 - Factor : 0 - Factor, 0, 1);
            speed = -speed;
        }
        Sample(Factor, false);
    }

    float Eased(float factor) => Ease switch
    {
        TweenEase.In => 1 - MathF.Cos(factor * MathF.PI / 2),
        TweenEase.Out => MathF.Sin(factor * MathF.PI / 2),
        TweenEase.InOut => (1 - MathF.Cos(factor * MathF.PI)) / 2,
        _ => factor,
    };
}
