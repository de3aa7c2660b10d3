namespace Ordovan.GameLogic.UI;

/// <summary>Hangs over something in the city, and follows it.</summary>
public abstract class BaseHeadItem : Component
{
    protected CanvasRect? mRoot;
    protected Canvas? mCanvas;
    protected Transform? mWorldPos;
    protected Camera? mMainCamera;
    protected Vector3 mOffset;

    /// <summary>The place in the scene that it hangs over.</summary>
    public Vector3 Position => (mWorldPos is { Alive: true } ? mWorldPos.Position : Vector3.Zero) + mOffset;
    public Vector3 RootPosition => mOffset;

    public void SetRoot(CanvasRect? root) => mRoot = root;
    /// <param name="followed">Without it the offset is the place.</param>
    public void Init(Canvas? canvas, Transform? followed, Vector3 offset) => (mCanvas, mWorldPos, mOffset) = (canvas, followed, offset);

    public virtual void OnStart() => mMainCamera = API.Camera.MainCityCamera;
    public virtual void OnShow(VarStore? varstore) { }
    public virtual void Active(bool show) => mRoot?.Owner.SetActive(show);
    public virtual void Destroy() => (mCanvas, mWorldPos, mMainCamera) = (null, null, null);

    public void SetFirst() { if (mRoot is not null) mRoot.Place = 0; }
    public void SetLast() { if (mRoot is { Parent: { } parent }) mRoot.Place = parent.Count - 1; }

    public void UpdatePos()
    {
        if (mRoot is null || mCanvas is null || mMainCamera is not { Alive: true }) return;
        var screen = mMainCamera.ToScreen(Position);
        if (mCanvas.Box.ScreenToLocal(new(screen.X, screen.Y), mCanvas.Eye, out var local) && local != mRoot.AnchoredPosition) mRoot.AnchoredPosition = local;
    }

    protected override void WhenLate() => UpdatePos();
}
