namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The battle formations, each with five positions for heroes.</summary>
public sealed partial class DFormationSer : XmlSerializer<DFormationInfo>, ITableFile
{
    public static string FileName => GetXMLName("Formation");

    Dictionary<int, DFormationInfo>? byID;

    protected override DFormationInfo Read(XMLNode row) => new(row);

    public DFormationInfo? GetFormationById(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    /// <summary>
    /// Returns the text key for the name of a position in a formation, or an empty text if there is no such position.
    /// </summary>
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
}

/// <summary>A battle formation.</summary>
public sealed class DFormationInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>1 if heroes can change the formation into another one of the same kind.</summary>
    public int CanSwitchFormation { get; } = Int(row, "@CanSwitchFormation");

    /// <summary>The text key of the formation's name.</summary>
    public string Name { get; } = Text(row, "@Name");

    /// <summary>The text key of the formation's description.</summary>
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The name of the formation's picture.</summary>
    public string TextureName { get; } = Text(row, "@TextureName");

    /// <summary>The text key of what the formation does in battle.</summary>
    public string Effect => "FormationEffect" + ID;

    /// <summary>The text key of who can use the formation.</summary>
    public string Require => "FormationRequire" + ID;

    /// <summary>The positions of heroes in the formation.</summary>
    public NodeInfo[] Arrays { get; } = Children(row, "Item", node => new NodeInfo(node));

    /// <summary>The position of one hero in a formation.</summary>
    public sealed class NodeInfo(XMLNode row) : DInfoBase
    {
        /// <summary>The number of the position, from 0.</summary>
        public int Type { get; } = Int(row, "@Type");

        /// <summary>
        /// The suggested soldiers for the position: 1 infantry, 2 cavalry, 3 archers. In battle it makes no difference.
        /// </summary>
        public string SoldierType { get; } = Text(row, "@SoldierType");

        /// <summary>The text key of the position's name.</summary>
        public string StationName { get; } = Text(row, "@StationName");

        /// <summary>The horizontal place of the position in the picture of the formation.</summary>
        public float DisPosX { get; } = Float(row, "@DisPosX");

        /// <summary>The vertical place of the position in the picture of the formation.</summary>
        public float DisPosY { get; } = Float(row, "@DisPosY");

        // ---------- not in use

        /// <summary>The width of the hero's troop.</summary>
        public float Width { get; } = Float(row, "@Width");

        /// <summary>The depth of the hero's troop.</summary>
        public float Height { get; } = Float(row, "@Height");

        /// <summary>How far the position is ahead of the middle in battle. Only the battle library uses it.</summary>
        public float X { get; } = Float(row, "@X");

        /// <summary>How far the position is beside the middle in battle. Only the battle library uses it.</summary>
        public float Z { get; } = Float(row, "@Z");

        /// <summary>
        /// How many seconds the hero's team waits before it marches in battle. Only the battle library uses it.
        /// </summary>
        public int MarchTime { get; } = Int(row, "@MarchTime");
    }

    // ---------- not in use

    /// <summary>The speed of armies in this formation.</summary>
    public float Speed { get; } = Float(row, "@Speed");

    /// <summary>The English name.</summary>
    public string FormationName { get; } = Text(row, "@FormationName");

    // ---------- not in use: the table has no such columns

    public int CanLevelUp { get; } = Int(row, "@CanLevelUp");
    public int TeamActorNumMax { get; } = Int(row, "@TeamActorNumMax");
    public int UpgradeFormation { get; } = Int(row, "@UpgradeFormation");
}
