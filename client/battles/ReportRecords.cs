namespace Ordovan.GameLogic.Net;

/// <summary>One battle in a list of reports.</summary>
public class BaseReportData : IRecordRow
{
    BattleReportUnit? _ReportUnitData;

    /// <summary>The server time of the battle.</summary>
    public long battleTime { get; set; }

    /// <summary>The id of the battle.</summary>
    public string uID { get; set; } = "";

    /// <summary>Whether the player attacked or defended.</summary>
    public ShowAttack subType { get; set; }
    public short posX { get; set; }
    public short posY { get; set; }
    public FightResultType resultType { get; set; }

    /// <summary>1 if the player has read the report, otherwise 0.</summary>
    public short isRead { get; set; }

    /// <summary>1 if the player has kept the report, otherwise 0.</summary>
    public short isCollect { get; set; }

    /// <summary>The effect of the battle on the place that it was about, such as a new holder.</summary>
    public AttackResult attackResult { get; set; }

    /// <summary>The number of other battles that the list groups under this one.</summary>
    public short subItemNums { get; set; }

    /// <summary>A number that the fights of one attempt at a challenge have in common.</summary>
    public short flowId { get; set; }

    /// <summary>
    /// Both sides and the place of the battle as text, for <see cref="BattleReportUnit.SetItemInfo"/>.
    /// </summary>
    public string unitStr { get; set; } = "";

    /// <summary>Whether the battle is grouped under another one.</summary>
    public virtual bool isSubItem => false;

    public void SetData(VarStore vStore, int row)
    {
        battleTime = vStore.GetInt64();
        uID = vStore.GetString();
        subType = (ShowAttack)vStore.GetShort();
        posX = vStore.GetShort();
        posY = vStore.GetShort();
        resultType = (FightResultType)vStore.GetShort();
        isRead = vStore.GetShort();
        isCollect = vStore.GetShort();
        attackResult = (AttackResult)vStore.GetShort();
        subItemNums = (short)(vStore.GetShort() - 1);
        flowId = vStore.GetShort();
        unitStr = vStore.GetWideStr();
    }

    /// <summary>
    /// The data that the list of reports shows. It is always the same object, which gets the current values of the row.
    /// </summary>
    public BattleReportUnit ReportUnitData
    {
        get
        {
            var unit = _ReportUnitData ??= new() { mBrrColSubType = subType };
            unit.mBrrColDate = battleTime;
            unit.mstrBrrColUid = uID;
            unit.mBrrColPosX = posX;
            unit.mBrrColPosY = posY;
            unit.mBrrColResult = resultType;
            unit.mBrrColIsRead = isRead;
            unit.mBrrColIsCollect = isCollect;
            unit.mOccupyState = attackResult;
            unit.mSubItemNums = subItemNums;
            unit.mFlowId = flowId;
            unit.SetItemInfo(unitStr, translatePlayerName: false);
            unit.mIsFatherItem = !isSubItem;
            unit.subItemIndex = subItemNums < 2 ? -1 : subItemNums;
            return unit;
        }
        set => _ReportUnitData = value;
    }
}

/// <summary>Not in use: a battle that is grouped under another one.</summary>
public sealed class SubReportData : BaseReportData
{
    public override bool isSubItem => true;
}

/// <summary>A list of battle reports.</summary>
public abstract partial class ReportRecBase<T>(string recordName) : Record<T>(recordName)
    where T : BaseReportData, new()
{
    /// <summary>Returns the report of a battle, or null if this list doesn't have it.</summary>
    public T? GetRecordDataByBattleUID(string uid) => m_data.Find(report => report.uID == uid);

    /// <summary>
    /// Returns the data that the list of reports shows for a battle, or null if this list doesn't have it.
    /// </summary>
    public BattleReportUnit? GetUnitDataByBattleUID(string uid) => GetRecordDataByBattleUID(uid)?.ReportUnitData;

    /// <summary>Returns the reports of all fights of one attempt at a challenge.</summary>
    public List<T> GetRecordDataByFlowId(int flowId) => m_data.FindAll(report => report.flowId == flowId);

    /// <summary>Returns the data that the list of reports shows for all fights of one attempt at a challenge.</summary>
    public List<BattleReportUnit> GetUnitDataByFlowId(int flowId) =>
        [.. GetRecordDataByFlowId(flowId).Select(report => report.ReportUnitData)];
}

/// <summary>The player's battle reports.</summary>
public sealed class ReportPersonallyRec() : ReportRecBase<BaseReportData>(RecordNameDefine.REPORT_PERSONALL);

/// <summary>Not in use. The reports that the player has kept.</summary>
public sealed class ReportCollectRec() : ReportRecBase<BaseReportData>(RecordNameDefine.REPORT_FAVORITES);

/// <summary>Not in use. The battles that are grouped under another one.</summary>
public sealed class ReportOverlayRec() : ReportRecBase<SubReportData>(RecordNameDefine.REPORT_OVERLAY);
