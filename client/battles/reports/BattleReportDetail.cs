namespace Ordovan.GameLogic.UI;

/// <summary>The heavy part of a report: all that it takes to watch the battle again. It is fetched when somebody wants to.</summary>
/// <param name="mStrActionInfo">What happened besides the fight itself.</param>
public sealed record BattleReportDetail(string mstrBrrColUid, string mStrActionInfo, string attack_json, string defend_json, string result_info)
{
    BattleReportUnit? unit;

    public BattleReportDetail(BattleReportUnit? battleUnitdata, string resultInfo, string actionInfo, string attackJson, string defendJson)
        : this(battleUnitdata?.mstrBrrColUid ?? "", actionInfo, attackJson, defendJson, resultInfo) => unit = battleUnitdata;

    /// <summary>The report that this belongs to, as long as it is known. One of the player's lists may be kept, one out of a chat not.</summary>
    public BattleReportUnit? BattleUnitdata
    {
        get => API.DataService.Running<BattleReportDataService>()?.GetBattleReportUnitByUID(mstrBrrColUid) ?? unit;
        set => unit = value ?? unit;
    }

    bool Attacked => BattleUnitdata?.mBrrColSubType == ShowAttack.Attack;

    /// <summary>The player's own army, and the other one; both empty without a report.</summary>
    public string left_info => BattleUnitdata is null ? "" : Attacked ? attack_json : defend_json;
    public string right_info => BattleUnitdata is null ? "" : Attacked ? defend_json : attack_json;
}
