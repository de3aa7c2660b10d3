/*
 * Requests the log of the building at the given position and turns the server's answer into lines
 * for the panel. FollowBuilding and RequestOften both get RequestLog, after the handler for the
 * answer is registered.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The window with the log of an alliance's building. Argument: its position on the map.</summary>
public sealed class AllianceBuildLogPanelService : AllianceWindowService<AllianceBuildLogPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        var (nDataX, nDataY) = varStore?.Get<IntVector2>() ?? default;
        Receive<FortLogList>(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_LOG_REC, log =>
        {
            var lines = new List<(long, string)>();
            // Entries for which FormatEntry returns null are left out, so three entries can give
            // two lines.
            foreach (var entry in log.Entries)
                if (FortLog.FormatEntry(entry) is { } line)
                    lines.Add((entry.Time, line));
            Shown?.ShowLogList(lines);
        });
        FollowBuilding(nDataX, nDataY, RequestLog);
        RequestOften(RequestLog);

        void RequestLog() =>
            Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_LOG_REC, new MapPoint { X = nDataX, Y = nDataY });
    }
}
