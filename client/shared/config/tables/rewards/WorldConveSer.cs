namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Hands out the rows of the login rewards; without their table it has none.</summary>
public sealed class WorldConveSer
{
    public static WorldConveSer Ins { get; } = new();

    public DLoginRewardInfo? GetLoginRewardByID(int loginRewardID) => Table?.GetLoginRewardByID(loginRewardID);
    public void GetLoginRewards(ref List<DLoginRewardInfo>? list) => Table?.GetLoginRewards(ref list);

    static DLoginRewardSerializer? Table => API.Serial.GetXmlSerializer<DLoginRewardSerializer>();
}
