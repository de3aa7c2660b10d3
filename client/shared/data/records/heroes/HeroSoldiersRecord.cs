namespace Ordovan.GameLogic.Net;

/// <summary>A type of soldier that a hero can lead.</summary>
public sealed class HeroSoldiersRecordInfo : IRecordRow
{
    public int type { get; set; }
    public int realType { get; set; }
    public int levelType { get; set; }
    public int soldierLevel { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        type = vStore.GetInt();
        realType = vStore.GetInt();
        levelType = vStore.GetInt();
        soldierLevel = vStore.GetInt();
    }

    public enum State
    {
        Condition = 0,
        Lock = 1,
        UnLock = 2,
    }

    /// <summary>Set by the panel that shows the row, not by the server.</summary>
    public State state { get; set; }
}

public sealed class HeroSoldiersRecord(int serial)
    : HeroRecord<HeroSoldiersRecordInfo>(serial, ItemRecordNameDef.HeroSoldierTypeRec);
