namespace PaintHelper.Duplicator;

/// <summary>Not in use: whether all objects are created in one step, or one object in each step.</summary>
public enum DuplicationStrategyType
{
    /// <summary>All objects are created in one step.</summary>
    InstantGeneration,

    /// <summary>The duplicator creates one object in each step.</summary>
    SmoothGeneration,
}

/// <summary>
/// Not in use: the base of classes that fill a list with objects from a function, in one or more steps. If the function
/// returns null, the step ends, and the next step tries again.
/// </summary>
public abstract class DuplicatorBase<T>(int targetQuantity, Func<T?> generator)
    where T : class
{
    protected readonly Func<T?> generator = generator;
    protected readonly int targetQuantity = targetQuantity;
    protected int currentQuantity;
    protected readonly List<T> instances = [];

    /// <summary>
    /// Returns a duplicator for this many objects. It doesn't create them before <see cref="operation"/> is called.
    /// </summary>
    public static DuplicatorBase<T>? create(DuplicationStrategyType strategy, int quantity, Func<T?> generator) =>
        strategy switch
        {
            DuplicationStrategyType.InstantGeneration => new InstantDuplicator<T>(quantity, generator),
            DuplicationStrategyType.SmoothGeneration => new SmoothDuplicator<T>(quantity, generator),
            _ => null,
        };

    public bool IsFinished => currentQuantity == targetQuantity;
    public List<T> Instances => instances;

    /// <summary>Runs one step, which adds one object or all missing ones, depending on the subclass.</summary>
    public abstract bool operation();

    public void clear()
    {
        instances.Clear();
        currentQuantity = 0;
    }

    /// <summary>Adds an object. Returns false if the generator has none.</summary>
    protected bool TryAddOne()
    {
        if (generator() is not { } instance)
            return false;
        instances.Add(instance);
        currentQuantity++;
        return true;
    }
}

/// <summary>Not in use: a duplicator that creates all objects in one step.</summary>
public sealed class InstantDuplicator<T>(int quantity, Func<T?> generator) : DuplicatorBase<T>(quantity, generator)
    where T : class
{
    public override bool operation()
    {
        while (currentQuantity < targetQuantity)
            if (!TryAddOne())
                return false;
        return true;
    }
}

/// <summary>
/// Not in use: a duplicator that creates one object per step, to spread the work over several frames.
/// </summary>
public sealed class SmoothDuplicator<T>(int quantity, Func<T?> generator) : DuplicatorBase<T>(quantity, generator)
    where T : class
{
    public override bool operation() => currentQuantity < targetQuantity && TryAddOne();
}
