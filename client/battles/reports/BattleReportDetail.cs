using System.Text.Json;

namespace Ordovan.GameLogic.UI;

/// <summary>The heavy part of a report: all that it takes to watch the battle again. It is fetched when somebody wants to.</summary>
/// <param name="mStrActionInfo">What happened besides the fight itself.</param>
public sealed record BattleReportDetail(string mstrBrrColUid, string mStrActionInfo, string attack_json, string defend_json, string result_info)
{
    BattleReportUnit? unit;

    public BattleReportDetail(BattleReportUnit? battleUnitdata, string resultInfo, string actionInfo, string attackJson, string defendJson)
        : this(battleUnitdata?.mstrBrrColUid ?? "", actionInfo, attackJson, defendJson, resultInfo) => unit = battleUnitdata;

    /// <summary>The report that this belongs to, as long as it is known.</summary>
    public BattleReportUnit? BattleUnitdata
    {
        get => unit ?? API.DataService.Running<BattleReportDataService>()?.GetBattleReportUnitByUID(mstrBrrColUid);
        set => unit = value ?? unit;
    }

    bool Attacked => BattleUnitdata?.mBrrColSubType == ShowAttack.Attack;

    /// <summary>The player's own army, and the other one; both empty without a report.</summary>
    public string left_info => BattleUnitdata is null ? "" : Attacked ? attack_json : defend_json;
    public string right_info => BattleUnitdata is null ? "" : Attacked ? defend_json : attack_json;

    /// <summary>Of each team of one side, in the order in which they came.</summary>
    public int[] SoldiersLeft(bool own)
    {
        const int attacker = 0, defender = 1;
        try
        {
            using var result = JsonDocument.Parse(result_info);
            var side = Attacked == own ? attacker : defender;
            return [.. result.RootElement.GetProperty("army")[side].GetProperty("team").EnumerateArray()
                .Select(static team => team.GetProperty("soldierCount").GetInt32())];
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or IndexOutOfRangeException)
        {
            LogHelper.LogWarning("BattleReportDetail: ", e.Message);
            return [];
        }
    }
}
