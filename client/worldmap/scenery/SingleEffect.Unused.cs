namespace Ordovan.GameLogic.Scene.World;

/// <summary>Not in use. One effect for several users, such as a battle's mark for all its marches.</summary>
public abstract class SingleEffect(string id, float timeline) : DynamicEffect(id, timeline)
{
    int refCount = 1;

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
