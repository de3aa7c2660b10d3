/*
 * Setting the root starts the load: SetRoot calls the parameterless Load, through which a subclass
 * can pass its path to the other overload. When the asset arrives, OnLoaded gives a copy of it to
 * the pool as template, sets Loaded and notifies the listeners.
 */
namespace Ordovan.Core.Pools;

/// <summary>
/// A pool that loads its template itself. Check <see cref="Loaded"/> or wait for the event before taking an item.
/// </summary>
public abstract class AutoPrefabPools : PrefabPools, IEventDispatcher
{
    readonly EventDispatcher eventDispatcher = new();

    public bool Loaded { get; private set; }

    public abstract void Load();

    public override void SetRoot(Transform? root)
    {
        base.SetRoot(root);
        Load();
    }

    public virtual void Load(string path) => Helper.Asset.LoadAssetAsync<SceneObject>(path, OnLoaded);

    public void AddEventListener(int type, OnBubbleEventHandler handler) =>
        eventDispatcher.AddEventListener(type, handler);

    public bool DispatchEvent(BubbleEventBase? e) => eventDispatcher.DispatchEvent(e);

    public bool HasEventListener(int type) => eventDispatcher.HasEventListener(type);

    public void RemoveEventListener(int type, OnBubbleEventHandler handler) =>
        eventDispatcher.RemoveEventListener(type, handler);

    public void RemoveEventListeners() => eventDispatcher.RemoveEventListeners();

    void OnLoaded(object? asset, string path, VarStore? varStore)
    {
        // A null result or another type ends here, so Loaded keeps its value and no event is sent.
        if (asset is not SceneObject template)
            return;
        CreatePrefab((SceneObject?)Helper.Asset.Instantiate(template));
        // Set before the event, so that handlers already see true and can take items.
        Loaded = true;
        DispatchEvent(new AutoPrefabEvent(this));
    }
}

/// <summary>Sent when the pool has loaded its template.</summary>
public sealed class AutoPrefabEvent(AutoPrefabPools pool) : BubbleEventBase(POOL_CREATE_COMPLETE)
{
    /// <summary>
    /// The event type to pass to AddEventListener.
    /// </summary>
    public const int POOL_CREATE_COMPLETE = 10001;
    public readonly AutoPrefabPools pool = pool;
}
