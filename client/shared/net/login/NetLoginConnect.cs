using System.Text.Json.Nodes;

namespace Ordovan.GameLogic.Net;

/// <summary>The login after the server's first message: it selects the role, and enters the game.</summary>
public sealed partial class NetLoginConnect
{
    /// <summary>The id that is sent if the device's real id is unknown.</summary>
    const string UnknownDeviceId = "4300927250";

    readonly (int Code, OnNetSystemEvent Handler)[] handlers;

    /// <summary>
    /// Whether the login already contained the role, so that it doesn't have to be chosen afterwards.
    /// </summary>
    bool isRoleChosen;

    /// <summary>Whether the server has sent its first message, which contains the options of the protocol.</summary>
    public bool mbRecvMsgVersion { get; private set; }

    public NetLoginConnect() =>
        handlers = [
            (NetEventCode.on_queue, _ => API.CommonUI.CloseWaitPanel()),
            (NetEventCode.on_charge_validstring, on_charger_validstring),
            (NetEventCode.on_error_code, on_error_code),
            (NetEventCode.on_login_succeed, on_login_succeed),
            (NetEventCode.on_set_encode, _ => Helper.Net.ClientRetEncode()),
            (NetEventCode.on_server_msg_version, on_server_msg_version),
            (NetEventCode.on_add_object, on_add_object),
        ];

    public void RegistCallback()
    {
        foreach (var (code, handler) in handlers)
            Helper.Net.RegistRecvCallBack(code, handler);
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_QQ_PRO, OnGamePayCallBack);
    }

    public void UnRegistCallback()
    {
        foreach (var (code, _) in handlers)
            Helper.Net.UnRegistRecvCallBack(code);
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_QQ_PRO, OnGamePayCallBack);
    }

    /// <summary>Prepares for a new connection, on which the server sends its first message again.</summary>
    public void Reset() => mbRecvMsgVersion = false;

    /// <summary>Handles the server's first message, and logs in if the socket is connected.</summary>
    void on_server_msg_version(VarStore args)
    {
        mbRecvMsgVersion = true;
        RankManager.global_rank_addr = ClientNet.NamedHost.FindReachable(args.GetString(0));
        GameNetData.ChatAddr = args.GetString(1);
        GameNetData.ChatPort = args.GetInt(2);
        API.Connect.OnServerReply();
        UserLogin();
    }

    /// <summary>
    /// Logs in when both the socket is connected and the server has sent its first message. Called after each of the
    /// two.
    /// </summary>
    public void UserLogin()
    {
        if (!mbRecvMsgVersion || !Helper.Net.Connected())
            return;
        var server = NetServerInfo.GetCurrentServer();
        var user = server.strUserName;
        var password = server.strPassword;
        var ticket = GameNetData.ValidateString;
        if (user.Length == 0 || password.Length == 0 && ticket.Length == 0)
        {
            LogHelper.LogWarning("No login without an account and a password or ticket.");
            API.CommonUI.CloseWaitPanel();
            return;
        }
        var device = Config.strDeviceCid.Length > 0 ? Config.strDeviceCid : UnknownDeviceId;
        var isReconnecting = API.Connect.Block.IsReconnecting;
        var roleName = API.Role.Name;
        var hasTicket = IsValidTicket(ticket);
        LogHelper.LogWarning(
            "Login of ",
            user,
            isReconnecting ? " after a broken connection" : "",
            hasTicket ? " with a ticket" : "",
            " role: ",
            roleName
        );

        // Players without a role still have to choose one after the login.
        isRoleChosen = isReconnecting && hasTicket && roleName.Length > 0;
        if (isReconnecting && hasTicket)
            Helper.Net.LoginReconnect(user, password, ticket, device, in_stub: false, roleName, strRoleInfo: "");
        else if (hasTicket)
            Helper.Net.LoginByString(user, ticket, device);
        else
            Helper.Net.Login(user, password, device);
    }

    /// <summary>Returns whether the ticket can be used. If it contains a colon, there must be text behind it.</summary>
    static bool IsValidTicket(string ticket) => (ticket.Contains(':') ? ticket.Split(':')[1] : ticket).Length > 0;

    /// <summary>
    /// Stores the ticket with which the client can reconnect without the password. The server only sends one if the
    /// account belongs to a partner.
    /// </summary>
    static void on_charger_validstring(VarStore args)
    {
        GameNetData.ValidateString = args.GetString(0);
        LogHelper.Hide(GameNetData.ValidateString);
    }

    void on_login_succeed(VarStore args)
    {
        GameDataCollection.Instance.DataCollect(
            GameNetData.ServerId,
            GameNetData.ServerIp,
            GameNetData.QuorlAccount,
            GameNetData.RoleName
        );
        GameDataCollection.Instance.EndCollect(DataCollectionEvent.login, result: true);
        API.Event.Send(EventDefine.Login_Reply, args.Clone());
        API.Connect.OnServerReply();
        if (isRoleChosen)
            return;
        if (Helper.Net.GetRoleCount() == 0)
        {
            API.Connect.Block.StopConnect();
            API.Event.Send(
                EventDefine.Scene_Switch,
                VarStores.Of(SceneType.CreatScene, SceneManager.CreateSceneType.NoCreateRole)
            );
            return;
        }
        Helper.Net.ChooseRole(Helper.Net.GetRoleName(0));
    }

    void on_error_code(VarStore args)
    {
        var code = args.GetInt(0);
        API.Event.Send(EventDefine.Login_Error, args.Clone());
        API.CommonUI.CloseWaitPanel();
        if (code == (int)EnumErrorCode.GS_KICK_ASSEMBLY_LINE)
            LoginSceneService.Return();
        API.CommonUI.ShowMsgBox(
            API.Text.GetErrorString(code),
            okCall: ClickMsgCall,
            cancelCall: ClickMsgCall,
            mustBeRead: true
        );
        GameNetData.ValidateString = "";
        API.Connect.Block.StopConnect();
        API.Connect.Block.ErrorCode = code;
        // The login was refused, so the connection is no longer needed.
        if (API.Scene.CurSceneType == SceneType.LoginScene)
            API.Connect.ConnectGame.Close();
    }

    static void ClickMsgCall(VarStore? varStore)
    {
        // During role creation the player can correct a refused name, as long as there is a connection to send the next
        // one.
        if (API.Scene.CurSceneType == SceneType.LoginScene)
            API.Scene.GoBackLogin();
        else if (API.Scene.CurSceneType != SceneType.CreatScene || !Helper.Net.Connected())
            LoginSceneService.Return();
        API.CommonUI.CloseWaitPanel();
        API.Connect.Block.ErrorCode = (int)EnumErrorCode.GS_NONE;
    }

    /// <summary>Not in use with this server: tells the player if the platform hasn't confirmed a purchase.</summary>
    static void OnGamePayCallBack(VarStore args)
    {
        const int unconfirmed = 1;
        if (args.GetInt(2) == unconfirmed)
            API.CommonUI.ShowMsgBox(API.Text.GetSysString("sys_qq_sig_error"));
    }

    /// <summary>Tells the player if the account is being deleted, according to the platform's answer.</summary>
    static void OnQueryRole(JsonObject? reply)
    {
        if (PlatformReply.HasSucceeded(reply) && Tolerant.Int(Json.Text(reply, "count")) > 0)
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("DeactivateAccountPanel029")); // "This account is being…"
    }

    // ---------- not in use

    /// <inheritdoc cref="IsValidTicket"/>
    public static bool LoginByValidateString(string ticket) => IsValidTicket(ticket);
}
