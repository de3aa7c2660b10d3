namespace Ordovan.GameLogic.Rank;

/// <summary>
/// A ranking that is loaded page by page while the player scrolls. Each list reads its rows in its own way.
/// </summary>
public class RankData
{
    const int Kind = 1;
    const int Name = 2;
    const int Start = 3;
    const int Result = 5;
    const int Count = 6;
    const int ValuesOfRow = 3;
    const int Success = 1;

    /// <summary>The time in seconds after which an unanswered page can be requested again.</summary>
    const float RetrySeconds = 10;

    readonly Subscriptions subscriptions = new();
    readonly Func<string, int, object?> read;
    readonly Action<List<object>> received;
    float asked;

    /// <param name="read">Creates a row from its text and rank. Null ends the list.</param>
    public RankData(string name, Func<string, int, object?> read, Action<List<object>> received, int pageSize = 10)
    {
        RECORDNAME = name;
        this.read = read;
        this.received = received;
        PAGE_COUNT = pageSize;
        subscriptions.Listen(EventDefine.OnReceiveRankChange, OnRankReceive);
    }

    public string RECORDNAME { get; }
    public int PAGE_COUNT { get; }

    /// <summary>The first rank of each requested page.</summary>
    public HashSet<int> pages { get; } = [];

    /// <summary>The first rank of the next page.</summary>
    public int totalItem { get; private set; }

    public void Init()
    {
        pages.Clear();
        totalItem = 1;
        CheckRequest();
    }

    /// <summary>Requests the next page, unless its answer is still expected.</summary>
    public void CheckRequest()
    {
        if (pages.Contains(totalItem) && Time.RealNow < asked + RetrySeconds)
            return;
        if (!API.Rank.GetGlobalRank(RECORDNAME, totalItem - 1, PAGE_COUNT))
            return;
        pages.Add(totalItem);
        asked = Time.RealNow;
    }

    public void Destroy() => subscriptions.End();

    void OnRankReceive(ObjectEvent e)
    {
        if (e.data is not { } answer || answer.GetCount() <= Count)
            return;
        if (
            (answer.GetInt(Kind), answer.GetString(Name), answer.GetInt(Result))
            != ((int)GlobalRankREQ.REQ_GET_RANGE, RECORDNAME, Success)
        )
            return;
        // Ignore repeated answers, because a page can be requested twice.
        var start = answer.GetInt(Start);
        if (start != totalItem || !pages.Contains(start))
            return;
        var rows = new List<object>();
        var count = Math.Min(answer.GetInt(Count), (answer.GetCount() - Count - 1) / ValuesOfRow);
        for (var i = 0; i < count; i++, totalItem++)
        {
            var text = answer.GetString(Count + 2 + ValuesOfRow * i);
            if (text.Length == 0)
                continue;
            if (read(text, start + i) is not { } row)
                break;
            rows.Add(row);
        }
        received(rows);
    }
}
