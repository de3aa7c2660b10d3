using Common;

namespace Server.World;

/// <summary>
/// What the server keeps of each kind of thing: first what clients see, by the common schema, then what it keeps to itself, by the
/// .tsv files beside the features, which are written in the same way. No client hears of a kind that only these files name.
/// </summary>
static class Layouts
{
    static readonly Dictionary<(string Owner, string Record), RecordLayout> all = Read();
    static readonly ILookup<string, RecordLayout> tables =
        all.Values.Where(static layout => layout.Name != Schema.PropertyRows).ToLookup(static layout => layout.Owner);

    public static RecordLayout Properties(string kind)
    {
        if (all.GetValueOrDefault((kind, Schema.PropertyRows)) is { } layout) return layout;
        if (tables.Contains(kind)) return new(kind, Schema.PropertyRows, []);
        throw new ArgumentException($"no .tsv file says what a thing of the kind \"{kind}\" has");
    }

    public static IEnumerable<RecordLayout> Tables(string kind) => tables[kind];

    /// <summary>What a player sees of others changes each second and is reckoned anew: nobody has to save it.</summary>
    public static bool IsKept(RecordLayout layout) => !passing.Contains(layout.Name);
    static readonly HashSet<string> passing = ["region_version_rec", "other_march_rec", "other_army_pos_rec"];

    static Dictionary<(string, string), RecordLayout> Read()
    {
        string[] owners = [Schema.PlayerOwner, Schema.CityOwner, Schema.HeroOwner, Schema.ArmyOwner, Schema.MaterialOwner];
        var known = Schema.Records.Concat(owners.Select(Schema.Properties)).ToDictionary(static layout => (layout.Owner, layout.Name));
        var own = typeof(Layouts).Assembly;
        var files = own.GetManifestResourceNames().Where(static name => name.EndsWith(".tsv", StringComparison.Ordinal)).Order(StringComparer.Ordinal);
        var rows = files.SelectMany(name => Schema.Fields(own.GetManifestResourceStream(name)!));
        foreach (var group in rows.GroupBy(static row => (row.Owner, row.Record)))
        {
            var sent = known.GetValueOrDefault(group.Key)?.Fields ?? [];
            known[group.Key] = new(group.Key.Owner, group.Key.Record, [.. sent, .. group.Select(static row => row.Field)], sent.Count);
        }
        return known;
    }
}
