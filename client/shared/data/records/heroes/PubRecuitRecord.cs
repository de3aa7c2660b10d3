/*
 * Holds the heroes on offer in the pub as rows decoded from a VarStore, which callers look up by
 * index.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A hero who can be recruited in the pub.</summary>
public sealed class PubRecuitCard : IRecordRow
{
    public int nIndex { get; set; }
    public string strConfig { get; set; } = "";
    public string strInterAct { get; set; } = "";
    public string strDialog { get; set; } = "";
    public CARD_STATUS cardStatus { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nIndex = vStore.GetShort();
        strConfig = vStore.GetString();
        strInterAct = vStore.GetString();
        strDialog = vStore.GetString();
        cardStatus = (CARD_STATUS)vStore.GetShort();
    }
}

public sealed class PubRecuitRecord() : Record<PubRecuitCard>(RecordNameDefine.RECORDNAME_PUBRECRUIT_RECORD)
{
    /// <summary>
    /// Compares the nIndex that was read with the row, not the position in m_data, so gaps in the
    /// numbers do no harm. Null if no card has it.
    /// </summary>
    public PubRecuitCard? GetCardByIndex(int index) => m_data.Find(card => card.nIndex == index);
}
