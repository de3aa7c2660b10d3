namespace Ordovan.GameLogic.UI;

/// <summary>
/// A fact about the player's alliance, or about the player, on the page of a contest. The table "AllianceActivityMain"
/// contains the numbers of the facts to show.
/// </summary>
enum ContestFact
{
    Level,

    /// <summary>The alliance's rank by level in the whole world.</summary>
    LevelRank,
    LevelRankInRegion,
    GoldMines,

    /// <summary>The number of famous cities that the alliance holds.</summary>
    Cities,

    /// <summary>The alliance's rank by the number of its cities in the whole world.</summary>
    CityRank,
    CityRankInRegion,
    ExploitRank,

    // The number of the alliance's cities that have at least this level, and the alliance's rank by this number.
    CitiesOfLevel20,
    RankByCitiesOfLevel20,
    CitiesOfLevel25,
    RankByCitiesOfLevel25,

    NationRank,

    /// <summary>Whether the alliance has the hegemony over all others.</summary>
    IsOverlord,
    Exploit,

    CitiesOfLevel30,
    RankByCitiesOfLevel30,

    TreasureScore,

    /// <summary>The exploit of the player, not of the alliance.</summary>
    PlayerExploit,
}
