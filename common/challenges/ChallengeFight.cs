namespace Common;

/// <summary>A fight in a challenge, as reports of battles and the answers about it describe it.</summary>
/// <param name="Guard">The id of the game's army that the player fights.</param>
/// <param name="Stage">The stage of the challenge, 0 if it has none.</param>
public sealed record ChallengeFight(int Guard, ChallengeType Kind, int Stage)
{
    /// <summary>Reads the text that <see cref="Write"/> returns, or returns null if it is another one.</summary>
    public static ChallengeFight? Read(string text) =>
        text.Split(',') is [var guard, var kind, var stage]
            ? new(Numbers.Read(guard), (ChallengeType)Numbers.Read(kind), Numbers.Read(stage))
            : null;

    public string Write() => $"{Guard},{Kind:D},{Stage}";
}
