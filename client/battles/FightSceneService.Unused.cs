/*
 * Each value is read from playback on access, so it follows a replay and is null, default or empty
 * until Prepare first sets playback.
 */
namespace Ordovan.GameLogic.Service;

// Other names for the values of the battle that is played.
public sealed partial class FightSceneService
{
    BattleReportUnit? mSelectUnitdata => playback?.Report;
    DGuideBattleDialogInfo? mDialogInfo => playback?.Dialog;
    internal ReportFrom mReportFrom => playback?.From ?? default;
    /// <summary>
    /// Also default when Show found no city camera; Return then uses the configured castle
    /// position.
    /// </summary>
    Vector3 mMainCityCameraPos => playback?.CameraTarget ?? default;
    string CityUID => playback?.CityUID ?? "";
    string mStrActionInfo => playback?.Detail.mStrActionInfo ?? "";
    string mAttacker_Json => playback?.Detail.attack_json ?? "";
    string mDefender_Json => playback?.Detail.defend_json ?? "";
    string mResultInfo => playback?.Detail.result_info ?? "";
}
