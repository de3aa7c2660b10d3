using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The levels of a wonder in the first two worlds. Newer ones use <see cref="DMiracleUpgradeSerializer"/>.
/// </summary>
public sealed class MiracleUpgradeSerializer : Serializer<MiracleUpgradeInfo>, ITableFile
{
    public static string FileName => "MiracleUpgrade";

    Dictionary<int, MiracleUpgradeInfo>? byCurrentLvl;

    public MiracleUpgradeInfo? GetInfo(int nCurLevel) =>
        mArrays.Find(ref byCurrentLvl, nCurLevel, static row => row.CurrentLvl);
}

[MemoryPackable]
public sealed partial class MiracleUpgradeInfo
{
    public int ID { get; set; }
    public int TypeLvl { get; set; }
    public int Index { get; set; }
    public int Era { get; set; }
    public int CurrentLvl { get; set; }
    public int UpgradeLvl { get; set; }
    public int CurrentDuration { get; set; }
    public int UpgradeTime { get; set; }
    public string AddBuff { get; set; } = "";
    public int EnemyID { get; set; }
    public List<II_ItemInfo> UpgradeCost { get; set; } = [];
}
