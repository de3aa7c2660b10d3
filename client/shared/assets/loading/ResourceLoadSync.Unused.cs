namespace Ordovan.Core.Asset;

public delegate void OnResourceLoadCallBack(
    string strFileName,
    object? asset,
    AssetCallback? assetcall,
    VarStore? varStore
);

/// <summary>
/// Not in use: the loading of assets that aren't urgent, one per frame in the order of the requests, to avoid visible
/// stutter.
/// </summary>
public sealed class ResourceLoadSync : Component
{
    /// <summary>An asset that waits for its turn, and the callback for it.</summary>
    public sealed record SyncLoadUnit(
        string strFileName,
        OnResourceLoadCallBack callback,
        AssetCallback? assetcall,
        VarStore? varStore
    )
    {
        /// <summary>Runs the callback, unless its owner has been destroyed in the meantime.</summary>
        public void Call(object? asset)
        {
            if (callback.Target is null || SafeHelper.IsTargetValid(callback.Target))
                callback(strFileName, asset, assetcall, varStore);
        }
    }

    static ResourceLoadSync? instance;
    readonly Queue<SyncLoadUnit> mWaitSyncLoadUni = [];

    static ResourceLoadSync() => StaticState.OnReset(() => instance = null);

    /// <summary>The only instance. It is created on first use and survives scene changes.</summary>
    public static ResourceLoadSync Instance
    {
        get
        {
            if (instance is { Alive: true })
                return instance;
            var owner = new SceneObject("SyncLoad");
            Scenes.Keep(owner);
            instance = owner.Add<ResourceLoadSync>();
            return instance;
        }
    }

    /// <summary>
    /// Queues an asset. When it is loaded, <paramref name="callback"/> receives it together with <paramref
    /// name="assetcall"/>.
    /// </summary>
    public void Load(string path, OnResourceLoadCallBack callback, AssetCallback? assetcall, VarStore? varStore) =>
        mWaitSyncLoadUni.Enqueue(new(path, callback, assetcall, varStore));

    protected override void WhenFrame()
    {
        if (mWaitSyncLoadUni.TryDequeue(out var unit))
            unit.Call(Helper.Asset.LoadAsset<object>(unit.strFileName));
    }
}
