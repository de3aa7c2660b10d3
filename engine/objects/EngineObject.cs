namespace Engine;

/// <summary>Marks an authored value: copies of an object take it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)] public sealed class SavedAttribute : Attribute;

/// <summary>Anything with a life of its own: scene objects, components, assets. A destroyed one equals null.</summary>
public abstract class EngineObject
{
    static int lastId;

    public int Id { get; } = Interlocked.Increment(ref lastId);
    public virtual string Name { get; set; } = "";
    public bool Alive { get; private set; } = true;

    public static bool operator ==(EngineObject? a, EngineObject? b) => Same(a, b);
    public static bool operator !=(EngineObject? a, EngineObject? b) => !Same(a, b);
    public override bool Equals(object? other) => other is null ? !Alive : other is EngineObject o && Same(this, o);
    public override int GetHashCode() => Id;

    /// <summary>Copies an object with all below it, a component with its whole object, or an asset. A copy wakes below its parent.</summary>
    public static T Copy<T>(T original, Transform? parent = null) where T : EngineObject => (T)Copier.Copy(original, parent);

    /// <summary>At the end of the frame in which the delay (game time) is over.</summary>
    public static void Destroy(EngineObject? o, float delay = 0)
    {
        if (o is { Alive: true }) Graveyard.Add(o, delay);
    }

    public static void DestroyNow(EngineObject? o)
    {
        if (o is { Alive: true }) o.Remove();
    }

    /// <summary>A copy of an asset. Kinds that can be copied override it.</summary>
    protected internal virtual EngineObject CopyAsset() => throw new NotSupportedException($"{GetType().Name} cannot be copied.");

    /// <summary>An asset gives back what it holds outside of managed memory.</summary>
    protected internal virtual void WhenFreed() { }

    private protected virtual void Remove() { MarkDead(); WhenFreed(); }
    private protected void MarkDead() => Alive = false;

    static bool Same(EngineObject? a, EngineObject? b)
    {
        if (ReferenceEquals(a, b)) return true;
        if (a is null) return !b!.Alive;
        return b is null && !a.Alive;
    }
}
