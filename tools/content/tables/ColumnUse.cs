/*
 * Collects the columns that were read while rows were packed, then reports the others as errors.
 * Check must come after the packing, or columns still to be read count as unknown.
 */
using System.Xml.Linq;

namespace ContentTool.Tables;

/// <summary>The columns of a source that some table class has read. All others are misspelled.</summary>
sealed class ColumnUse
{
    /// <summary>
    /// The element's name belongs to the key, so a column read from a row doesn't count for an Item
    /// inside it.
    /// </summary>
    readonly HashSet<(string Place, string Column)> read = [];

    public void Add(XElement element, string column) => read.Add((element.Name.LocalName, column));

    public void Check(Build build, SourceTable source)
    {
        // Holds names alone, so a misspelling in many rows gives one error, at the first.
        var reported = new HashSet<string>();
        foreach (var row in source.Rows)
        foreach (var element in row.DescendantsAndSelf())
        {
            var names = element
                .Attributes()
                .Select(a => a.Name.LocalName)
                .Concat(element.Elements().Select(e => e.Name.LocalName));
            foreach (var name in names)
                if (!read.Contains((element.Name.LocalName, name)) && reported.Add(name))
                    build.Error(source.File, SourceTable.LineOf(element), $"the table has no column \"{name}\"");
        }
    }
}
