namespace Server.Holdings;

/// <summary>A battle that was fought, with everything that reports say about it.</summary>
/// <param name="Seed">The seed with which clients can compute the battle again.</param>
public sealed record FoughtBattle(
    string Uid,
    uint Seed,
    BattlePrize Prize,
    BattleSide Attacker,
    BattleSide Defender,
    BattleOutcome Outcome
);
