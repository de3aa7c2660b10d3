namespace Ordovan.GameLogic.UI;

/// <summary>
/// One of the nine regions of the main screen. What it begins to follow while it starts lasts until it is destroyed, what it
/// begins to follow while it is being shown lasts until it is hidden: no part clears away by itself.
/// </summary>
public abstract class BaseMainPart : EventDispatcher
{
    readonly Subscriptions untilDestroyed = new(), untilHidden = new();
    Subscriptions subscriptions;

    protected BaseMainPart() => subscriptions = untilDestroyed;

    protected Transform? mFatherNodeTrans { get; private set; }
    /// <summary>What only the world map shows, and what only the city shows.</summary>
    protected SceneObject? mGoWorldNode { get; private set; }
    protected SceneObject? mGoMainCityNode { get; private set; }
    protected Canvas? canvas { get; private set; }

    protected static bool OnWorldMap => API.Scene.CurSceneType == SceneType.MainScene;
    protected static bool InCity => API.Scene.CurSceneType == SceneType.MainCityScene;

    public virtual void OnStart(Transform? node, Canvas? canvas)
    {
        (mFatherNodeTrans, this.canvas) = (node, canvas);
        if (node is null)
        {
            LogHelper.LogWarning("BaseMainPart fathernode is NULL!");
            return;
        }
        (mGoWorldNode, mGoMainCityNode) = (node.Find("worldnode")?.Owner, node.Find("maincitynode")?.Owner);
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
        (mFatherNodeTrans, mGoWorldNode, mGoMainCityNode) = (null, null, null);
    }

    /// <inheritdoc cref="Subscriptions.Listen"/>
    protected void Listen(EventDefine id, OnEventDelegate handler) => subscriptions.Listen(id, handler);
    /// <inheritdoc cref="Subscriptions.Follow"/>
    protected void Follow(string property, Action changed, bool now = false) => subscriptions.Follow(property, changed, now);
    /// <inheritdoc cref="Subscriptions.Hear"/>
    protected void Hear(IEventDispatcher from, int type, OnBubbleEventHandler handler) => subscriptions.Hear(from, type, handler);
    /// <inheritdoc cref="Subscriptions.AtEnd"/>
    protected void AtEnd(Action end) => subscriptions.AtEnd(end);
    /// <inheritdoc cref="Subscriptions.Keep{TRecord, T}(ServerRecord{TRecord, T}, Action)"/>
    protected void Keep<TRecord, T>(ServerRecord<TRecord, T> record, Action changed)
        where TRecord : ServerRecord<TRecord, T> where T : class, new() => subscriptions.Keep(record, changed);

    /// <summary>The layout outlives the part, so its buttons have to be let go.</summary>
    protected void Click(CButton? button, Action action)
    {
        if (button is null) return;
        button.Clicked.Add(action);
        AtEnd(() => button.Clicked.Remove(action));
    }

    /// <summary>A button that tells the panel, which tells the service.</summary>
    protected void Click(CButton? button, int id) => Click(button, () => Raise(id));

    protected void Raise(int id, VarStore? data = null) => DispatchEvent(new BubbleEvent(id, data));

    /// <summary>A list that is dragged must not drag the map below it along.</summary>
    protected void KeepMapStill(LoopScrollRect list)
    {
        Action begin = static () => WorldMapManager.Instance.AllowMousePan(false);
        Action<int> end = static _ =>
        {
            if (OnWorldMap) WorldMapManager.Instance.AllowMousePan(true);
        };
        list.OnBeginDragEvent.Add(begin);
        list.OnEndDragEvent.Add(end);
        AtEnd(() => list.OnBeginDragEvent.Remove(begin));
        AtEnd(() => list.OnEndDragEvent.Remove(end));
    }
}
