namespace Ordovan.Lanuch.XML;

/// <summary>Elements in the order of the file.</summary>
public sealed class XMLNodeList : List<XMLNode>
{
    public int Push(XMLNode node)
    {
        Add(node);
        return Count;
    }

    public XMLNode? Pop()
    {
        if (Count == 0)
            return null;
        var last = this[^1];
        RemoveAt(Count - 1);
        return last;
    }
}
