namespace Ordovan.GameLogic.Net;

/// <summary>A guest of the pub, or one who has already left it.</summary>
public sealed class PubRecuitCard : IRecordRow
{
    /// <summary>The guest's seat in the pub.</summary>
    public int nIndex { get; set; }

    /// <summary>The hero's configuration id.</summary>
    public string strConfig { get; set; } = "";

    /// <summary>The ids of the topics that the player can talk about with the guest, separated by semicolons.</summary>
    public string strInterAct { get; set; } = "";

    /// <summary>The player's conversation with the guest so far, as <see cref="PubTalk"/> writes it.</summary>
    public string strDialog { get; set; } = "";
    public CARD_STATUS cardStatus { get; set; }

    public bool IsSeated => cardStatus == CARD_STATUS.CARD_STATUS_NORMAL;

    public void SetData(VarStore vStore, int row)
    {
        nIndex = vStore.GetShort();
        strConfig = vStore.GetString();
        strInterAct = vStore.GetString();
        strDialog = vStore.GetString();
        cardStatus = (CARD_STATUS)vStore.GetShort();
    }
}

/// <summary>The record of the pub's guests. Guests who have left stay in it until the next ones come.</summary>
public sealed class PubRecuitRecord() : Record<PubRecuitCard>(RecordNameDefine.RECORDNAME_PUBRECRUIT_RECORD)
{
    /// <summary>The guests who are still at the table.</summary>
    public List<PubRecuitCard> Seated => m_data.FindAll(static guest => guest.IsSeated);

    /// <summary>Returns the guest in a seat of the pub, or null if the record has no row for the seat.</summary>
    public PubRecuitCard? GetCardByIndex(int index) => m_data.Find(card => card.nIndex == index);
}
