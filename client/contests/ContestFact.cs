namespace Ordovan.GameLogic.UI;

/// <summary>
/// A fact about the player's alliance, or about the player, on the page of a contest. The table "AllianceActivityMain"
/// contains the numbers of the facts to show.
/// </summary>
enum ContestFact
{
    /// <summary>The level of the player's alliance.</summary>
    Level = 0,

    /// <summary>The alliance's rank by level in the whole world.</summary>
    LevelRank = 1,

    /// <summary>The alliance's best rank by level within one region.</summary>
    LevelRankInRegion = 2,

    /// <summary>The number of famous cities that the alliance holds.</summary>
    Cities = 4,

    /// <summary>The alliance's rank by the number of its cities in the whole world.</summary>
    CityRank = 5,

    /// <summary>The alliance's best rank by the number of its cities within one region.</summary>
    CityRankInRegion = 6,

    /// <summary>The alliance's rank by the exploit of its members.</summary>
    ExploitRank = 7,

    /// <summary>The alliance's rank as a nation, from duchy to overlordship.</summary>
    NationRank = 12,

    /// <summary>Whether the alliance has the hegemony over all others.</summary>
    IsOverlord = 13,

    /// <summary>The exploit of all members of the alliance.</summary>
    Exploit = 14,

    /// <summary>The exploit of the player, not of the alliance.</summary>
    PlayerExploit = 18,

    // ---------- not in use

    /// <summary>The number of fields that the alliance holds, such as gold mines.</summary>
    SpecialFields = 3,

    // The number of the alliance's cities that have at least this level, and the alliance's rank by this number.
    CitiesOfLevel20 = 8,
    RankByCitiesOfLevel20 = 9,
    CitiesOfLevel25 = 10,
    RankByCitiesOfLevel25 = 11,
    CitiesOfLevel30 = 15,
    RankByCitiesOfLevel30 = 16,

    /// <summary>The points that the members have earned for the alliance with treasures.</summary>
    TreasureScore = 17,
}
