namespace Ordovan.GameLogic.UI;

/// <summary>The pages of the welfare window.</summary>
public enum WelfarePage
{
    None = -1,

    /// <summary>The bonus for the first purchase.</summary>
    FirstPurchase = 0,

    /// <summary>The growth packs, which open as the player's heroes gain levels.</summary>
    GrowthPacks = 1,

    /// <summary>The growth fund, which pays out as the player gains levels.</summary>
    GrowthFund = 2,

    /// <summary>The savings plans, which pay out day by day.</summary>
    SavingsPlans = 3,

    /// <summary>The hero tasks, which are rewarded with hero packs.</summary>
    HeroTasks = 4,

    /// <summary>The packs that can be bought again each week.</summary>
    WeeklyPacks = 5,

    /// <summary>The packs that can be bought again each month.</summary>
    MonthlyPacks = 6,

    /// <summary>The page where the player exchanges items.</summary>
    Exchange = 7,

    /// <summary>The form for gift codes.</summary>
    GiftCode = 8,

    /// <summary>The offer that immediately raises one hero to a certain level.</summary>
    FastUpgrade = 9,

    /// <summary>The offer of standing orders, which armies repeat by themselves.</summary>
    StandingOrders = 10,
}
