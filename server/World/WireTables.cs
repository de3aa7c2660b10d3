using Common;

namespace Server.World;

/// <summary>
/// The numbers that stand for properties and records in messages. They follow from the two tables that a client gets at
/// its login.
/// </summary>
public static class WireTables
{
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
        .Select((p, i) => (p, i))
        .ToDictionary(x => x.p, x => x.i);
    static readonly Dictionary<string, int> recordIndexes = Records
        .Select((r, i) => (r.Name, i))
        .ToDictionary(x => x.Name, x => x.i);

    public static int IndexOf(SchemaField field) => propertyIndexes[(field.Name, field.Type)];

    public static int IndexOf(RecordLayout record) => recordIndexes[record.Name];
}
