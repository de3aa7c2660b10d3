using System.Collections.Immutable;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace RecordClasses;

/// <summary>
/// The generator of the members of the classes with which the server's rules use the world. The .tsv files say which
/// properties and tables a kind of thing has, and which columns a table has. A class marked with [Kind("alliance")]
/// gets a member for each property and table of alliances, a class marked with [Rows("alliance", "members")] one for
/// each column.
/// </summary>
[Generator]
public sealed class WorldClasses : IIncrementalGenerator
{
    const string Properties = "(properties)";

    /// <summary>A column or property, from a line of a .tsv file.</summary>
    sealed record Field(string Owner, string Record, string Type, string Name, string Note);

    /// <summary>A class that is marked with the name of a kind of thing, or of a table.</summary>
    /// <param name="Owner">The kind of thing, or the kind to which the table belongs.</param>
    /// <param name="Record">The name of the table, or <see cref="Properties"/> for a kind of thing.</param>
    /// <param name="Member">The name of the table in the class of its owner.</param>
    sealed record Marked(string Class, string Owner, string Record, string Member);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var kinds = FindClasses(context, "Server.World.KindAttribute");
        var rows = FindClasses(context, "Server.World.RowsAttribute");
        var fields = context
            .AdditionalTextsProvider.Where(static file => file.Path.EndsWith(".tsv", StringComparison.Ordinal))
            .Select(static (file, cancel) => (file.Path, Text: file.GetText(cancel)?.ToString() ?? ""))
            .Collect();
        context.RegisterSourceOutput(kinds.Combine(rows).Combine(fields), static (output, found) =>
            WriteAll(output, found.Left.Left, found.Left.Right, found.Right)
        );
    }

    static IncrementalValueProvider<ImmutableArray<Marked>> FindClasses(
        IncrementalGeneratorInitializationContext context,
        string attribute
    ) =>
        context
            .SyntaxProvider.ForAttributeWithMetadataName(
                attribute,
                static (_, _) => true,
                static (marked, _) =>
                    marked
                        .Attributes.Select(static attribute => attribute.ConstructorArguments)
                        .Select(names => new Marked(
                            marked.TargetSymbol.Name,
                            TextOf(names, 0),
                            TextOf(names, 1),
                            TextOf(names, 2)
                        ))
                        .ToImmutableArray()
            )
            .SelectMany(static (marked, _) => marked)
            .Collect();

    /// <summary>
    /// Returns an argument of an attribute. [Kind] names no table as its second argument, so for that this returns <see
    /// cref="Properties"/>.
    /// </summary>
    static string TextOf(ImmutableArray<TypedConstant> arguments, int index) =>
        index < arguments.Length ? (string)arguments[index].Value! : Properties;

    static void WriteAll(
        SourceProductionContext output,
        ImmutableArray<Marked> kinds,
        ImmutableArray<Marked> rows,
        ImmutableArray<(string Path, string Text)> files
    )
    {
        var fields = files
            .OrderBy(static file => Path.GetFileName(file.Path), StringComparer.Ordinal)
            .SelectMany(static file => ReadFields(file.Text))
            .ToList();
        foreach (var kind in kinds)
            output.AddSource($"{kind.Class}.g.cs", SourceText.From(WriteKind(kind, rows, fields), Encoding.UTF8));
        foreach (var tables in rows.GroupBy(static row => row.Class))
            output.AddSource(
                $"{tables.Key}.g.cs",
                SourceText.From(WriteRow(tables.Key, [.. tables], fields), Encoding.UTF8)
            );
        output.AddSource("WorldFactory.g.cs", SourceText.From(WriteFactory(kinds, rows), Encoding.UTF8));
    }

    /// <summary>Reads the lines of a .tsv file, except for the one with the headings.</summary>
    static IEnumerable<Field> ReadFields(string text) =>
        text.Split('\n')
            .Skip(1)
            .Select(static line => line.TrimEnd('\r').Split('\t'))
            .Where(static cells => cells.Length >= 4)
            .Select(static cells => new Field(
                cells[0],
                cells[1],
                cells[2],
                cells[3],
                cells.Length > 4 ? cells[4] : ""
            ));

    static string WriteKind(Marked kind, ImmutableArray<Marked> rows, List<Field> fields)
    {
        var code = BeginFile();
        code.AppendLine($"public sealed partial class {kind.Class} : Thing, IKind");
        code.AppendLine("{");
        code.AppendLine($"    static string IKind.Kind => \"{kind.Owner}\";");
        code.AppendLine();
        code.AppendLine($"    internal {kind.Class}(string uid, Thing? parent = null, int slot = 0)");
        code.AppendLine($"        : base(\"{kind.Owner}\", uid, parent, slot) {{ }}");
        WriteFields(code, [kind], fields);
        foreach (var table in rows.Where(row => row.Owner == kind.Owner))
        {
            code.AppendLine();
            code.AppendLine($"    /// <summary>The table \"{table.Record}\".</summary>");
            code.AppendLine($"    [Column(\"{table.Record}\")]");
            code.AppendLine(
                $"    public Table<{table.Class}> {table.Member} => (Table<{table.Class}>)Table(\"{table.Record}\");"
            );
        }
        code.AppendLine("}");
        return code.ToString();
    }

    static string WriteRow(string rowClass, Marked[] tables, List<Field> fields)
    {
        var code = BeginFile();
        code.AppendLine($"public sealed partial class {rowClass} : Row");
        code.AppendLine("{");
        WriteFields(code, tables, fields);
        code.AppendLine("}");
        return code.ToString();
    }

    static StringBuilder BeginFile() =>
        new StringBuilder()
            .AppendLine("// Written by tools/records from the .tsv files.")
            .AppendLine("#nullable enable")
            .AppendLine("using Common;")
            .AppendLine("using Server.Wire;")
            .AppendLine("namespace Server.World;")
            .AppendLine();

    /// <summary>
    /// Writes a C# property for each column. If several tables share a class, it has the columns of all of them.
    /// </summary>
    static void WriteFields(StringBuilder code, Marked[] tables, List<Field> fields)
    {
        var columns = fields
            .Where(field => tables.Any(table => field.Owner == table.Owner && field.Record == table.Record))
            .GroupBy(static field => field.Name);
        foreach (var column in columns)
        {
            // Prefer a table in which the column has a note, which becomes the summary.
            var field = column.FirstOrDefault(static field => field.Note.Length > 0) ?? column.First();
            var type = TypeOf(field.Type);
            var name = NameOf(field.Name);
            // All things have a Uid, so the column "uid" of a role becomes RoleUid.
            if (name == "Uid" && field.Record == Properties)
                name = tables[0].Class + name;
            code.AppendLine();
            if (field.Note.Length > 0)
                code.AppendLine($"    /// <summary>{Escape(field.Note)}</summary>");
            code.AppendLine($"    [Column(\"{field.Name}\")]");
            code.AppendLine($"    public {type} {name}");
            code.AppendLine("    {");
            code.AppendLine($"        get => {GetterOf(field, type)};");
            code.AppendLine($"        set => this[\"{field.Name}\"] = value;");
            code.AppendLine("    }");
        }
    }

    /// <summary>
    /// Returns the C# code that reads a column. Cells contain numbers for columns of the type bool or of an enum.
    /// </summary>
    static string GetterOf(Field field, string type)
    {
        var cell = $"this[\"{field.Name}\"]";
        if (type == "bool")
            return $"(int){cell} != 0";
        return field.Type.Contains(' ') ? $"({type})(int){cell}" : $"({type}){cell}";
    }

    /// <summary>
    /// Returns the C# type of a column. "dword CityType" is stored and sent as a number, but has the type CityType
    /// here.
    /// </summary>
    static string TypeOf(string type) =>
        type switch
        {
            _ when type.Contains(' ') => type.Substring(type.IndexOf(' ') + 1),
            "byte" or "word" or "dword" => "int",
            "qword" => "long",
            "float" or "double" => type,
            "string" or "widestr" => "string",
            "object" => "ObjectId",
            _ => throw new InvalidDataException($"unknown type {type}"),
        };

    /// <summary>
    /// Returns the name of a member: "week contribution" becomes WeekContribution, and "64 flags" becomes Flags64.
    /// </summary>
    static string NameOf(string column)
    {
        var words = Regex.Split(column, "[^A-Za-z0-9]+").Where(static word => word.Length > 0).ToList();
        if (char.IsDigit(words[0][0]))
        {
            words.Add(words[0]);
            words.RemoveAt(0);
        }
        return string.Concat(words.Select(static word => char.ToUpperInvariant(word[0]) + word.Substring(1)));
    }

    static string Escape(string note) => note.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;");

    static string WriteFactory(ImmutableArray<Marked> kinds, ImmutableArray<Marked> rows)
    {
        var code = BeginFile();
        code.AppendLine("static partial class WorldFactory");
        code.AppendLine("{");
        code.AppendLine(
            "    private static partial Thing? Create(string kind, string uid, Thing? parent, int slot) => kind switch"
        );
        code.AppendLine("    {");
        foreach (var kind in kinds)
            code.AppendLine($"        \"{kind.Owner}\" => new {kind.Class}(uid, parent, slot),");
        code.AppendLine("        _ => null,");
        code.AppendLine("    };");
        code.AppendLine();
        code.AppendLine(
            "    private static partial Table? Create(Thing owner, Common.RecordLayout layout) => (layout.Owner, layout.Name) switch"
        );
        code.AppendLine("    {");
        foreach (var row in rows)
            code.AppendLine($"        (\"{row.Owner}\", \"{row.Record}\") => new Table<{row.Class}>(owner, layout),");
        code.AppendLine("        _ => null,");
        code.AppendLine("    };");
        code.AppendLine();
        code.AppendLine("    public static partial System.Collections.IList CreateList(string kind) => kind switch");
        code.AppendLine("    {");
        foreach (var kind in kinds)
            code.AppendLine($"        \"{kind.Owner}\" => new List<{kind.Class}>(),");
        code.AppendLine("        _ => throw new ArgumentException(kind),");
        code.AppendLine("    };");
        code.AppendLine("}");
        return code.ToString();
    }
}
