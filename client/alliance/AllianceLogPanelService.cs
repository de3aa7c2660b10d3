namespace Ordovan.GameLogic.Service;

/// <summary>The window with the alliance's log, by kind of event and by day.</summary>
public sealed class AllianceLogPanelService : AllianceWindowService<AllianceLogPanel>
{
    const int First = 3;

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.SC_GUILD_RESPONSE_GUILD_LOG, OnResponseAllianceLogs);
        RequestOften(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_LOG));
    }

    void OnResponseAllianceLogs(ObjectEvent e)
    {
        const int values = 4;
        if (e.data is not { } args)
            return;
        var logs = new List<AllianceLog>();
        for (var at = First + 1; at + values <= args.GetCount(); at += values)
            logs.Add(
                new(
                    args.GetInt64(at),
                    args.GetInt(at + 1),
                    args.GetWideStr(at + 2),
                    (AliLogEventType)args.GetInt(at + 3)
                )
            );
        Shown?.OnResponseAllianceLogs(logs);
    }
}

/// <param name="content">The values for the placeholders of the text, separated by commas.</param>
public sealed record AllianceLog(long timeTick, int type, string content, AliLogEventType AliLogEventType);
