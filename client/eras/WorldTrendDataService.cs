using static Ordovan.GameLogic.Utils.WorldTrendHelper;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The server's current era, which limits levels and decides whether there is peace. The first era is assumed until the
/// server answers.
/// </summary>
public sealed class WorldTrendDataService : BaseService
{
    const int SubCommandAt = 2;
    const int FirstAlliancesAt = 8;

    readonly WorldTrendRewardRecord mWorldTrendRewardRecord = new();

    public EraIndex CurAgeId { get; private set; }

    /// <summary>The server time at which the era began.</summary>
    public long CurAgeBeginTime { get; private set; }

    /// <summary>The length of the era in seconds.</summary>
    public int CurAgeDay { get; private set; }
    public int MaxBuildLevelLimit { get; private set; }

    /// <summary>The highest level of heroes. The player's own level depends on prestige alone.</summary>
    public int MaxPlayerLevelLimit { get; private set; }

    /// <summary>How many cities have been won, which can end the era.</summary>
    public int CurCityNums { get; private set; }
    public List<GuildSumsInfo> GetCuildSumsInfoList { get; } = [];

    public bool InPeaceWorld() => CurAgeId == EraIndex.ERA_INDEX_PEACE;

    public string GetTrendName() => GetTrendName((int)CurAgeId);

    public string GetNextTrendName() => GetTrendName((int)CurAgeId + 1);

    public string GetTrendName(int ageId) =>
        GetSerializer?.GetTrendName(ageId) is { Length: > 0 } key ? API.Text.GetUIString(key) : "";

    public WorldTrendSer? GetSerializer => Tables.Get<WorldTrendSer>();

    public List<WorldTrendRewardData>? GetRewardList() => mWorldTrendRewardRecord.Data;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Keep(mWorldTrendRewardRecord);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_WORLD_TREND, OnServerHandler);
        QueryTrendInfo();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
            return false;
        Forget();
        return true;
    }

    public void QueryTrendInfo() => Helper.Net.Send(CS_Award.CS_SUB_MSG_QUERY_DATA);

    void Forget()
    {
        CurAgeId = EraIndex.ERA_INDEX_PEACE;
        CurAgeBeginTime = MaxBuildLevelLimit = MaxPlayerLevelLimit = CurCityNums = 0;
    }

    void OnServerHandler(VarStore args)
    {
        switch ((SC_SUB_Info)args.GetInt(SubCommandAt))
        {
            case SC_SUB_Info.SC_SUB_MSG_QUERY_DATA:
                Take(args);
                break;
            case SC_SUB_Info.SC_SUB_MSG_QUERY_DAYS:
                CurAgeDay = args.GetInt(3);
                break;
            // Nothing to do: the server also updates the record of rewards.
            case SC_SUB_Info.SC_SUB_MSG_RECEIVE_REWARD:
                break;
            default:
                LogHelper.LogWarning("WorldTrendHelper.SC_SUB_Info error type!!!!");
                break;
        }
    }

    void Take(VarStore args)
    {
        (CurAgeId, CurAgeBeginTime) = ((EraIndex)args.GetInt(3), args.GetInt64(4));
        (MaxBuildLevelLimit, MaxPlayerLevelLimit, CurCityNums) = (args.GetInt(5), args.GetInt(6), args.GetInt(7));
        if (MaxBuildLevelLimit == 0)
            LogHelper.LogError("The server's era allows no level for buildings.");
        GetCuildSumsInfoList.Clear();
        for (var at = FirstAlliancesAt; at < args.GetCount(); at += 2)
        {
            var count = at + 1 < args.GetCount() ? args.GetInt(at + 1) : 0;
            GetCuildSumsInfoList.Add(new((GuildState)args.GetInt(at), count));
        }
        API.Event.Send(EventDefine.OnWorldTrendChange);
    }
}
