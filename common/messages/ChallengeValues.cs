namespace Common;

/// <summary>An order that sends an army to a challenge.</summary>
public sealed record SendToChallenge : IMessageValues
{
    public required ChallengeType Challenge { get; init; }

    /// <summary>The army's id.</summary>
    public required string Army { get; init; }

    /// <summary>The id of the army's city. The server knows it anyway, and ignores this value.</summary>
    public required string City { get; init; }
}

/// <summary>The answer to the order to take a reward.</summary>
public sealed record ChallengeRewardTaken : IMessageValues
{
    /// <summary>Whether the player has got the reward.</summary>
    public required bool IsGranted { get; init; }

    public required int Stage { get; init; }

    /// <summary>The award id.</summary>
    public required int Award { get; init; }
}

/// <summary>The rewards for stages of the hero challenge.</summary>
public sealed record ChallengeRewards : IMessageValues
{
    public required List<ChallengeReward> Rewards { get; init; }
}

/// <summary>A reward for winning a stage of the hero challenge.</summary>
public sealed record ChallengeReward : IMessageValues
{
    /// <summary>The award id.</summary>
    public required int Award { get; init; }

    public required GernaerRewardStatus Status { get; init; }

    /// <summary>The stage that the player must win to get the reward.</summary>
    public required int Stage { get; init; }
}

/// <summary>Items that have accumulated for the player since the server last counted them.</summary>
public sealed record ItemsFound : IMessageValues
{
    [LengthOf(nameof(Items))]
    public long Count { get; private init; }

    [Uncounted]
    public required List<ItemAmount> Items { get; init; }
}

/// <summary>The id of an item, and how many of it there are.</summary>
public sealed record ItemAmount : IMessageValues
{
    /// <summary>The item's id.</summary>
    public required string Item { get; init; }

    public required int Amount { get; init; }
}

/// <summary>
/// Items for the player and experience for heroes that had accumulated by themselves, and were given now.
/// </summary>
public sealed record IdleRewards : IMessageValues
{
    public required List<ItemAmount> Items { get; init; }
    public required List<HeroExperience> Heroes { get; init; }
}

/// <summary>Experience that a hero has gained, and their level before and after.</summary>
public sealed record HeroExperience : IMessageValues
{
    /// <summary>The hero's id.</summary>
    public required string Hero { get; init; }

    public required int Experience { get; init; }
    public required int LevelBefore { get; init; }
    public required int LevelNow { get; init; }
}

/// <summary>An order that takes the reward for a stage.</summary>
public sealed record TakeStageReward : IMessageValues
{
    public required int Award { get; init; }
    public required int Stage { get; init; }
}

/// <summary>An army that marches to a challenge or returns from it.</summary>
public sealed record ChallengeMarch : IMessageValues
{
    public required ChallengeType Challenge { get; init; }

    /// <summary>The id of the army's city. Empty if the army no longer exists.</summary>
    public required string City { get; init; }
}
