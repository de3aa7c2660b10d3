namespace Ordovan.GameLogic.Service;

/// <summary>A stratagem that an alliance uses in a war.</summary>
/// <param name="state">The city for which there is this war, by its packed tile.</param>
public sealed record StratagemStateData(int stragemID, string allianceName, int state, long beginTime)
{
    const long SecondsOfHour = 3600;

    DStratagemWarInfo? Row => API.Serial.GetXmlSerializer<DStratagemWarSer>()?.GetDStratagemWarInfo(stragemID);

    public string Name => API.Text.GetUIString(Row?.Name ?? "");

    /// <summary>At the latest with the war.</summary>
    public long End
    {
        get
        {
            var end = beginTime + (Row?.Hours ?? 0) * SecondsOfHour;
            return WorldMapManager.Instance?.WorldBuild.GetBuildInfo((uint)state)?.lDeclareRestTime is > 0 and var peace ? Math.Min(end, peace) : end;
        }
    }
}

/// <summary>The stratagems of the player's alliance, and those that work on the place that he looked at last.</summary>
public sealed class StratagemDataService : BaseService
{
    /// <summary>Lets armies storm the enemy's cities.</summary>
    public const int Storm = 1;
    const float AskAgainSeconds = 7;

    readonly WarStratagemRecord mStratagemRecord = new();
    readonly Dictionary<int, List<StratagemStateData>> mStateDic = [];
    (int X, int Y, float Time)? asked;

    /// <summary>What works on the place is known, or the player's alliance has begun or ended something.</summary>
    public Signal Changed { get; } = new();
    public List<WarStratagemRecordData> WarStratagemRecordData => mStratagemRecord.Data;

    /// <summary>What the player's alliance uses in the war for a city: it has no other there meanwhile.</summary>
    public StratagemStateData? OwnFor(uint city) => WarStratagemRecordData.Find(used => (uint)used.warStraState == city) is { } own
        ? new(own.StratagemID, own.AllianceName, own.warStraState, own.WarStraRecBeginTime) : null;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        asked = null;
        Keep(mStratagemRecord, () =>
        {
            if (asked is var (x, y, _)) Send(x, y);
            Changed.Raise();
        });
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_STRATAGEM, OnStratagem);
        return true;
    }

    public void RegisterStratagemHandler(DelegateFunction<Record<WarStratagemRecordData>, WarStratagemRecordData> handler) =>
        mStratagemRecord.RegistCallback(handler);
    public void UnregisterStratagemHandler(DelegateFunction<Record<WarStratagemRecordData>, WarStratagemRecordData> handler) =>
        mStratagemRecord.UnRegistCallback(handler);

    /// <summary>Until the answer comes, nothing is known of another place than before.</summary>
    public void AskStratagemState(int x, int y)
    {
        var same = asked is var (oldX, oldY, _) && (oldX, oldY) == (x, y);
        if (same && GameTime.Time < asked!.Value.Time + AskAgainSeconds) return;
        if (!same) mStateDic.Clear();
        Send(x, y);
    }

    void Send(int x, int y)
    {
        asked = (x, y, GameTime.Time);
        Helper.Net.Send(StratagemOrders.Ask, x, y);
    }

    /// <summary>Null when nobody uses it there.</summary>
    public List<StratagemStateData>? getStratagemStateData(int stragemID) => mStateDic.GetValueOrDefault(stragemID);

    /// <summary>Of both sides.</summary>
    public IEnumerable<StratagemStateData> WorkingAt(int x, int y) => asked is var (atX, atY, _) && (atX, atY) == (x, y)
        ? mStateDic.Values.SelectMany(static used => used).Where(static used => used.End > GameTime.GetServerTimestamp) : [];

    void OnStratagem(VarStore args)
    {
        const int first = 3, values = 4;
        // The place stands behind them all: the player may look at another one by now.
        var place = first + values * args.GetInt(first - 1);
        if (asked is not var (x, y, _) || place + 1 >= args.GetCount() || (args.GetInt(place), args.GetInt(place + 1)) != (x, y)) return;
        mStateDic.Clear();
        for (var at = first; at < place; at += values)
        {
            var used = new StratagemStateData(args.GetInt(at), args.GetWideStr(at + 1), args.GetInt(at + 2), args.GetInt64(at + 3));
            if (!mStateDic.TryGetValue(used.stragemID, out var known)) mStateDic[used.stragemID] = known = [];
            known.Add(used);
        }
        Changed.Raise();
    }
}
