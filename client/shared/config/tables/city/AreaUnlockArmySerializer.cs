using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The guards that players must beat to unlock a region of their city, each with its reward.</summary>
public sealed class AreaUnlockArmySerializer : Serializer<AreaUnlockArmyInfo>, ITableFile
{
    public static string FileName => "AreaUnlockArmy";

    Dictionary<int, AreaUnlockArmyInfo>? byArmyID;

    public AreaUnlockArmyInfo? GetArmyInfo(int ArmyID) => mArrays.Find(ref byArmyID, ArmyID, static row => row.ArmyID);
}

/// <summary>The army that guards a region of a city.</summary>
[MemoryPackable]
public sealed partial class AreaUnlockArmyInfo
{
    public int ArmyID { get; set; }

    /// <summary>The text key of what players read about the guards.</summary>
    public string UIdesc { get; set; } = "";
    public string ArmyIcon { get; set; } = "";
    public string ArmyName { get; set; } = "";
    public int ArmyLevel { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int ArmyPower { get; set; }

    /// <summary>The reward for beating the guards, as an id in the table Reward.</summary>
    public string AwardID { get; set; } = "";
}
