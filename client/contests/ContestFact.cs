namespace Ordovan.GameLogic.UI;

/// <summary>
/// What a contest's page shows about the player's alliance. The table "AllianceActivityMain" lists the numbers.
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

    // Cities of at least this level, and the alliance's rank by their number.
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
