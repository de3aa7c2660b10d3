/*
 * Sends made-up ranking answers as events to CountryRankData and checks the rows that it hands to
 * its callback. An answer counts only if its page is in pages, so the same first row is sent
 * before and after page 1 is added.
 */
using ClientTests;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Rank;
using Ordovan.GameLogic.UI;
using Xunit;

public sealed class CountryRankTests : GameTest
{
    /// <summary>Made-up answers: nobody ranks alliances yet.</summary>
    [Fact]
    public void The_ranking_ends_with_the_last_alliance_that_rules()
    {
        StartGame();
        var shown = new List<AllianceRankInfo_Union>();
        var ranks = new CountryRankData(rows => shown.AddRange(rows.Cast<AllianceRankInfo_Union>()));
        ranks.Init();
        Answer(1, "3|9|2|0|0|20|Dawnguard|5|Foxford");
        Assert.Empty(shown);

        ranks.pages.Add(1);
        Answer(1, "3|9|2|0|0|20|Dawnguard|5|Foxford", "", "2|8|1|0|0|18|Nightwatch", "1|7|1|0|0|9|Meadow|2|Foxford", "2|1|1|0|0|9|Late|2|Foxford");
        // The empty row is skipped but keeps its place, so Nightwatch has rank 3. Its row has no
        // colour field, which gives -1. Meadow ends the list, so Late is left out although it
        // comes with an answer.
        Assert.Equal([(1, "Dawnguard", 5), (3, "Nightwatch", -1)], shown.Select(static row => (row.nRankID, row.strName, row.nColor)));
        Assert.Equal(4, ranks.totalItem);
        ranks.Destroy();

        // Each row takes up three values after the seven of the header, with the ranking text in
        // the middle.
        static void Answer(int first, params string[] rows) => API.Event.Send(EventDefine.OnReceiveRankChange,
            VarStores.Of([0, 5, CountryRankData.NAME, first, 0, 1, rows.Length, .. rows.SelectMany(static row => new object[] { "uid", row, 0 })]));
    }
}
