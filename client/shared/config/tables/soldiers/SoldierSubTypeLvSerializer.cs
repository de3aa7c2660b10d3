using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Soldier levels. The last two digits of a type are the level, the digits before them are the soldier line.
/// </summary>
public sealed class SoldierSubTypeLvSerializer : Serializer<SoldierLvTypeInfo>, ITableFile
{
    public static string FileName => "SoldierSubTypeLv";

    Dictionary<int, SoldierLvTypeInfo>? bySoldierLvType;

    public SoldierLvTypeInfo? GetSoldierInfoByType(int nSoldierLvType) =>
        mArrays.Find(ref bySoldierLvType, nSoldierLvType, static row => row.SoldierLvType);

    public string GetSoldierIcon(int type) => GetSoldierInfoByType(type)?.Icon ?? "";

    public bool ConatinerNextLvSoldier(int type) => GetSoldierInfoByType(type + 1) != null;

    // ---------- not in use

    /// <summary>
    /// Gets the next level of a soldier. At the highest level it returns false and doesn't change the row.
    /// </summary>
    public bool GetNextLvSoldier(int type, ref SoldierLvTypeInfo? nextSoldierLvInfo)
    {
        if (GetSoldierInfoByType(type + 1) is not { } next)
            return false;
        nextSoldierLvInfo = next;
        return true;
    }
}

[MemoryPackable]
public sealed partial class SoldierLvTypeInfo
{
    public int ID { get; set; }
    public int SoldierLvType { get; set; }
    public int SubType { get; set; }
    public int Level { get; set; }
    public int LvLimit { get; set; }
    public float SubCost { get; set; }
    public float SubAttack { get; set; }
    public float SubDef { get; set; }
    public int SubMeleeAtkSpeed { get; set; }
    public float SubMeleeAtkDis { get; set; }
    public int SubMeleeAtk { get; set; }
    public int SubRemoteAtkSpeed { get; set; }
    public float SubRemoteAtkDis { get; set; }
    public int SubRemoteAtk { get; set; }
    public int SubAmmoAmount { get; set; }
    public float SubHitInit { get; set; }
    public float SubHitAdd { get; set; }
    public float SubHitMul { get; set; }
    public float SubDodgeInit { get; set; }
    public float SubDodgeAdd { get; set; }
    public float SubDodgeMul { get; set; }
    public float SubCritInit { get; set; }
    public float SubCritAdd { get; set; }
    public float SubCritMul { get; set; }
    public float SubSpeed { get; set; }
    public float SiegeRatio { get; set; }
    public float CarryRes { get; set; }
    public float SubCritDefInit { get; set; }
    public float SubCritDamageInit { get; set; }
    public string Redun { get; set; } = "";
    public string Icon { get; set; } = "";
    public List<II_ItemInfo> SoldierConsume { get; set; } = [];
    public SI_ItemInfo? TypeSkill { get; set; }
    public List<SI_ItemInfo> ConsumeItems { get; set; } = [];
    public string ConsumeItem { get; set; } = "";
    public string UnlockLimit { get; set; } = "";
    public string UnlockConsume { get; set; } = "";
    public int ConsumeValue { get; set; }
    public int UnlockConsumeValue { get; set; }
    public int ConsumeMoney { get; set; }
    public int Color { get; set; }
}
