namespace Ordovan.GameLogic.Service;

/// <summary>
/// The special event that is taking place, and the war of the player's alliance. Sent to all listeners once a second.
/// </summary>
/// <param name="SecondsLeft">The time until the event enters its next phase. Without meaning during a treasure
/// hunt.</param>
/// <param name="MyTile">The tile of the contested city or, if the player's alliance has declared the war, of its
/// leader's home, as x * 65536 + y. 0 if there is none.</param>
public sealed record SpecialEventStatus(
    RuinsBattleDataService.BATTLE_MODEL_STATUS Event,
    long SecondsLeft,
    RuinsBattleDataService.CityWar War,
    string MyName,
    int MyTile,
    int MyPoints,
    string EnemyName,
    int EnemyTile,
    int EnemyPoints
);
