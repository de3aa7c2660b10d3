using System.Reflection;
using System.Text.RegularExpressions;
using Common;
using Ordovan.Core.Var;
using Ordovan.GameLogic.Net;
using Xunit;

namespace ClientTests.Data;

/// <summary>
/// The server finds columns by name, but the client by position, so both must use the same order. The test lets the
/// client read rows whose columns are numbered, and looks for pairs of properties that have each other's columns.
/// </summary>
public sealed partial class RecordOrderTests : OnlineTest
{
    [GeneratedRegex("[A-Z]?[a-z]+|[A-Z]+(?![a-z])")]
    private static partial Regex Word();

    [Fact]
    public void Each_column_is_read_into_the_property_of_its_name()
    {
        var recordCount = 0;
        var swapped = new List<string>();
        foreach (var record in CreateRecords())
        {
            var rows = RowsOf(record.GetType())!;
            var name = (string)rows.GetProperty("RecordName")!.GetValue(record)!;
            if (Schema.Records.FirstOrDefault(layout => layout.Name == name) is not { } layout)
                continue;
            var row = Activator.CreateInstance(rows.GetGenericArguments()[1])!;
            rows.GetMethod("Read", BindingFlags.Instance | BindingFlags.NonPublic)!
                .Invoke(record, [0, row, Numbered(layout)]);
            swapped.AddRange(FindSwappedColumns(row, layout));
            recordCount++;
        }
        Assert.True(recordCount > 60, $"only {recordCount} records were read");
        Assert.True(swapped.Count == 0, string.Join("\n", swapped));
    }

    /// <summary>Creates one object of each class that reads a table, if its constructor only needs numbers.</summary>
    static IEnumerable<object> CreateRecords() =>
        from type in typeof(RecordRows<,>).Assembly.GetTypes()
        where !type.IsAbstract && !type.ContainsGenericParameters && RowsOf(type) != null
        let constructor = type.GetConstructors().MinBy(c => c.GetParameters().Length)!
        let parameters = constructor.GetParameters()
        where parameters.All(parameter => parameter.ParameterType == typeof(int))
        select constructor.Invoke([.. parameters.Select(_ => (object)0)]);

    /// <summary>
    /// Returns a description of each two properties whose names would both fit better if their columns were swapped.
    /// </summary>
    static IEnumerable<string> FindSwappedColumns(object row, RecordLayout layout)
    {
        var properties = row.GetType()
            .GetProperties()
            .Where(property => property.CanWrite)
            .Select(property => (property.Name, Column: ColumnIn(property.GetValue(row), layout)))
            .Where(property => property.Column >= 0)
            .ToArray();
        return from first in properties
            from second in properties
            where first.Column < second.Column
            where CountCommonWords(first.Name, second.Column) > CountCommonWords(first.Name, first.Column)
            where CountCommonWords(second.Name, first.Column) > CountCommonWords(second.Name, second.Column)
            select $"{row.GetType().Name}: {first.Name} holds \"{layout.Fields[first.Column].Name}\", {second.Name} holds \"{layout.Fields[second.Column].Name}\"";

        int CountCommonWords(string property, int column) =>
            Words(property).Intersect(Words(layout.Fields[column].Name)).Count();
    }

    /// <summary>Returns the base class with the method that reads rows, or null if the type doesn't read any.</summary>
    static Type? RowsOf(Type type)
    {
        for (var baseType = type.BaseType; baseType != null; baseType = baseType.BaseType)
            if (baseType.IsGenericType && baseType.GetGenericTypeDefinition() == typeof(RecordRows<,>))
                return baseType;
        return null;
    }

    static IEnumerable<string> Words(string name) => Word().Matches(name).Select(word => word.Value.ToLowerInvariant());

    /// <summary>The number in the first column. Lower ones are default values of properties.</summary>
    const int FirstNumber = 2;

    /// <summary>Fills each column with a number of its own.</summary>
    static VarStore Numbered(RecordLayout layout)
    {
        var values = VarStore.CreateVarStore();
        for (var number = FirstNumber; number < layout.Fields.Count + FirstNumber; number++)
            switch (layout.Fields[number - FirstNumber].Type)
            {
                case OuterDataType.OUTER_TYPE_BYTE:
                    values.AddByte((byte)number);
                    break;
                case OuterDataType.OUTER_TYPE_WORD:
                    values.AddShort((short)number);
                    break;
                case OuterDataType.OUTER_TYPE_DWORD:
                    values.AddInt(number);
                    break;
                case OuterDataType.OUTER_TYPE_QWORD:
                    values.AddInt64(number);
                    break;
                case OuterDataType.OUTER_TYPE_FLOAT:
                    values.AddFloat(number);
                    break;
                case OuterDataType.OUTER_TYPE_DOUBLE:
                    values.AddDouble(number);
                    break;
                case OuterDataType.OUTER_TYPE_STRING:
                    values.AddString(number.ToString());
                    break;
                case OuterDataType.OUTER_TYPE_WIDESTR:
                    values.AddWideStr(number.ToString());
                    break;
                default:
                    values.AddUniqueID(default);
                    break;
            }
        return values;
    }

    /// <summary>Returns the column whose number this value is, or -1 if it is none.</summary>
    static int ColumnIn(object? value, RecordLayout layout)
    {
        var text = value is Enum choice ? Convert.ToInt64(choice).ToString() : value?.ToString();
        return int.TryParse(text, out var number) && number >= FirstNumber && number < layout.Fields.Count + FirstNumber
            ? number - FirstNumber
            : -1;
    }
}
