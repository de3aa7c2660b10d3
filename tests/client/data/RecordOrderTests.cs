using System.Reflection;
using System.Text.RegularExpressions;
using Common;
using Ordovan.Core.Var;
using Ordovan.GameLogic.Net;
using Xunit;

namespace ClientTests.Data;

/// <summary>The server finds columns by name, but the client by position, so both must use the same order.</summary>
public sealed partial class RecordOrderTests : OnlineTest
{
    [GeneratedRegex("[A-Z]?[a-z]+|[A-Z]+(?![a-z])")]
    private static partial Regex Word();

    [Fact]
    public void Each_column_is_read_into_the_property_of_its_name()
    {
        var read = 0;
        var wrong = new List<string>();
        foreach (
            var kind in typeof(RecordRows<,>)
                .Assembly.GetTypes()
                .Where(type => !type.IsAbstract && !type.ContainsGenericParameters && RowsOf(type) != null)
        )
        {
            var constructor = kind.GetConstructors().MinBy(c => c.GetParameters().Length)!;
            if (!constructor.GetParameters().All(parameter => parameter.ParameterType == typeof(int)))
                continue;
            var record = constructor.Invoke([.. constructor.GetParameters().Select(_ => (object)0)]);
            var rows = RowsOf(kind)!;
            var name = (string)rows.GetProperty("RecordName")!.GetValue(record)!;
            if (Schema.Records.FirstOrDefault(layout => layout.Name == name) is not { } layout)
                continue;

            var row = Activator.CreateInstance(rows.GetGenericArguments()[1])!;
            rows.GetMethod("Read", BindingFlags.Instance | BindingFlags.NonPublic)!
                .Invoke(record, [0, row, Numbered(layout)]);
            read++;
            var holders = row.GetType()
                .GetProperties()
                .Where(property => property.CanWrite)
                .Select(property => (property.Name, Column: ColumnIn(property.GetValue(row), layout)))
                .Where(holder => holder.Column >= 0)
                .ToArray();
            foreach (var a in holders)
            foreach (var b in holders)
                if (
                    a.Column < b.Column
                    && Fits(a.Name, b.Column) > Fits(a.Name, a.Column)
                    && Fits(b.Name, a.Column) > Fits(b.Name, b.Column)
                )
                    wrong.Add(
                        $"{kind.Name}: {a.Name} holds \"{layout.Fields[a.Column].Name}\", {b.Name} holds \"{layout.Fields[b.Column].Name}\""
                    );

            int Fits(string property, int column) =>
                Words(property).Intersect(Words(layout.Fields[column].Name)).Count();
        }
        Assert.True(read > 60, $"only {read} records were read");
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    static Type? RowsOf(Type type)
    {
        for (var b = type.BaseType; b != null; b = b.BaseType)
            if (b.IsGenericType && b.GetGenericTypeDefinition() == typeof(RecordRows<,>))
                return b;
        return null;
    }

    static IEnumerable<string> Words(string name) => Word().Matches(name).Select(word => word.Value.ToLowerInvariant());

    /// <summary>Fills column i with the number i + 2, because 0 and 1 are default values of properties.</summary>
    static VarStore Numbered(RecordLayout layout)
    {
        var values = VarStore.CreateVarStore();
        for (var i = 2; i < layout.Fields.Count + 2; i++)
            switch (layout.Fields[i - 2].Type)
            {
                case OuterDataType.OUTER_TYPE_BYTE:
                    values.AddByte((byte)i);
                    break;
                case OuterDataType.OUTER_TYPE_WORD:
                    values.AddShort((short)i);
                    break;
                case OuterDataType.OUTER_TYPE_DWORD:
                    values.AddInt(i);
                    break;
                case OuterDataType.OUTER_TYPE_QWORD:
                    values.AddInt64(i);
                    break;
                case OuterDataType.OUTER_TYPE_FLOAT:
                    values.AddFloat(i);
                    break;
                case OuterDataType.OUTER_TYPE_DOUBLE:
                    values.AddDouble(i);
                    break;
                case OuterDataType.OUTER_TYPE_STRING:
                    values.AddString(i.ToString());
                    break;
                case OuterDataType.OUTER_TYPE_WIDESTR:
                    values.AddWideStr(i.ToString());
                    break;
                default:
                    values.AddUniqueID(default);
                    break;
            }
        return values;
    }

    static int ColumnIn(object? value, RecordLayout layout)
    {
        var text = value is Enum choice ? Convert.ToInt64(choice).ToString() : value?.ToString();
        return int.TryParse(text, out var number) && number >= 2 && number < layout.Fields.Count + 2 ? number - 2 : -1;
    }
}
