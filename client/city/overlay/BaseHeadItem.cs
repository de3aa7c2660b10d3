namespace Ordovan.GameLogic.UI;

/// <summary>
/// A sign above a building or a person in the city, which it follows. Its bubble shows that something is waiting there
/// for the player. A sign moves out of the way of the main screen's bars. If it shows just a name, it is hidden instead
/// of moving far.
/// </summary>
public abstract class BaseHeadItem : Component
{
    const float BubbleScaleWhenZoomedOut = 0.8f;
    const int IconSize = 44;

    /// <summary>The subscriptions of the sign while it is in use.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    [Child("Ani_UI_1")]
    protected CanvasRect Bubble = null!;

    [Child("Ani_UI_1/T/HeadIconBg")]
    protected SceneObject mIconRoot = null!;

    [Child("Ani_UI_1/T/HeadIconBg/Icon")]
    CButton mIcon = null!;

    protected CanvasRect? mRoot;
    protected Canvas? mCanvas;

    /// <summary>The object that the sign follows, or null if the sign has a fixed place.</summary>
    protected Transform? mWorldPos;
    protected Camera? mMainCamera;

    /// <summary>The distance of the sign from the object that it follows, or the sign's fixed place.</summary>
    protected Vector3 mOffset;
    CanvasGroup? canvasGroup;
    bool isBound;

    /// <summary>The place in the scene above which the sign is shown.</summary>
    public Vector3 Position => FollowedPosition + mOffset;

    /// <summary>The place inside the sign where numbers start to fly up.</summary>
    public Vector3 RootPosition => mOffset;
    Vector3 FollowedPosition => mWorldPos is { Alive: true } ? mWorldPos.Position : Vector3.Zero;

    /// <summary>All parts that can be visible. They make up the sign's area on the screen.</summary>
    protected abstract ReadOnlySpan<SceneObject> Parts { get; }

    /// <summary>
    /// Whether the sign shows more than a name. It then isn't hidden behind the main screen's bars, but always moves
    /// out of their way.
    /// </summary>
    protected virtual bool HasPriority => mIconRoot.ActiveSelf;

    public void SetRoot(CanvasRect? root) => mRoot = root;

    /// <param name="followed">The object to follow. If it is null, the offset is the position itself.</param>
    public void Init(Canvas? canvas, Transform? followed, Vector3 offset)
    {
        mCanvas = canvas;
        mWorldPos = followed;
        mOffset = offset;
    }

    /// <summary>
    /// Called once when the buttons have been created. The pool reuses the sign later, with the same buttons.
    /// </summary>
    protected virtual void OnButtonsBound() { }

    protected abstract void OnIcon();

    public virtual void OnStart()
    {
        mMainCamera = API.Camera.CurSceneCamera;
        if (mRoot is null)
            return;
        if (!isBound)
        {
            isBound = true;
            Layouts.Bind(this, mRoot.Owner);
            mIcon.Clicked.Add(OnIcon);
            canvasGroup = mRoot.Owner.Get<CanvasGroup>() ?? mRoot.Owner.Add<CanvasGroup>();
            var waves = new List<AutoWave>();
            mRoot.Owner.ListBelow(waves, inactiveToo: true);
            foreach (var wave in waves)
                wave.Ahead = GameLoop.Random.NextSingle();
            OnButtonsBound();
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
        mCanvas = null;
        mWorldPos = null;
        mMainCamera = null;
    }

    /// <summary>Moves the sign behind all others.</summary>
    public void SetFirst()
    {
        if (mRoot is not null)
            mRoot.IndexInParent = 0;
    }

    // ---------- the bubble

    /// <summary>
    /// The red point that tells whether something is waiting here for the player. None if this can never be the case.
    /// </summary>
    protected abstract RedPointType WaitingRedPoint { get; }
    public abstract void ShowWaiting();

    protected void SetIcon(string? sprite)
    {
        if (sprite is null || mIcon.Owner.Get<CImage>() is not { } image)
            return;
        image.ChangeSprite(sprite);
        API.UITools.AdjustRectEnclosure(image, IconSize);
    }

    void OnRedPointChange(ObjectEvent e)
    {
        if (WaitingRedPoint != RedPointType.NONE && e.data is { } args && args.Get<RedPointType>() == WaitingRedPoint)
            ShowWaiting();
    }

    void OnInnerViewChange(ObjectEvent? e) =>
        Bubble.LocalScale = new(API.Setting.InnerViewDistance ? BubbleScaleWhenZoomedOut : 1);

    // ---------- placement

    /// <summary>
    /// Returns whether to hide the sign. A sign with just a name is hidden while it would cover the hint that the
    /// player is reading. If it moved aside instead, it would jump back later, maybe just when the player wants to
    /// click it.
    /// </summary>
    protected virtual bool ShouldHide(Rect area) =>
        !HasPriority && API.UIService.Running<MainCityPanelService>()?.AdviceCovers(area) == true;

    /// <summary>Moves the sign to the thing that it follows, or hides it if there is no room on the screen.</summary>
    public void UpdatePos()
    {
        if (mRoot is null || mCanvas is null || canvasGroup is null || mMainCamera is not { Alive: true } camera)
            return;
        var isOnScreen = camera.ToView(FollowedPosition) is { X: > 0 and < 1, Y: > 0 and < 1 };
        var area = SceneSign.AreaOf(Parts, mCanvas.Camera);
        var hasRoom = SceneSign.Place(mRoot, mCanvas, Position, camera, area, HasPriority && isOnScreen);
        // The sign may have been moved, so its area must be read again.
        var isVisible = hasRoom && !ShouldHide(SceneSign.AreaOf(Parts, mCanvas.Camera));
        canvasGroup.Alpha = isVisible ? 1 : 0;
        canvasGroup.TakesTouches = isVisible;
    }

    protected override void WhenLate() => UpdatePos();

    // ---------- not in use

    public void SetLast()
    {
        if (mRoot is { Parent: { } parent })
            mRoot.IndexInParent = parent.Count - 1;
    }
}
