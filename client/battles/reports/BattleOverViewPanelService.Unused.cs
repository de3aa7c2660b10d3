/*
 * Builds a new FightTurnSceneData from the current origin at each access.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class BattleOverViewPanelService
{
    FightTurnSceneData mFightTurnSceneData => new(mReportFrom: origin);
}
