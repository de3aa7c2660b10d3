namespace Ordovan.GameLogic.Service;

// The values of both sides under other names.
public sealed partial class AllianceBattlePanelService
{
    List<AliBattleData> mAttackBattleDatas => attacks.Battles;
    List<AliBattleData> mDefenseBattleDatas => defences.Battles;
    float lastRefreshAttackTime => attacks.RefreshedAt;
    float lastRefreshTargetTime => defences.RefreshedAt;
}
