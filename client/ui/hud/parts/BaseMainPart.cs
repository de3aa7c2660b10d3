namespace Ordovan.GameLogic.UI;

/// <summary>
/// One of the nine regions of the main screen. What it begins to follow while it starts lasts until it is destroyed, what it
/// begins to follow while it is being shown lasts until it is hidden: no part clears away by itself.
/// </summary>
public abstract class BaseMainPart : EventDispatcher
{
    readonly List<Action> untilDestroyed = [], untilHidden = [];
    List<Action> endings;

    protected BaseMainPart() => endings = untilDestroyed;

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
        End(untilHidden);
        endings = untilHidden;
        if (mGoWorldNode is null || mGoMainCityNode is null)
        {
            LogHelper.LogError("mGoWorldNode is null or mGoMainCityNode is null");
            return;
        }
        mGoWorldNode.SetActive(OnWorldMap);
        mGoMainCityNode.SetActive(!OnWorldMap);
    }

    public virtual void OnHide() => End(untilHidden);

    public virtual void OnDestroy()
    {
        End(untilHidden);
        End(untilDestroyed);
        (mFatherNodeTrans, mGoWorldNode, mGoMainCityNode) = (null, null, null);
    }

    /// <summary>For what the operations below do not cover.</summary>
    protected void AtEnd(Action end) => endings.Add(end);

    /// <summary>Events of the whole game.</summary>
    protected void Listen(EventDefine id, OnEventDelegate handler)
    {
        API.Event.Add(id, handler);
        AtEnd(() => API.Event.Remove(id, handler));
    }

    /// <summary>A property of the player.</summary>
    protected void Follow(string property, Action changed, bool now = false)
    {
        API.Role.BindProp(property, changed, now);
        AtEnd(() => API.Role.UnBindProp(property, changed));
    }

    /// <summary>Events of a list or service of its own kind.</summary>
    protected void Hear(IEventDispatcher from, int type, OnBubbleEventHandler handler)
    {
        from.AddEventListener(type, handler);
        AtEnd(() => from.RemoveEventListener(type, handler));
    }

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

    protected static bool Red(RedPointType type) => API.RedPoint.GetRedResult(type, out var on) && on;

    /// <summary>What the event of a red point tells; null when it is another event.</summary>
    protected static (RedPointType Type, int Value)? RedPointOf(ObjectEvent e, bool number = false) =>
        e.data is not { } data || data.GetCount() == 0 ? null : ((RedPointType)data.GetInt(0), number ? data.GetInt(1) : data.GetBool(1) ? 1 : 0);

    static void End(List<Action> endings)
    {
        foreach (var end in endings) end();
        endings.Clear();
    }
}
