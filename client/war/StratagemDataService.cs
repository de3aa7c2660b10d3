namespace Ordovan.GameLogic.Service;

/// <summary>A stratagem that an alliance uses in a war.</summary>
public sealed record StratagemStateData(int stragemID, string allianceName, int state, long beginTime);

/// <summary>The stratagems of the player's alliance, and those that work on the place that he looked at last.</summary>
public sealed class StratagemDataService : BaseService
{
    /// <summary>Lets armies storm the enemy's cities.</summary>
    public const int Storm = 1;
    const int Ask = 2;
    const float AskAgainSeconds = 7;

    readonly WarStratagemRecord mStratagemRecord = new();
    readonly Dictionary<int, List<StratagemStateData>> mStateDic = [];
    (int X, int Y, float Time)? asked;
    /// <summary>An answer does not say what it is about: only the last one counts.</summary>
    int unanswered;

    /// <summary>What works on the place is known, or has changed.</summary>
    public Signal Changed { get; } = new();
    public List<WarStratagemRecordData> WarStratagemRecordData => mStratagemRecord.Data;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        (asked, unanswered) = (null, 0);
        Keep(mStratagemRecord);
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
        var (now, same) = (GameTime.Time, asked is var (oldX, oldY, _) && (oldX, oldY) == (x, y));
        if (same && now < asked!.Value.Time + AskAgainSeconds) return;
        if (!same) mStateDic.Clear();
        asked = (x, y, now);
        unanswered++;
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_STRATAGEM, VarStores.Of(Ask, x, y));
    }

    /// <summary>Null when nobody uses it there.</summary>
    public List<StratagemStateData>? getStratagemStateData(int stragemID) => mStateDic.GetValueOrDefault(stragemID);

    void OnStratagem(VarStore args)
    {
        const int first = 3, values = 4;
        if (args.GetCount() < first || unanswered > 0 && --unanswered > 0) return;
        mStateDic.Clear();
        for (var at = first; at + values <= args.GetCount(); at += values)
        {
            var used = new StratagemStateData(args.GetInt(at), args.GetWideStr(at + 1), args.GetInt(at + 2), args.GetInt64(at + 3));
            if (!mStateDic.TryGetValue(used.stragemID, out var known)) mStateDic[used.stragemID] = known = [];
            known.Add(used);
        }
        Changed.Raise();
    }
}
