namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// The base of red points. Each watches whether something of one kind needs the player's attention. Subclasses name
/// what this depends on. After a change it is checked again in the next frame, and listeners are told of a new result.
/// It survives a reconnect.
/// </summary>
public abstract class BaseRedPoint
{
    readonly OnNextEnterFrameDelegate check;
    readonly string timer;
    bool hasSentResult;
    bool dependsOnTime;

    /// <param name="type">Only for red points that other code knows by their number. Otherwise layouts use the class
    /// name.</param>
    protected BaseRedPoint(RedPointType type = RedPointType.NONE)
    {
        PointType = type == RedPointType.NONE ? RedPointManager.TypeOf(GetType().Name) : type;
        timer = GetType().Name;
        check = _ => UpdateRedPoint();
    }

    protected Subscriptions Subscriptions { get; } = new();
    public RedPointType PointType { get; }
    public bool Value { get; private set; }

    /// <summary>The number to show, for red points that have one.</summary>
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

    /// <summary>Checks again in the next frame, only once for all changes in this one.</summary>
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
        // Always send the first result, because an earlier red point of this kind may have left its mark.
        if (Value != oldValue || !hasSentResult)
            API.Event.Send(EventDefine.OnRedPointChange, VarStores.Of(PointType, Value));
        hasSentResult = true;
    }

    /// <summary>Checks again after some time, for results that change with the time alone.</summary>
    protected void CheckAgainIn(long seconds)
    {
        dependsOnTime = true;
        Helper.Timer.DestroyTimer(timer);
        Helper.Timer.CreateNormalTimer(timer, Math.Max(1, seconds), _ => QueueCheck());
    }

    /// <summary>
    /// Returns whether an offer is new to the player. Use this for anything that costs money: the red point would
    /// otherwise stay until the player can't afford it.
    /// </summary>
    /// <param name="offer">A value that changes with each new offer.</param>
    protected bool IsNewOffer<TWindow>(object offer)
        where TWindow : BaseService
    {
        if (API.UIService.StateRunning<TWindow>())
            API.RedPoint.Seen[PointType] = offer;
        return IsNewOffer(offer);
    }

    /// <summary>
    /// Returns whether an offer on a page of a window is new. The page calls <see cref="RedPointManager.MarkSeen"/>.
    /// </summary>
    protected bool IsNewOffer(object offer) => !offer.Equals(API.RedPoint.Seen.GetValueOrDefault(PointType));

    // ---------- subscriptions

    /// <summary>Checks again when the player opens or closes a window.</summary>
    protected void Watch<TWindow>()
        where TWindow : BaseService => Subscriptions.Listen<string>(EventDefine.ServiceState_Change, service =>
        {
            if (service == typeof(TWindow).FullName)
                QueueCheck();
        });

    protected void Listen(params ReadOnlySpan<EventDefine> events)
    {
        foreach (var id in events)
            Subscriptions.Listen(id, _ => QueueCheck());
    }

    protected void Follow(params ReadOnlySpan<string> properties)
    {
        foreach (var property in properties)
            Subscriptions.Follow(property, QueueCheck);
    }

    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record)
        where TRecord : ServerRecord<TRecord, T>
        where T : class, new() => Subscriptions.Keep(record, QueueCheck);

    /// <inheritdoc cref="Subscriptions.Follow"/>
    protected void Follow(string property, Action handler) => Subscriptions.Follow(property, handler);

    /// <inheritdoc cref="Subscriptions.Listen"/>
    protected void Listen(EventDefine id, OnEventDelegate handler) => Subscriptions.Listen(id, handler);

    /// <inheritdoc cref="Subscriptions.Receive(Answer, NetReciveManager.OnCustom)"/>
    protected void Receive(Answer answer, NetReciveManager.OnCustom handler) => Subscriptions.Receive(answer, handler);

    /// <inheritdoc cref="Subscriptions.Receive{T}(Answer, Action{T})"/>
    protected void Receive<T>(Answer answer, Action<T> handler)
        where T : IMessageValues => Subscriptions.Receive(answer, handler);

    /// <inheritdoc cref="Subscriptions.Receive(int, NetReciveManager.OnCustom)"/>
    protected void Receive(int message, NetReciveManager.OnCustom handler) => Subscriptions.Receive(message, handler);

    /// <inheritdoc cref="Subscriptions.Request"/>
    protected void Request(Action send) => Subscriptions.Request(send);
}
