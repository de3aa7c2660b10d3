using System.Xml;
using System.Xml.Linq;

namespace ContentTool.Tables;

/// <summary>The authored rows of one table. Rows without a line were made by the tool.</summary>
public sealed class SourceTable(string name, string file, List<XElement> rows)
{
    /// <summary>Binary tables whose columns mean something else than those of the XML table with their name have a source of their own.</summary>
    public const string BinaryOnly = ".bin";
    /// <summary>Tables that no client reads: their columns are the server's own.</summary>
    public const string ServerOnly = ".server";

    public string Name { get; } = name.Replace(ServerOnly, "");
    public bool IsServerOnly { get; } = name.EndsWith(ServerOnly);
    public string File { get; } = file;
    public List<XElement> Rows { get; } = rows;

    public static int LineOf(XObject at) => at is IXmlLineInfo line && line.HasLineInfo() ? line.LineNumber : 0;

    /// <summary>Null, and an error, when the file is no XML.</summary>
    public static SourceTable? Read(Build build, string file)
    {
        try
        {
            var root = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
            if (root.Name != "Object") build.Error(file, LineOf(root), "a table begins with <Object>");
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
