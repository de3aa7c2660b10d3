using ClientTests;
using Common;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Rank;
using Xunit;

/// <summary>Tests of a ranking that is loaded page by page.</summary>
public sealed class RankDataTests : GameTest
{
    const string List = "union_rank_list";

    /// <summary>
    /// Answers to other requests are ignored, each page counts once, and the list of nations ends at the first alliance
    /// that is none.
    /// </summary>
    [Fact]
    public void Pages_are_taken_in_their_order_until_the_list_ends()
    {
        StartGame();
        var shown = new List<AllianceRankInfoBase>();
        var ranks = new RankData(
            List,
            static (text, rank) =>
                AllianceRankInfoBase.Read(List, text, rank) is { nRankNobility: > 1 } country ? country : null,
            rows => shown.AddRange(rows.Cast<AllianceRankInfoBase>())
        );
        ranks.Init();
        // Each row has the alliance's rank, level, cities, exploit, points, members, name, colour and regions. From
        // rank 2 on, an alliance is a nation.
        Answer("exploit_rank_list", first: 1, "3|9|2|0|0|20|Dawnguard|5|Foxford");
        Answer(List, first: 11, "3|9|2|0|0|20|Dawnguard|5|Foxford");
        Assert.Empty(shown);

        Answer(
            List,
            first: 1,
            "3|9|2|0|0|20|Dawnguard|5|Foxford",
            "",
            "2|8|1|0|0|18|Nightwatch",
            "1|7|1|0|0|9|Meadow|2|Foxford",
            "2|1|1|0|0|9|Late|2|Foxford"
        );
        Answer(List, first: 1, "3|9|2|0|0|20|Dawnguard|5|Foxford");
        Assert.Equal(
            [(1, "Dawnguard", 5), (3, "Nightwatch", -1)],
            shown.Select(static row => (row.nRankID, row.strName, row.nColor))
        );
        Assert.Equal(4, ranks.totalItem);
        ranks.Destroy();

        static void Answer(string list, int first, params string[] rows) =>
            API.Event.Send(
                EventDefine.OnReceiveRankChange,
                VarStores.Of([
                    0, // not read
                    GlobalRankREQ.REQ_GET_RANGE,
                    list,
                    first,
                    0, // the last rank that was requested
                    RankingRows.Found,
                    rows.Length,
                    .. rows.SelectMany(static row => new object[] { "uid", row, 0 }),
                ])
            );
    }
}
