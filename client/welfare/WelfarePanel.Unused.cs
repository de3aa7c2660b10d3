/*
 * Gives the pages of the welfare window a second set of names, each taking its value from a
 * WelfarePage member, so a cast between the two enums keeps the page: Invest and SavingsPlans are
 * both 3.
 */
namespace Ordovan.GameLogic.UI;

// Older names of the pages.
public sealed partial class WelfarePanel
{
    public enum SubPanel
    {
        None = WelfarePage.None,
        FirstCharge = WelfarePage.FirstPurchase,
        GrouthReward = WelfarePage.GrowthPacks,
        GrouthFoundation = WelfarePage.GrowthFund,
        Invest = WelfarePage.SavingsPlans,
        HeroWelfare = WelfarePage.HeroTasks,
        WeekReward = WelfarePage.WeeklyPacks,
        MonthReward = WelfarePage.MonthlyPacks,
        ExchangeItem = WelfarePage.Exchange,
        CDKExchange = WelfarePage.GiftCode,
        FastUpgrade = WelfarePage.FastUpgrade,
        AutoAssist = WelfarePage.StandingOrders,
    }
}
