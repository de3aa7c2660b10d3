namespace Ordovan.Core.Interface;

/// <summary>A plain object that a pool hands out again and again.</summary>
public class IObject
{
    public bool disposed;

    /// <summary>Called each time before it is handed out.</summary>
    public virtual void Reset() { }
}
