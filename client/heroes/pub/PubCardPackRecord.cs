namespace Ordovan.GameLogic.Net;

/// <summary>
/// A letter with which the player can invite guests to the pub, and how often they have sent it.
/// </summary>
public sealed class PubCardPack : IRecordRow
{
    /// <summary>The id of the letter that invites guests to the pub.</summary>
    public int nCardPackId { get; set; }

    /// <summary>The number of times that the player has sent the letter today.</summary>
    public int nRefreshCount { get; set; }

    /// <summary>The number of times that the player has sent the letter for free today.</summary>
    public int nDailyFreeUse { get; set; }

    /// <summary>
    /// The server time at which the player last sent the letter for free, or 0 if there is no cooldown.
    /// </summary>
    public long nCoolDownStartTime { get; set; }

    /// <summary>The place to which the letter goes.</summary>
    public CARD_PACK_SOURCE nSource { get; set; }

    public CardState nCardState { get; set; }

    /// <summary>The seconds from one free letter to the next.</summary>
    public long CoolTimeInterval { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nCardPackId = vStore.GetShort();
        nRefreshCount = vStore.GetShort();
        nDailyFreeUse = vStore.GetShort();
        nCoolDownStartTime = vStore.GetInt64();
        nSource = (CARD_PACK_SOURCE)vStore.GetShort();
        nCardState = (CardState)vStore.GetShort();
        CoolTimeInterval = vStore.GetInt64();
    }
}

/// <summary>The record of the letters that invite guests to the pub.</summary>
public sealed class PubCardPackRecord() : Record<PubCardPack>(RecordNameDefine.RECORDNAME_PUB_CARDPACK_REFRESH_RECORD)
{
    /// <summary>Returns the letters to a place, without those that were withdrawn.</summary>
    public List<PubCardPack> GetCardBySource(CARD_PACK_SOURCE source) =>
        m_data.FindAll(pack => pack.nSource == source && pack.nCardState != CardState.CARD_PACK_STATUS_DELETE);
}
