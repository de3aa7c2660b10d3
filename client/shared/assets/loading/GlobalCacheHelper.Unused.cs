namespace Ordovan.Core.Helpers;

/// <summary>
/// Not in use: objects that the whole game shares, by path. If an object is added under a path that already has one,
/// the old one stays.
/// </summary>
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
