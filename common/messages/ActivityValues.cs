namespace Common;

/// <summary>The activities that are running.</summary>
public sealed record ActivityList : IMessageValues
{
    /// <summary>Always 0.</summary>
    public int Unused { get; init; }

    public required List<ListedActivity> Activities { get; init; }
}

/// <summary>An activity in the list of those that are running.</summary>
public sealed record ListedActivity : IMessageValues
{
    public required int Id { get; init; }

    [Wide]
    public required string Name { get; init; }
    public required ActivityKind Type { get; init; }

    /// <summary>Whether the player hasn't looked at the activity in its current round yet.</summary>
    public required bool IsNew { get; init; }
}

/// <summary>The description of an activity.</summary>
public sealed record ActivityDescription : IMessageValues
{
    public required int Id { get; init; }
    public required ActivityKind Type { get; init; }

    /// <summary>Always 0.</summary>
    public int Unused1 { get; init; }

    /// <summary>Always 0.</summary>
    public int Unused2 { get; init; }

    /// <summary>Always true.</summary>
    public bool IsRunning { get; init; } = true;

    /// <summary>Always true.</summary>
    public bool CanJoin { get; init; } = true;

    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string Text { get; init; }

    /// <summary>The beginning of the current round, in seconds since 1970.</summary>
    public required long Start { get; init; }

    /// <summary>The end of the current round, in seconds since 1970.</summary>
    public required long End { get; init; }

    /// <summary>Always 0.</summary>
    public int Unused3 { get; init; }
}

/// <summary>The prizes of an activity, with the player's progress.</summary>
public sealed record ActivityPrizes : IMessageValues
{
    public required int Activity { get; init; }
    public required ActivityKind Type { get; init; }
    public required List<ActivityPrize> Prizes { get; init; }
}

/// <summary>A prize of an activity, with the player's progress.</summary>
public sealed record ActivityPrize : IMessageValues
{
    public required int Id { get; init; }

    [Wide]
    public required string Title { get; init; }

    /// <summary>The content of the prize, written by <see cref="WriteReward"/>.</summary>
    public required string Reward { get; init; }

    /// <summary>The count that the player must reach for the prize, written by <see cref="WriteGoal"/>.</summary>
    public required string Goal { get; init; }

    /// <summary>
    /// The count that the player has reached so far, at most that of the goal. Written by <see cref="WriteProgress"/>.
    /// </summary>
    public required string Progress { get; init; }

    public required GetAwardState State { get; init; }
    public required bool IsCollected { get; init; }

    /// <summary>Writes the content of a prize. The values are columns of the table "Reward".</summary>
    public static string WriteReward(string money, string resources, string items) => $"{money};{resources};{items}";

    public static (string Money, string Resources, string Items) ReadReward(string reward) =>
        reward.Split(';') is [var money, var resources, var items] ? (money, resources, items) : ("", "", "");

    public static string WriteGoal(int count) => $"0:{count}-0";

    public static string WriteProgress(int count) => $"0:{count}";

    /// <summary>Returns the count of a goal or a progress.</summary>
    public static int ReadCount(string text) => text.Split(':', '-') is [_, var count, ..] ? Numbers.Read(count) : 0;
}

/// <summary>The answer to an order to collect a prize.</summary>
public sealed record CollectedPrize : IMessageValues
{
    public required int Activity { get; init; }
    public required CollectedReward Prize { get; init; }

    /// <summary>Whether the player has collected the prize, by this order or before.</summary>
    public required bool IsCollected { get; init; }
}

/// <summary>The rewards for strong armies.</summary>
public sealed record ArmyRewards : IMessageValues
{
    /// <summary>The largest number of soldiers that all armies of the player together have ever had.</summary>
    public required int Soldiers { get; init; }

    public required List<ListedReward> Rewards { get; init; }
}

/// <summary>An order that collects a prize of an activity.</summary>
public sealed record CollectPrize : IMessageValues
{
    // The ids of the activity and the prize.
    public required int Activity { get; init; }
    public required int Prize { get; init; }
}
