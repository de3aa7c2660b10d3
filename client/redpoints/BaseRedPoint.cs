namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// The base of red points. Each red point watches whether something needs the player's attention. Its subclass
/// subscribes to everything that this depends on. After a change, the red point is checked again in the next frame, and
/// an event reports a new result.
/// </summary>
public abstract class BaseRedPoint
{
    readonly OnNextEnterFrameDelegate check;
    readonly string timer;
    bool hasSentResult;
    bool dependsOnTime;

    /// <summary>Creates a red point, which is off until its first check.</summary>
    /// <param name="type">Only needed if other code refers to the red point by its number. Layouts can also use the
    /// name of the class.</param>
    protected BaseRedPoint(RedPointType type = RedPointType.NONE)
    {
        PointType = type == RedPointType.NONE ? RedPointManager.TypeOf(GetType().Name) : type;
        timer = GetType().Name;
        check = _ => UpdateRedPoint();
    }

    /// <summary>The red point's subscriptions, for what needs more than the methods at the end of this class.</summary>
    protected Subscriptions Subscriptions { get; } = new();

    public RedPointType PointType { get; }

    /// <summary>Whether the red point is shown.</summary>
    public bool Value { get; private set; }

    /// <summary>
    /// A number that belongs to the result, such as that of unread mails. Not every red point has one.
    /// </summary>
    public int RedNum { get; protected set; }

    /// <summary>Subscribes to everything that the result depends on.</summary>
    public abstract void Init();

    /// <summary>Returns whether the red point is on, and sets <see cref="RedNum"/> if there is a number.</summary>
    protected abstract bool IsOn();

    public void Destroy()
    {
        Subscriptions.End();
        API.NextFrame?.Remove(check);
        Helper.Timer?.DestroyTimer(timer);
    }

    /// <summary>Checks again after the server time has changed, if the result depends on the time.</summary>
    public void Update()
    {
        if (dependsOnTime)
            QueueCheck();
    }

    /// <summary>Checks the red point in the next frame. Several calls in one frame cause only one check.</summary>
    public void QueueCheck() => API.NextFrame.Next(check);

    void UpdateRedPoint()
    {
        if (dependsOnTime)
            Helper.Timer.DestroyTimer(timer);
        var oldValue = Value;
        var oldNumber = RedNum;
        Value = IsOn();
        if (RedNum != oldNumber || !hasSentResult)
            API.Event.Send(EventDefine.RedPointNumChange, VarStores.Of(PointType, RedNum));
        // Always send the first result, because the screen may still show that of an earlier red point of this type.
        if (Value != oldValue || !hasSentResult)
            API.Event.Send(EventDefine.OnRedPointChange, VarStores.Of(PointType, Value));
        hasSentResult = true;
    }

    /// <summary>Checks the red point again after some seconds, for results that change as time passes.</summary>
    protected void CheckAgainIn(long seconds)
    {
        dependsOnTime = true;
        Helper.Timer.DestroyTimer(timer);
        Helper.Timer.CreateNormalTimer(timer, Math.Max(1, seconds), _ => QueueCheck());
    }

    /// <summary>
    /// Returns whether an offer is new, which means that the player hasn't looked at it yet. Use this for anything that
    /// costs money: the red point would otherwise stay until the player can't afford it.
    /// </summary>
    /// <param name="offer">A value that changes with each new offer.</param>
    /// <param name="windows">The services of the windows that show the offer. While one of them is open, the offer is
    /// marked as seen. If only a page of a window shows it, the page calls <see cref="RedPointManager.MarkSeen"/>
    /// instead.</param>
    protected bool IsNewOffer(object offer, params ReadOnlySpan<Type> windows)
    {
        foreach (var window in windows)
            if (API.UIService.StateRunning(window))
                API.RedPoint.Seen[PointType] = offer;
        return !offer.Equals(API.RedPoint.Seen.GetValueOrDefault(PointType));
    }

    // ---------- reasons to check again

    /// <summary>Checks again when the player opens or closes a window.</summary>
    protected void Watch<TWindow>()
        where TWindow : BaseService => Subscriptions.Watch<TWindow>(_ => QueueCheck());

    /// <summary>Checks again when one of these global events is sent.</summary>
    protected void Listen(params ReadOnlySpan<EventDefine> events) => Subscriptions.ListenToAll(QueueCheck, events);

    /// <summary>Checks again when one of these properties of the player changes.</summary>
    protected void Follow(params ReadOnlySpan<string> properties) => Subscriptions.FollowAll(QueueCheck, properties);

    /// <summary>Loads a record from the server, and checks again when it changes.</summary>
    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record)
        where TRecord : ServerRecord<TRecord, T>
        where T : class, new() => Subscriptions.Keep(record, QueueCheck);
}
