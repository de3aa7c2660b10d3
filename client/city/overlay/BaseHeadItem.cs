namespace Ordovan.GameLogic.UI;

/// <summary>
/// Hangs over something in the city, and follows it. It has a bubble that shows when something waits there. What is under way or
/// waits keeps clear of the main screen's bars; a mere name hides under them.
/// </summary>
public abstract class BaseHeadItem : Component
{
    const float FarScale = 0.8f;
    const int IconSize = 44;

    /// <summary>While it hangs over somebody.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    [Child("Ani_UI_1")] protected CanvasRect Bubble = null!;
    [Child("Ani_UI_1/T/HeadIconBg")] protected SceneObject mIconRoot = null!;
    [Child("Ani_UI_1/T/HeadIconBg/Icon")] CButton mIcon = null!;

    protected CanvasRect? mRoot;
    protected Canvas? mCanvas;
    protected Transform? mWorldPos;
    protected Camera? mMainCamera;
    protected Vector3 mOffset;
    CanvasGroup? whole;
    bool bound;

    /// <summary>The place in the scene that it hangs over.</summary>
    public Vector3 Position => Followed + mOffset;
    public Vector3 RootPosition => mOffset;
    Vector3 Followed => mWorldPos is { Alive: true } ? mWorldPos.Position : Vector3.Zero;

    /// <summary>All that can show, as rectangles of the screen.</summary>
    protected abstract ReadOnlySpan<SceneObject> Parts { get; }
    /// <summary>More than a name shows.</summary>
    protected virtual bool Important => mIconRoot.ActiveSelf;

    public void SetRoot(CanvasRect? root) => mRoot = root;
    /// <param name="followed">Without it the offset is the place.</param>
    public void Init(Canvas? canvas, Transform? followed, Vector3 offset) => (mCanvas, mWorldPos, mOffset) = (canvas, followed, offset);

    /// <summary>Its buttons are there now, once for all that the pool lends it to.</summary>
    protected virtual void OnBound() { }
    protected abstract void OnIcon();

    public virtual void OnStart()
    {
        mMainCamera = API.Camera.CurSceneCamera;
        if (mRoot is null) return;
        if (!bound)
        {
            bound = true;
            Layouts.Bind(this, mRoot.Owner);
            mIcon.Clicked.Add(OnIcon);
            whole = mRoot.Owner.Get<CanvasGroup>() ?? mRoot.Owner.Add<CanvasGroup>();
            var waves = new List<AutoWave>();
            mRoot.Owner.ListBelow(waves, inactiveToo: true);
            foreach (var wave in waves) wave.Ahead = GameLoop.Random.NextSingle();
            OnBound();
        }
        mIconRoot.SetActive(false);
        Subscriptions.Listen(EventDefine.OnRedPointChange, OnRedPointChange);
        Subscriptions.Listen(EventDefine.RedPointNumChange, OnRedPointChange);
        Subscriptions.Listen(EventDefine.CityViewDistance_Change, OnInnerViewChange);
        OnInnerViewChange(null);
    }

    public virtual void OnShow(VarStore? varstore) { }
    public virtual void Active(bool show) => mRoot?.Owner.SetActive(show);

    public virtual void Destroy()
    {
        Subscriptions.End();
        (mCanvas, mWorldPos, mMainCamera) = (null, null, null);
    }

    public void SetFirst() { if (mRoot is not null) mRoot.Place = 0; }
    public void SetLast() { if (mRoot is { Parent: { } parent }) mRoot.Place = parent.Count - 1; }

    // ---------- the bubble

    /// <summary>What says that something waits here; none when nothing ever does.</summary>
    protected abstract RedPointType Waiting { get; }
    public abstract void ShowWaiting();

    protected void SetIcon(string? sprite)
    {
        if (sprite is null || mIcon.Owner.Get<CImage>() is not { } image) return;
        image.ChangeSprite(sprite);
        API.UITools.AdjustRectEnclosure(image, IconSize);
    }

    void OnRedPointChange(ObjectEvent e)
    {
        if (Waiting != RedPointType.NONE && e.data is { } args && (RedPointType)args.GetInt(0) == Waiting) ShowWaiting();
    }

    void OnInnerViewChange(ObjectEvent? e) => Bubble.LocalScale = new(API.Setting.InnerViewDistance ? FarScale : 1);

    // ---------- its place

    /// <summary>
    /// Something that the player reads now lies over it. A name waits where it is: if it made room, it would jump from under his finger later.
    /// </summary>
    protected virtual bool StepsAside(Rect area) => !Important && API.UIService.Running<MainCityPanelService>()?.AdviceCovers(area) == true;

    public void UpdatePos()
    {
        if (mRoot is null || mCanvas is null || whole is null || mMainCamera is not { Alive: true } scene) return;
        var seen = scene.ToView(Followed);
        var important = Important && seen is { X: > 0 and < 1, Y: > 0 and < 1 };
        var shown = SceneSign.Place(mRoot, mCanvas, Position, scene, SceneSign.AreaOf(Parts, mCanvas.Eye), important)
            && !StepsAside(SceneSign.AreaOf(Parts, mCanvas.Eye));
        (whole.Alpha, whole.TakesTouches) = (shown ? 1 : 0, shown);
    }

    protected override void WhenLate() => UpdatePos();
}
