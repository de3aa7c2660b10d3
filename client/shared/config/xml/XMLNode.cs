using System.Globalization;

namespace Ordovan.Lanuch.XML;

/// <summary>
/// One XML element. Attributes are stored under "@" and their name, child elements as lists under their name, and the
/// element's own name under "_name". Elements have few entries, so a linear search is faster than a hash table and
/// needs a third of the memory.
/// </summary>
public class XMLNode
{
    string[] keys = [];
    object[] values = [];
    int count;

    /// <summary>The text or the list of child elements that is stored under this key, or null.</summary>
    public object? this[string key]
    {
        get
        {
            for (var i = 0; i < count; i++)
                if (keys[i] == key)
                    return values[i];
            return null;
        }
        set
        {
            var i = Array.IndexOf(keys, key, 0, count);
            if (i < 0)
            {
                i = count++;
                if (i == keys.Length)
                    Grow();
                keys[i] = key;
            }
            values[i] = value!;
        }
    }

    /// <summary>Adds a child element after those with the same name.</summary>
    public void Add(string name, XMLNode child)
    {
        if (this[name] is not XMLNodeList children)
            this[name] = children = [];
        children.Push(child);
    }

    /// <summary>
    /// Returns the text at a path such as "@ID", an empty text if there is nothing, or null if it isn't a text.
    /// </summary>
    public virtual string? GetValue(string path) => GetObject(path) as string;

    /// <summary>Returns the element at a path such as "Resources>0>LogSocket>0".</summary>
    public XMLNode? GetNode(string path) => GetObject(path) as XMLNode;

    /// <summary>Returns the elements at a path such as "Object>0>Property", in the order of the file.</summary>
    public virtual XMLNodeList? GetNodeList(string path) => GetObject(path) as XMLNodeList;

    object? GetObject(string path)
    {
        if (!path.Contains('>'))
            return this[path] ?? "";
        XMLNode? node = this;
        XMLNodeList? list = null;
        foreach (var step in path.Split('>'))
        {
            if (list != null)
            {
                node = list[int.Parse(step, CultureInfo.InvariantCulture)];
                list = null;
                continue;
            }
            var value = node![step];
            if (value == null)
                return "";
            list = value as XMLNodeList;
            if (list == null)
                return value;
        }
        return list ?? (object?)node;
    }

    void Grow()
    {
        var size = Math.Max(4, keys.Length * 2);
        Array.Resize(ref keys, size);
        Array.Resize(ref values, size);
    }

    // ---------- not in use

    /// <summary>The keys under which the element's texts and lists are stored.</summary>
    public ReadOnlySpan<string> Keys => keys.AsSpan(0, count);
}
