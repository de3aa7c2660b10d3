namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Not in use: the table of login rewards, which <see cref="DLoginRewardSerializer"/> reads.</summary>
public sealed class WorldConveSer
{
    /// <summary>The only instance of this class.</summary>
    public static WorldConveSer Ins { get; } = new();

    public DLoginRewardInfo? GetLoginRewardByID(int loginRewardID) => Table?.GetLoginRewardByID(loginRewardID);

    /// <summary>
    /// Appends all login rewards to the list. If there is no list, it is created, unless the table is missing.
    /// </summary>
    public void GetLoginRewards(ref List<DLoginRewardInfo>? list) => Table?.GetLoginRewards(ref list);

    /// <summary>The table of login rewards, or null if it is missing.</summary>
    static DLoginRewardSerializer? Table => Tables.Get<DLoginRewardSerializer>();
}
