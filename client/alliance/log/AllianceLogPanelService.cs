namespace Ordovan.GameLogic.Service;

/// <summary>The window with the alliance's log, sorted by day. Each tab shows one kind of event.</summary>
public sealed class AllianceLogPanelService : AllianceWindowService<AllianceLogPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive<AllianceLogList>(AllianceAnswers.SC_GUILD_RESPONSE_GUILD_LOG, OnResponseAllianceLogs);
        RequestOften(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_LOG));
    }

    void OnResponseAllianceLogs(AllianceLogList log) =>
        Shown?.OnResponseAllianceLogs([
            .. log.Entries.Select(static entry => new AllianceLog(entry.Time, entry.Type, entry.Content, entry.Tab)),
        ]);
}

/// <summary>An entry of an alliance's log.</summary>
/// <param name="timeTick">In seconds since 1970.</param>
/// <param name="content">The values for the placeholders of the text, separated by commas.</param>
public sealed record AllianceLog(long timeTick, AllianceLogEvent type, string content, AliLogEventType AliLogEventType);
