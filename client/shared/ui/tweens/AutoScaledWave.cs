namespace VexaEngine.UI.Extends;

/// <summary>Base of waves between a largest and a smallest value, such as a scale.</summary>
public abstract class AutoScaledWave : AutoWave
{
    [Saved]
    public float maxScale { get; set; } = 1.06f;

    [Saved]
    public float minScale { get; set; } = 0.1f;

    protected override (float, float) Bounds => (maxScale, minScale);

    // ---------- not in use

    /// <summary>Starts the wave with new bounds.</summary>
    /// <param name="_roundT">The length of a whole wave in seconds.</param>
    /// <param name="cnt">The part of the wave after which the animation ends.</param>
    public void StartAni(float _roundT, float _maxScale, float _minScale, ContinueTime cnt)
    {
        roundT = _roundT;
        maxScale = _maxScale;
        minScale = _minScale;
        mContinue = cnt;
        FreshValue();
    }
}
