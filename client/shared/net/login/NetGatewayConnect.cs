using System.Text;

namespace Ordovan.GameLogic.Net;

/// <summary>
/// The connection to the gateway, which tells the client the address of the game server. The client then connects to
/// the game server.
/// </summary>
public sealed class NetGatewayConnect
{
    const int MaxLineLength = 64 << 10;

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
        _ = BackgroundWork.Add(AskForGameServer(server, requestCancellation.Token));
        return true;
    }

    /// <summary>Cancels the request. If its answer still arrives, it is ignored.</summary>
    public void Cancel()
    {
        requestCancellation.Cancel();
        requestCancellation = new();
    }

    async AsyncTask AskForGameServer(NetServerInfo server, CancellationToken cancellation)
    {
        var question = Encoding.ASCII.GetBytes($"{GatewayWords.ServerList} {Config.LocalNumberVersion}\r\n");
        var line = await Question.Ask(
            server.strServerIP,
            server.iPort,
            question,
            LengthOfLine,
            MaxLineLength,
            cancellation
        );
        GameLoop.Post(() =>
        {
            if (!cancellation.IsCancellationRequested)
                OnAnswer(server, line == null ? null : Encoding.ASCII.GetString(line));
        });
    }

    static int LengthOfLine(ReadOnlySpan<byte> received) => Math.Max(0, received.IndexOf("\r\n"u8));

    static void OnAnswer(NetServerInfo server, string? line)
    {
        var args = VarStore.CreateVarStore();
        if (line != null)
            TextProtocal.DeocdeMessage(line, out args);
        var answer = args.GetString(0);
        var name = args.GetString(1);
        var address = args.GetString(2);
        var port = args.GetInt(3);
        if (answer == GatewayWords.ServerList && name.Length > 0 && IPEndPointTool.GetIPEndPoint(address, port) != null)
        {
            server.strServerIP = address;
            server.iPort = port;
            API.Connect.OnServerReply();
            ConnecToMember(server);
        }
        else
            ShowFailure(answer == GatewayWords.VersionError ? "sys_connect_version" : "sys_connectFailed");
    }

    static void ShowFailure(string textKey)
    {
        API.CommonUI.CloseWaitPanel();
        API.CommonUI.ShowMsgBox(API.Text.GetSysString(textKey));
    }

    /// <summary>Connects the game socket. The login then starts automatically.</summary>
    public static bool ConnecToMember(NetServerInfo server)
    {
        LogHelper.Log("ConnecToMember :: ", server.strServerIP, " ", server.iPort, " ", server.strUserName);
        qyVerify.SetLoginInfo(server.strServerIP, server.iPort);
        return Helper.Net.Connect(server.strServerIP, server.iPort);
    }
}
