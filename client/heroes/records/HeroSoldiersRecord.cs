namespace Ordovan.GameLogic.Net;

/// <summary>A type of soldier that a hero can lead.</summary>
public sealed class HeroSoldiersRecordInfo : IRecordRow
{
    /// <summary>The kind of soldiers and their level in one number. The last two digits are the level.</summary>
    public int levelType { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        type = vStore.GetInt();
        realType = vStore.GetInt();
        levelType = vStore.GetInt();
        soldierLevel = vStore.GetInt();
    }

    // ---------- not in use

    /// <summary>Whether the hero can lead the soldiers.</summary>
    public enum State
    {
        /// <summary>The hero can lead the soldiers once a condition is met.</summary>
        Condition = 0,

        /// <summary>The hero can't lead the soldiers.</summary>
        Lock = 1,

        /// <summary>The hero can lead the soldiers.</summary>
        UnLock = 2,
    }

    /// <summary>Whether the hero can lead the soldiers.</summary>
    public State state { get; set; }

    /// <summary>The class of the soldiers: 0 for infantry, 1 for cavalry, 2 for archers.</summary>
    public int type { get; set; }

    /// <summary>The kind of soldiers without their level.</summary>
    public int realType { get; set; }

    public int soldierLevel { get; set; }
}

/// <summary>The record of the types of soldiers that a hero can lead.</summary>
public sealed class HeroSoldiersRecord(int serial)
    : HeroRecord<HeroSoldiersRecordInfo>(serial, ItemRecordNameDef.HeroSoldierTypeRec);
