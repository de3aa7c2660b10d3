using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The connection to the game hall that has started the game, in builds for it. The hall runs on the same machine and
/// passes the player's identity on the command line. If the connection breaks, the game shows a message and quits.
/// </summary>
public sealed class QQMsgHelper(IReadOnlyList<string> arguments) : BaseHelper, IUpdate
{
    static QQMsgHelper() => StaticState.OnReset(static () => LaunchArguments = []);

    /// <summary>The arguments from the command line, such as "port=8080".</summary>
    public static IReadOnlyList<string> LaunchArguments { get; set; } = [];

    const int LongestMessage = 1 << 16;

    readonly Dictionary<string, string> parameters = Read(arguments);
    ClientWebSocket? ws;

    /// <summary>Whether the connection can be used. The socket reports itself as open slightly too early.</summary>
    volatile bool connected;

    bool isConnectionLost;

    public QQMsgHelper()
        : this(LaunchArguments) { }

    public override int Prior => SystemPrior.PRIOR_NORMAL;

    /// <summary>The player's account in the game hall.</summary>
    public string openID => parameters.GetValueOrDefault("id", "");

    /// <summary>The key with which the game hall logs the player in.</summary>
    public string openKey => parameters.GetValueOrDefault("key", "");

    /// <summary>The key that payments through the game hall need.</summary>
    public string pfkey => parameters.GetValueOrDefault("pfkey", "");

    /// <summary>Returns the values of all arguments of the form "name=value", by their names.</summary>
    static Dictionary<string, string> Read(IReadOnlyList<string> arguments)
    {
        var found = new Dictionary<string, string>();
        foreach (var argument in arguments)
            if (argument.Split('=') is [var name, { Length: > 0 } value])
                found[name] = value;
        return found;
    }

    public override void OnSystemLoad()
    {
        LogHelper.Hide(openKey);
        LogHelper.Hide(pfkey);
        if (
            openID.Length > 0
            && openKey.Length > 0
            && pfkey.Length > 0
            && ushort.TryParse(parameters.GetValueOrDefault("port"), out var port)
        )
            _ = Listen(ws = new(), new($"ws://localhost:{port}/websocket/{Uri.EscapeDataString(openID)}"));
        else
            GameLoop.Post(() => OnConnectionLost("The command line names no hall."));
    }

    public override void OnSystemDestroy()
    {
        base.OnSystemDestroy();
        Close();
    }

    // ---------- messages to the hall

    /// <summary>Asks the game hall to show its web page about the membership.</summary>
    public void OpenVip() =>
        Send(
            new()
            {
                ["cmd"] = "open_web",
                ["caption"] = "VIP",
                ["url"] = Config.GetUpdaterConfig("VipUrl"),
                ["width"] = 1440,
                ["height"] = 900,
            }
        );

    /// <summary>Asks the game hall to open its window for a payment.</summary>
    /// <param name="param">The order as escaped JSON.</param>
    public void OpenPayUrl(string param) => Send(new() { ["cmd"] = "pay", ["param"] = param });

    /// <summary>Asks the game hall to open its window for buying a membership.</summary>
    public void BuyVip() =>
        OpenBuyVipUrl(
            Uri.EscapeDataString(
                new JsonObject
                {
                    ["action"] = "openVip",
                    ["appid"] = Config.ChannelAppID,
                    ["openid"] = openID,
                    ["openkey"] = openKey,
                }.ToJsonString()
            )
        );

    void OpenBuyVipUrl(string param) => Send(new() { ["cmd"] = "buy_vip", ["param"] = param });

    /// <summary>Tells the hall that the game ends, and closes the connection.</summary>
    public void GameExit()
    {
        Send(new() { ["cmd"] = "game_exit" });
        Close();
    }

    /// <summary>Sends a message to the game hall. Without a connection, the message is lost.</summary>
    void Send(JsonObject message)
    {
        if (connected && ws is { State: WebSocketState.Open })
            _ = ws.SendAsync(
                Encoding.UTF8.GetBytes(message.ToJsonString()),
                WebSocketMessageType.Text,
                endOfMessage: true,
                CancellationToken.None
            );
    }

    void Close()
    {
        // Messages already sent still arrive. There is no need to wait for the hall to confirm the close.
        _ = ws?.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, "", CancellationToken.None);
        ws = null;
    }

    // ---------- messages from the hall

    async AsyncTask Listen(ClientWebSocket link, Uri hall)
    {
        var reason = "";
        try
        {
            await link.ConnectAsync(hall, CancellationToken.None);
            connected = true;
            var message = new byte[LongestMessage];
            var length = 0;
            while (true)
            {
                var part = await link.ReceiveAsync(message.AsMemory(length), CancellationToken.None);
                if (part.MessageType == WebSocketMessageType.Close)
                    break;
                length += part.Count;
                if (length == LongestMessage)
                    throw new WebSocketException("The hall's message is too long.");
                if (!part.EndOfMessage)
                    continue;
                var text = Encoding.UTF8.GetString(message, 0, length);
                length = 0;
                GameLoop.Post(() => HandleMessage(text));
            }
            reason = link.CloseStatusDescription ?? "";
        }
        catch (WebSocketException fault)
        {
            reason = fault.Message;
        }
        GameLoop.Post(() =>
        {
            if (link == ws)
                OnConnectionLost(reason);
        });
    }

    /// <summary>Lets the server ask the hall whether the player is a member.</summary>
    public void RequestMembership() =>
        Helper.Net.Send(
            ChargeNetStateType.CS_GET_QQ_LANZUAN,
            new HallAccount
            {
                Id = openID,
                Key = openKey,
                PaymentKey = pfkey,
            }
        );

    /// <summary>Handles a message from the hall. Must run on the main thread.</summary>
    public static void HandleMessage(string message)
    {
        var order = Json.Read(message);
        switch (Json.Text(order, "cmd"))
        {
            // The player has pressed the hall's key for hiding the game quickly, or for showing it again.
            case "boss_key":
                Screen.Show(Json.Text(order, "show") != "0");
                break;
            case "bring_to_top":
                Screen.ToFront();
                break;
            // The hall's window for buying a membership has closed.
            case "buy_vip_close":
                Helper.mQQMsgHelper.RequestMembership();
                break;
        }
    }

    void OnConnectionLost(string reason)
    {
        ws = null;
        isConnectionLost = true;
        LogHelper.LogError("The game hall is gone. ", reason);
    }

    /// <summary>
    /// Reports a broken connection once the login screen is there, because no texts are loaded before.
    /// </summary>
    public void Update()
    {
        if (!isConnectionLost || API.Scene.CurSceneType == SceneType.None)
            return;
        isConnectionLost = false;
        API.CommonUI.ShowMsgBox(
            API.Text.GetSysString("MsgHandler001"), // "The game has to close. Please start it again."
            MessageBoxType.OK,
            static _ => API.Quit(),
            cancelCall: static _ => API.Quit(),
            mustBeRead: true
        );
    }
}
