/*
 * Holds the talents learned by one hero, chosen by the serial passed to the base record, as rows
 * that fill themselves from a VarStore.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A talent that a hero has learned.</summary>
public sealed class HeroTalentTreeRecordInfo : IRecordRow
{
    public int treeID { get; set; }
    public int nodeID { get; set; }
    public int nodeLv { get; set; }
    public string strnode { get; set; } = "";

    /// <summary>
    /// The getters name no field, so their order must match the columns.
    /// </summary>
    public void SetData(VarStore vStore, int row)
    {
        treeID = vStore.GetInt();
        nodeID = vStore.GetInt();
        nodeLv = vStore.GetInt();
        strnode = vStore.GetString();
    }
}

public sealed class HeroTalentTreeRecord(int serial)
    : HeroRecord<HeroTalentTreeRecordInfo>(serial, ItemRecordNameDef.TalentTreeRec);
