/*
 * Looks up the running ChallengeDataService on each access, and forwards requests for idle
 * rewards.
 */
namespace Ordovan.GameLogic.Service;

public sealed partial class NewGeneralChallengePanelService
{
    static ChallengeDataService? challengeDataService => API.DataService.Running<ChallengeDataService>();

    static void SendGuajiReward() => GuaFightDataSvr.RequestItems();
}
