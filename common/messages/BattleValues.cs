namespace Common;

/// <summary>The list that a battle report comes from. The server needs it to find the battle.</summary>
public enum ReportSource
{
    /// <summary>The player's own battles.</summary>
    Personal = 0,

    /// <summary>The battles of the other members of the player's alliance, without their challenges.</summary>
    Alliance = 1,

    /// <summary>The reports that the player has marked to be kept.</summary>
    Kept = 2,

    /// <summary>Reports that were shared in the chat.</summary>
    Chat = 3,
}

/// <summary>An order that asks for a list of reports.</summary>
public sealed record AskReports : IMessageValues
{
    /// <summary>The list to read: <see cref="ReportSource.Alliance"/> or <see cref="ReportSource.Kept"/>.</summary>
    public required ReportSource Source { get; init; }

    public required AttackType Filter { get; init; }

    /// <summary>The number of reports to skip.</summary>
    public required int First { get; init; }

    /// <summary>The largest number of reports to list.</summary>
    public required int Count { get; init; }
}

/// <summary>An order that asks for a whole battle.</summary>
public sealed record AskBattle : IMessageValues
{
    public required ReportSource Source { get; init; }

    /// <summary>The battle's id.</summary>
    public required string Battle { get; init; }
    public bool IsShared => Source == ReportSource.Chat;

    /// <summary>The id of the player to whom the shared report belongs. An ally can have shared it.</summary>
    [OnlyIf(nameof(IsShared))]
    public string Owner { get; init; } = "";
}

/// <summary>An order that marks a report to be kept, or removes this mark.</summary>
public sealed record KeepReport : IMessageValues
{
    /// <summary>The battle's id.</summary>
    public required string Battle { get; init; }

    public required ReportSource Source { get; init; }
}

/// <summary>An order that asks for the earlier fights of the march that a report is about.</summary>
public sealed record AskEarlierFights : IMessageValues
{
    public required ReportSource Source { get; init; }

    /// <summary>The battle's id.</summary>
    public required string Battle { get; init; }
}

/// <summary>Reports of battles, the newest first.</summary>
public sealed record ReportList : IMessageValues
{
    /// <summary>The source and the filter that the client asked for.</summary>
    public required ReportSource Source { get; init; }

    public required AttackType Filter { get; init; }
    public bool IsOfAlliance => Source == ReportSource.Alliance;
    public bool IsOfPlayer => !IsOfAlliance;

    [OnlyIf(nameof(IsOfAlliance))]
    public List<AllianceReport> AllianceReports { get; init; } = [];

    [OnlyIf(nameof(IsOfPlayer))]
    public List<ReportSummary> Reports { get; init; } = [];
}

/// <summary>The report of a member of the player's alliance.</summary>
public sealed record AllianceReport : IMessageValues
{
    public required ReportSummary Report { get; init; }

    /// <summary>The member's name.</summary>
    [Wide]
    public required string Member { get; init; }
}

/// <summary>A battle in the list of reports.</summary>
public sealed record ReportSummary : IMessageValues
{
    /// <summary>The time of the battle, in seconds since 1970.</summary>
    public required long Time { get; init; }

    /// <summary>The battle's id.</summary>
    public required string Battle { get; init; }

    /// <summary>Whether the player attacked or defended.</summary>
    public required ShowAttack Side { get; init; }

    public required int X { get; init; }
    public required int Y { get; init; }
    public required FightResultType Result { get; init; }
    public required bool IsRead { get; init; }

    /// <summary>Whether the player has marked the report to be kept.</summary>
    public required bool IsKept { get; init; }

    /// <summary>The effect of the battle on the place that it was about.</summary>
    public required AttackResult AttackResult { get; init; }

    /// <summary>The number of fights that the report covers: the last fight of a march, and the earlier ones.</summary>
    public required int Fights { get; init; }

    /// <summary>
    /// A number that is the same for fights that belong together, such as those of one try of a challenge.
    /// </summary>
    public required int Series { get; init; }

    /// <summary>The other values of the battle, separated by "|".</summary>
    [Wide]
    public required string Text { get; init; }
}

/// <summary>The data from which a client can show a battle again.</summary>
public sealed record BattleRecording : IMessageValues
{
    /// <summary>The texts of the report besides the fight itself, such as what the winner has gained.</summary>
    [Wide]
    public required string Actions { get; init; }

    // The armies of both sides and the result of the fight, as JSON texts.
    public required string Attacker { get; init; }
    public required string Defender { get; init; }
    public required string Result { get; init; }
}

/// <summary>A whole battle, for the player to watch.</summary>
public sealed record BattleDetail : IMessageValues
{
    public required BattleRecording Recording { get; init; }

    /// <summary>The battle's id.</summary>
    public required string Battle { get; init; }
}

/// <summary>A battle that another player has shared in the chat.</summary>
public sealed record SharedBattle : IMessageValues
{
    public required ReportSummary Report { get; init; }
    public required BattleRecording Recording { get; init; }
}

/// <summary>The earlier fights of the march that a report is about.</summary>
public sealed record EarlierFights : IMessageValues
{
    [LengthOf(nameof(Reports))]
    public int Count { get; private init; }

    /// <summary>The id of the march's last battle.</summary>
    public required string LastBattle { get; init; }

    [Uncounted]
    public required List<ReportSummary> Reports { get; init; }
}

/// <summary>A fight that has just taken place, for the player to watch.</summary>
public sealed record FightToWatch : IMessageValues
{
    /// <summary>The battle's id.</summary>
    public required string Battle { get; init; }

    /// <summary>The kind of fight: <see cref="BattleType.BT_UNLOCK"/> or <see cref="BattleType.BT_YANWU"/>.</summary>
    public required BattleType Kind { get; init; }

    public INNER_FIGHT_VIEW View { get; init; } = INNER_FIGHT_VIEW.INNER_FIGHT_INSIGHT;

    /// <summary>
    /// In a challenge a <see cref="ChallengeFight"/>, otherwise the id of the game's army that the player fights.
    /// </summary>
    [Wide]
    public required string Opponent { get; init; }
}

/// <summary>Whether the client can show a battle. The server doesn't use it.</summary>
public sealed record WatchedFight : IMessageValues
{
    /// <summary>The battle's id.</summary>
    public required string Battle { get; init; }

    /// <summary>1 if the client shows battles of this kind, or 2 if it always skips them.</summary>
    public required int Choice { get; init; }
}

/// <summary>A battle that a client should compute.</summary>
public sealed record BattleToCompute : IMessageValues
{
    /// <summary>The attacking army, in the format that the battle library reads.</summary>
    public required string Attacker { get; init; }

    /// <summary>The defending army, in the format that the battle library reads.</summary>
    public required string Defender { get; init; }

    public required int Terrain { get; init; }

    /// <summary>The seed for the random numbers, whose bits are an unsigned number.</summary>
    public required int Seed { get; init; }

    /// <summary>The duration of a step of the battle, in milliseconds.</summary>
    public required int StepTime { get; init; }
}
