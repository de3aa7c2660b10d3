namespace VexaEngine.UI.Extends;

/// <summary>Lets its object spring up to full size each time it appears.</summary>
public sealed class PopIn : Component
{
    /// <summary>How far it swings beyond its size, as in the usual "back" easing.</summary>
    const float Swing = 1.4f;
    /// <summary>Too small to be seen.</summary>
    const float Away = 0.001f;

    [Saved] public float from { get; set; } = 0.86f;
    [Saved] public float seconds { get; set; } = 0.24f;
    /// <summary>Seconds that it stays away first, so that several come one by one.</summary>
    [Saved] public float after { get; set; }
    float passed;

    public void Play()
    {
        passed = -after;
        Show(Math.Min(0, passed));
    }

    protected override void WhenEnabled() => Play();

    protected override void WhenFrame()
    {
        if (passed >= seconds) return;
        passed += Time.RealDelta;
        Show(Math.Min(1, passed / seconds));
    }

    void Show(float part)
    {
        if (part < 0)
        {
            Transform.LocalScale = new(Away);
            return;
        }
        var left = part - 1;
        var eased = 1 + (Swing + 1) * left * left * left + Swing * left * left;
        Transform.LocalScale = new(from + (1 - from) * eased);
    }
}
