using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The price in silver of inviting a great hero who knows the player, by the hero's stars.</summary>
public sealed class PubStarLevelSerializer : Serializer<PubStarLevelInfo>, ITableFile
{
    public static string FileName => "PubStarLevel";

    Dictionary<int, PubStarLevelInfo>? byStar;

    public PubStarLevelInfo? GetPubStarInfoByStar(int star)
    {
        var info = mArrays.Find(ref byStar, star, static row => row.Star);
        if (info == null)
            LogHelper.LogError("PubStarLevel has no star ", star);
        return info;
    }
}

[MemoryPackable]
public sealed partial class PubStarLevelInfo
{
    public int ID { get; set; }
    public int Star { get; set; }
    public int SendCost { get; set; }
    public int BuyCost { get; set; }
}
