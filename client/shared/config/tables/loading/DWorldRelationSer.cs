namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The files that replace other files in some world types.</summary>
public sealed class DWorldRelationSer : XmlSerializer<DWorldRelationInfo>, ITableFile
{
    public static string FileName => "WorldRelation";

    protected override DWorldRelationInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the file that replaces a table in this type of world, or the given name if none does.</summary>
    public string GetXmlName(string name, int world)
    {
        foreach (var row in mArrays ?? [])
            if (row.Name == name)
                foreach (var file in row.Relation)
                    if (file.ItemName == world)
                        return file.ItemVaule ?? name;
        return name;
    }

    // ---------- not in use

    Dictionary<string, DWorldRelationInfo>? byName;

    public DWorldRelationInfo? GetInfo(string name) => mArrays.Find(ref byName, name, static row => row.Name);
}

/// <summary>A table that other files replace in some world types.</summary>
public sealed class DWorldRelationInfo(XMLNode row) : DInfoBase
{
    /// <summary>The table that other files can replace.</summary>
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The world types that have a file of their own, each with its name.</summary>
    public List<IS_ItemInfo> Relation { get; } = ParseListII<IS_ItemInfo>(Text(row, "@Relation"), ';');
}
