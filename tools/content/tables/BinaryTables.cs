using System.Xml.Linq;
using MemoryPack;
using Ordovan.Core;
using Ordovan.Lanuch.Serializer;
using PropertyInfo = System.Reflection.PropertyInfo;

namespace ContentTool.Tables;

/// <summary>The conversion of authored rows into the client's own row objects, which are then packed.</summary>
sealed class BinaryTables(Build build)
{
    /// <summary>Returns a table in the binary form that the client reads.</summary>
    /// <param name="used">Receives the columns that the table class reads. A column that no class reads is an
    /// error.</param>
    public byte[] Pack(TableClass table, SourceTable source, ColumnUse used)
    {
        var rowType = RowTypeOf(table.Type);
        var rows = Array.CreateInstance(rowType, source.Rows.Count);
        for (var i = 0; i < source.Rows.Count; i++)
            rows.SetValue(ReadRow(rowType, source, source.Rows[i], used), i);
        return TableFile.Write(table.Type, rowType, MemoryPackSerializer.Serialize(rows.GetType(), rows));
    }

    object ReadRow(Type type, SourceTable source, XElement element, ColumnUse used)
    {
        var row = Activator.CreateInstance(type)!;
        foreach (var column in Columns(type))
        {
            if (RowsInside(column.PropertyType) is { } inside)
            {
                used.Add(element, "Item");
                var items = element.Elements("Item").Select(item => ReadRow(inside, source, item, used)).ToArray();
                var list = Array.CreateInstance(inside, items.Length);
                items.CopyTo(list, 0);
                column.SetValue(row, list);
                continue;
            }
            var attribute = element.Attribute(column.Name)
                ?? element
                    .Attributes()
                    .FirstOrDefault(a => a.Name.LocalName.Equals(column.Name, StringComparison.OrdinalIgnoreCase));
            if (attribute == null)
                continue;
            used.Add(element, attribute.Name.LocalName);
            Tolerant.Unreadable = text =>
                build.Error(
                    source.File,
                    SourceTable.LineOf(element),
                    $"{column.Name}: \"{text}\" is no {NameOf(column.PropertyType)}"
                );
            column.SetValue(row, CellReader.Read(column.PropertyType, attribute.Value, column.Name));
            Tolerant.Unreadable = null;
        }
        return row;
    }

    static readonly Dictionary<Type, PropertyInfo[]> columns = [];

    static PropertyInfo[] Columns(Type type) =>
        columns.TryGetValue(type, out var cached) ? cached : columns[type] = [.. TableFile.Columns(type)];

    static Type RowTypeOf(Type table)
    {
        for (var type = table; ; type = type.BaseType!)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Serializer<>))
                return type.GetGenericArguments()[0];
    }

    /// <summary>
    /// Returns the type of the rows inside a column; null for a column of plain values, which are written as one text.
    /// </summary>
    static Type? RowsInside(Type type) =>
        type.IsArray
        && type.GetElementType() is { IsClass: true } row
        && row != typeof(string)
        && !row.IsSubclassOf(typeof(CustomItemInfo))
            ? row
            : null;

    static string NameOf(Type type) =>
        type.IsGenericType ? "list of " + NameOf(type.GetGenericArguments()[0]) : type.Name;
}
