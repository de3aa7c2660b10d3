namespace Ordovan.GameLogic.Net;

/// <summary>A hero, card or item that the player has or once had. The handbook shows the heroes among them.</summary>
public sealed class HistoryHeroCardID : IRecordRow
{
    public string mCardID { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        mCardID = vStore.GetString();
        ActiveState = (HistoryHeroCardState)vStore.GetInt();
    }

    // ---------- not in use

    public HistoryHeroCardState ActiveState { get; set; }
}

/// <summary>The record of the heroes, cards and items that the player has ever had.</summary>
public sealed class HistoryHeroCardRecord() : Record<HistoryHeroCardID>(RecordNameDefine.RECORDNAME_HeroHistory);
