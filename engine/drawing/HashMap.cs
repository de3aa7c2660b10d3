namespace Engine;

/// <summary>
/// A hash table that is compiled ahead of time for the engine's own types, like <see cref="ReusableList{T}"/>.
/// </summary>
sealed class HashMap<TKey, TValue>
    where TKey : struct, IEquatable<TKey>
{
    /// <summary>A key with its value, and the index of the next entry in the same chain.</summary>
    struct Entry
    {
        public TKey Key;
        public TValue Value;
        public int Hash;
        public int Next; // -1 at the end of the chain
    }

    readonly ReusableList<Entry> entries = new();
    int[] chainStarts = [-1]; // the first entry of each chain, or -1; the length is a power of two

    public int Count => entries.Count;

    public bool Find(in TKey key, out TValue value)
    {
        var hash = key.GetHashCode();
        for (var i = chainStarts[hash & chainStarts.Length - 1]; i >= 0; i = entries[i].Next)
        {
            ref var entry = ref entries[i];
            if (entry.Hash != hash || !entry.Key.Equals(key))
                continue;
            value = entry.Value;
            return true;
        }
        value = default!;
        return false;
    }

    /// <summary>Adds a value. The key must not exist yet.</summary>
    public void Add(in TKey key, TValue value)
    {
        var hash = key.GetHashCode();
        entries.Add(
            new()
            {
                Key = key,
                Value = value,
                Hash = hash,
            }
        );
        if (entries.Count <= chainStarts.Length)
            Link(entries.Count - 1);
        else
        {
            const int minLength = 64;
            chainStarts = new int[Math.Max(minLength, chainStarts.Length * 2)];
            Array.Fill(chainStarts, -1);
            for (var i = 0; i < entries.Count; i++)
                Link(i);
        }
    }

    public void Clear()
    {
        entries.Clear();
        Array.Fill(chainStarts, -1);
    }

    void Link(int entry)
    {
        ref var chain = ref chainStarts[entries[entry].Hash & chainStarts.Length - 1];
        entries[entry].Next = chain;
        chain = entry;
    }
}
