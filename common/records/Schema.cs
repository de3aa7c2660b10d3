namespace Common;

/// <summary>One column of a record, or one property of an object. The type is an <see cref="OuterDataType"/>.</summary>
public sealed record SchemaField(string Name, int Type, string Note);

/// <summary>The columns of a record in their order on the wire, or the properties of a kind of object.</summary>
/// <param name="sent">How many of the fields clients know; null: all. Those behind them stay on the server.</param>
public sealed class RecordLayout(string owner, string name, IReadOnlyList<SchemaField> fields, int? sent = null)
{
    readonly Dictionary<string, int> indexes = fields.Select((field, index) => (field.Name, index)).ToDictionary(x => x.Name, x => x.index);

    public string Owner { get; } = owner;
    public string Name { get; } = name;
    public IReadOnlyList<SchemaField> Fields { get; } = fields;
    public int Sent { get; } = sent ?? fields.Count;

    /// <summary>The place of a column or property, -1 when there is none of that name.</summary>
    public int IndexOf(string field) => indexes.GetValueOrDefault(field, -1);
}

/// <summary>What clients see of a player and of what he owns, read from records/records.tsv.</summary>
public static class Schema
{
    public const string PlayerOwner = "player", CityOwner = "city", HeroOwner = "heroes", ArmyOwner = "armies", MaterialOwner = "materials";
    /// <summary>In the place of a record's name: the properties of its owner.</summary>
    public const string PropertyRows = "(properties)";

    static readonly Dictionary<(string, string), RecordLayout> layouts = Read();

    public static IEnumerable<RecordLayout> Records => layouts.Values.Where(layout => layout.Name != PropertyRows);

    /// <summary>The properties of a player, a city, or an item of one of the three views.</summary>
    public static RecordLayout Properties(string owner) => layouts[(owner, PropertyRows)];

    public static RecordLayout Record(string name) => Records.First(layout => layout.Name == name);

    static Dictionary<(string, string), RecordLayout> Read()
    {
        using var stream = typeof(Schema).Assembly.GetManifestResourceStream("records.tsv")!;
        return Fields(stream).GroupBy(row => (row.Owner, row.Record)).ToDictionary(group => group.Key,
            group => new RecordLayout(group.Key.Owner, group.Key.Record, [.. group.Select(row => row.Field)]));
    }

    /// <summary>Lines of owner, record, type, name and note, below a line with these words.</summary>
    public static IReadOnlyList<(string Owner, string Record, SchemaField Field)> Fields(Stream stream)
    {
        using var reader = new StreamReader(stream);
        return [.. reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(line => line.TrimEnd('\r').Split('\t'))
            .Select(row => (row[0], row[1], new SchemaField(row[3], TypeOf(row[2]), row.Length > 4 ? row[4] : "")))];
    }

    static int TypeOf(string word) => word switch
    {
        "byte" => OuterDataType.OUTER_TYPE_BYTE,
        "word" => OuterDataType.OUTER_TYPE_WORD,
        "dword" => OuterDataType.OUTER_TYPE_DWORD,
        "qword" => OuterDataType.OUTER_TYPE_QWORD,
        "float" => OuterDataType.OUTER_TYPE_FLOAT,
        "double" => OuterDataType.OUTER_TYPE_DOUBLE,
        "string" => OuterDataType.OUTER_TYPE_STRING,
        "widestr" => OuterDataType.OUTER_TYPE_WIDESTR,
        "object" => OuterDataType.OUTER_TYPE_OBJECT,
        _ => throw new InvalidDataException($"records.tsv: unknown type {word}"),
    };
}
