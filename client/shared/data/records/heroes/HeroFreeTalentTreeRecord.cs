/*
 * Pairs each node of a hero's talent tree with the book in it; the serial passed to HeroRecord
 * selects the hero whose rows these are.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A talent book in a hero's talent tree.</summary>
public sealed class HeroFreeTalentTreeRecordInfo : IRecordRow
{
    public int nodeID { get; set; }
    public string talentBookID { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        nodeID = vStore.GetInt();
        talentBookID = vStore.GetString();
    }
}

public sealed class HeroFreeTalentTreeRecord(int serial)
    : HeroRecord<HeroFreeTalentTreeRecordInfo>(serial, ItemRecordNameDef.FreeTalentTreeRec);
