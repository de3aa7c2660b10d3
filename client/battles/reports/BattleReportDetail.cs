namespace Ordovan.GameLogic.UI;

/// <summary>
/// The large part of a report, with everything that is needed to play the battle again. It is loaded on demand.
/// </summary>
/// <param name="mstrBrrColUid">The battle's id.</param>
/// <param name="mStrActionInfo">The events besides the fight itself, such as gains and lost soldiers.</param>
/// <param name="attack_json">The attacker's army.</param>
/// <param name="defend_json">The defender's army.</param>
/// <param name="result_info">The result of the fight for each team.</param>
public sealed partial record BattleReportDetail(
    string mstrBrrColUid,
    string mStrActionInfo,
    string attack_json,
    string defend_json,
    string result_info
)
{
    BattleReportUnit? unit;

    /// <summary>Creates the details of a battle, and keeps its report with them.</summary>
    public BattleReportDetail(
        BattleReportUnit battleUnitdata,
        string resultInfo,
        string actionInfo,
        string attackJson,
        string defendJson
    )
        : this(battleUnitdata.mstrBrrColUid, actionInfo, attackJson, defendJson, resultInfo) => unit = battleUnitdata;

    /// <summary>Creates the details from the server's answer.</summary>
    public static BattleReportDetail Create(string battle, BattleRecording recording) =>
        new(
            battle,
            mStrActionInfo: recording.Actions,
            attack_json: recording.Attacker,
            defend_json: recording.Defender,
            result_info: recording.Result
        );

    /// <summary>Creates the details from an answer of the server that also contains the report.</summary>
    public static BattleReportDetail Create(BattleRecording recording, BattleReportUnit report) =>
        new(
            report,
            resultInfo: recording.Result,
            actionInfo: recording.Actions,
            attackJson: recording.Attacker,
            defendJson: recording.Defender
        );

    /// <summary>
    /// The report that these details belong to, or null if it isn't known. Reports in the player's lists can be looked
    /// up, but one from a chat must be kept here.
    /// </summary>
    public BattleReportUnit? BattleUnitdata
    {
        get => API.DataService.Running<BattleReportDataService>()?.GetBattleReportUnitByUID(mstrBrrColUid) ?? unit;
        set => unit = value ?? unit;
    }
}
