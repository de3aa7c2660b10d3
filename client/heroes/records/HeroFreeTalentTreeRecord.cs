namespace Ordovan.GameLogic.Net;

/// <summary>A talent book that a hero has learned.</summary>
public sealed class HeroFreeTalentTreeRecordInfo : IRecordRow
{
    /// <summary>The index of one of the hero's slots for talents from books.</summary>
    public int nodeID { get; set; }

    /// <summary>The item id of the talent book.</summary>
    public string talentBookID { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        nodeID = vStore.GetInt();
        talentBookID = vStore.GetString();
    }
}

/// <summary>The record of the talent books that a hero has learned.</summary>
public sealed class HeroFreeTalentTreeRecord(int serial)
    : HeroRecord<HeroFreeTalentTreeRecordInfo>(serial, ItemRecordNameDef.FreeTalentTreeRec);
