namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public abstract partial class SingleEffect
{
    public void UseRef() => refCount++;

    /// <summary>
    /// Ends the use of the effect by one of its users. Returns true if that was the last one, so that the effect has
    /// been destroyed.
    /// </summary>
    public bool Release()
    {
        if (--refCount > 0)
            return false;
        Destroy();
        return true;
    }
}
