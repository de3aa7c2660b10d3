using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// The levels of a famous city in the first two worlds. Newer ones use <see cref="DFamousUpgradeSerializer"/>.
/// </summary>
public sealed class FamousCityUpgradeSerializer : Serializer<FamousCityUpgradeInfo>, ITableFile
{
    public static string FileName => "FamousCityUpgrade";

    Dictionary<int, FamousCityUpgradeInfo>? byCurrentLvl;

    public FamousCityUpgradeInfo? GetInfo(int nCurLevel) =>
        mArrays.Find(ref byCurrentLvl, nCurLevel, static row => row.CurrentLvl);
}

[MemoryPackable]
public sealed partial class FamousCityUpgradeInfo
{
    public int ID { get; set; }
    public int Era { get; set; }
    public int CurrentLvl { get; set; }
    public int CurrentDuration { get; set; }
    public int UpgradeLvl { get; set; }
    public string AddBuff { get; set; } = "";
    public int EnemyID { get; set; }
    public List<II_ItemInfo> UpgradeCost { get; set; } = [];
}
