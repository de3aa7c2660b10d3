namespace VexaEngine.UI.Extends;

/// <summary>The component that lets its object pop up to its full size each time it appears.</summary>
public sealed class PopIn : Component
{
    /// <summary>How far the animation overshoots the full size, as in the usual "back" easing.</summary>
    const float Overshoot = 1.4f;

    /// <summary>The scale of an object that must not be visible yet.</summary>
    const float HiddenScale = 0.001f;

    /// <summary>The scale from which the object grows or shrinks to its full size.</summary>
    [Saved]
    public float from { get; set; } = 0.86f;

    /// <summary>The duration of the animation in seconds.</summary>
    [Saved]
    public float seconds { get; set; } = 0.24f;

    /// <summary>
    /// Seconds before the object appears. Different values let several objects appear one after the other.
    /// </summary>
    [Saved]
    public float after { get; set; }

    float elapsed;

    /// <summary>Whether the object has not reached its full size yet.</summary>
    public bool IsPlaying => elapsed < seconds;

    /// <summary>Starts the animation again from the beginning.</summary>
    public void Play()
    {
        elapsed = -after;
        Show(Math.Min(0, elapsed));
    }

    protected override void WhenEnabled() => Play();

    protected override void WhenFrame()
    {
        if (elapsed >= seconds)
            return;
        elapsed += Time.RealDelta;
        Show(Math.Min(1, elapsed / seconds));
    }

    void Show(float progress)
    {
        if (progress < 0)
        {
            Transform.LocalScale = new(HiddenScale);
            return;
        }
        var fromEnd = progress - 1;
        var eased = 1 + (Overshoot + 1) * fromEnd * fromEnd * fromEnd + Overshoot * fromEnd * fromEnd;
        Transform.LocalScale = new(from + (1 - from) * eased);
    }
}
