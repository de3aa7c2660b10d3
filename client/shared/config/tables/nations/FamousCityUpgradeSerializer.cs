using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The levels of a famous city in worlds of the types 0 and 1. Higher types use <see cref="DFamousUpgradeSerializer"/>.
/// </summary>
public sealed class FamousCityUpgradeSerializer : Serializer<FamousCityUpgradeInfo>, ITableFile
{
    public static string FileName => "FamousCityUpgrade";

    Dictionary<int, FamousCityUpgradeInfo>? byCurrentLvl;

    public FamousCityUpgradeInfo? GetInfo(int nCurLevel) =>
        mArrays.Find(ref byCurrentLvl, nCurLevel, static row => row.CurrentLvl);
}

/// <summary>One level of a famous city.</summary>
[MemoryPackable]
public sealed partial class FamousCityUpgradeInfo
{
    public int ID { get; set; }

    /// <summary>The era from which the city can be upgraded to this level.</summary>
    public int Era { get; set; }

    /// <summary>The level of the city before the upgrade.</summary>
    public int CurrentLvl { get; set; }

    /// <summary>The strength of the city's walls after the upgrade.</summary>
    public int CurrentDuration { get; set; }

    /// <summary>The level of the city after the upgrade.</summary>
    public int UpgradeLvl { get; set; }

    /// <summary>The buff that the new level adds for all members of the alliance that holds the city.</summary>
    public string AddBuff { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public int EnemyID { get; set; }

    /// <summary>The resources that the upgrade takes from the city's stores.</summary>
    public List<II_ItemInfo> UpgradeCost { get; set; } = [];
}
