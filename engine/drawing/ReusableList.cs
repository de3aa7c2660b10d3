using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A growing array whose memory can be written to directly. Unlike the system's list, it is compiled ahead of time for
/// the engine's own types, which speeds up the first frame: it needs dozens of them.
/// </summary>
sealed class ReusableList<T>
{
    T[] items = [];

    public int Count { get; private set; }
    public Span<T> All => items.AsSpan(0, Count);
    public ref T this[int i] => ref items[i];
    public ref T Last => ref items[Count - 1];

    public Span<T>.Enumerator GetEnumerator() => All.GetEnumerator();

    public void Clear() => Truncate(0);

    /// <summary>
    /// Removes items from the end of the list. Their references are cleared, because the objects could otherwise never
    /// be unloaded.
    /// </summary>
    /// <param name="count">The number of items that stay.</param>
    public void Truncate(int count)
    {
        if (RuntimeHelpers.IsReferenceOrContainsReferences<T>())
            Array.Clear(items, count, Count - count);
        Count = count;
    }

    public void Add(T item)
    {
        Reserve(Count + 1);
        items[Count++] = item;
    }

    /// <summary>Adds items and returns them for the caller to fill. They can still contain old values.</summary>
    public Span<T> AddUninitialized(int count)
    {
        Reserve(Count + count);
        Count += count;
        return items.AsSpan(Count - count, count);
    }

    public void Reserve(int count)
    {
        if (count <= items.Length)
            return;
        var larger = new T[Math.Max(Math.Max(count, 16), items.Length * 2)];
        Array.Copy(items, larger, Count);
        items = larger;
    }
}
