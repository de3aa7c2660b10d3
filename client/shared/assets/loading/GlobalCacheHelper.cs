namespace Ordovan.Core.Helpers;

/// <summary>Objects by path that the whole game shares. Setting a path again keeps its first object.</summary>
public sealed class GlobalCacheHelper : BaseHelper
{
    readonly Cache mCache = new();

    public override int Prior => 0;

    public object? Get(string path) => mCache.Get(path);

    public override void OnSystemUnload() => mCache.Clear();

    public override void OnSystemDestroy() => mCache.Clear();

    // ---------- not in use

    public void SetGlobalCache(string path, object value) => mCache.Set(path, value);
}
