using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The levels of a wonder in worlds of the types 0 and 1. Higher types use <see cref="DMiracleUpgradeSerializer"/>.
/// </summary>
public sealed class MiracleUpgradeSerializer : Serializer<MiracleUpgradeInfo>, ITableFile
{
    public static string FileName => "MiracleUpgrade";

    Dictionary<int, MiracleUpgradeInfo>? byCurrentLvl;

    public MiracleUpgradeInfo? GetInfo(int nCurLevel) =>
        mArrays.Find(ref byCurrentLvl, nCurLevel, static row => row.CurrentLvl);
}

/// <summary>One level of a wonder.</summary>
[MemoryPackable]
public sealed partial class MiracleUpgradeInfo
{
    public int ID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int TypeLvl { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int Index { get; set; }

    /// <summary>The era from which the wonder can be upgraded to this level.</summary>
    public int Era { get; set; }

    /// <summary>The level of the wonder before the upgrade.</summary>
    public int CurrentLvl { get; set; }

    /// <summary>The level of the wonder after the upgrade.</summary>
    public int UpgradeLvl { get; set; }

    /// <summary>The strength of the wonder's walls after the upgrade.</summary>
    public int CurrentDuration { get; set; }

    /// <summary>The duration of the wonder's upgrade in seconds.</summary>
    public int UpgradeTime { get; set; }

    /// <summary>The buff that the new level adds for all members of the alliance that holds the wonder.</summary>
    public string AddBuff { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public int EnemyID { get; set; }

    /// <summary>The resources that the upgrade takes from the wonder's stores.</summary>
    public List<II_ItemInfo> UpgradeCost { get; set; } = [];
}
