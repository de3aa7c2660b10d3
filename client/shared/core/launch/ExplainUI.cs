namespace Ordovan.Launch.Guide;

/// <summary>
/// The advice on healthy gaming and pirated games, which players with simplified Chinese texts see for a few seconds
/// right after the start. Afterwards the launch background appears.
/// </summary>
public sealed class ExplainUI : Component
{
    const float ShowSeconds = 4;

    Action? mCallFunc;
    SceneObject? explainUI;
    Camera? uiCamera;

    /// <summary>The seconds until the panel closes.</summary>
    float Timer = ShowSeconds;

    public void SetCallBack(Action action) => mCallFunc = action;

    protected override void WhenCreated()
    {
        uiCamera = SceneObject.FindTagged("UICamera")?.Get<Camera>();
        if (uiCamera == null)
            Log.Warning("UICamera is not find");
    }

    protected override void WhenStarted()
    {
        if (Assets.Load<SceneObject>(LocalDefine.ExplainPanel) is not { } layout)
            return;
        explainUI = Copy(layout);
        // After a restart the launch background is already visible, so the panel must be above it.
        if (explainUI.Get<Canvas>() is { } canvas)
            canvas.SortingOrder = GuideUI.BackgroundOrder + 1;
        if (uiCamera == null)
            return;
        explainUI.Transform.SetParent(uiCamera!.Transform, keepWorld: false);
        explainUI.Transform.LocalPosition = Vector3.Zero;
        explainUI.Transform.LocalScale = Vector3.One;
    }

    protected override void WhenFixed()
    {
        Timer -= Time.FixedDelta;
        if (Timer >= 0)
            return;
        Destroy(Owner);
        mCallFunc?.Invoke();
        mCallFunc = null;
    }

    /// <summary>Removes the panel too, which is a scene object of its own.</summary>
    protected override void WhenDestroyed() => Destroy(explainUI);
}
