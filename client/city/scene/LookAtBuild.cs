namespace Ordovan.Logic.InnerCity;

/// <summary>Keeps a part of a window over a place of the scene.</summary>
public sealed class LookAtBuild : Component
{
    Canvas? canvas;
    Camera? mMainCamera;
    Vector3 mWorldPos;
    bool bInit;

    public void Init(Vector3 vector, Canvas? _canvas)
    {
        (mWorldPos, canvas, bInit) = (vector, _canvas, true);
        mMainCamera = API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene ? API.Camera.CurSceneCamera : null;
        WhenLate();
    }

    public void UpdatePos(Vector3 vector) => mWorldPos = vector;

    protected override void WhenLate()
    {
        if (!bInit || mMainCamera is not { Alive: true } || canvas is null || Transform is not CanvasRect box) return;
        var screen = mMainCamera.ToScreen(mWorldPos);
        if (canvas.Box.ScreenToLocal(new(screen.X, screen.Y), canvas.Eye, out var place) && place != box.AnchoredPosition) box.AnchoredPosition = place;
    }
}
