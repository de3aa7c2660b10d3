namespace Ordovan.GameLogic.Service;

// Members that nothing reads, among them answers of the server that no contest shows yet.
public sealed partial class AllianceActivityPanelService
{
    /// <summary>The alliance's score in the treasure hunt.</summary>
    int mTre_Score;

    string mwsOverloadGuild => ownAlliance.Overlord;
    int mCurState => ownAlliance.Rank;
    int mSuperRegion => ownAlliance.Region;
    int mGoldMines => ownAlliance.Fields;
    int mLevel => ownAlliance.Level;
    long mGuildExploitTotal => ownAlliance.Exploit;

    /// <summary>Returns the index of a contest in the list, or 0 if it isn't listed.</summary>
    public static int GetActivityIndex(string mainID) =>
        Math.Max(
            0,
            AllianceActivityModel.GetAllianceActivityMainList().FindLastIndex(contest => contest.MainID == mainID)
        );

    protected override void OnCreate()
    {
        Receive<ContestTimes>(ContestAnswers.Times, OnHegemony);
        Receive<AllianceProperty>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_PRO, OnGuildPro);
    }

    static void RequestUnused()
    {
        Helper.Net.Send(ContestOrders.AskTimes);
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_GUILD_PRO, TreasureHunts.Score);
    }

    /// <summary>Updates when the contest for the hegemony over all alliances begins.</summary>
    void OnHegemony(ContestTimes times)
    {
        foreach (var contest in mAllianceActivityData?.Data ?? [])
            if (contest.ID is ContestIds.LastCrown or ContestIds.MastersAdvice)
                contest.BeginTime = times.Begin;
    }

    /// <summary>Updates the alliance's score in the treasure hunt, if the message contains it.</summary>
    void OnGuildPro(AllianceProperty property)
    {
        if (property is { Name: TreasureHunts.Score, Type: AllianceProperty.WholeNumber })
            mTre_Score = property.Value;
    }

    /// <summary>Returns the value of a fact that no contest shows.</summary>
    string GetUnusedFact(ContestFact fact) =>
        fact switch
        {
            ContestFact.SpecialFields => FormatCount(ownAlliance.Fields),
            ContestFact.CitiesOfLevel20 => FormatCount(standings.GetLevelCityNum(Guild, 20)),
            ContestFact.CitiesOfLevel25 => FormatCount(standings.GetLevelCityNum(Guild, 25)),
            ContestFact.CitiesOfLevel30 => FormatCount(standings.GetLevelCityNum(Guild, 30)),
            ContestFact.RankByCitiesOfLevel20 => FormatRank(standings.GetLevelCityNumRank(Guild, 20)),
            ContestFact.RankByCitiesOfLevel25 => FormatRank(standings.GetLevelCityNumRank(Guild, 25)),
            ContestFact.RankByCitiesOfLevel30 => FormatRank(standings.GetLevelCityNumRank(Guild, 30)),
            ContestFact.TreasureScore => Wording.FullAmount(mTre_Score),
            _ => "",
        };
}
