using System.Text;

namespace Ordovan.GameLogic.Net;

/// <summary>
/// The connection to the gateway, which says which game server to use. The client then connects to that.
/// </summary>
public sealed class NetGatewayConnect
{
    const int LongestLine = 64 << 10;

    CancellationTokenSource requestCancellation = new();

    /// <summary>
    /// Starts a login. Returns false if the address isn't in the server list. The result follows later, as a login or a
    /// message box.
    /// </summary>
    public bool ConnectToGateway(string strServerIP, int iPort, string strUserName, string strPassword)
    {
        LogHelper.Hide(strPassword);
        LogHelper.Log("ConnectTo :: ", strServerIP, " ", iPort, " ", strUserName);
        if (ServerStateManager.GetInstance().GetServerByIP(strServerIP) is not { } listed)
            return false;
        var server = NetServerInfo.SetCurServer(ServerType.GameServer);
        server.strServerIP = strServerIP;
        server.iPort = iPort;
        server.strUserName = strUserName;
        server.strPassword = strPassword;
        GameNetData.ValidateString = "";
        Config.serverName = listed.Name;

        Cancel();
        _ = Underway.Add(Ask(server, requestCancellation.Token));
        return true;
    }

    /// <summary>Cancels the request. If its answer still arrives, it is ignored.</summary>
    public void Cancel()
    {
        requestCancellation.Cancel();
        requestCancellation = new();
    }

    async AsyncTask Ask(NetServerInfo server, CancellationToken stop)
    {
        var question = Encoding.ASCII.GetBytes($"svrlist {Config.LocalNumberVersion}\r\n");
        var line = await Question.Ask(server.strServerIP, server.iPort, question, LineLength, LongestLine, stop);
        GameLoop.Post(() =>
        {
            if (!stop.IsCancellationRequested)
                OnAnswer(server, line == null ? null : Encoding.ASCII.GetString(line));
        });
    }

    static int LineLength(ReadOnlySpan<byte> received) => Math.Max(0, received.IndexOf("\r\n"u8));

    static void OnAnswer(NetServerInfo server, string? line)
    {
        var args = VarStore.CreateVarStore();
        if (line != null)
            TextProtocal.DeocdeMessage(line, out args);
        switch (args.GetString(0))
        {
            // svrlist, then the server's name, address and port
            case "svrlist"
                when args.GetString(1).Length > 0
                    && IPEndPointTool.GetIPEndPoint(args.GetString(2), args.GetInt(3)) != null:
                (server.strServerIP, server.iPort) = (args.GetString(2), args.GetInt(3));
                API.Connect.OnServerReply();
                ConnecToMember(server);
                break;
            case "version_error":
                Refuse("sys_connect_version");
                break;
            default:
                Refuse("sys_connectFailed");
                break;
        }
    }

    static void Refuse(string text)
    {
        API.CommonUI.CloseWaitPanel();
        API.CommonUI.ShowMsgBox(API.Text.GetSysString(text));
    }

    /// <summary>Connects the game socket. The login then starts automatically.</summary>
    public static bool ConnecToMember(NetServerInfo server)
    {
        LogHelper.Log("ConnecToMember :: ", server.strServerIP, " ", server.iPort, " ", server.strUserName);
        GameNetData.ServerIp = server.strServerIP;
        GameNetData.Port = server.iPort;
        GameNetData.User = server.strUserName;
        GameNetData.Password = server.strPassword;
        qyVerify.SetLoginInfo(server.strServerIP, server.iPort);
        return Helper.Net.Connect(server.strServerIP, server.iPort);
    }
}
