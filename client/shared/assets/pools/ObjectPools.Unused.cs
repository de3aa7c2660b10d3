namespace Ordovan.Core.Pools;

/// <summary>Not in use. Reuses the object that was parked longest ago, or creates one when none is parked.</summary>
public class ObjectPools<T> : Pools
    where T : class, new()
{
    protected Queue<T> mPools { get; } = new();

    /// <summary>Returns the object that was parked longest ago, but leaves it in the pool.</summary>
    public virtual T? PeekItem() => mPools.TryPeek(out var item) ? item : null;

    public virtual T? PopItem()
    {
        if (!mPools.TryDequeue(out var item))
            return InstantiateItem();
        (item as IObject)?.Reset();
        return item;
    }

    /// <summary>Parks an object. Does nothing when it is parked already.</summary>
    public virtual void PushItem(T? value)
    {
        if (value is not null && !mPools.Contains(value))
            mPools.Enqueue(value);
    }

    public virtual T? InstantiateItem() => new();

    public override int GetSize() => mPools.Count;

    public override void Clear() => mPools.Clear();

    public override void Destroy() => Clear();

    public override List<string> GetList() => [.. mPools.Select(item => item.GetType().Name)];
}
