namespace Ordovan.Core.Asset;

public delegate void OnResourceLoadCallBack(string strFileName, object? asset, AssetCallback? assetcall, VarStore? varStore);

/// <summary>Loads that may wait: one a frame, in the order in which they were asked for, so that nobody notices them.</summary>
public sealed class ResourceLoadSync : Component
{
    public sealed record SyncLoadUnit(string strFileName, OnResourceLoadCallBack callback, AssetCallback? assetcall, VarStore? varStore)
    {
        /// <summary>Whoever is gone meanwhile hears nothing.</summary>
        public void Call(object? asset)
        {
            if (callback.Target is null || SafeHelper.IsTargetValid(callback.Target)) callback(strFileName, asset, assetcall, varStore);
        }
    }

    static ResourceLoadSync? instance;
    readonly Queue<SyncLoadUnit> mWaitSyncLoadUni = [];

    static ResourceLoadSync() => StaticState.OnReset(() => instance = null);

    /// <summary>Made when it is first used; it outlives scenes.</summary>
    public static ResourceLoadSync Instance
    {
        get
        {
            if (instance is { Alive: true }) return instance;
            var place = new SceneObject("SyncLoad");
            Scenes.Keep(place);
            return instance = place.Add<ResourceLoadSync>();
        }
    }

    public void Load(string path, OnResourceLoadCallBack callback, AssetCallback? assetcall, VarStore? varStore) =>
        mWaitSyncLoadUni.Enqueue(new(path, callback, assetcall, varStore));

    protected override void WhenFrame()
    {
        if (mWaitSyncLoadUni.TryDequeue(out var unit)) unit.Call(Helper.Asset.LoadAsset<object>(unit.strFileName));
    }
}
