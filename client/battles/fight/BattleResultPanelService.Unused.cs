/*
 * Wraps the running fight scene's mReportFrom afresh at each read.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class BattleResultPanelService
{
    /// <summary>
    /// Null while no fight scene runs.
    /// </summary>
    static FightTurnSceneData? mFightTurnSceneData =>
        API.SceneService.Running<FightSceneService>() is { } scene ? new(mReportFrom: scene.mReportFrom) : null;
}
