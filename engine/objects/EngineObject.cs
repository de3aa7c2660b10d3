namespace Engine;

/// <summary>A mark for values that are copied with their object, and that layouts can set.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SavedAttribute : Attribute;

/// <summary>
/// Base class of everything that can be destroyed: scene objects, components and assets. A destroyed one equals null.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    public int Id { get; } = Interlocked.Increment(ref lastId);
    public virtual string Name { get; set; } = "";
    public bool Alive { get; private set; } = true;

    public static bool operator ==(EngineObject? a, EngineObject? b) => Same(a, b);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !Same(a, b);

    public override bool Equals(object? other) =>
        other is null ? !Alive : other is EngineObject otherObject && Same(this, otherObject);

    public override int GetHashCode() => Id;

    /// <summary>
    /// Copies an object with everything below it, a component with its whole object, or an asset. The copy of an object
    /// that is switched off is switched off too.
    /// </summary>
    public static T Copy<T>(T original, Transform? parent = null)
        where T : EngineObject => (T)Copier.Copy(original, parent);

    /// <summary>Destroys an object at the end of the frame in which the delay has passed.</summary>
    /// <param name="delay">In seconds of game time.</param>
    public static void Destroy(EngineObject? target, float delay = 0)
    {
        if (target is { Alive: true })
            DestroyQueue.Add(target, delay);
    }

    public static void DestroyNow(EngineObject? target)
    {
        if (target is { Alive: true })
            target.Remove();
    }

    /// <summary>Returns a copy of an asset. Classes that can be copied override this.</summary>
    protected internal virtual EngineObject CopyAsset() =>
        throw new NotSupportedException($"{GetType().Name} cannot be copied.");

    /// <summary>Releases the resources that an asset holds outside of managed memory.</summary>
    protected internal virtual void WhenFreed() { }

    private protected virtual void Remove()
    {
        MarkDestroyed();
        WhenFreed();
    }

    private protected void MarkDestroyed() => Alive = false;

    static bool Same(EngineObject? a, EngineObject? b)
    {
        if (ReferenceEquals(a, b))
            return true;
        if (a is null)
            return !b!.Alive;
        return b is null && !a.Alive;
    }
}
