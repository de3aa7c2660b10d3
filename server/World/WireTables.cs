using Common;

namespace Server.World;

/// <summary>
/// The numbers that stand for properties and records in messages. They follow from the two tables that a client gets at
/// its login.
/// </summary>
public static class WireTables
{
    /// <summary>
    /// The kinds of things that clients receive by these numbers. Cities are sent with the names instead.
    /// </summary>
    static readonly string[] kinds = [Schema.PlayerOwner, Schema.HeroOwner, Schema.ArmyOwner, Schema.MaterialOwner];

    public static readonly IReadOnlyList<(string Name, int Type)> Properties =
    [
        .. kinds
            .SelectMany(kind => Schema.Properties(kind).Fields)
            .Select(field => (field.Name, field.Type))
            .Distinct(),
    ];

    public static readonly IReadOnlyList<RecordLayout> Records =
    [
        .. Schema.Records.Where(record => kinds.Contains(record.Owner)),
    ];

    static readonly Dictionary<(string, int), int> propertyIndexes = Properties
        .Index()
        .ToDictionary(static property => property.Item, static property => property.Index);
    static readonly Dictionary<string, int> recordIndexes = Records
        .Index()
        .ToDictionary(static record => record.Item.Name, static record => record.Index);

    public static int IndexOf(SchemaField field) => propertyIndexes[(field.Name, field.Type)];

    public static int IndexOf(RecordLayout record) => recordIndexes[record.Name];
}
