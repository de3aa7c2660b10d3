namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The component that keeps a part of a window over a point of the scene, but out of the way of the main screen's bars.
/// </summary>
public sealed class LookAtBuild : Component
{
    Canvas? canvas;
    Camera? mMainCamera;
    Vector3 mWorldPos;

    /// <param name="_canvas">The canvas of the window to which the part belongs.</param>
    public void Init(Vector3 vector, Canvas? _canvas)
    {
        mWorldPos = vector;
        canvas = _canvas;
        mMainCamera = API.Camera.CurSceneCamera;
        WhenLate();
    }

    protected override void WhenLate()
    {
        if (mMainCamera is { Alive: true } camera && canvas is not null && Transform is CanvasRect box)
            SceneSign.Place(box, canvas, mWorldPos, camera, SceneSign.AreaOf(box, canvas.Camera), important: true);
    }

    // ---------- not in use

    public void UpdatePos(Vector3 vector) => mWorldPos = vector;
}
