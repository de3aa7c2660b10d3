/*
 * Turns the table sources into the files for client and server. Run lists the inputs and hands
 * Pack to the build; Pack reads and generates the tables, checks them, and then writes packed
 * files for each client class and a plain file for each table. The stages share one dictionary of
 * tables by name and one ColumnUse per source. The order matters: relations are checked before the
 * text columns, and the use of columns only after all classes are packed.
 */
using Ordovan.GameLogic.Xml.Serializer;
using Ordovan.Lanuch.Serializer;

namespace ContentTool.Tables;

/// <summary>
/// The build step that checks the tables with their relations, and packs them for the client and the server.
/// </summary>
sealed class TablesStep : IStep
{
    const string BinaryFolder = "Config/Xml";
    const string XmlFolder = "Config/ExtendsXml";
    const string PlainFolder = "Config/Plain";
    static readonly string[] cityStyles = ["EuropeStyle", "ChineseStyle"];

    public void Run(Build build)
    {
        var files = build.Files("tables", "*.xml");
        var relations = Path.Combine(build.ContentFolder, "schema", "relations.tsv");
        var code = typeof(Ordovan.Lanuch.Serializer.Serializer).Assembly.Location;
        // The result depends on more than the table files: text keys are checked against the
        // texts, and the classes in the client's assembly decide which tables are packed.
        string[] inputs =
        [
            .. files,
            .. build.Files("texts", "*.tsv"),
            .. build.Files("scenes", "*.txt"),
            relations,
            code,
        ];
        build.Once("tables", inputs, () => Pack(build, files, relations));
    }

    static List<string> Pack(Build build, List<string> files, string relations)
    {
        var tables = new Dictionary<string, SourceTable>();
        // Read returns null for a file that is not valid XML. OfType drops it, so the other tables
        // are still checked in the same run.
        var authored = files.Select(file => SourceTable.Read(build, file)).OfType<SourceTable>().ToList();
        // Without this table the set is empty. A row without RegionID adds 0, and a value that is
        // not a number makes int.Parse throw.
        var startProvinces = authored
            .Find(table => table.Name == "PriorityBornRegion")
            ?.Rows.Select(row => int.Parse(row.Attribute("RegionID")?.Value ?? "0"))
            .ToHashSet()
            ?? [];
        // Authored tables come first, so they win over a generated table of the same name, and the
        // later one is reported and left out. Names have already lost the ending .server, so
        // Shop.xml and Shop.server.xml collide.
        foreach (var source in authored.Concat(new TwinTables(authored).All()).Concat(RealmTables.All(startProvinces)))
            if (!tables.TryAdd(source.Name, source))
                build.Error(
                    source.File,
                    line: 1,
                    $"{source.Name} has two sources; the other is {tables[source.Name].File}"
                );

        var checkedRelations = new Relations(build, tables, build.TextsByTable);
        // Must come before the check of TextColumns, which receives the TextTables that this call
        // fills.
        checkedRelations.Check(relations);
        new TextColumns(build, tables, new(typeof(Ordovan.GameLogic.API).Assembly), relations).Check(
            checkedRelations.TextTables
        );
        new GameRules(build, tables).Check();
        var written = new List<string>();
        // Keyed by the source object, because several classes can read the same source and then
        // share its ColumnUse.
        var usedColumns = tables.Values.ToDictionary(table => table, _ => new ColumnUse());
        foreach (var table in TableClasses.All)
            PackOne(build, table, tables, usedColumns, written);
        // Runs after the last PackOne, since a source can be read by more than one class.
        // Server-only tables skip the check of columns, which no client class reads, but get a
        // plain file like the others.
        foreach (var (source, columns) in usedColumns)
        {
            if (!source.IsServerOnly)
                columns.Check(build, source);
            written.Add(
                Write(
                    build,
                    $"{PlainFolder}/{source.Name}{Common.PlainTable.Extension}",
                    System.Text.Encoding.UTF8.GetBytes(PlainTables.Write(source))
                )
            );
        }
        // The server needs a file for tables without rows, too.
        foreach (
            var name in TableClasses
                .All.Select(static table => table.SourceName)
                .Distinct()
                .Where(name => !tables.ContainsKey(name))
        )
            written.Add(Write(build, $"{PlainFolder}/{name}{Common.PlainTable.Extension}", []));
        return written;
    }

    /// <summary>
    /// Packs a table that differs between worlds. A world without a version of its own gets that of the world before.
    /// </summary>
    static void PackWorlds(
        Build build,
        TableClass table,
        string first,
        Dictionary<string, SourceTable> tables,
        Dictionary<SourceTable, ColumnUse> used,
        List<string> written
    )
    {
        // Without a first version this starts with an empty table, so that each world still gets a
        // file.
        var source = tables.GetValueOrDefault(first) ?? new(first, file: "", []);
        // The loop has to go upward, because source carries the last version found on to the next
        // world. If FirstNew were 5 and only worlds 5 and 7 had a version, world 6 would get that
        // of 5. World 4 would start with the first version, too.
        for (var world = Common.WorldTypes.FirstNew - 1; world <= Common.WorldTypes.Newest; world++)
        {
            var name = IWorldFile.NameIn(world, first);
            source = tables.GetValueOrDefault(name) ?? source;
            written.Add(
                Write(
                    build,
                    $"{XmlFolder}/{name}",
                    new XmlTables(build).Pack(table, source, used.GetValueOrDefault(source) ?? new())
                )
            );
        }
    }

    /// <summary>Packs a table for the client. A table without a source has no rows yet.</summary>
    static void PackOne(
        Build build,
        TableClass table,
        Dictionary<string, SourceTable> tables,
        Dictionary<SourceTable, ColumnUse> used,
        List<string> written
    )
    {
        // Tables that differ between worlds end here: they are packed as XML only, without folders
        // for city styles or numbered variants.
        if (table.FirstWorldName is { } first)
        {
            PackWorlds(build, table, first, tables, used, written);
            return;
        }
        var name = table.SourceName;
        // A binary class takes NAME.bin first, then NAME, then an empty table. An XML class
        // doesn't look for NAME.bin, so the two can use different columns.
        var source =
            table.Binary && tables.TryGetValue(name + SourceTable.BinaryOnly, out var own)
                ? own
                : tables.GetValueOrDefault(name) ?? new(name, file: "", []);
        // An empty table made just above is not in the dictionary, so it gets a ColumnUse of its
        // own that is not checked later.
        var columns = used.GetValueOrDefault(source) ?? new();
        var packed = table.Binary
            ? new BinaryTables(build).Pack(table, source, columns)
            : new XmlTables(build).Pack(table, source, columns);
        var folder = table.Binary ? BinaryFolder : XmlFolder;
        // Both city styles have the same source.
        if (table.PerCityStyle)
            foreach (var style in cityStyles)
                written.Add(Write(build, $"{folder}/{style}/{name}", packed));
        else
            written.Add(Write(build, $"{folder}/{name}", packed));
        // Variants of the table, for another language or a setting, are called NAME_NUMBER.
        foreach (var (other, rows) in tables)
            if (!table.Binary && other.StartsWith(name + "_") && other[(name.Length + 1)..].All(char.IsAsciiDigit))
                written.Add(Write(build, $"{folder}/{other}", new XmlTables(build).Pack(table, rows, used[rows])));
        // The bytes of this one table are written a second time, under another name.
        if (table.Type == typeof(DOldDialogueInfoSer))
            written.Add(Write(build, $"{folder}/{DOldDialogueInfoSer.Chinese}", packed));
    }

    /// <summary>
    /// Replaces the file if it exists. The returned path is the relative one, which callers collect
    /// in the list that Pack gives back to the build.
    /// </summary>
    static string Write(Build build, string path, byte[] content)
    {
        File.WriteAllBytes(build.Output(path), content);
        return path;
    }
}
