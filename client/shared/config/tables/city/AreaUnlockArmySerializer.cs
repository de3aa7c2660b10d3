using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The guards that players must beat to unlock an area of their city, each with its reward.</summary>
public sealed class AreaUnlockArmySerializer : Serializer<AreaUnlockArmyInfo>, ITableFile
{
    public static string FileName => "AreaUnlockArmy";

    Dictionary<int, AreaUnlockArmyInfo>? byArmyID;

    public AreaUnlockArmyInfo? GetArmyInfo(int ArmyID) => mArrays.Find(ref byArmyID, ArmyID, static row => row.ArmyID);
}

[MemoryPackable]
public sealed partial class AreaUnlockArmyInfo
{
    public int ArmyID { get; set; }
    public string UIdesc { get; set; } = "";
    public string ArmyIcon { get; set; } = "";
    public string ArmyName { get; set; } = "";
    public int ArmyLevel { get; set; }
    public int ArmyPower { get; set; }
    public string AwardID { get; set; } = "";
}
