namespace Common;

/// <summary>The alliance's log.</summary>
public sealed record AllianceLogList : IMessageValues
{
    public required List<AllianceLogEntry> Entries { get; init; }
}

/// <summary>An event in the alliance's log.</summary>
public sealed record AllianceLogEntry : IMessageValues
{
    /// <summary>The time of the event, in seconds since 1970.</summary>
    public required long Time { get; init; }

    public required AllianceLogEvent Type { get; init; }

    /// <summary>The names and numbers that belong into the text, separated by commas.</summary>
    [Wide]
    public required string Content { get; init; }

    /// <summary>The tab of the log's window in which the event is listed.</summary>
    public required AliLogEventType Tab { get; init; }
}

/// <summary>The tabs of an alliance's log.</summary>
public enum AliLogEventType
{
    None,

    /// <summary>Events that have no tab of their own, such as a new level.</summary>
    AlliaEvent,

    /// <summary>Events about the members, their offices and their groups.</summary>
    Member,
    War,

    /// <summary>Changes in the relations to other alliances.</summary>
    Relation,
}
