using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DLoginRewardSerializer"/>.</summary>
public sealed class LoginRewardSerializer : Serializer<LoginRewardInfo>, ITableFile
{
    public static string FileName => "LoginReward";

    // ---------- not in use

    Dictionary<int, LoginRewardInfo>? byID;

    public LoginRewardInfo? GetLoginRewardByID(int loginRewardID) =>
        mArrays.Find(ref byID, loginRewardID, static row => row.ID);

    /// <summary>Appends the first row of each id to the list.</summary>
    public void GetLoginRewards(List<LoginRewardInfo> list) =>
        list.AddRange(mArrays.Index(static row => row.ID).Values);
}

[MemoryPackable]
public sealed partial class LoginRewardInfo
{
    public int ID { get; set; }
    public string Type { get; set; } = "";
    public string Name { get; set; } = "";
    public int Day { get; set; }
    public string RewardID { get; set; } = "";
    public string Desc { get; set; } = "";
}
