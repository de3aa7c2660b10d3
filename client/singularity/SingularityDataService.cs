namespace Ordovan.GameLogic.Service;

/// <summary>The server's data about the map's strange places and about the armies that study there, by tile.</summary>
public sealed class SingularityDataService : BaseService
{
    public sealed class SingularityInfo
    {
        public int x;
        public int y;
        public int singularityID;
        public int subType;
        public int lv;
        public int skillCount;
        public int curPeople;
        public int maxPeople;
        public int studyPercent;
        public string nickName = "";
        public float policy;
        public float curStudyValue;
        public float maxStudyValue;
        public float totalStudyValuePerMin;
        public Dictionary<int, int> skillIDList = [];
        public long finishTimeStamp;
        public long remainSec;

        /// <summary>Adds the table values for the place's kind and level.</summary>
        public void Take(Dbase_configInfo row, long now)
        {
            const int percent = 100;
            const int minute = 60;
            nickName = row.NickNameID;
            singularityID = row.Id;
            subType = row.Type;
            lv = row.Level;
            policy = row.Policy;
            maxStudyValue = row.TotalValue;
            if (curStudyValue < maxStudyValue && finishTimeStamp > now)
            {
                remainSec = finishTimeStamp - now;
                totalStudyValuePerMin = (maxStudyValue - curStudyValue) / remainSec * minute;
            }
            if (maxStudyValue > 0)
                studyPercent = (int)(curStudyValue / maxStudyValue * percent);
            skillCount = row.Skills.Count;
            foreach (var skill in row.Skills)
                skillIDList[skill] = row.SkillLevel;
        }
    }

    /// <summary>The joint progress of all armies that study at a place.</summary>
    public sealed class SingularityArmyInfo
    {
        public int x;
        public int y;
        public int allAddValue;
        public int costStamina;
        public float curStudyValue;
        public float maxStudyValue;
        public float allStamina;
    }

    const int Sub = 2;

    readonly Dictionary<uint, SingularityInfo> singuInfoDic = [];
    readonly Dictionary<uint, SingularityArmyInfo> singuArmyInfoDic = [];

    static uint KeyOf(int x, int y) => MathTools.SpellInt((ushort)x, (ushort)y);

    public SingularityInfo? GetSingularityInfo(int x, int y) => singuInfoDic.GetValueOrDefault(KeyOf(x, y));

    public void SetSingularityInfo(int x, int y, SingularityInfo info) => singuInfoDic[KeyOf(x, y)] = info;

    public void SetSingularityArmyInfo(int x, int y, SingularityArmyInfo info) => singuArmyInfoDic[KeyOf(x, y)] = info;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SINGULARITY, OnSingularityMsgHandler);
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
            return false;
        singuInfoDic.Clear();
        singuArmyInfoDic.Clear();
        return true;
    }

    public static void SendQuerySingularity(int x, int y) =>
        Ask(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, x, y);

    static void Ask(SingularityC2S what, int x, int y) => Helper.Net.Send(what, x, y);

    void OnSingularityMsgHandler(VarStore args)
    {
        args.Position = Sub;
        switch ((SingularityS2C)args.GetInt())
        {
            case SingularityS2C.SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET:
                var place = Read(args);
                SetSingularityInfo(place.x, place.y, place);
                API.Event.Send(EventDefine.Singularity_Received, VarStores.Of(place));
                break;
            case SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY:
                var study = new SingularityArmyInfo
                {
                    x = args.GetInt(),
                    y = args.GetInt(),
                    allAddValue = args.GetInt(),
                    curStudyValue = args.GetInt64(),
                    maxStudyValue = args.GetInt64(),
                    costStamina = args.GetInt(),
                    allStamina = args.GetInt(),
                };
                SetSingularityArmyInfo(study.x, study.y, study);
                break;
        }
    }

    static SingularityInfo Read(VarStore args)
    {
        var place = new SingularityInfo
        {
            x = args.GetInt(),
            y = args.GetInt(),
            nickName = args.GetWideStr(),
            subType = args.GetInt(),
            lv = args.GetInt(),
            policy = args.GetFloat(),
            skillCount = args.GetInt(),
        };
        // Limit a wrong count from the server: the list can't be longer than the message.
        for (var left = Math.Min(place.skillCount, args.GetCount()); left > 0; left--)
        {
            var skill = args.GetInt();
            place.skillIDList[skill] = args.GetInt();
        }
        place.curPeople = args.GetInt();
        place.maxPeople = args.GetInt();
        place.curStudyValue = args.GetFloat();
        place.maxStudyValue = args.GetFloat();
        place.totalStudyValuePerMin = args.GetFloat();
        place.remainSec = args.GetInt64();
        place.studyPercent = args.GetInt();
        place.finishTimeStamp = place.remainSec > 0 ? GameTime.GetServerTimestamp + place.remainSec : 0;
        return place;
    }

    // ---------- not in use

    public SingularityArmyInfo? GetSingularityArmyInfo(int x, int y) => singuArmyInfoDic.GetValueOrDefault(KeyOf(x, y));

    public static void SendQuerySingularityArmy(int x, int y) =>
        Ask(SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, x, y);
}
