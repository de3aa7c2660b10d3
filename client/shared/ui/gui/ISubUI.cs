namespace Ordovan.GameLogic.UI;

/// <summary>
/// Base of the parts of a window that open and close within it. A part wraps an object of the window's layout. It
/// publishes its state through the global events and reports the player's actions to the window through its own events.
/// Unlike a panel, a part may also send its own orders to the server, as the pages of the activities do.
/// </summary>
public abstract class ISubUI : EventDispatcher
{
    /// <summary>Whether the part is closed, open or destroyed.</summary>
    public enum StatusEnum
    {
        /// <summary>The part was created, but hasn't been opened yet.</summary>
        Started,

        /// <summary>The part is open.</summary>
        Running,

        /// <summary>The part is closed, and can be opened again.</summary>
        Stoped,

        /// <summary>The part was removed together with its window.</summary>
        Destroied,
    }

    const float FadeSeconds = 0.3f;

    readonly SceneObject? mGo;
    UTweenAlpha? mTweenAlpha;
    CanvasGroup? mCanvasGroup;

    protected ISubUI(SceneObject? go, int deep = 0, bool enableFadeIn = false, bool enableFadeOut = false)
    {
        UIDeep = deep;
        EnableFadeIn = enableFadeIn;
        EnableFadeOut = enableFadeOut;
        mGo = go;
        if (go is null)
            LogHelper.LogError(GetType().FullName, ": its root object is null");
        else
        {
            Layouts.Bind(this, go);
            OnStart();
        }
    }

    /// <summary>The part's event subscriptions, which last until it is destroyed.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    public StatusEnum Status { get; set; }

    /// <summary>The sorting order right above which animated soldiers in the part are drawn.</summary>
    public int UIDeep { get; set; }
    public bool EnableFadeIn { get; set; }
    public bool EnableFadeOut { get; set; }

    /// <summary>The part's object, or null if the layout has no such object.</summary>
    public SceneObject? gameObject => mGo;

    public virtual bool Active
    {
        get => mGo is { ActiveSelf: true };
        set => mGo?.SetActive(value);
    }

    public virtual void OnStart() => SetStatus(StatusEnum.Started);

    public virtual void Open(VarStore? store)
    {
        Active = true;
        SetStatus(StatusEnum.Running);
        if (mGo is null)
            return;
        mCanvasGroup ??= mGo.Get<CanvasGroup>() ?? mGo.Add<CanvasGroup>();
        mCanvasGroup.Alpha = EnableFadeIn ? 0 : 1;
        if (EnableFadeIn)
        {
            mTweenAlpha ??= mGo.Get<UTweenAlpha>() ?? mGo.Add<UTweenAlpha>();
            Fade(mTweenAlpha, from: 0, to: 1, done: null);
        }
        else if (mTweenAlpha is not null)
            mTweenAlpha.Enabled = false;
    }

    public virtual void Close()
    {
        SetStatus(StatusEnum.Stoped);
        Raise(DispatchEventDefine.UIEVENT_CLOSE);
        if (mTweenAlpha is not null && EnableFadeOut)
        {
            Fade(mTweenAlpha, from: 1, to: 0, _ => Active = false);
            return;
        }
        if (mTweenAlpha is not null)
            mTweenAlpha.Enabled = false;
        Active = false;
    }

    /// <summary>Ends the part. Its root object stays, because it belongs to the window's layout.</summary>
    public virtual void OnDestroy()
    {
        Subscriptions.End();
        Status = StatusEnum.Destroied;
        Destroy();
        DispatchStateChanged();
    }

    /// <summary>Sends a global event with the class of this part and its state.</summary>
    public virtual void DispatchStateChanged()
    {
        var state = VarStore.CreateVarStore();
        state.AddString(GetType().FullName);
        state.AddInt((int)Status);
        API.Event?.Send(EventDefine.PartState_Change, state);
    }

    /// <summary>Returns an object below this part, or null if there is none.</summary>
    /// <param name="name">The path of the object.</param>
    public SceneObject? GetChild(string name) => mGo?.Transform.Find(name)?.Owner;

    public T? GetChild<T>(string name)
        where T : class => GetChild(name)?.Get<T>();

    public T? GetComponent<T>()
        where T : class => mGo?.Get<T>();

    void SetStatus(StatusEnum status)
    {
        Status = status;
        DispatchStateChanged();
    }

    static void Fade(UTweenAlpha tween, float from, float to, Action<VarStore?>? done)
    {
        tween.from = from;
        tween.to = to;
        tween.Factor = 0;
        tween.Duration = FadeSeconds;
        tween.PlayForward(done);
        tween.Enabled = true;
    }
}
