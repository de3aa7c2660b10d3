using System.Globalization;

namespace Ordovan.Lanuch.XML;

/// <summary>
/// One element: its attributes under "@" and their name, its child elements in lists under theirs.
/// Elements have few entries, so a scan beats a hash table and costs a third of the memory.
/// </summary>
public class XMLNode
{
    string[] keys = [];
    object[] values = [];
    int count;

    /// <summary>The attribute text, the child list, or null.</summary>
    public object? this[string key]
    {
        get
        {
            for (var i = 0; i < count; i++)
                if (keys[i] == key) return values[i];
            return null;
        }
        set
        {
            var i = Array.IndexOf(keys, key, 0, count);
            if (i < 0)
            {
                i = count++;
                if (i == keys.Length) Grow();
                keys[i] = key;
            }
            values[i] = value!;
        }
    }

    public ReadOnlySpan<string> Keys => keys.AsSpan(0, count);

    /// <summary>Adds a child element behind its brothers of the same name.</summary>
    public void Add(string name, XMLNode child)
    {
        if (this[name] is not XMLNodeList children) this[name] = children = [];
        children.Push(child);
    }

    /// <summary>The text at a path such as "@ID"; the empty text when nothing is there, null for anything but a text.</summary>
    public virtual string? GetValue(string path) => GetObject(path) as string;
    public XMLNode? GetNode(string path) => GetObject(path) as XMLNode;
    /// <summary>The elements at a path such as "Object>0>Property", in the order of the file.</summary>
    public virtual XMLNodeList? GetNodeList(string path) => GetObject(path) as XMLNodeList;

    object? GetObject(string path)
    {
        if (!path.Contains('>')) return this[path] ?? "";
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
            if (value == null) return "";
            list = value as XMLNodeList;
            if (list == null) return value;
        }
        return list ?? (object?)node;
    }

    void Grow()
    {
        var size = Math.Max(4, keys.Length * 2);
        Array.Resize(ref keys, size);
        Array.Resize(ref values, size);
    }
}
