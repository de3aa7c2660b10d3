namespace Ordovan.Core.Pools;

/// <summary>
/// Base of pools. They keep frequently needed objects for reuse instead of destroying and recreating them.
/// </summary>
public abstract class Pools
{
    public string PoolName { get; set; } = "";

    public virtual void Destroy() { }

    public virtual int GetSize() => 0;

    public virtual void Clear() { }

    /// <summary>Returns the names of the parked objects, for diagnostics.</summary>
    public virtual List<string>? GetList() => null;
}
