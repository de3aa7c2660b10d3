/*
 * Forwards two older method names to RequestGifts and OnGifts.
 */
namespace Ordovan.GameLogic.UI;

// Older names.
public sealed partial class LoginActivityPart
{
    public static void QueryRewardList() => RequestGifts();

    void OnServerCustomLoginReward(DailyGifts month) => OnGifts(month);
}
