using System.Diagnostics.CodeAnalysis;

namespace Ordovan.Lanuch.Utils;

/// <summary>
/// A dictionary whose entries can also be read by position, in the order in which their keys were added.
/// </summary>
public class DictionaryEx<TKey, TValue> : Dictionary<TKey, TValue>
    where TKey : notnull
{
    readonly List<TKey> mList = [];

    public DictionaryEx() { }

    public DictionaryEx(IEqualityComparer<TKey> comparer)
        : base(comparer) { }

    public DictionaryEx(IDictionary<TKey, TValue> source)
        : base(source) => mList.AddRange(Keys);

    public new void Add(TKey tkey, TValue tvalue)
    {
        base.Add(tkey, tvalue);
        mList.Add(tkey);
    }

    public new bool Remove(TKey tkey)
    {
        if (!base.Remove(tkey))
            return false;
        mList.RemoveAt(mList.FindIndex(k => Comparer.Equals(k, tkey)));
        return true;
    }

    /// <summary>Gets or sets a value. Setting an existing key keeps its position.</summary>
    public new TValue this[TKey tkey]
    {
        get => base[tkey];
        set
        {
            if (ContainsKey(tkey))
                base[tkey] = value;
            else
                Add(tkey, value);
        }
    }

    public new void Clear()
    {
        mList.Clear();
        base.Clear();
    }

    // ---------- not in use

    public TKey? GetKey(int index) => GetTryKey(index, out var key) ? key : default;

    /// <summary>Returns the value at a position, or the default value if there is none.</summary>
    public TValue? GetValue(int index) => GetTryValue(index, out var value) ? value : default;

    /// <summary>Reads the key at a position. Returns false if there is none.</summary>
    public bool GetTryKey(int index, [MaybeNullWhen(false)] out TKey key)
    {
        var found = (uint)index < (uint)mList.Count;
        key = found ? mList[index] : default;
        return found;
    }

    /// <summary>Reads the value at a position. Returns false if there is none.</summary>
    public bool GetTryValue(int index, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        return GetTryKey(index, out var key) && TryGetValue(key, out value);
    }
}
