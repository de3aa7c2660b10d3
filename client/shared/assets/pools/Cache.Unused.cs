namespace Ordovan.Core.Pools;

/// <summary>
/// Not in use. A pool of objects by path. If an object is added under a path that already has one, the old one stays.
/// </summary>
public sealed class Cache : Pools
{
    readonly Dictionary<string, object> mCaches = [];

    public object? Get(string path) => mCaches.GetValueOrDefault(path);

    /// <summary>Adds an object, unless the path already has one.</summary>
    public void Set(string path, object value) => mCaches.TryAdd(path, value);

    public override void Clear() => mCaches.Clear();

    public override void Destroy() => Clear();
}
