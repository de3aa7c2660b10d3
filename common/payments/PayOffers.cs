namespace Common;

/// <summary>Packs that are sold so many times: each a column of the shop's file, <c>Pack="Week" LimitNum="3"</c>.</summary>
public enum PackKind { None, Growth, Week, Month }

/// <summary>What the window of gifts sells, by the names of the shop's file.</summary>
public static class PayOffers
{
    /// <summary>Bought once, it pays out with each level of the lord, or day by day. Nobody has both plans.</summary>
    public const string Fund = "GrowingCard", SmallPlan = "Invest68Card", GreatPlan = "Invest158Card";
    /// <summary>One hero rises at once.</summary>
    public const string Rise = "40up98";

    /// <summary>How far he rises, unless the era ends before, and the castle that it takes.</summary>
    public const int RiseTo = 40, RiseCastle = 10;

    /// <summary>Each growth pack opens as soon as one of the player's heroes has this level.</summary>
    public static int LevelOfPack(int place) => 20 + 10 * place;
}

/// <summary>What pays out step by step. The steps are the rows of this type in the table of login rewards.</summary>
public enum WelfareType { Invest1 = 3, Invest2 = 4, Foundation = 5, FirstCharge = 6 }
