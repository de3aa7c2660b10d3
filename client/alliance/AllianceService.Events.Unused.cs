namespace Ordovan.GameLogic.Service;

// Not in use: sends the server's answers about alliances as global events. Nothing listens to these events, because
// windows receive the answers directly.
public sealed partial class AllianceService
{
    protected override void OnCreate() => Receive(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, SendAsEvent);

    /// <summary>
    /// The global event for each answer of the server about alliances. Nearly all events have the same name as their
    /// answer.
    /// </summary>
    static readonly Dictionary<int, EventDefine> eventsOfAnswers = FindEvents();

    static Dictionary<int, EventDefine> FindEvents()
    {
        AllianceAnswers[] withoutEvent =
        [
            AllianceAnswers.SC_GUILD_APPLY_RESULT,
            AllianceAnswers.SC_GUILD_CANCEL_APPLY,
            AllianceAnswers.SC_GUILD_LEAVE_GUILD,
        ];
        var events = new Dictionary<int, EventDefine>();
        foreach (var answer in Enum.GetValues<AllianceAnswers>().Except(withoutEvent))
            if (Enum.TryParse<EventDefine>(answer.ToString(), out var sameName))
                events[(int)answer] = sameName;
        events[(int)AllianceAnswers.SC_GUILD_QUERY_SHOW_POSITION_INFO] = EventDefine.SC_GUILD_POSITION;
        events[(int)AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO] = EventDefine.SC_GUILD_QUERY_GRID;
        return events;
    }

    /// <summary>
    /// Sends an answer about alliances as a global event with all values of the message.
    /// </summary>
    static void SendAsEvent(VarStore answer)
    {
        const int messageIdIndex = 2;
        if (eventsOfAnswers.TryGetValue(answer.GetInt(messageIdIndex), out var eventId))
            API.Event.Send(eventId, answer);
    }
}
