namespace Ordovan.Core.Interface;

/// <summary>A plain object that a pool reuses.</summary>
public class IObject
{
    public bool disposed;

    /// <summary>Called each time before the pool hands out the object.</summary>
    public virtual void Reset() { }
}
