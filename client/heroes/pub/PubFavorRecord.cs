namespace Ordovan.GameLogic.Net;

/// <summary>How much a hero from the pub trusts the player.</summary>
public sealed class CardFavor : IRecordRow
{
    /// <summary>The hero's configuration id.</summary>
    public string strConfig { get; set; } = "";

    /// <summary>
    /// How much the hero trusts the player, from 0 to the hero's own <see cref="HeroInfo.MaxFavor"/>.
    /// </summary>
    public int nFavor { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        strConfig = vStore.GetString();
        nFavor = vStore.GetShort();
        strTask = vStore.GetString();
    }

    // ---------- not in use

    /// <summary>The errand that the player has promised the hero, as the id of a task, or empty.</summary>
    public string strTask { get; set; } = "";
}

/// <summary>The record of how much heroes from the pub trust the player.</summary>
public sealed class PubFavorRecord : Record<CardFavor>
{
    public PubFavorRecord()
        : base(RecordNameDefine.RECORDNAME_PUBFAVORREC_RECORD) => QueryData();

    /// <summary>Returns how much a hero trusts the player. 0 if the record has no row for the hero.</summary>
    /// <param name="strConfig">The hero's configuration id.</param>
    public int GetRecruitFavor(string strConfig) => m_data.FindLast(favor => favor.strConfig == strConfig)?.nFavor ?? 0;

    // ---------- not in use

    /// <summary>
    /// A limit for the trust of all heroes in the player. It has no effect, because each hero has their own
    /// <see cref="HeroInfo.MaxFavor"/>.
    /// </summary>
    public static int FavorMaxNum => API.Text.GetGameConfigInt("FavorTotal");
}
