using Common;

namespace Server.World;

/// <summary>
/// The properties and tables of each kind of thing. The common schema contains those that clients get. The .tsv files
/// beside the features have the same format and add those that only the server uses. Clients never get a kind that only
/// these files name.
/// </summary>
static class Layouts
{
    static readonly Dictionary<(string Owner, string Record), RecordLayout> all = Read();
    static readonly ILookup<string, RecordLayout> tables = all
        .Values.Where(static layout => layout.Name != Schema.PropertyRows)
        .ToLookup(static layout => layout.Owner);

    public static RecordLayout Properties(string kind)
    {
        if (all.GetValueOrDefault((kind, Schema.PropertyRows)) is { } layout)
            return layout;
        if (tables.Contains(kind))
            return new(kind, Schema.PropertyRows, []);
        throw new ArgumentException($"no .tsv file says what a thing of the kind \"{kind}\" has");
    }

    public static IEnumerable<RecordLayout> Tables(string kind) => tables[kind];

    /// <summary>
    /// Returns whether a table is saved. Tables that the server calculates again while it runs aren't saved.
    /// </summary>
    public static bool IsSaved(RecordLayout layout) => !calculated.Contains(layout.Name);

    static readonly HashSet<string> calculated =
    [
        RecordNameDefine.RECORDNAME_REGIONVERSION,
        RecordNameDefine.RECORDNAME_OTHER_MARCH,
        RecordNameDefine.RECORDNAME_OTHER_ARMY_POS,
    ];

    static Dictionary<(string, string), RecordLayout> Read()
    {
        string[] owners =
        [
            Schema.PlayerOwner,
            Schema.CityOwner,
            Schema.HeroOwner,
            Schema.ArmyOwner,
            Schema.MaterialOwner,
        ];
        var layouts = Schema
            .Records.Concat(owners.Select(Schema.Properties))
            .ToDictionary(static layout => (layout.Owner, layout.Name));
        var assembly = typeof(Layouts).Assembly;
        var files = assembly
            .GetManifestResourceNames()
            .Where(static name => name.EndsWith(".tsv", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal);
        var rows = files.SelectMany(name => Schema.Fields(assembly.GetManifestResourceStream(name)!));
        foreach (var group in rows.GroupBy(static row => (row.Owner, row.Record)))
        {
            var sent = layouts.GetValueOrDefault(group.Key)?.Fields ?? [];
            layouts[group.Key] = new(
                group.Key.Owner,
                group.Key.Record,
                [.. sent, .. group.Select(static row => row.Field)],
                sent.Count
            );
        }
        return layouts;
    }
}
