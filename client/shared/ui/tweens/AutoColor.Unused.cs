namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public sealed partial class AutoColor
{
    public static void StartScaleAnimation(SceneObject? obj, float _roundT, float _maxScale, float _minScale) =>
        StartScaleAnimation(obj, ContinueTime.FOREVER, _roundT, _maxScale, _minScale);

    public static void StartScaleAnimation(
        SceneObject? obj,
        ContinueTime continueT,
        float _roundT,
        float _maxScale,
        float _minScale
    ) => GetOrAdd<AutoColor>(obj, _roundT)?.StartAni(_roundT, _maxScale, _minScale, continueT);

    public void SetMaxAlpha() => Apply(1);
}
