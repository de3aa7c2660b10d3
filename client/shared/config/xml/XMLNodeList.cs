namespace Ordovan.Lanuch.XML;

/// <summary>Elements in the order of the file.</summary>
public sealed class XMLNodeList : List<XMLNode>
{
    /// <summary>Adds an element and returns the new number of elements.</summary>
    public int Push(XMLNode node)
    {
        Add(node);
        return Count;
    }

    /// <summary>Removes the last element and returns it, or null if the list is empty.</summary>
    public XMLNode? Pop()
    {
        if (Count == 0)
            return null;
        var last = this[^1];
        RemoveAt(Count - 1);
        return last;
    }
}
