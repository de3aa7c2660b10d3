using Common;

namespace Server;

// The rows of tables in content/tables/equipment. The .xml files there explain the columns.

/// <summary>The smith's recipes.</summary>
[Table("EquItemComprise")]
public sealed class EquItemCompriseConfig : PlainRow
{
    public int Copper => Int("Copper");
    public int Era => Int("Era");
    public string GetItem => this["GetItem"];
    public string Item1 => this["Item1"];
    public int Silver => Int("Silver");
}

/// <summary>The bonuses of equipment for the hero who wears it.</summary>
[Table("EquipmentEffect")]
public sealed class EquipmentEffectConfig : PlainRow
{
    public string[] Packages => List("Packages");
    public int WearLevel => Int("WearLevel");
}
