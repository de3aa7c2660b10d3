/*
 * Gives pools a name and defaults to override: size 0, a null list, and empty Clear and Destroy.
 */
namespace Ordovan.Core.Asset;

/// <summary>Base of all pools.</summary>
public abstract class Pools
{
    public string PoolName { get; set; } = "";

    public virtual void Destroy() { }
    public virtual int GetSize() => 0;
    public virtual void Clear() { }
    public virtual List<string>? GetList() => null;
}
