/*
 * Lists the hero cards of the handbook, each with its state, as rows read from a VarStore.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>
/// The values start at 1, so the default 0 of an unread row matches neither name.
/// </summary>
public enum HistoryHeroCardState { HERO_STATUS_ONLY_ACTIVE = 1, HERO_STATUS_ACTIVE_AND_GET = 2 }

/// <summary>A hero card in the handbook.</summary>
public sealed class HistoryHeroCardID : IRecordRow
{
    public string mCardID { get; set; } = "";
    public HistoryHeroCardState ActiveState { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        mCardID = vStore.GetString();
        ActiveState = (HistoryHeroCardState)vStore.GetInt();
    }
}

public sealed class HistoryHeroCardRecord() : Record<HistoryHeroCardID>(RecordNameDefine.RECORDNAME_HeroHistory);
