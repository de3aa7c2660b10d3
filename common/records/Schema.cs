namespace Common;

/// <summary>A column of a record, or a property of an object. The type is an <see cref="OuterDataType"/>.</summary>
public sealed record SchemaField(string Name, int Type, string Note);

/// <summary>
/// The columns of a record in the order in which they are sent, or the properties of a kind of object.
/// </summary>
/// <param name="sent">How many of the fields clients receive, or null for all. The fields after them stay on the
/// server.</param>
public sealed class RecordLayout(string owner, string name, IReadOnlyList<SchemaField> fields, int? sent = null)
{
    readonly Dictionary<string, int> indexes = fields
        .Index()
        .ToDictionary(static field => field.Item.Name, static field => field.Index);

    /// <summary>The kind of object to which the record belongs, such as "player" or "city".</summary>
    public string Owner { get; } = owner;
    public string Name { get; } = name;
    public IReadOnlyList<SchemaField> Fields { get; } = fields;

    /// <summary>The number of fields that clients receive. The fields after them stay on the server.</summary>
    public int Sent { get; } = sent ?? fields.Count;

    /// <summary>Returns the position of a column or property, or -1 if there is none of that name.</summary>
    public int IndexOf(string field) => indexes.GetValueOrDefault(field, -1);
}

/// <summary>
/// The data that clients receive of a player and everything that the player owns, read from records/records.tsv.
/// </summary>
public static class Schema
{
    // The kinds of objects.
    public const string PlayerOwner = "player";
    public const string CityOwner = "city";
    public const string HeroOwner = "heroes";
    public const string ArmyOwner = "armies";
    public const string MaterialOwner = "materials";

    /// <summary>
    /// The word in records.tsv that replaces the name of a record, on lines that describe a property of the owner
    /// itself.
    /// </summary>
    public const string PropertyRows = "(properties)";

    static readonly Dictionary<(string, string), RecordLayout> layouts = Read();

    public static IEnumerable<RecordLayout> Records => layouts.Values.Where(layout => layout.Name != PropertyRows);

    /// <summary>Returns the properties of a kind of object: a player, a city, a hero, an army or a material.</summary>
    public static RecordLayout Properties(string owner) => layouts[(owner, PropertyRows)];

    static Dictionary<(string, string), RecordLayout> Read()
    {
        using var stream = typeof(Schema).Assembly.GetManifestResourceStream("records.tsv")!;
        return Fields(stream)
            .GroupBy(row => (row.Owner, row.Record))
            .ToDictionary(
                group => group.Key,
                group => new RecordLayout(group.Key.Owner, group.Key.Record, [.. group.Select(row => row.Field)])
            );
    }

    /// <summary>
    /// Parses lines of owner, record, type, name and note, below a first line with the names of these columns. The type
    /// can be followed by a second word: the type that the server's rules use instead of numbers.
    /// </summary>
    public static IReadOnlyList<(string Owner, string Record, SchemaField Field)> Fields(Stream stream)
    {
        using var reader = new StreamReader(stream);
        return [.. reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(ParseField)];
    }

    static (string Owner, string Record, SchemaField Field) ParseField(string line)
    {
        var cells = line.TrimEnd('\r').Split('\t');
        var type = TypeOf(cells[2].Split(' ')[0]);
        var note = cells.Length > 4 ? cells[4] : "";
        return (cells[0], cells[1], new(cells[3], type, note));
    }

    static int TypeOf(string word) =>
        word switch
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
