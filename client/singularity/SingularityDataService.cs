namespace Ordovan.GameLogic.Service;

/// <summary>The singularities that the player has looked at, and the work of the armies that study them.</summary>
public sealed class SingularityDataService : BaseService
{
    /// <summary>A singularity, a strange place that armies can study together.</summary>
    public sealed class SingularityInfo
    {
        public int x;
        public int y;

        /// <summary>The id of the singularity in the table "base_config".</summary>
        public int singularityID;

        /// <summary>The kind of the singularity.</summary>
        public int subType;

        public int lv;

        /// <summary>The number of skills that a hero needs to study the singularity.</summary>
        public int skillCount;

        /// <summary>The number of armies that study the singularity.</summary>
        public int curPeople;

        /// <summary>The maximum number of armies that can study the singularity together.</summary>
        public int maxPeople;

        /// <summary>The progress of the study, from 0 to 100.</summary>
        public int studyPercent;

        /// <summary>The text key of the singularity's name.</summary>
        public string nickName = "";

        /// <summary>The politics that a hero needs to study the singularity.</summary>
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

        /// <summary>The seconds until the study is finished, or 0 while no army studies the singularity.</summary>
        public long remainSec;

        /// <summary>Sets the values that depend on the kind and level of the singularity.</summary>
        public void SetKind(Dbase_configInfo row, long now)
        {
            const int secondsPerMinute = 60;
            nickName = row.NickNameID;
            singularityID = row.Id;
            subType = row.Type;
            lv = row.Level;
            policy = row.Policy;
            maxStudyValue = row.TotalValue;
            if (curStudyValue < maxStudyValue && finishTimeStamp > now)
            {
                remainSec = finishTimeStamp - now;
                totalStudyValuePerMin = (maxStudyValue - curStudyValue) / remainSec * secondsPerMinute;
            }
            if (maxStudyValue > 0)
                studyPercent = (int)(curStudyValue / maxStudyValue * 100);
            skillCount = row.Skills.Count;
            foreach (var skill in row.Skills)
                skillIDList[skill] = row.SkillLevel;
        }
    }

    /// <summary>The work of all armies that study a singularity.</summary>
    public sealed class SingularityArmyInfo
    {
        public int x;
        public int y;

        /// <summary>The points that all armies study in a minute.</summary>
        public int allAddValue;

        /// <summary>The stamina that the march to the singularity costs one hero, times the number of armies.</summary>
        public int costStamina;

        /// <summary>The points that the armies have studied so far, out of <see cref="maxStudyValue"/>.</summary>
        public float curStudyValue;
        public float maxStudyValue;

        /// <summary>The total stamina that the armies at the singularity have left.</summary>
        public float allStamina;
    }

    readonly Dictionary<uint, SingularityInfo> singuInfoDic = [];
    readonly Dictionary<uint, SingularityArmyInfo> singuArmyInfoDic = [];

    /// <summary>Returns what is known about the singularity on a tile, or null if nothing is.</summary>
    public SingularityInfo? GetSingularityInfo(int x, int y) => singuInfoDic.GetValueOrDefault(PackedTile.Pack(x, y));

    public void SetSingularityInfo(int x, int y, SingularityInfo info) => singuInfoDic[PackedTile.Pack(x, y)] = info;

    public void SetSingularityArmyInfo(int x, int y, SingularityArmyInfo info) =>
        singuArmyInfoDic[PackedTile.Pack(x, y)] = info;

    protected override void OnStart(VarStore? varStore)
    {
        Receive<SingularityState>(SingularityS2C.SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET, state =>
        {
            var singularity = ReadState(state);
            SetSingularityInfo(singularity.x, singularity.y, singularity);
            API.Event.Send(EventDefine.Singularity_Received, VarStores.Of(singularity));
        });
        Receive<SingularityStudy>(SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, study =>
            SetSingularityArmyInfo(
                study.X,
                study.Y,
                new()
                {
                    x = study.X,
                    y = study.Y,
                    allAddValue = study.PointsPerMinute,
                    curStudyValue = study.Points,
                    maxStudyValue = study.AllPoints,
                    costStamina = study.StaminaUsed,
                    allStamina = study.StaminaLeft,
                }
            )
        );
    }

    protected override void OnDestroy()
    {
        singuInfoDic.Clear();
        singuArmyInfoDic.Clear();
    }

    public static void SendQuerySingularity(int x, int y) =>
        Helper.Net.Send(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, new MapPoint { X = x, Y = y });

    static SingularityInfo ReadState(SingularityState state) =>
        new()
        {
            x = state.X,
            y = state.Y,
            nickName = state.Name,
            subType = state.Kind,
            lv = state.Level,
            policy = state.Policy,
            skillCount = state.Skills.Count,
            skillIDList = state
                .Skills.DistinctBy(static skill => skill.Skill)
                .ToDictionary(static skill => skill.Skill, static skill => skill.Level),
            curPeople = state.Armies,
            maxPeople = state.MostArmies,
            curStudyValue = state.Points,
            maxStudyValue = state.AllPoints,
            totalStudyValuePerMin = state.PointsPerMinute,
            remainSec = state.SecondsLeft,
            studyPercent = state.Percent,
            finishTimeStamp = state.SecondsLeft > 0 ? GameTime.GetServerTimestamp + state.SecondsLeft : 0,
        };

    // ---------- not in use

    public SingularityArmyInfo? GetSingularityArmyInfo(int x, int y) =>
        singuArmyInfoDic.GetValueOrDefault(PackedTile.Pack(x, y));

    public static void SendQuerySingularityArmy(int x, int y) =>
        Helper.Net.Send(SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, new MapPoint { X = x, Y = y });
}
