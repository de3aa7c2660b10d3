/*
 * Loads the ranking page by page and displays its rows in cells. QueryData asks for the page that
 * begins at totalItem, the next rank to load. OnRankReceive turns the answer into rows, moves
 * totalItem on and hands the rows to Received. The first ranks of requested pages are kept in
 * pages, so that none is requested twice and answers with another start are ignored.
 */
using Ordovan.GameLogic.Rank;

namespace Ordovan.GameLogic.UI;

/// <summary>The alliances that rule a country, in their order.</summary>
public sealed class CountryRankData : RankData
{
    public const string NAME = "union_rank_list";
    public const int QUERY_AMOUNT = 10;
    const int RangeQuery = 5, Good = 1, First = 6, ValuesOfRow = 3, LeastNobility = 2;

    readonly Subscriptions subscriptions = new();

    public CountryRankData(Action<List<object>> received) : base(NAME, received, QUERY_AMOUNT) =>
        subscriptions.Listen(EventDefine.OnReceiveRankChange, OnRankReceive);

    public override void Init()
    {
        base.Init();
        totalItem = 1;
        CheckRequest();
    }

    /// <summary>A page that could not be asked for is asked for again.</summary>
    protected override void QueryData()
    {
        // Ranks count from 1 here but from 0 in the request.
        if (!pages.Contains(totalItem) && API.Rank.GetGlobalRank(RECORDNAME, totalItem - 1, PAGE_COUNT)) pages.Add(totalItem);
    }

    public override void Destroy()
    {
        subscriptions.End();
        base.Destroy();
    }

    void OnRankReceive(ObjectEvent e)
    {
        if (e.data is not { } answer || answer.GetCount() <= First || (answer.GetInt(1), answer.GetString(2), answer.GetInt(5)) != (RangeQuery, NAME, Good)) return;
        var start = answer.GetInt(3);
        if (!pages.Contains(start)) return;
        var rows = new List<object>();
        // The stated count is limited to the complete rows in the answer, so that no index lies
        // past its end. With 16 values, (16 - 6 - 1) / 3 allows 3 rows, whose texts are at 8, 11
        // and 14.
        var count = Math.Min(answer.GetInt(First), (answer.GetCount() - First - 1) / ValuesOfRow);
        for (var i = 0; i < count; i++, totalItem++)
        {
            var info = answer.GetString(First + 2 + ValuesOfRow * i);
            // An empty row is left out but still uses up its rank.
            if (info.Length == 0) continue;
            var row = new AllianceRankInfo_Union(info) { nRankID = start + i };
            // From here on they rule nothing.
            if (row.nRankNobility < LeastNobility) break;
            rows.Add(row);
        }
        Received?.Invoke(rows);
    }
}

[Layout("WorldMapRankCell")]
public sealed class WorldMapRankCell : ScrollCellBase
{
    [Child("Contry/imgColor")] CImage imageColor = null!;
    [Child("Contry/imgColor/txtNum")] CText textNum = null!;
    [Child("Contry/txtAllianceName")] CText txtAllianceName = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceRankInfo_Union country) return;
        (textNum.text, txtAllianceName.text) = (country.nRankID.ToString(), country.strName);
        // A negative colour number is not looked up and leaves the image as it is.
        if (country.nColor >= 0 && API.DataService.Get<AllianceService>() is { } alliances) imageColor.Color = alliances.GetAllianceClrByID(country.nColor);
    }
}
