/*
 * Keeps two parallel lists in which an id and its value share an index, so every change must keep
 * them in step.
 */
namespace Engine;

/// <summary>A small map from ids to values. Searching through it is faster than hashing.</summary>
sealed class SmallMap<T>
{
    readonly ReusableList<int> ids = new();
    readonly ReusableList<T> values = new();

    public bool Find(int id, out T value)
    {
        var index = ids.All.IndexOf(id);
        // A missing id gives index -1 and the default value, so only the returned bool tells it
        // from a stored default.
        value = index < 0 ? default! : values[index];
        return index >= 0;
    }

    public void Set(int id, T value)
    {
        var index = ids.All.IndexOf(id);
        if (index >= 0)
            values[index] = value;
        else
        {
            ids.Add(id);
            values.Add(value);
        }
    }

    public void CopyFrom(SmallMap<T> source)
    {
        // Merges: ids found only here stay, shared ids take the source's value.
        for (var i = 0; i < source.ids.Count; i++)
            Set(source.ids[i], source.values[i]);
    }

    public void Clear()
    {
        ids.Clear();
        values.Clear();
    }
}
