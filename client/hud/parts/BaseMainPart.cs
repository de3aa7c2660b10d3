namespace Ordovan.GameLogic.UI;

/// <summary>
/// One of the nine parts of the main screen. Subscriptions made in OnStart end when the part is destroyed, and those
/// made in OnShow end when it is hidden, so parts needn't end them.
/// </summary>
public abstract class BaseMainPart : EventDispatcher
{
    readonly Subscriptions untilDestroyed = new();
    readonly Subscriptions untilHidden = new();
    Subscriptions subscriptions;

    protected BaseMainPart() => subscriptions = untilDestroyed;

    /// <summary>The parent of everything in this part that only the world map shows.</summary>
    protected SceneObject? mGoWorldNode { get; private set; }

    protected SceneObject? mGoMainCityNode { get; private set; }
    protected Canvas? canvas { get; private set; }

    protected static bool OnWorldMap => API.Scene.CurSceneType == SceneType.MainScene;
    protected static bool InCity => API.Scene.CurSceneType == SceneType.MainCityScene;

    public virtual void OnStart(Transform? node, Canvas? canvas)
    {
        mFatherNodeTrans = node;
        this.canvas = canvas;
        if (node is null)
        {
            LogHelper.LogWarning("BaseMainPart fathernode is NULL!");
            return;
        }
        mGoWorldNode = node.Find("worldnode")?.Owner;
        mGoMainCityNode = node.Find("maincitynode")?.Owner;
        Layouts.Bind(this, node.Owner);
    }

    public virtual void OnShow(bool isWorldScene)
    {
        untilHidden.End();
        subscriptions = untilHidden;
        if (mGoWorldNode is null || mGoMainCityNode is null)
        {
            LogHelper.LogError("mGoWorldNode is null or mGoMainCityNode is null");
            return;
        }
        mGoWorldNode.SetActive(OnWorldMap);
        mGoMainCityNode.SetActive(!OnWorldMap);
    }

    public virtual void OnHide() => untilHidden.End();

    public virtual void OnDestroy()
    {
        untilHidden.End();
        untilDestroyed.End();
        mFatherNodeTrans = null;
        mGoWorldNode = null;
        mGoMainCityNode = null;
    }

    /// <inheritdoc cref="Subscriptions.Listen(EventDefine, OnEventDelegate)"/>
    protected void Listen(EventDefine id, OnEventDelegate handler) => subscriptions.Listen(id, handler);

    /// <inheritdoc cref="Subscriptions.Listen{T}(EventDefine, Action{T})"/>
    protected void Listen<T>(EventDefine id, Action<T> handler) => subscriptions.Listen(id, handler);

    /// <inheritdoc cref="Subscriptions.Listen{T1, T2}"/>
    protected void Listen<T1, T2>(EventDefine id, Action<T1, T2> handler) => subscriptions.Listen(id, handler);

    /// <inheritdoc cref="Subscriptions.ListenToAll"/>
    protected void ListenToAll(Action handler, params ReadOnlySpan<EventDefine> ids) =>
        subscriptions.ListenToAll(handler, ids);

    /// <inheritdoc cref="Subscriptions.Listen(Signal, Action)"/>
    protected void Listen(Signal? signal, Action handler) => subscriptions.Listen(signal, handler);

    /// <inheritdoc cref="Subscriptions.Listen(Signal, Action)"/>
    protected void Listen<T>(Signal<T>? signal, Action<T> handler) => subscriptions.Listen(signal, handler);

    /// <inheritdoc cref="Subscriptions.OncePerFrame"/>
    protected Action OncePerFrame(Action action) => subscriptions.OncePerFrame(action);

    /// <inheritdoc cref="Subscriptions.Follow"/>
    protected void Follow(string property, Action changed, bool now = false) =>
        subscriptions.Follow(property, changed, now);

    /// <inheritdoc cref="Subscriptions.ListenTo"/>
    protected void ListenTo(IEventDispatcher? from, int type, Action<VarStore?> act) =>
        subscriptions.ListenTo(from, type, act);

    /// <inheritdoc cref="Subscriptions.AtEnd"/>
    protected void AtEnd(Action end) => subscriptions.AtEnd(end);

    /// <inheritdoc cref="Subscriptions.Keep{TRecord, T}(ServerRecord{TRecord, T}, Action)"/>
    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record, Action changed)
        where TRecord : ServerRecord<TRecord, T>
        where T : class, new() => subscriptions.Keep(record, changed);

    /// <summary>
    /// Adds a click handler, and removes it together with the part, because the button in the layout lives longer.
    /// </summary>
    protected void Click(CButton? button, Action action) => Listen(button?.Clicked, action);

    /// <summary>Makes a button raise an event, which the panel passes on to the service.</summary>
    protected void Click(CButton? button, int id) => Click(button, () => Raise(id));

    /// <summary>Keeps the map from moving while the player drags a list above it.</summary>
    protected void LockMapWhileDragging(LoopScrollRect list)
    {
        Listen(list.OnBeginDragEvent, static () => WorldMapManager.Instance.AllowMousePan(false));
        Listen(list.OnEndDragEvent, static _ =>
        {
            if (OnWorldMap)
                WorldMapManager.Instance.AllowMousePan(true);
        });
    }

    // ---------- not in use

    protected Transform? mFatherNodeTrans { get; private set; }
}
