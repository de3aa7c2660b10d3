using System.Xml.Linq;

namespace ContentTool.Tables;

static class Rows
{
    public static XElement With(this XElement row, string column, object value)
    {
        row.SetAttributeValue(column, value);
        return row;
    }
}
