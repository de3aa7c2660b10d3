namespace Ordovan.GameLogic.Net;

/// <summary>A talent that a hero has learned.</summary>
public sealed class HeroTalentTreeRecordInfo : IRecordRow
{
    /// <summary>The id of the talent tree, or -1 for the talents that only some heroes have.</summary>
    public int treeID { get; set; }

    /// <summary>The id of the talent.</summary>
    public int nodeID { get; set; }

    /// <summary>The level that the hero has reached in the talent.</summary>
    public int nodeLv { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        treeID = vStore.GetInt();
        nodeID = vStore.GetInt();
        nodeLv = vStore.GetInt();
        strnode = vStore.GetString();
    }

    // ---------- not in use

    /// <summary>Always empty.</summary>
    public string strnode { get; set; } = "";
}

/// <summary>The record of the talents that a hero has learned, without those from books.</summary>
public sealed class HeroTalentTreeRecord(int serial)
    : HeroRecord<HeroTalentTreeRecordInfo>(serial, ItemRecordNameDef.TalentTreeRec);
