using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Soldier levels. The last two digits of a type are the level, the digits before them are the id of the soldiers.
/// </summary>
public sealed partial class SoldierSubTypeLvSerializer : Serializer<SoldierLvTypeInfo>, ITableFile
{
    public static string FileName => "SoldierSubTypeLv";

    Dictionary<int, SoldierLvTypeInfo>? bySoldierLvType;

    public SoldierLvTypeInfo? GetSoldierInfoByType(int nSoldierLvType) =>
        mArrays.Find(ref bySoldierLvType, nSoldierLvType, static row => row.SoldierLvType);

    public string GetSoldierIcon(int type) => GetSoldierInfoByType(type)?.Icon ?? "";
}

/// <summary>One level of a line of soldiers.</summary>
[MemoryPackable]
public sealed partial class SoldierLvTypeInfo
{
    public int ID { get; set; }

    /// <summary>The soldier type: the id of the soldiers, followed by two digits for their level.</summary>
    public int SoldierLvType { get; set; }

    /// <summary>
    /// The id of the soldiers, whatever their level, as SoldierSubType in the table of the same name.
    /// </summary>
    public int SubType { get; set; }
    public int Level { get; set; }

    /// <summary>Not in use: the required hero levels are in the table SoldierHeroLv.</summary>
    public int LvLimit { get; set; }

    /// <summary>How much of a hero's command each soldier takes up.</summary>
    public float SubCost { get; set; }

    /// <summary>The attack that the soldiers add to that of their hero.</summary>
    public float SubAttack { get; set; }

    /// <summary>The defence that the soldiers add to that of their hero.</summary>
    public float SubDef { get; set; }

    /// <summary>The milliseconds between two blows of a soldier.</summary>
    public int SubMeleeAtkSpeed { get; set; }

    /// <summary>The distance from which the soldiers strike.</summary>
    public float SubMeleeAtkDis { get; set; }

    /// <summary>The strength of a soldier's blow.</summary>
    public int SubMeleeAtk { get; set; }

    /// <summary>The milliseconds between two shots of a soldier.</summary>
    public int SubRemoteAtkSpeed { get; set; }

    /// <summary>The distance from which the soldiers shoot.</summary>
    public float SubRemoteAtkDis { get; set; }

    /// <summary>The strength of a soldier's shot.</summary>
    public int SubRemoteAtk { get; set; }

    /// <summary>The number of shots in a battle; 0 for soldiers who don't shoot.</summary>
    public int SubAmmoAmount { get; set; }

    /// <summary>The soldiers' chance to hit, from 0 to 1.</summary>
    public float SubHitInit { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float SubHitAdd { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float SubHitMul { get; set; }

    /// <summary>The soldiers' chance to avoid a hit, from 0 to 1.</summary>
    public float SubDodgeInit { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float SubDodgeAdd { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float SubDodgeMul { get; set; }

    /// <summary>The soldiers' chance of a critical hit, from 0 to 1.</summary>
    public float SubCritInit { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float SubCritAdd { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public float SubCritMul { get; set; }

    /// <summary>The speed of the soldiers on the march and in battle.</summary>
    public float SubSpeed { get; set; }

    /// <summary>The damage of each soldier to walls.</summary>
    public float SiegeRatio { get; set; }

    /// <summary>The amount of resources that each soldier can carry.</summary>
    public float CarryRes { get; set; }

    /// <summary>How much lower the chance of critical hits against these soldiers is, from 0 to 1.</summary>
    public float SubCritDefInit { get; set; }

    /// <summary>The factor for the damage of critical hits that windows show. Battles don't use it.</summary>
    public float SubCritDamageInit { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Redun { get; set; } = "";
    public string Icon { get; set; } = "";

    /// <summary>The resources that a thousand soldiers consume per hour.</summary>
    public List<II_ItemInfo> SoldierConsume { get; set; } = [];

    /// <summary>The special skill of the soldiers, and its level.</summary>
    public SI_ItemInfo? TypeSkill { get; set; }

    /// <summary>The cards that this level of the soldiers costs.</summary>
    public List<SI_ItemInfo> ConsumeItems { get; set; } = [];

    /// <summary>The card that each level of these soldiers costs.</summary>
    public string ConsumeItem { get; set; } = "";

    /// <summary>Not in use: the table has no such column.</summary>
    public string UnlockLimit { get; set; } = "";

    /// <summary>The card that a hero needs to learn to lead these soldiers.</summary>
    public string UnlockConsume { get; set; } = "";

    /// <summary>Not in use: the number is also in ConsumeItems.</summary>
    public int ConsumeValue { get; set; }

    /// <summary>How many of the UnlockConsume cards are needed.</summary>
    public int UnlockConsumeValue { get; set; }

    /// <summary>The price of this soldier level, by the hero's quality: a MoneyID of the table HeroMoney.</summary>
    public int ConsumeMoney { get; set; }

    /// <summary>The quality of the soldiers.</summary>
    public int Color { get; set; }
}
