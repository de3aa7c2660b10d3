namespace Ordovan.Core.Interface;

/// <summary>Not in use. The base of plain objects that a pool reuses.</summary>
public class IObject
{
    public bool disposed;

    /// <summary>Called before the pool hands out a used object again.</summary>
    public virtual void Reset() { }
}
