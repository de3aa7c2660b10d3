namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The gifts for logging in, and those for players who pay money.</summary>
public sealed class DLoginRewardSerializer : XmlSerializer<DLoginRewardInfo>, ITableFile
{
    public static string FileName => GetLanguageRewardType_XMLName("LoginReward");

    Dictionary<int, DLoginRewardInfo>? byID;

    protected override DLoginRewardInfo Read(XMLNode row) => new(row);

    public DLoginRewardInfo? GetLoginRewardByID(int loginRewardID) =>
        mArrays.Find(ref byID, loginRewardID, static row => row.ID);

    /// <summary>Returns all payouts of a purchase.</summary>
    public IEnumerable<DLoginRewardInfo> GetPayouts(PayoutKind purchase) =>
        (mArrays ?? []).Where(row => row.Type == $"{purchase:D}");

    // ---------- not in use

    /// <summary>Appends the first row of each id to the list.</summary>
    public void GetLoginRewards(ref List<DLoginRewardInfo>? list) =>
        (list ??= []).AddRange(mArrays.Index(static row => row.ID).Values);
}

/// <summary>A gift for logging in or for a payment.</summary>
public sealed class DLoginRewardInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>
    /// The kind of gift: "Login" for welcome gifts, "Month" for daily gifts, and for payouts of a purchase the number
    /// of its <see cref="PayoutKind"/>.
    /// </summary>
    public string Type { get; } = Text(row, "@Type");

    /// <summary>The day, from 1. For the growth fund, the level that the player needs.</summary>
    public int Day { get; } = Int(row, "@Day");

    /// <summary>The content of the gift: its id in the table Reward.</summary>
    public string RewardID { get; } = Text(row, "@RewardID");

    // ---------- not in use

    public string Name { get; } = Text(row, "@Name");

    /// <summary>The text key of the gift's description.</summary>
    public string Desc { get; } = Text(row, "@Desc");
}
