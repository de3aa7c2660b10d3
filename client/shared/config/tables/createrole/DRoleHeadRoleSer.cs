namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The portraits between which new players choose.</summary>
public sealed class DRoleHeadRoleSer : XmlSerializer<DRoleHeadRoleInfo>, ITableFile
{
    public static string FileName => GetXMLName("RoleHeadRole");

    protected override DRoleHeadRoleInfo Read(XMLNode row) => new(row);

    /// <summary>All portraits.</summary>
    public DRoleHeadRoleInfo[]? Data => mArrays;

    // ---------- not in use

    public DRoleHeadRoleInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DRoleHeadRoleInfo? GetByRoleConfig(string roleconfig) =>
        mArrays.First(roleconfig, static (row, key) => row.RoleConfig == key);
}

/// <summary>A portrait that new players can choose.</summary>
public sealed class DRoleHeadRoleInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The id of the hero whom the portrait shows.</summary>
    public string RoleConfig { get; } = Text(row, "@RoleConfig");

    /// <summary>The list of random names that fits the portrait: 0 men, 1 women.</summary>
    public int AreaNameType { get; } = Int(row, "@AreaNameType");

    /// <summary>
    /// The list of random names that fits the portrait if the language is simplified Chinese: 0 men, 1 women.
    /// </summary>
    public int ChinaAreaNameType { get; } = Int(row, "@ChinaAreaNameType");
}
