using static Ordovan.GameLogic.Utils.WorldTrendHelper;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The server's current era, which limits levels and decides whether there is peace. The first era is assumed until the
/// server answers.
/// </summary>
public sealed class WorldTrendDataService : BaseService
{
    /// <summary>The level from which players see the countdown to the end of peace.</summary>
    const int CountdownLevel = 10;

    readonly WorldTrendRewardRecord mWorldTrendRewardRecord = new();

    public EraIndex CurAgeId { get; private set; }

    /// <summary>The time at which the current era began, in seconds since 1970.</summary>
    public long CurAgeBeginTime { get; private set; }

    /// <summary>The planned duration of the current era, in seconds. The last era goes on after that time.</summary>
    public int CurAgeDay { get; private set; }

    /// <summary>The planned end of the current era, in seconds since 1970.</summary>
    public long CurAgeEnd => CurAgeBeginTime + CurAgeDay;

    /// <summary>The highest level that a castle can reach in this era; 0 until the server has sent it.</summary>
    public int MaxBuildLevelLimit { get; private set; }

    /// <summary>
    /// The highest level that heroes can reach in this era. The player's own level isn't limited by it.
    /// </summary>
    public int MaxPlayerLevelLimit { get; private set; }

    /// <summary>The number of cities that players have in the world, without outposts.</summary>
    public int CurCityNums { get; private set; }

    /// <summary>The number of alliances of each rank.</summary>
    public List<GuildSumsInfo> GetCuildSumsInfoList { get; } = [];

    /// <summary>Returns whether the current era is the era of peace.</summary>
    public bool InPeaceWorld() => CurAgeId == EraIndex.ERA_INDEX_PEACE;

    /// <summary>
    /// The seconds until the end of peace on its last day. 0 before that day, after it, and for players who don't see
    /// the countdown yet.
    /// </summary>
    public long PeaceCountdown =>
        InPeaceWorld()
        && API.Role.Level >= CountdownLevel
        && CurAgeEnd - GameTime.GetServerTimestamp is > 0 and < ServerDays.Seconds and var secondsLeft
            ? secondsLeft
            : 0;

    /// <summary>Returns the name of the current era in the player's language.</summary>
    public string GetTrendName() => GetTrendName((int)CurAgeId);

    /// <summary>Returns the name of the next era in the player's language, or an empty text if there is none.</summary>
    public string GetNextTrendName() => GetTrendName((int)CurAgeId + 1);

    /// <summary>
    /// Returns the name of an era in the player's language, or an empty text if there is no such era.
    /// </summary>
    public string GetTrendName(int ageId) =>
        GetSerializer?.GetTrendName(ageId) is { Length: > 0 } key ? API.Text.GetUIString(key) : "";

    public WorldTrendSer? GetSerializer => Tables.Get<WorldTrendSer>();

    /// <summary>Returns the player's rewards for the eras.</summary>
    public List<WorldTrendRewardData>? GetRewardList() => mWorldTrendRewardRecord.Data;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mWorldTrendRewardRecord);
        Receive<EraStatus>(SC_SUB_Info.SC_SUB_MSG_QUERY_DATA, OnServerHandler);
        Receive<int>(SC_SUB_Info.SC_SUB_MSG_QUERY_DAYS, seconds => CurAgeDay = seconds);
        QueryTrendInfo();
    }

    protected override void OnStop()
    {
        CurAgeId = EraIndex.ERA_INDEX_PEACE;
        CurAgeBeginTime = 0;
        CurAgeDay = 0;
        MaxBuildLevelLimit = 0;
        MaxPlayerLevelLimit = 0;
        CurCityNums = 0;
    }

    /// <summary>Asks the server for the current era.</summary>
    public void QueryTrendInfo() => Helper.Net.Send(CS_Award.CS_SUB_MSG_QUERY_DATA);

    /// <summary>Updates the era and its limits.</summary>
    void OnServerHandler(EraStatus status)
    {
        CurAgeId = (EraIndex)status.Era;
        CurAgeBeginTime = status.Begin;
        MaxBuildLevelLimit = status.HighestCastleLevel;
        MaxPlayerLevelLimit = status.HighestHeroLevel;
        CurCityNums = status.Cities;
        if (MaxBuildLevelLimit == 0)
            LogHelper.LogError("The server's era allows no level for buildings.");
        GetCuildSumsInfoList.Clear();
        foreach (var rank in status.AllianceRanks)
            GetCuildSumsInfoList.Add(new((GuildState)rank.Rank, rank.Alliances));
        API.Event.Send(EventDefine.OnWorldTrendChange);
    }
}
