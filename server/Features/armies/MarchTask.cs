using Common;

namespace Server.Features;

/// <summary>The purpose and target of a march, and what the army takes with it.</summary>
/// <param name="Rounds">The number of training rounds.</param>
/// <param name="Load">The goods that the army carries, in the format of <see cref="Freight"/>.</param>
/// <param name="Speed">The common speed of armies that march together, or 0 for the army's own speed.</param>
/// <param name="HasWon">Whether the army returns from a victory.</param>
readonly record struct MarchTask(
    MarchType Purpose,
    (int X, int Y) Target,
    int Rounds = 0,
    string Load = "",
    float Speed = 0,
    bool HasWon = false
);
