namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The pieces of equipment, with the bonuses that each gives to the hero who wears it.</summary>
public sealed partial class DEquipmentEffectSer : XmlSerializer<DEquipmentEffectInfo>, ITableFile
{
    public static string FileName => GetXMLName("EquipmentEffect");

    Dictionary<string, DEquipmentEffectInfo>? byID;

    protected override DEquipmentEffectInfo Read(XMLNode row) => new(row);

    /// <summary>The lowest level at which heroes can wear some equipment, or 100 if the table is empty.</summary>
    public int minWearLv => (mArrays ?? []).Select(static row => row.WearLevel).Append(100).Min();

    public DEquipmentEffectInfo? GetByID(string? id) => mArrays.Find(ref byID, id, static row => row.ID);
}

/// <summary>A piece of equipment.</summary>
public sealed class DEquipmentEffectInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The lowest level of heroes who can wear the equipment.</summary>
    public int WearLevel { get; } = Int(row, "@WearLevel");

    /// <summary>The text key of what the equipment does.</summary>
    public string Des { get; } = Text(row, "@Des");

    /// <summary>The lines of the description.</summary>
    public string[] ListDes => API.Text.GetUIString(Des).Split('\n');

    // ---------- not in use

    /// <summary>The kind of equipment, such as blades.</summary>
    public int EquipmentType { get; } = Int(row, "@EquipmentType");

    /// <summary>The bonuses for the hero, as an id in the table HeroPropPack.</summary>
    public int Packages { get; } = Int(row, "@Packages");

    // ---------- not in use: the table has no such columns

    public int SpecSoldierType { get; } = Int(row, "@SpecSoldierType");
    public int WearPoint { get; } = Int(row, "@WearPoint");
}
