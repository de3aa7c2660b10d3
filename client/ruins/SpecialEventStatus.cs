namespace Ordovan.GameLogic.Service;

/// <summary>
/// The special event that is taking place, and the war of the player's alliance. Sent to all listeners once a second.
/// </summary>
/// <param name="SecondsLeft">The time until the event enters its next phase.</param>
/// <param name="MyTile">The tile that the war is about on the side of the player's alliance, as x * 65536 + y.</param>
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
