namespace Ordovan.GameLogic.Net;

/// <summary>How much a hero in the pub likes the player.</summary>
public sealed class CardFavor : IRecordRow
{
    /// <summary>The hero's configuration id.</summary>
    public string strConfig { get; set; } = "";

    /// <summary>How much the hero likes the player, from 0 to <see cref="PubFavorRecord.FavorMaxNum"/>.</summary>
    public int nFavor { get; set; }

    /// <summary>The id of the task that the player is doing for the hero, or empty.</summary>
    public string strTask { get; set; } = "";

    public void SetData(VarStore vStore, int row)
    {
        strConfig = vStore.GetString();
        nFavor = vStore.GetShort();
        strTask = vStore.GetString();
    }
}

/// <summary>The record of how much each hero in the pub likes the player.</summary>
public sealed class PubFavorRecord : Record<CardFavor>
{
    public PubFavorRecord()
        : base(RecordNameDefine.RECORDNAME_PUBFAVORREC_RECORD) => QueryData();

    /// <summary>The favour at which a hero joins the player.</summary>
    public static int FavorMaxNum => Tolerant.Int(API.Text.GetGameConfigString("FavorTotal"));

    /// <summary>Returns how much a hero likes the player. 0 if the record has no row for the hero.</summary>
    /// <param name="strConfig">The hero's configuration id.</param>
    public int GetRecruitFavor(string strConfig) => m_data.FindLast(favor => favor.strConfig == strConfig)?.nFavor ?? 0;
}
