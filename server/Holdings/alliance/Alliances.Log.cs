using Common;
using Server.World;

namespace Server.Holdings;

// The log of an alliance.
public static partial class Alliances
{
    const int MaxLogEntries = 200;

    /// <summary>Adds an event to the alliance's log.</summary>
    /// <param name="values">The names and numbers for the text of the event, see
    /// <see cref="AllianceLogEvent"/>.</param>
    public static void AddToLog(
        Alliance alliance,
        long now,
        AllianceLogEvent what,
        params IEnumerable<string> values
    ) => AddToLog(alliance, now, what, AllianceLogEvents.TabOf(what), values);

    /// <summary>Adds an event to a certain tab of the alliance's log, which needn't be the usual one.</summary>
    /// <inheritdoc cref="AddToLog(Alliance, long, AllianceLogEvent, IEnumerable{string})"/>
    public static void AddToLog(
        Alliance alliance,
        long now,
        AllianceLogEvent what,
        AliLogEventType tab,
        params IEnumerable<string> values
    )
    {
        var log = alliance.Log;
        // If the log is full, first remove entries that repeat others, so that members can't erase its history by doing
        // the same thing again and again.
        if (log.Count >= MaxLogEntries)
        {
            var repeated = log.FindRepeated(static entry => (entry.Type, entry.Content));
            log.Remove(repeated ?? FirstOfMostFrequentType(log));
        }
        log.Add(
            new()
            {
                Time = now,
                Type = what,
                Content = string.Join(',', values),
                Category = tab,
            }
        );
    }

    static AllianceLogLine FirstOfMostFrequentType(IEnumerable<AllianceLogLine> log) =>
        log.GroupBy(static entry => entry.Type).MaxBy(static entries => entries.Count())!.First();
}
