namespace Common;

/// <summary>The things that the server can mark as new, until the player has looked at them.</summary>
public enum RedNoteType
{
    RNT_NONE = -1,

    /// <summary>The level of a hero has just unlocked a growth pack.</summary>
    RNT_SUPER_WELFARE = 0,

    /// <summary>The page with the bonus for the first purchase is new. The server never sets this mark.</summary>
    RNT_FIRST_PAY = 1,

    /// <summary>The page with the savings plans is new. The server never sets this mark.</summary>
    RNT_INVEST_WELFARE = 2,

    /// <summary>The page of the growth fund is new. The server never sets this mark.</summary>
    RNT_GROWING_FUND = 3,

    /// <summary>A new week has begun, so a player who has bought weekly packs can buy them again.</summary>
    RNT_WEEK_WELFARE = 4,

    /// <summary>A new month has begun, so a player who has bought monthly packs can buy them again.</summary>
    RNT_MONTH_WELFARE = 5,

    /// <summary>
    /// A new day has begun, and the player has enough points from breaking walls for an offer of the conquerors'
    /// shop.
    /// </summary>
    RNT_CONQUER_SHOP = 6,

    /// <summary>The page where the player exchanges items is new. The server never sets this mark.</summary>
    RNT_EXCHANEG_SHOP = 7,

    /// <summary>A new era has begun in which the player can get a new look, or upgrade one of theirs.</summary>
    RNT_STYLE = 8,

    /// <summary>The player has left the ruins, and can collect the prize for their exploit there.</summary>
    RNT_RUNIS = 9,
    RNT_MAX = 10,
}
