using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The price in silver of inviting a great hero who knows the player, by the hero's quality.</summary>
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

/// <summary>The price of inviting a great hero of one quality.</summary>
[MemoryPackable]
public sealed partial class PubStarLevelInfo
{
    public int ID { get; set; }

    /// <summary>The hero's quality.</summary>
    public int Star { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int SendCost { get; set; }

    /// <summary>The price of inviting the hero, in silver.</summary>
    public int BuyCost { get; set; }
}
