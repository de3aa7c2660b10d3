using System.Xml.Linq;

namespace ContentTool.Tables;

/// <summary>Helps to write rows of tables.</summary>
static class Rows
{
    /// <summary>Sets a cell, and returns the same row.</summary>
    public static XElement With(this XElement row, string column, object value)
    {
        row.SetAttributeValue(column, value);
        return row;
    }
}
