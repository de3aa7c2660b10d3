/*
 * Decodes the card packs of the pub from a VarStore into rows and selects those of one source that
 * aren't marked as deleted.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>
/// A letter with which the player can invite guests to the pub, and how often they have sent it.
/// </summary>
public sealed class PubCardPack : IRecordRow
{
    public int nCardPackId { get; set; }
    public int nRefreshCount { get; set; }
    public int nDailyFreeUse { get; set; }
    public long nCoolDownStartTime { get; set; }
    public int nSource { get; set; }
    public CardState nCardState { get; set; }
    public long CoolTimeInterval { get; set; }

    /// <summary>
    /// Each getter must fit the type and place of its column, as the values are read one after
    /// another.
    /// </summary>
    public void SetData(VarStore vStore, int row)
    {
        nCardPackId = vStore.GetShort();
        nRefreshCount = vStore.GetShort();
        nDailyFreeUse = vStore.GetShort();
        nCoolDownStartTime = vStore.GetInt64();
        nSource = vStore.GetShort();
        nCardState = (CardState)vStore.GetShort();
        CoolTimeInterval = vStore.GetInt64();
    }
}

public sealed class PubCardPackRecord() : Record<PubCardPack>(RecordNameDefine.RECORDNAME_PUB_CARDPACK_REFRESH_RECORD)
{
    /// <summary>
    /// Builds a new list on each call, empty if nothing matches. Packs marked as deleted can still
    /// be in m_data, so code that reads the rows directly must check the state itself.
    /// </summary>
    public List<PubCardPack> GetCardBySource(int source) =>
        m_data.FindAll(pack => pack.nSource == source && pack.nCardState != CardState.CARD_PACK_STATUS_DELETE);
}
