namespace Ordovan.GameLogic.RedPoint;

/// <summary>
/// Says whether something of one kind waits for the player. It names what the answer depends on; in the frame after one of those has
/// changed it looks again, and tells everyone when the answer is another one. It lives on across a lost connection.
/// </summary>
public abstract class BaseRedPoint
{
    readonly OnNextEnterFrameDelegate look;
    readonly string timer;
    bool told, timed;

    /// <param name="type">For those that others know by a number; without it, layouts name the class.</param>
    protected BaseRedPoint(RedPointType type = RedPointType.NONE)
    {
        PointType = type == RedPointType.NONE ? RedPointManager.TypeOf(GetType().Name) : type;
        (timer, look) = (GetType().Name, _ => UpdateRedPoint());
    }

    protected Subscriptions Subscriptions { get; } = new();
    public RedPointType PointType { get; }
    public bool Value { get; private set; }
    /// <summary>How many wait, for those that count.</summary>
    public int RedNum { get; protected set; }

    /// <summary>Begins to watch what the answer depends on.</summary>
    public abstract void Init();

    /// <summary>Whether something waits now. Sets <see cref="RedNum"/> too where there is one.</summary>
    protected abstract bool Waits();

    public void Destroy()
    {
        Subscriptions.End();
        API.NextFrame?.Remove(look);
        Helper.Timer?.DestroyTimer(timer);
    }

    /// <summary>The server's clock is another one.</summary>
    public void Update()
    {
        if (timed) Changed();
    }

    /// <summary>However much changes in a frame, it looks once.</summary>
    public void Changed() => API.NextFrame.Next(look);

    void UpdateRedPoint()
    {
        if (timed) Helper.Timer.DestroyTimer(timer);
        var (on, number) = (Value, RedNum);
        Value = Waits();
        if (RedNum != number || !told) API.Event.Send(EventDefine.RedPointNumChange, VarStores.Of(PointType, RedNum));
        // The first time it tells in any case: the one before may have left a mark.
        if (Value != on || !told) API.Event.Send(EventDefine.OnRedPointChange, VarStores.Of(PointType, Value));
        told = true;
    }

    /// <summary>Nothing but time will change the answer.</summary>
    protected void LookIn(long seconds)
    {
        timed = true;
        Helper.Timer.DestroyTimer(timer);
        Helper.Timer.CreateNormalTimer(timer, Math.Max(1, seconds), _ => Changed());
    }

    /// <summary>What costs something waits only until the player has looked at it in its window, or the point would stay until he is poor.</summary>
    /// <param name="offer">Another value is another offer.</param>
    protected bool IsNews<TWindow>(object offer) where TWindow : BaseService
    {
        if (API.UIService.StateRunning<TWindow>()) API.RedPoint.Seen[PointType] = offer;
        return IsNews(offer);
    }

    /// <summary>The same for a page of a window, which tells <see cref="RedPointManager.Look"/>.</summary>
    protected bool IsNews(object offer) => !offer.Equals(API.RedPoint.Seen.GetValueOrDefault(PointType));

    // ---------- what it depends on

    /// <summary>The player opens or closes a window.</summary>
    protected void Watch<TWindow>() where TWindow : BaseService =>
        Subscriptions.Listen(EventDefine.ServiceState_Change, e => { if (e.data?.GetString(0) == typeof(TWindow).FullName) Changed(); });

    protected void Listen(params ReadOnlySpan<EventDefine> events)
    {
        foreach (var id in events) Subscriptions.Listen(id, _ => Changed());
    }

    protected void Follow(params ReadOnlySpan<string> properties)
    {
        foreach (var property in properties) Subscriptions.Follow(property, Changed);
    }

    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record) where TRecord : ServerRecord<TRecord, T> where T : class, new() =>
        Subscriptions.Keep(record, Changed);

    /// <inheritdoc cref="Subscriptions.Follow"/>
    protected void Follow(string property, Action handler) => Subscriptions.Follow(property, handler);
    /// <inheritdoc cref="Subscriptions.Listen"/>
    protected void Listen(EventDefine id, OnEventDelegate handler) => Subscriptions.Listen(id, handler);
    /// <inheritdoc cref="Subscriptions.Receive(Answer, NetReciveManager.OnCustom)"/>
    protected void Receive(Answer answer, NetReciveManager.OnCustom handler) => Subscriptions.Receive(answer, handler);
    /// <inheritdoc cref="Subscriptions.Receive(int, NetReciveManager.OnCustom)"/>
    protected void Receive(int message, NetReciveManager.OnCustom handler) => Subscriptions.Receive(message, handler);
    /// <inheritdoc cref="Subscriptions.Request"/>
    protected void Request(Action send) => Subscriptions.Request(send);
}
