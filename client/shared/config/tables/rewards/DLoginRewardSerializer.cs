namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The gifts for logging in, day by day, and those of the paid plans.</summary>
public sealed class DLoginRewardSerializer : XmlSerializer<DLoginRewardInfo>, ITableFile
{
    public static string FileName => GetLanguageRewardType_XMLName("LoginReward");

    Dictionary<int, DLoginRewardInfo>? byID;

    protected override DLoginRewardInfo Read(XMLNode row) => new(row);

    public DLoginRewardInfo? GetLoginRewardByID(int loginRewardID) =>
        mArrays.Find(ref byID, loginRewardID, static row => row.ID);

    /// <summary>Appends the first row of each id to the list.</summary>
    public void GetLoginRewards(ref List<DLoginRewardInfo>? list) =>
        (list ??= []).AddRange(mArrays.Index(static row => row.ID).Values);
}

public sealed class DLoginRewardInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public string Type { get; } = Text(row, "@Type");
    public string Name { get; } = Text(row, "@Name");
    public int Day { get; } = Int(row, "@Day");
    public string RewardID { get; } = Text(row, "@RewardID");
    public string Desc { get; } = Text(row, "@Desc");
}
