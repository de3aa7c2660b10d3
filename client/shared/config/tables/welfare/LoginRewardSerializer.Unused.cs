using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Not in use. The binary form of <see cref="DLoginRewardSerializer"/>.</summary>
public sealed class LoginRewardSerializer : Serializer<LoginRewardInfo>, ITableFile
{
    public static string FileName => "LoginReward";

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

    /// <summary>
    /// The kind of gift: "Login" for welcome gifts, "Month" for daily gifts, and for payouts of a purchase the number
    /// of its <see cref="PayoutKind"/>.
    /// </summary>
    public string Type { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The day, from 1. For the growth fund, the level that the player needs.</summary>
    public int Day { get; set; }

    /// <summary>The content of the gift: its id in the table Reward.</summary>
    public string RewardID { get; set; } = "";
    public string Desc { get; set; } = "";
}
