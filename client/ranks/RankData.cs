namespace Ordovan.GameLogic.Rank;

/// <summary>A ranking that comes page by page, as the player scrolls.</summary>
public abstract class RankData(string name, Action<List<object>> received, int pageSize)
{
    protected string RECORDNAME { get; } = name;
    protected int PAGE_COUNT { get; } = pageSize;
    protected Action<List<object>>? Received { get; private set; } = received;

    /// <summary>The first rank of each page that was asked for.</summary>
    public HashSet<int> pages { get; } = [];
    /// <summary>The next rank to ask for.</summary>
    public int totalItem { get; protected set; }

    public virtual void Init() => pages.Clear();
    public void CheckRequest() => QueryData();
    protected abstract void QueryData();

    public virtual void Destroy()
    {
        (totalItem, Received) = (0, null);
        pages.Clear();
    }
}

/// <summary>An alliance in the ranking of its nation.</summary>
public sealed class AllianceRankInfo_Union
{
    const int Name = 6, Colour = 7, Nobility = 0;

    public int nRankID { get; init; }
    public int nRankNobility { get; }
    public string strName { get; }
    public int nColor { get; }

    public AllianceRankInfo_Union(string info)
    {
        var parts = info.Split('|', StringSplitOptions.RemoveEmptyEntries);
        (nRankNobility, strName, nColor) = (Number(Nobility, 0), parts.Length > Name ? parts[Name] : "", Number(Colour, -1));

        int Number(int at, int missing) => parts.Length > at ? Tolerant.Int(parts[at]) : missing;
    }
}
