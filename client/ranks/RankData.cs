namespace Ordovan.GameLogic.Rank;

/// <summary>
/// A ranking that is loaded page by page while the player scrolls. The owner of the list converts the server's texts to
/// rows.
/// </summary>
public class RankData
{
    /// <summary>The number of seconds to wait for a page. After that, the page can be requested again.</summary>
    const float RetrySeconds = 10;

    readonly Subscriptions subscriptions = new();
    readonly Func<string, int, object?> readRow;
    readonly Action<List<object>> onRows;

    /// <summary>The time of the last request, in seconds.</summary>
    float requestTime;

    /// <summary>Creates an empty ranking. <see cref="Init"/> requests its first page.</summary>
    /// <param name="name">The name of the ranking.</param>
    /// <param name="readRow">Creates a row from its text and rank. If it returns null, the rest of the page is
    /// ignored.</param>
    /// <param name="onRows">Called with the new rows of each page.</param>
    public RankData(string name, Func<string, int, object?> readRow, Action<List<object>> onRows, int pageSize = 10)
    {
        RECORDNAME = name;
        this.readRow = readRow;
        this.onRows = onRows;
        PAGE_COUNT = pageSize;
        RankAnswer.Listen(subscriptions, OnRankReceive);
    }

    /// <summary>The name of the ranking.</summary>
    public string RECORDNAME { get; }

    /// <summary>The number of rows in each request.</summary>
    public int PAGE_COUNT { get; }

    /// <summary>The first rank of each requested page.</summary>
    public HashSet<int> pages { get; } = [];

    /// <summary>The first rank of the next page.</summary>
    public int totalItem { get; private set; }

    /// <summary>Starts again with the first page.</summary>
    public void Init()
    {
        pages.Clear();
        totalItem = 1;
        CheckRequest();
    }

    /// <summary>Requests the next page, unless its answer is still expected.</summary>
    public void CheckRequest()
    {
        if (pages.Contains(totalItem) && Time.RealNow < requestTime + RetrySeconds)
            return;
        if (!API.Rank.GetGlobalRank(RECORDNAME, totalItem - 1, PAGE_COUNT))
            return;
        pages.Add(totalItem);
        requestTime = Time.RealNow;
    }

    public void Destroy() => subscriptions.End();

    void OnRankReceive(RankAnswer answer)
    {
        if (answer.Question != GlobalRankREQ.REQ_GET_RANGE || answer.Ranking != RECORDNAME)
            return;
        // Ignore repeated answers, because a page can be requested twice.
        if (answer.FirstRank != totalItem || !pages.Contains(totalItem))
            return;
        var rows = new List<object>();
        foreach (var text in answer.Rows)
        {
            if (text.Length > 0)
            {
                if (readRow(text, totalItem) is not { } row)
                    break;
                rows.Add(row);
            }
            totalItem++;
        }
        onRows(rows);
    }
}
