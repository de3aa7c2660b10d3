namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The upgrades of formations, with the hero level and the price that each needs.</summary>
public sealed class DFormationUpSer : XmlSerializer<DFormationUpInfo>, ITableFile
{
    public static string FileName => "FormationUp";

    /// <summary>The id of the row that only contains the price of changing a formation back.</summary>
    const int ResetRow = 0;

    Dictionary<int, DFormationUpInfo>? byUpFormation;

    protected override DFormationUpInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the upgrade that leads to this formation, or null.</summary>
    public DFormationUpInfo? GetInfoByUpFormation(int formationId) =>
        mArrays.Find(ref byUpFormation, formationId, static row => row.UpFormation);

    /// <summary>Returns the upgrades that are possible from this formation.</summary>
    public List<DFormationUpInfo>? GetInfoByBaseFormation(int formationId) =>
        mArrays == null ? null : mArrays.All(formationId, static (row, id) => row.BaseFormation == id);

    /// <summary>Returns the other upgrades of the formation from which this one was upgraded.</summary>
    public List<DFormationUpInfo> GetSibilingUpInfoByUpFormationId(int formationId) =>
        GetInfoByUpFormation(formationId) is { } up
            ? mArrays.All((up.BaseFormation, formationId), static (row, key) =>
                row.BaseFormation == key.BaseFormation && row.UpFormation != key.formationId
            )
            : [];

    /// <summary>Returns the price of changing a formation back.</summary>
    public int GetResetSilver() => mArrays.First(ResetRow, static (row, id) => row.ID == id)?.ResetSilver ?? 0;
}

/// <summary>A change of a formation into another one of the same kind.</summary>
public sealed class DFormationUpInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>
    /// The price of changing the formation back, in copper, although the name says silver. Only row 0 has it.
    /// </summary>
    public int ResetSilver { get; } = Int(row, "@ResetSilver");

    /// <summary>The formation before the change.</summary>
    public int BaseFormation { get; } = Int(row, "@BaseFormation");

    /// <summary>The formation after the change.</summary>
    public int UpFormation { get; } = Int(row, "@UpFormation");

    /// <summary>The level that the hero needs to change the formation.</summary>
    public int HeroLevel { get; } = Int(row, "@HeroLevel");

    /// <summary>The items that the change of the formation costs, each with its number.</summary>
    public List<SI_ItemInfo> ConsumeItem { get; } = ParseListII<SI_ItemInfo>(Text(row, "@ConsumeItem"), ',');

    /// <summary>The price of changing the formation in copper, although the name says silver.</summary>
    public int ConsumeSilver { get; } = Int(row, "@ConsumeSilver");
}
