using System.Xml;
using System.Xml.Linq;

namespace ContentTool.Tables;

/// <summary>The rows of one table. Those without a line number were generated.</summary>
public sealed class SourceTable(string name, string file, List<XElement> rows)
{
    /// <summary>
    /// Ending of sources that are only for a binary table. It is needed if the XML table of the same name has columns
    /// with another meaning.
    /// </summary>
    public const string BinaryOnly = ".bin";

    /// <summary>Ending of tables that no client reads. Their columns are known only to the server.</summary>
    public const string ServerOnly = ".server";

    public string Name { get; } = name.Replace(ServerOnly, "");
    public bool IsServerOnly { get; } = name.EndsWith(ServerOnly);
    public string File { get; } = file;
    public List<XElement> Rows { get; } = rows;

    public static int LineOf(XObject at) => at is IXmlLineInfo line && line.HasLineInfo() ? line.LineNumber : 0;

    /// <summary>Reads a table. If the file is not valid XML, reports an error and returns null.</summary>
    public static SourceTable? Read(Build build, string file)
    {
        try
        {
            var root = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
            if (root.Name != "Object")
                build.Error(file, LineOf(root), "a table begins with <Object>");
            foreach (var row in root.Elements().Where(e => e.Name != "Property"))
                build.Error(file, LineOf(row), $"a row is a <Property>, not a <{row.Name}>");
            return new(Path.GetFileNameWithoutExtension(file), file, [.. root.Elements("Property")]);
        }
        catch (XmlException e)
        {
            build.Error(file, e.LineNumber, e.Message);
            return null;
        }
    }
}
