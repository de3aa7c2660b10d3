namespace Ordovan.GameLogic.UI;

/// <summary>
/// One of the nine parts of the main screen. Subscriptions made in OnStart end when the part is destroyed, and those
/// made in OnShow end when it is hidden.
/// </summary>
public abstract class BaseMainPart : Subscriber
{
    readonly Subscriptions untilDestroyed = new();
    readonly Subscriptions untilHidden = new();
    Subscriptions subscriptions;

    protected BaseMainPart() => subscriptions = untilDestroyed;

    protected override Subscriptions Subscriptions => subscriptions;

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
