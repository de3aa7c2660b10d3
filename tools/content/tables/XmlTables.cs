using System.Text;
using System.Xml.Linq;
using Ordovan.Core;
using Ordovan.GameLogic.Xml.Serializer;
using Ordovan.Lanuch.XML;

namespace ContentTool.Tables;

/// <summary>
/// The conversion of XML tables. Rows are read with the client's XML table class, as the game will read them, and
/// written in the form that the game's XML reader needs.
/// </summary>
sealed class XmlTables(Build build)
{
    public byte[] Pack(TableClass table, SourceTable source, ColumnUse used)
    {
        // Without any row, the game would treat <Object> itself as one.
        if (source.Rows.Count == 0)
            return "<!-- no rows yet -->\n"u8.ToArray();
        var text = new StringBuilder("<Object>\n");
        var reader = (XmlSerializer)Activator.CreateInstance(table.Type)!;
        for (var i = 0; i < source.Rows.Count; i++)
        {
            var row = source.Rows[i];
            var node = new WatchedNode(row, used);
            Tolerant.Unreadable = value =>
                build.Error(
                    source.File,
                    SourceTable.LineOf(row),
                    $"{node.LastAsked}: \"{value}\" is no value for this column"
                );
            reader.OnLogicExportXml(source.Rows.Count, i, node);
            Tolerant.Unreadable = null;
            Write(text, row, source);
        }
        return Encoding.UTF8.GetBytes(text.Append("</Object>\n").ToString());
    }

    /// <summary>
    /// Writes an element. The game's XML reader decodes nothing, so texts are written as they are and can't contain a
    /// quotation mark.
    /// </summary>
    void Write(StringBuilder text, XElement element, SourceTable source)
    {
        text.Append('<').Append(element.Name.LocalName);
        foreach (var attribute in element.Attributes())
        {
            if (attribute.Value.Contains('"'))
                build.Error(
                    source.File,
                    SourceTable.LineOf(element),
                    $"{attribute.Name}: a cell cannot hold a quotation mark"
                );
            text.Append(' ').Append(attribute.Name.LocalName).Append("=\"").Append(attribute.Value).Append('"');
        }
        if (!element.HasElements)
        {
            text.Append(" />\n");
            return;
        }
        text.Append(">\n");
        foreach (var child in element.Elements())
            Write(text, child, source);
        text.Append("</").Append(element.Name.LocalName).Append(">\n");
    }

    /// <summary>An element that notes which columns the table class reads.</summary>
    sealed class WatchedNode : XMLNode
    {
        readonly XElement element;
        readonly ColumnUse used;
        readonly WatchedNode top;

        public string LastAsked { get; private set; } = "";

        public WatchedNode(XElement element, ColumnUse used, WatchedNode? top = null)
        {
            this.element = element;
            this.used = used;
            this.top = top ?? this;
            foreach (var attribute in element.Attributes())
                this["@" + attribute.Name.LocalName] = attribute.Value;
            foreach (var child in element.Elements())
                Add(child.Name.LocalName, new WatchedNode(child, used, this.top));
        }

        public override string? GetValue(string path)
        {
            top.LastAsked = path.TrimStart('@');
            used.Add(element, top.LastAsked);
            return base.GetValue(path);
        }

        public override XMLNodeList? GetNodeList(string path)
        {
            used.Add(element, path);
            return base.GetNodeList(path);
        }
    }
}
