namespace Ordovan.Core.Pools;

/// <summary>Base of all pools: keeps what comes and goes often, instead of destroying it and making it anew.</summary>
public abstract class Pools
{
    public string PoolName { get; set; } = "";

    public virtual void Destroy() { }
    public virtual int GetSize() => 0;
    public virtual void Clear() { }
    /// <summary>Names of what is parked, for those who look into a pool.</summary>
    public virtual List<string>? GetList() => null;
}

/// <summary>Objects by path. The first one of a path stays.</summary>
public sealed class Cache : Pools
{
    readonly Dictionary<string, object> mCaches = [];

    public object? Get(string path) => mCaches.GetValueOrDefault(path);
    public void Set(string path, object value) => mCaches.TryAdd(path, value);
    public override void Clear() => mCaches.Clear();
    public override void Destroy() => Clear();
}
