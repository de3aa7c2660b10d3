using System.Text;
using System.Xml.Linq;
using Common;

namespace ContentTool.Tables;

/// <summary>Tables in a second format with plain named columns, for the server.</summary>
static class PlainTables
{
    public static string Write(SourceTable source)
    {
        // A row without columns of its own only groups other rows.
        List<XElement> rows = [.. source.Rows.SelectMany(static row => row.HasAttributes ? [row] : row.Elements())];
        var columns = rows.SelectMany(row => row.Attributes()).Select(a => a.Name.LocalName).Distinct().ToArray();
        var innerColumns = rows.SelectMany(row => row.Descendants())
            .SelectMany(item => item.Attributes())
            .Select(a => a.Name.LocalName)
            .Distinct()
            .ToArray();
        var text = new StringBuilder().AppendJoin('\t', columns).Append('\n');
        if (innerColumns.Length > 0)
            text.Append('+').AppendJoin('\t', innerColumns).Append('\n');
        foreach (var row in rows)
        {
            text.AppendJoin('\t', columns.Select(column => row.Attribute(column)?.Value)).Append('\n');
            foreach (var item in row.Descendants().Where(item => !item.HasElements))
                text.Append(PlainTable.Inner)
                    .AppendJoin('\t', innerColumns.Select(column => ValueOf(column, item, row)))
                    .Append('\n');
        }
        return text.ToString();
    }

    /// <summary>Returns the value of a column from an item, or else from the group around the item.</summary>
    static string? ValueOf(string column, XElement item, XElement row) =>
        item.AncestorsAndSelf()
            .TakeWhile(part => part != row)
            .Select(part => part.Attribute(column)?.Value)
            .FirstOrDefault(static value => value is not null);
}
