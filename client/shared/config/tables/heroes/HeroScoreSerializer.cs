using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The parts that make up the player's power, with the ways to increase each.</summary>
public sealed class HeroScoreSerializer : Serializer<HeroScoreInfo>, ITableFile
{
    public static string FileName => "HeroScore";

    Dictionary<int, HeroScoreInfo>? byID;
    Dictionary<(int ID, string Redun), HeroScoreInfo>? byIDRedun;

    public HeroScoreInfo? GetInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    /// <summary>
    /// Returns how much a part of the power counts for a quality or, depending on the part, for a level.
    /// </summary>
    public float GetScore(int id, int grade) =>
        GetInfo(id)?.Coefficient.Find(part => part.ItemName == grade)?.ItemVaule ?? 0;

    // ---------- not in use

    public HeroScoreInfo? GetInfo(int id, string redun) =>
        mArrays.Find(ref byIDRedun, (id, redun), static row => (row.ID, row.Redun));

    public string GetDesc(int id) => GetInfo(id)?.Des ?? "";
}

/// <summary>A part of the player's power.</summary>
[MemoryPackable]
public sealed partial class HeroScoreInfo
{
    /// <summary>The part of the player's power, a number of ScoreEnum.</summary>
    public int ID { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string TypeItem { get; set; } = "";

    /// <summary>
    /// How much the part counts for each quality, for example of heroes or soldiers, or for each level of land.
    /// </summary>
    public List<FF_ItemInfo> Coefficient { get; set; } = [];

    /// <summary>The text key of the part's name.</summary>
    public string Des { get; set; } = "";

    /// <summary>The ways to increase the part, as numbers of PromoWayEnum, each with a text key.</summary>
    public List<IS_ItemInfo> PromoWay { get; set; } = [];

    /// <summary>The highest score of the part in each era, from era 0 on; 0 hides the part.</summary>
    public string Redun { get; set; } = "";
}
