namespace VexaEngine.UI.Extends;

/// <summary>Base of waves whose upper and lower bound can be set by code.</summary>
public abstract class AutoScaledWave : AutoWave
{
    [Saved]
    public float maxScale { get; set; } = 1.06f;

    [Saved]
    public float minScale { get; set; } = 0.1f;

    protected override (float, float) Bounds => (maxScale, minScale);

    public void StartAni(float _roundT, float _maxScale, float _minScale, ContinueTime cnt)
    {
        roundT = _roundT;
        maxScale = _maxScale;
        minScale = _minScale;
        mContinue = cnt;
        FreshValue();
    }
}
