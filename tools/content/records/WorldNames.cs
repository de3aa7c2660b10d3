using System.Reflection;
using Common;
using ContentTool.Code;

namespace ContentTool.Records;

/// <summary>
/// The owner of columns or properties: a table of a kind of thing, the kind itself, or a table of the configuration.
/// </summary>
readonly record struct Holder(string Kind, string? Table = null)
{
    public const string Configuration = "configuration";
    public bool IsConfiguration => Kind == Configuration;

    public override string ToString() =>
        IsConfiguration ? $"the table \"{Table}\""
        : Table is null ? $"the kind \"{Kind}\""
        : $"\"{Table}\"";
}

/// <summary>All names of the world's tables, columns and properties, and of the configuration's.</summary>
sealed class WorldNames
{
    /// <summary>Beginning of the note on a field that is read although no rule writes it. The reason follows.</summary>
    public const string Empty = "empty: ";

    public IReadOnlySet<(Holder Of, string Field)> MayBeEmpty => mayBeEmpty;

    readonly Dictionary<Holder, HashSet<string>> fields = [];
    readonly HashSet<string> known = [];
    readonly HashSet<(Holder, string)> mayBeEmpty = [];
    readonly string configuration;

    /// <summary>The fields that clients receive.</summary>
    public IReadOnlyDictionary<Holder, IReadOnlyList<SchemaField>> Sent { get; }

    /// <param name="configuration">Folder of the tables that the server reads.</param>
    public WorldNames(Assembly server, string configuration)
    {
        this.configuration = configuration;
        string[] owners =
        [
            Schema.PlayerOwner,
            Schema.CityOwner,
            Schema.HeroOwner,
            Schema.ArmyOwner,
            Schema.MaterialOwner,
        ];
        Sent = Schema
            .Records.Concat(owners.Select(Schema.Properties))
            .ToDictionary(static layout => HolderOf(layout.Owner, layout.Name), static layout => layout.Fields);
        foreach (var (holder, columns) in Sent)
        foreach (var column in columns)
            Add(holder, column.Name, column.Note);
        foreach (
            var file in server
                .GetManifestResourceNames()
                .Where(static name => name.EndsWith(".tsv", StringComparison.Ordinal))
        )
        foreach (var (owner, record, field) in Schema.Fields(server.GetManifestResourceStream(file)!))
            Add(HolderOf(owner, record), field.Name, field.Note);
        foreach (var file in Directory.EnumerateFiles(configuration, "*" + PlainTable.Extension))
        {
            var table = new Holder(Holder.Configuration, Path.GetFileNameWithoutExtension(file));
            Add(table, field: null);
            // The first line has the columns. A second one that begins with "+" has those of the rows inside rows.
            foreach (
                var line in File.ReadLines(file).Take(2).Where(static (line, at) => at == 0 || line.StartsWith('+'))
            )
            foreach (var column in line.TrimStart('+').Split('\t'))
                Add(table, column);
        }
    }

    static Holder HolderOf(string owner, string record) => new(owner, record == Schema.PropertyRows ? null : record);

    void Add(Holder holder, string? field, string note = "")
    {
        if (note.StartsWith(Empty, StringComparison.Ordinal))
            mayBeEmpty.Add((holder, field!));
        if (!fields.TryGetValue(holder, out var all))
            fields[holder] = all = [];
        if (field is { Length: > 0 })
            all.Add(field);
        // The owner of a table is a kind of thing, even if it has no properties.
        if (holder is { Table: not null, IsConfiguration: false })
            Add(holder with { Table = null }, field: null);
        known.UnionWith(new[] { field, holder.Kind, holder.Table }.OfType<string>());
    }

    public IEnumerable<Holder> Holders => fields.Keys;

    public bool Has(Holder holder) => fields.ContainsKey(holder);

    public IEnumerable<string> FieldsOf(Holder holder, string name) =>
        !fields.TryGetValue(holder, out var all) ? []
        : name.Contains(CodeFlow.Wildcard) ? all.Where(field => Fits(name, field))
        : all.Contains(name) ? [name]
        : [];

    /// <summary>
    /// Returns whether a column or property exists. A configuration table without rows has no columns yet, so any name
    /// is accepted.
    /// </summary>
    public bool Has(Holder holder, string name) =>
        FieldsOf(holder, name).Any() || holder.IsConfiguration && fields.GetValueOrDefault(holder) is { Count: 0 };

    /// <summary>Returns whether any table, column, property or kind of thing has this name.</summary>
    public bool IsKnown(string name) => known.Contains(name);

    /// <summary>Returns the names in a column of the configuration.</summary>
    public IEnumerable<string> NamesIn(Holder table, string column) =>
        Cells(table, column)
            .SelectMany(static cell => cell.Split(',', ';'))
            .Select(static piece => piece.Split(':')[0])
            .Where(IsKnown)
            .Distinct();

    readonly Dictionary<(Holder, string), HashSet<string>> cells = [];

    public HashSet<string> Cells(Holder table, string column)
    {
        if (cells.TryGetValue((table, column), out var found))
            return found;
        var lines = File.ReadLines(Path.Combine(configuration, table.Table + PlainTable.Extension));
        var index = Array.IndexOf(lines.FirstOrDefault("").Split('\t'), column);
        return cells[(table, column)] =
            index < 0
                ? []
                :
                [
                    .. lines
                        .Skip(1)
                        .Where(static line => !line.StartsWith('+') && !line.StartsWith(PlainTable.Inner))
                        .Select(line => line.Split('\t')[index]),
                ];
    }

    /// <summary>Returns whether a text with unknown parts can stand for a name.</summary>
    public static bool Fits(string text, string name) =>
        text.Contains(CodeFlow.Wildcard)
            ? System.IO.Enumeration.FileSystemName.MatchesSimpleExpression(text, name, ignoreCase: false)
            : text == name;
}
