namespace Ordovan.GameLogic.UI;

/// <summary>
/// A fact about the player's alliance, or about the player, on the page of a contest. The table "AllianceActivityMain"
/// contains the numbers of the facts to show. Some facts are in no contest yet, such as the cities of a certain level.
/// </summary>
enum ContestFact
{
    /// <summary>The level of the player's alliance.</summary>
    Level,

    /// <summary>The alliance's rank by level in the whole world.</summary>
    LevelRank,

    /// <summary>The alliance's best rank by level within one region.</summary>
    LevelRankInRegion,

    /// <summary>The number of fields that the alliance holds, such as gold mines.</summary>
    SpecialFields,

    /// <summary>The number of famous cities that the alliance holds.</summary>
    Cities,

    /// <summary>The alliance's rank by the number of its cities in the whole world.</summary>
    CityRank,

    /// <summary>The alliance's best rank by the number of its cities within one region.</summary>
    CityRankInRegion,

    /// <summary>The alliance's rank by the exploit of its members.</summary>
    ExploitRank,

    // The number of the alliance's cities that have at least this level, and the alliance's rank by this number.
    CitiesOfLevel20,
    RankByCitiesOfLevel20,
    CitiesOfLevel25,
    RankByCitiesOfLevel25,

    /// <summary>The alliance's rank as a nation, from duchy to overlordship.</summary>
    NationRank,

    /// <summary>Whether the alliance has the hegemony over all others.</summary>
    IsOverlord,

    /// <summary>The exploit of all members of the alliance.</summary>
    Exploit,

    CitiesOfLevel30,
    RankByCitiesOfLevel30,

    /// <summary>The points that the members have earned for the alliance with treasures.</summary>
    TreasureScore,

    /// <summary>The exploit of the player, not of the alliance.</summary>
    PlayerExploit,
}
