namespace Ordovan.GameLogic.Service;

/// <summary>
/// The singularities in view. The map's messages contain their progress, and the open windows ask for the rest.
/// </summary>
public sealed partial class SingularityDataService : BaseService
{
    /// <summary>A singularity, a strange place that armies can study together.</summary>
    public sealed class SingularityInfo
    {
        public int x;
        public int y;

        /// <summary>Not in use: the id of the singularity in the table "base_config".</summary>
        public int singularityID;

        /// <summary>The kind of the singularity.</summary>
        public int subType;

        public int lv;

        /// <summary>Not in use: the number of skills that a hero needs to study the singularity.</summary>
        public int skillCount;

        /// <summary>The number of armies that study the singularity.</summary>
        public int curPeople;

        /// <summary>The maximum number of armies that can study the singularity together.</summary>
        public int maxPeople;

        /// <summary>The progress of the study, from 0 to 100.</summary>
        public int studyPercent;

        /// <summary>The text key of the singularity's name.</summary>
        public string nickName = "";

        /// <summary>How much of the attribute "politics" a hero needs to study the singularity.</summary>
        public float policy;

        /// <summary>The points that the armies have studied so far, out of <see cref="maxStudyValue"/>.</summary>
        public float curStudyValue;

        /// <summary>The points that the armies must study in total.</summary>
        public float maxStudyValue;

        /// <summary>The points that all armies study in a minute.</summary>
        public float totalStudyValuePerMin;

        /// <summary>The skills that a hero needs to study the singularity, with the required levels.</summary>
        public Dictionary<int, int> skillIDList = [];

        /// <summary>
        /// The server time at which the study will be finished, or 0 while no army studies the singularity.
        /// </summary>
        public long finishTimeStamp;

        /// <summary>Not in use: the seconds until the study is finished, or 0 while no army studies it.</summary>
        public long remainSec;
    }

    readonly Dictionary<uint, SingularityInfo> singuInfoDic = [];

    /// <summary>Returns what is known about the singularity on a tile, or null if nothing is.</summary>
    public SingularityInfo? GetSingularityInfo(int x, int y) => singuInfoDic.GetValueOrDefault(PackedTile.Pack(x, y));

    public void SetSingularityInfo(int x, int y, SingularityInfo singularity) =>
        singuInfoDic[PackedTile.Pack(x, y)] = singularity;

    protected override void OnStart(VarStore? varStore) =>
        Receive<SingularityState>(SingularityS2C.SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET, OnSingularityMsgHandler);

    void OnSingularityMsgHandler(SingularityState state)
    {
        var singularity = ReadState(state);
        SetSingularityInfo(singularity.x, singularity.y, singularity);
        API.Event.Send(EventDefine.Singularity_Received, VarStores.Of(singularity));
    }

    protected override void OnDestroy() => singuInfoDic.Clear();

    public static void SendQuerySingularity(int x, int y) =>
        Helper.Net.Send(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, new MapPoint { X = x, Y = y });

    /// <summary>
    /// Stores a singularity that the map shows. The message about the map leaves out what the table says about its
    /// kind, and what follows from the other values.
    /// </summary>
    public SingularityInfo? AddFromMap(MapGrids.Singularity shown)
    {
        const float secondsPerMinute = 60;
        if (Tables.Get<Dbase_configSer>()?.GetByType(shown.Kind, shown.Level) is not { } kind)
            return null;
        var (x, y) = PackedTile.Unpack((uint)shown.Tile);
        var secondsLeft = shown.Ends - GameTime.GetServerTimestamp;
        var singularity = new SingularityInfo
        {
            x = x,
            y = y,
            nickName = kind.NickNameID,
            subType = kind.Type,
            lv = kind.Level,
            policy = kind.Policy,
            skillIDList = kind.Skills.ToDictionary(static skill => skill, _ => kind.SkillLevel),
            curPeople = shown.Armies,
            maxPeople = shown.MostArmies,
            curStudyValue = shown.Progress,
            maxStudyValue = kind.TotalValue,
            totalStudyValuePerMin =
                secondsLeft > 0 ? (kind.TotalValue - shown.Progress) * secondsPerMinute / secondsLeft : 0,
            studyPercent = shown.Progress * 100 / kind.TotalValue,
            finishTimeStamp = shown.Ends,
        };
        SetSingularityInfo(x, y, singularity);
        return singularity;
    }

    static SingularityInfo ReadState(SingularityState state) =>
        new()
        {
            x = state.X,
            y = state.Y,
            nickName = state.Name,
            subType = state.Kind,
            lv = state.Level,
            policy = state.Policy,
            skillIDList = state.Skills.ToDictionary(static skill => skill.Skill, static skill => skill.Level),
            curPeople = state.Armies,
            maxPeople = state.MostArmies,
            curStudyValue = state.Points,
            maxStudyValue = state.AllPoints,
            totalStudyValuePerMin = state.PointsPerMinute,
            studyPercent = state.Percent,
            finishTimeStamp = state.SecondsLeft > 0 ? GameTime.GetServerTimestamp + state.SecondsLeft : 0,
        };
}
