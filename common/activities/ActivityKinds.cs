namespace Common;

/// <summary>Kinds of activities, by their numbers in messages and in the table "Activity".</summary>
public enum ActivityKind
{
    None = 0,

    /// <summary>The page with the gifts for logging in on each day.</summary>
    DailyGifts = 1,

    // Activities that count something players do, and give prizes for it.

    /// <summary>The activity counts the silver that the player has bought for money.</summary>
    SilverBought = 2,

    /// <summary>The activity counts the same as SilverBought, but the table lets it start again each day.</summary>
    SilverBoughtToday = 3,
    SilverSpent = 4,
    FightsWon = 5,
    MinutesOnline = 6,

    /// <summary>The activity counts the vitality from daily tasks.</summary>
    Vitality = 7,

    /// <summary>
    /// The activity counts vitality, too, but the table gives it longer rounds and higher goals.
    /// </summary>
    MuchVitality = 8,

    // Activities with a page of their own.

    /// <summary>The page with the daily tasks and the boxes for their vitality.</summary>
    DailyTasks = 9,

    /// <summary>The page for small treasures near the player's city.</summary>
    SmallTreasures = 10,

    /// <summary>The page on which players collect a rebate for past purchases.</summary>
    Rebate = 11,
    WeeklyShop = 12,

    /// <summary>The page on which players change their name.</summary>
    Rename = 13,

    /// <summary>The page that says when treasures give double rewards.</summary>
    DoubleRewards = 14,

    /// <summary>The page for great treasures, which several players share.</summary>
    GreatTreasures = 15,

    /// <summary>The page that lists what armies can still do in the wild today.</summary>
    ArmyWork = 16,

    /// <summary>The page about the ruins, which players fight for.</summary>
    Ruins = 17,

    /// <summary>The page about singularities, which are special places on the map.</summary>
    Singularities = 18,
    Arena = 19,
}
