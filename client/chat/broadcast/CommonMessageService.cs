using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The handlers for messages from the server that can arrive in any scene, such as tips, broadcasts, or the message
/// that the server shuts down.
/// </summary>
public sealed partial class CommonMessageService : BaseService
{
    // The positions of the text key and of its values in a message with SysInfo. In messages for the chat, the time
    // is between them.
    const int KeyIndex = 3;
    const int ValuesIndex = 4;
    const int ChatTimeIndex = 4;
    const int ChatValuesIndex = 5;

    const int LoginElsewhere = 1;
    const char Separator = '#';
    const string DefaultBroadcast = "DefaultBroadCast";
    const string OperatorStyle = "CMCCBroadCast";

    static SystemBroadCastSerializer? Broadcasts => Tables.Get<SystemBroadCastSerializer>();

    protected override void OnStart(VarStore? varStore)
    {
        OnRecivedSystemInfo();
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_CLOSE_SERVER, OnRecivedServerCloseDown);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_BACKGROUND, OnRecivedBackground);
        Receive<int>(ServerMsgDefine.SERVER_CUSTOMMSG_EXIT_GAME, OnReciveQuit);
    }

    /// <summary>Registers what happens on each kind of system message.</summary>
    void OnRecivedSystemInfo()
    {
        Receive<CodedText>(SysInfo.Command, static answer =>
            API.Event.Send(EventDefine.GM_Command, VarStores.Of(answer.Text))
        );
        // The server sends a tip whenever it refuses something, so play the sound for that.
        Receive(SysInfo.Tip, static args =>
        {
            API.Sound.PlayUIAudio(CButton.RefusedSound);
            ShowTip(ReadText(args, ValuesIndex));
        });
        Receive(SysInfo.Broadcast, static args => ShowBroadcast(args.GetString(KeyIndex), ReadText(args, ValuesIndex)));
        Receive<string>(SysInfo.OperatorBroadcast, ShowOperatorBroadcast);
        Receive<CodedText>(SysInfo.CodedTip, static tip => ShowTip(ChatDataTool.Decode(tip.Text, Separator)));
        Receive<CodedAnnouncement>(SysInfo.CodedBroadcast, static announcement =>
        {
            var kind = announcement.Kind.Split(Separator, StringSplitOptions.RemoveEmptyEntries).FirstOrDefault();
            API.CommonUI.PlayBroadCast(DecodeMail(announcement.Text), GetStyle(kind));
        });
        Receive(SysInfo.Chat, static args =>
            API.Chat.AddSystemChat(ReadText(args, ChatValuesIndex), args.GetInt64(ChatTimeIndex))
        );
        Receive<CodedChatLine>(SysInfo.CodedChat, static line =>
            API.Chat.AddSystemChat(DecodeMail(line.Text), line.Time)
        );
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
    /// Shows a broadcast. The setting <c>FilterBroadCast</c> can name kinds that aren't repeated for a while. It is
    /// empty so far: the server only sends declarations of war in this way.
    /// </summary>
    static void ShowBroadcast(string key, string text)
    {
        if (API.Text.GetGameConfigString("FilterBroadCast").Split(',').Any(key.Contains))
        {
            if (Helper.repeatStatement.Contains(text))
                return;
            Helper.repeatStatement.InsertStatement(text, API.Text.GetGameConfigFloat("FilterBroadCastDuration"));
        }
        API.CommonUI.PlayBroadCast(PlacePattern().Replace(text, AddPlaceName), GetStyle(key));
    }

    static string AddPlaceName(Match place)
    {
        int x = Tolerant.Int(place.Groups[1].Value);
        int y = Tolerant.Int(place.Groups[2].Value);
        if (!WorldMapManager.Instance.Inited)
            return place.Value;
        var name = WorldMapManager.ProvinceNameAt(x, y);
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

    /// <summary>Cancels the reconnect after a return from the background, because the server has answered.</summary>
    static void OnRecivedBackground() => API.Connect.ConnectGame.StopCheckTimer();

    // ---------- not in use: this server never sends the message

    /// <summary>Returns to the login, and tells the player why the server has ended the session.</summary>
    static void OnReciveQuit(int reason)
    {
        API.Connect.ConnectGame.Close();
        ConnectManager.ShowAndGoToLogin(
            // "A newer login has ended this session." / "Your login has expired. Please log in again."
            API.Text.GetSysString(reason == LoginElsewhere ? "ErrorCode55011" : "ErrorCode55012")
        );
    }
}
