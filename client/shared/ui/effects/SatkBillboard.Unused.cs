namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. A component that turns its object towards the main camera, but only up and down, never sideways.
/// </summary>
public sealed class SatkBillboard : Component
{
    [Saved]
    public AtlasText? label { get; set; }
    Camera? cameraToLookAt;

    protected override void WhenCreated()
    {
        cameraToLookAt = Camera.Main;
        label ??= Owner.GetBelow<AtlasText>(inactiveToo: true);
        FaceCamera();
    }

    protected override void WhenFrame()
    {
        if (cameraToLookAt is not { Alive: true })
            return;
        FaceCamera();
        label?.FourceUpdate();
    }

    void FaceCamera()
    {
        if (cameraToLookAt is null)
            return;
        Transform.LookAt(cameraToLookAt.Transform.Position with { X = Transform.Position.X });
    }
}
