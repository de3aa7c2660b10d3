using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The rewards that many other tables refer to by id, such as currencies, resources and items.</summary>
public sealed class RewardSerializer : Serializer<RewardInfo>, ITableFile
{
    public static string FileName => "Reward";

    Dictionary<string, RewardInfo>? byID;

    public RewardInfo? GetAwardConfigInfo(string? AwardID) => mArrays.Find(ref byID, AwardID, static row => row.ID);
}

/// <summary>A reward. Each group of things in it is written as id:count,id:count.</summary>
[MemoryPackable]
public sealed partial class RewardInfo
{
    public string ID { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The currencies in the reward, with their amounts.</summary>
    public AwardItemGroup Capital { get; set; } = new();
    public AwardItemGroup Resource { get; set; } = new();

    /// <summary>Not in use: the table has no such column.</summary>
    public AwardItemGroup CardFavor { get; set; } = new();

    /// <summary>Heroes. Most rewards have theirs in <see cref="Item"/> instead.</summary>
    public AwardItemGroup Hero { get; set; } = new();

    /// <summary>The buffs in the reward, each with its duration in hours.</summary>
    public AwardItemGroup Buffer { get; set; } = new();

    /// <summary>The items, reserves and heroes in the reward, with their numbers.</summary>
    public AwardItemGroup Item { get; set; } = new();

    /// <summary>Not in use: the table has no such column.</summary>
    public AwardItemGroup Property { get; set; } = new();
}
