namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The battle formations, each with five positions for heroes.</summary>
public sealed class DFormationSer : XmlSerializer<DFormationInfo>, ITableFile
{
    public static string FileName => GetXMLName("Formation");

    Dictionary<int, DFormationInfo>? byID;

    protected override DFormationInfo Read(XMLNode row) => new(row);

    public DFormationInfo? GetFormationById(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    /// <summary>Returns the name of a position in a formation, or an empty text if there is no such position.</summary>
    public string GetFormationStationName(int Id, int Position) =>
        Position < 0
            ? ""
            : GetFormationById(Id)?.Arrays.LastOrDefault(node => node.Type == Position)?.StationName ?? "";

    /// <summary>
    /// Returns a formation and those related to it. An upgraded formation is followed by its base formation and the
    /// other upgrades of that, a base formation by its upgrades. An entry is null if the table has no row for it.
    /// </summary>
    public List<DFormationInfo?> GetShowFormation(int formationId)
    {
        if (Tables.Get<DFormationUpSer>() is not { } ups)
            return [];
        var formations = new List<DFormationInfo?> { GetFormationById(formationId) };
        var up = ups.GetInfoByUpFormation(formationId);
        if (up != null)
            formations.Add(GetFormationById(up.BaseFormation));
        var others =
            up != null
                ? ups.GetSibilingUpInfoByUpFormationId(formationId)
                : ups.GetInfoByBaseFormation(formationId) ?? [];
        formations.AddRange(others.Select(other => GetFormationById(other.UpFormation)));
        return formations;
    }

    // ---------- not in use

    public DFormationInfo? GetByCanLevelUp(int canlevelup) =>
        mArrays.First(canlevelup, static (row, key) => row.CanLevelUp == key);

    public DFormationInfo? GetByTeamActorNumMax(int teamactornummax) =>
        mArrays.First(teamactornummax, static (row, key) => row.TeamActorNumMax == key);

    public DFormationInfo? GetByName(string name) => mArrays.First(name, static (row, key) => row.Name == key);

    public DFormationInfo? GetByDesc(string desc) => mArrays.First(desc, static (row, key) => row.Desc == key);

    public DFormationInfo? GetBySpeed(float speed) => mArrays.First(speed, static (row, key) => row.Speed == key);

    public DFormationInfo? GetByTextureName(string texturename) =>
        mArrays.First(texturename, static (row, key) => row.TextureName == key);

    public DFormationInfo? GetByFormationName(string formationname) =>
        mArrays.First(formationname, static (row, key) => row.FormationName == key);

    public DFormationInfo? GetByUpgradeFormation(int upgradeformation) =>
        mArrays.First(upgradeformation, static (row, key) => row.UpgradeFormation == key);
}

public sealed class DFormationInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int CanSwitchFormation { get; } = Int(row, "@CanSwitchFormation");
    public int CanLevelUp { get; } = Int(row, "@CanLevelUp");
    public int TeamActorNumMax { get; } = Int(row, "@TeamActorNumMax");
    public string Name { get; } = Text(row, "@Name");
    public string Desc { get; } = Text(row, "@Desc");
    public float Speed { get; } = Float(row, "@Speed");
    public string TextureName { get; } = Text(row, "@TextureName");
    public string FormationName { get; } = Text(row, "@FormationName");
    public int UpgradeFormation { get; } = Int(row, "@UpgradeFormation");

    public string Effect => "FormationEffect" + ID;
    public string Require => "FormationRequire" + ID;
    public NodeInfo[] Arrays { get; } = Children(row, "Item", node => new NodeInfo(node));

    /// <summary>The position of one hero in a formation.</summary>
    public sealed class NodeInfo(XMLNode row) : DInfoBase
    {
        public int Type { get; } = Int(row, "@Type");
        public string SoldierType { get; } = Text(row, "@SoldierType");
        public string StationName { get; } = Text(row, "@StationName");
        public float X { get; } = Float(row, "@X");
        public float Z { get; } = Float(row, "@Z");
        public float Width { get; } = Float(row, "@Width");
        public float Height { get; } = Float(row, "@Height");
        public float DisPosX { get; } = Float(row, "@DisPosX");
        public float DisPosY { get; } = Float(row, "@DisPosY");
        public int MarchTime { get; } = Int(row, "@MarchTime");
    }
}
