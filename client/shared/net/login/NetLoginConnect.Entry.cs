using System.Globalization;

namespace Ordovan.GameLogic.Net;

// Enters the game after the login, for the first time or after a reconnect.
public sealed partial class NetLoginConnect
{
    /// <summary>Enters the game when the player's own object arrives. Other objects are ignored here.</summary>
    void on_add_object(VarStore args)
    {
        if (!Helper.Net.IsPlayer(args.GetUniqueID(0)))
            return;
        var isReconnecting = API.Connect.Block.IsReconnecting;
        if (isReconnecting && API.Role.Inited)
        {
            on_reconnect_entry_game();
            return;
        }
        // If the connection broke right after the role was created, the player still enters the game for the first
        // time.
        on_normal_entry_game();
        if (isReconnecting)
            API.Connect.Block.OnEntered();
    }

    static void on_normal_entry_game()
    {
        LogHelper.LogWarning("The player enters the game.");
        Helper.Net.ClientReady();
        API.Role.Init();
        SendLanguageAndToken();

        API.DataService.OpenEntryService();
        API.RedPoint.Init();
        API.Buff.Init();
        API.Chat.Init();
        API.Chat.Connect();
        API.Role.CatchUp();
        Helper.Sdk.Gamepay.Init();
        ReportLogin();

        // Don't open the game yet for players without a province or a city. RolePropertyManager.Init and
        // CityInfoService let them choose one.
        var role = API.Role;
        if (!role.IsAlreadyChooseProvince() || !role.IsMainCityExist && !role.HasOtherCity)
            return;
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CONTINUE_ON_READY);
        Helper.Net.Send(CustomHeader.CLIENT_CUSTOMMSG_TOKEN, PlatformInfo.GetCurPlatform());
        API.Event.Send(EventDefine.Scene_Switch, VarStores.Of(SceneType.MainScene));
        API.Event.Send(EventDefine.EnterGameSuccess, VarStores.Of(SceneType.MainScene));
        Helper.Sdk.Aided.QueryRole(
            Config.gameId,
            LaunchInfo.bInternet ? AccountID : role.Account,
            Config.serverId,
            OnQueryRole
        );
    }

    /// <summary>
    /// Enters the game after a reconnect. The player stays in the same place, and everything that shows server data
    /// reads it again.
    /// </summary>
    static void on_reconnect_entry_game()
    {
        LogHelper.LogWarning("The player is back in the game.");
        // Drop the old data, because the server sends all of it again.
        Helper.Net.Record.Empty(RecordOwner.Player);
        API.Recived.Reset();
        API.DataService.CloseEntryService();
        API.DataService.ResetAllService();
        API.Role.Reset();
        API.Buff.Reset();
        API.Chat.Rest();
        API.GameFunc.MarkOutdated();

        Helper.Net.ClientReady();
        Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CONTINUE_ON_READY);

        API.RedPoint.Reset();
        API.DataService.OpenEntryService();
        // The buffs start after the data services, as at the first entry.
        API.Buff.Init();
        API.Chat.Init();
        API.Chat.Connect();

        // The scene and the open windows read from the data services, so they must come last.
        API.SceneService.ResetAllService();
        API.Role.CatchUp();
        API.Role.Back.Raise();
        API.Connect.Block.OnEntered();
    }

    static string AccountID => API.Role.AccountID.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Sends the player's language, which the server stores, and the token for notifications on their device.
    /// </summary>
    public static void SendLanguageAndToken() =>
        Helper.Net.Send(
            PushOrders.CLIENT_CUSTOMMSG_PUSH_SEND_BASE_INFO,
            new PushDevice { Language = (int)Language.LanguageVersion, Token = Helper.Sdk.Login.UWPPushToken }
        );

    static void ReportLogin()
    {
        var sdk = Helper.Sdk;
        var account = GameNetData.QuorlAccount;
        var name = GameNetData.RoleName;
        var collection = GameDataCollection.Instance;
        collection.DataCollect(GameNetData.ServerId, GameNetData.ServerIp, account, name);
        collection.EndCollect(DataCollectionEvent.login, result: true);
        collection.StartCollect(DataCollectionEvent.enter_game);
        sdk.InitSdk.SetUserInfoAfterLogged(AccountID, API.Role.UniqueId);
        sdk.Track.MobileTrackCrashSetAccount(account);
        sdk.Track.MobileTrackCrashSetRoleName(name);
        sdk.Aided.ShowUserCentificationView(AccountID, Config.gameId);
        sdk.LogCollectorInit(
            name,
            API.Scene.CurSceneType.ToString(),
            account,
            Config.ErrorLogPhoneOpen,
            Config.mbEnableCatcher
        );
        collection.EndCollect(DataCollectionEvent.enter_game, result: true);

        if (LaunchInfo.bQQ)
            Helper.mQQMsgHelper.RequestMembership();
        if (LaunchInfo.bUWP)
            InterOp.SendMessageToNative((int)InterOpCommand.GetPushToken, "GetToken");
    }
}
