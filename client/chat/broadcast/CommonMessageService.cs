using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The handlers for messages from the server that can arrive in any scene: tips, broadcasts, its shutdown, and the
/// order to leave the game.
/// </summary>
public sealed partial class CommonMessageService : BaseService
{
    /// <summary>The position of the text key in a message with <see cref="SysInfo"/>.</summary>
    const int KeyIndex = 3;

    const int LoginElsewhere = 1;
    const char Separator = '#';
    const string DefaultBroadcast = "DefaultBroadCast";
    const string OperatorStyle = "CMCCBroadCast";

    static SystemBroadCastSerializer? Broadcasts => Tables.Get<SystemBroadCastSerializer>();

    protected override void OnStart(VarStore? varStore)
    {
        Receive(SysInfo.Command, static args => API.Event.Send(EventDefine.GM_Command, VarStores.Of(ReadCoded(args))));
        // The server sends a tip whenever it refuses something, so play the sound for that.
        Receive(SysInfo.Tip, static args =>
        {
            API.Sound.PlayUIAudio(CButton.RefusedSound);
            ShowTip(ReadText(args, KeyIndex + 1));
        });
        Receive(SysInfo.Broadcast, static args =>
            ShowBroadcast(args.GetString(KeyIndex), ReadText(args, KeyIndex + 1))
        );
        Receive<string>(SysInfo.OperatorBroadcast, ShowOperatorBroadcast);
        Receive(SysInfo.CodedTip, static args => ShowTip(ChatDataTool.Decode(ReadCoded(args), Separator)));
        Receive(SysInfo.CodedBroadcast, static args =>
        {
            var kind = ReadCoded(args).Split(Separator, StringSplitOptions.RemoveEmptyEntries).FirstOrDefault();
            API.CommonUI.PlayBroadCast(DecodeMail(args.GetWideStr()), GetStyle(kind));
        });
        Receive(SysInfo.Chat, static args =>
            API.Chat.AddSystemChat(ReadText(args, KeyIndex + 2), args.GetInt64(KeyIndex + 1))
        );
        Receive(SysInfo.CodedChat, static args =>
        {
            var time = args.GetInt64();
            API.Chat.AddSystemChat(DecodeMail(args.GetWideStr()), time);
        });
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_CLOSE_SERVER, OnRecivedServerCloseDown);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_BACKGROUND, OnRecivedBackground);
        Receive<int>(ServerMsgDefine.SERVER_CUSTOMMSG_EXIT_GAME, OnReciveQuit);
    }

    /// <summary>
    /// Reads a text that contains its key and values in coded form. The message has an empty text before it.
    /// </summary>
    static string ReadCoded(VarStore args)
    {
        args.GetString();
        return args.GetWideStr();
    }

    static void ShowOperatorBroadcast(string text)
    {
        if (text.Length > 0)
            API.CommonUI.PlayBroadCast(
                API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, text),
                SystemBroadCastSerializer.GetGMCCBroadCastInfo(
                    OperatorStyle,
                    API.Text.GetGameConfigString(OperatorStyle)
                )
            );
    }

    static void ShowTip(string text) => API.CommonUI.ShowSystemText(text, SystemType.Text, ServerMsg: true);

    static string DecodeMail(string text) => API.ChatDataTool.ProcessMailContent(text, Separator);

    /// <summary>Reads a text key and its values from a message, and returns the text.</summary>
    /// <param name="firstValueIndex">The position of the first value in the message.</param>
    static string ReadText(VarStore args, int firstValueIndex) =>
        API.Text.GetStringPlus(
            args.GetString(KeyIndex),
            [
                .. Enumerable
                    .Range(firstValueIndex, Math.Max(0, args.GetCount() - firstValueIndex))
                    .Select(index => API.ChatDataTool.ProcessBuildName(API.Tools.GetVarList(args, index))),
            ]
        );

    static SystemBroadCastInfo? GetStyle(string? kind) =>
        Broadcasts?.GetSystemBroadCastInfo(kind) ?? Broadcasts?.GetSystemBroadCastInfo(DefaultBroadcast);

    /// <summary>
    /// Shows a broadcast. The server repeats some kinds very often, so these are skipped for a while after they were
    /// shown.
    /// </summary>
    static void ShowBroadcast(string key, string text)
    {
        if (API.Text.GetGameConfigString("FilterBroadCast").Split(',').Any(key.Contains))
        {
            if (Helper.repeatStatement.Contains(text))
                return;
            Helper.repeatStatement.InsertStatement(
                text,
                Tolerant.Float(API.Text.GetGameConfigString("FilterBroadCastDuration"))
            );
        }
        API.CommonUI.PlayBroadCast(PlacePattern().Replace(text, AddPlaceName), GetStyle(key));
    }

    static string AddPlaceName(Match place)
    {
        int x = Tolerant.Int(place.Groups[1].Value);
        int y = Tolerant.Int(place.Groups[2].Value);
        if (!WorldMapManager.Instance.Inited)
            return place.Value;
        var name = API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(x, y));
        return name.Length > 0 ? $"({name}:{x},{y})" : place.Value;
    }

    [GeneratedRegex(@"\((\d{1,5}),(\d{1,5})\)")]
    private static partial Regex PlacePattern();

    /// <summary>Returns to the login, and tells the player that the server has been shut down.</summary>
    static void OnRecivedServerCloseDown()
    {
        API.Connect.ConnectGame.Close();
        ConnectManager.ShowAndGoToLogin(API.Text.GetSysString("ServerCloseDown"));
    }

    /// <summary>Returns to the login, and tells the player why the server has ended the session.</summary>
    static void OnReciveQuit(int reason)
    {
        API.Connect.ConnectGame.Close();
        ConnectManager.ShowAndGoToLogin(
            // "A newer login has ended this session." / "Your login has expired. Please log in again."
            API.Text.GetSysString(reason == LoginElsewhere ? "ErrorCode55011" : "ErrorCode55012")
        );
    }

    /// <summary>Cancels the reconnect after a return from the background, because the server has answered.</summary>
    static void OnRecivedBackground() => API.Connect.ConnectGame.StopCheckTimer();
}
