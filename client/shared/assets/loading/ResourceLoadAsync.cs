namespace Ordovan.Core.Asset;

/// <summary>
/// The loading of shipped assets in the background. Loads that finish in the same frame are reported in the order of
/// their requests.
/// </summary>
public sealed class ResourceLoadAsync
{
    /// <summary>An asset that is being loaded, and the callback for it.</summary>
    readonly record struct LoadContext(
        string strFileName,
        AssetCallback? assetcall,
        VarStore? varStore,
        Request resourceRequest
    );

    readonly List<LoadContext> mWaitContext = [];

    public void Load<T>(string path, AssetCallback? callback, VarStore? varStore)
        where T : class => mWaitContext.Add(new(path, callback, varStore, Assets.LoadAsync(path, typeof(T))));

    /// <summary>Runs the callbacks of the loads that have finished.</summary>
    public void Update()
    {
        for (var i = 0; i < mWaitContext.Count; )
        {
            var context = mWaitContext[i];
            if (!context.resourceRequest.Done)
            {
                i++;
                continue;
            }
            mWaitContext.RemoveAt(i);
            try
            {
                context.assetcall?.Invoke(context.resourceRequest.Result, context.strFileName, context.varStore);
            }
            catch (Exception e)
            {
                LogHelper.LogError("CheckAssetLoaded : ", e);
            }
        }
    }

    /// <summary>Forgets all running loads. Their callbacks won't be called.</summary>
    public void UnLoad() => mWaitContext.Clear();
}
