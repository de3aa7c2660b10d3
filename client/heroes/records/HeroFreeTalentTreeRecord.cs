namespace Ordovan.GameLogic.Net;

/// <summary>A talent book in a hero's talent tree.</summary>
public sealed class HeroFreeTalentTreeRecordInfo : IRecordRow
{
    /// <summary>The slot for the talent book in the talent tree.</summary>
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
