namespace Ordovan.GameLogic.Net;

/// <summary>An item in the idle rewards.</summary>
public sealed class BattleFieldGuaData : IRecordRow
{
    public string strItemId { get; set; } = "";
    public int count { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        strItemId = vStore.GetString();
        count = vStore.GetInt();
        type = vStore.GetInt();
    }

    // ---------- not in use

    /// <summary>The kind of the item.</summary>
    public int type { get; set; }
}

/// <summary>The record of the items in the idle rewards that the player hasn't collected yet.</summary>
public sealed class BattleFieldGuaItemRecord() : Record<BattleFieldGuaData>(RecordNameDefine.BATTLEFIELD_ITEM_REC);
