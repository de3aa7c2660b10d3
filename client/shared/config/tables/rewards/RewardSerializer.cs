using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The rewards that many other tables refer to by id: currencies, resources and items.</summary>
public sealed class RewardSerializer : Serializer<RewardInfo>, ITableFile
{
    public static string FileName => "Reward";

    Dictionary<string, RewardInfo>? byID;

    public RewardInfo? GetAwardConfigInfo(string? AwardID) => mArrays.Find(ref byID, AwardID, static row => row.ID);
}

[MemoryPackable]
public sealed partial class RewardInfo
{
    public string ID { get; set; } = "";
    public string Name { get; set; } = "";
    public AwardItemGroup Capital { get; set; } = new();
    public AwardItemGroup Resource { get; set; } = new();
    public AwardItemGroup CardFavor { get; set; } = new();
    public AwardItemGroup Hero { get; set; } = new();
    public AwardItemGroup Buffer { get; set; } = new();
    public AwardItemGroup Item { get; set; } = new();
    public AwardItemGroup Property { get; set; } = new();
}
