namespace Ordovan.GameLogic.UI;

/// <summary>
/// The large part of a report, with everything that is needed to play the battle again. It is loaded on demand.
/// </summary>
/// <param name="mStrActionInfo">Everything that happened besides the fight itself.</param>
public sealed record BattleReportDetail(
    string mstrBrrColUid,
    string mStrActionInfo,
    string attack_json,
    string defend_json,
    string result_info
)
{
    BattleReportUnit? unit;

    public BattleReportDetail(
        BattleReportUnit? battleUnitdata,
        string resultInfo,
        string actionInfo,
        string attackJson,
        string defendJson
    )
        : this(battleUnitdata?.mstrBrrColUid ?? "", actionInfo, attackJson, defendJson, resultInfo) =>
        unit = battleUnitdata;

    /// <summary>
    /// The report that these details belong to, or null if it isn't known. Reports in the player's lists can be looked
    /// up, but one from a chat must be kept here.
    /// </summary>
    public BattleReportUnit? BattleUnitdata
    {
        get => API.DataService.Running<BattleReportDataService>()?.GetBattleReportUnitByUID(mstrBrrColUid) ?? unit;
        set => unit = value ?? unit;
    }

    bool Attacked => BattleUnitdata?.mBrrColSubType == ShowAttack.Attack;

    /// <summary>The player's own army. The enemy's follows below. Both are empty without a report.</summary>
    public string left_info =>
        BattleUnitdata is null ? ""
        : Attacked ? attack_json
        : defend_json;
    public string right_info =>
        BattleUnitdata is null ? ""
        : Attacked ? defend_json
        : attack_json;
}
