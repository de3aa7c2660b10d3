using System.Text.RegularExpressions;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The handlers for messages that the server sends to every player in every scene: tips, broadcasts, its shutdown, and
/// the order to leave the game.
/// </summary>
public sealed partial class CommonMessageService : BaseService
{
    const int First = 2;
    const int Text = 3;
    const int Coded = 4;
    const int NewerLogin = 1;
    const char Separator = '#';
    const string UsualBroadcast = "DefaultBroadCast";
    const string OperatorStyle = "CMCCBroadCast";

    static SystemBroadCastSerializer? Broadcasts => Tables.Get<SystemBroadCastSerializer>();

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore))
            return false;
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, OnRecivedSystemInfo);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_CLOSE_SERVER, OnRecivedServerCloseDown);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_BACKGROUND, OnRecivedBackground);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_EXIT_GAME, OnReciveQuit);
        return true;
    }

    static void OnRecivedSystemInfo(VarStore args)
    {
        switch ((SysInfo)args.GetInt(First))
        {
            case SysInfo.Command:
                API.Event.Send(EventDefine.GM_Command, VarStores.Of(args.GetWideStr(Coded)));
                break;
            // The server sends a tip whenever it refuses something, so play the sound for that.
            case SysInfo.Tip:
                API.Sound.PlayUIAudio(CButton.Refused);
                ShowTip(Keyed(args, Text + 1));
                break;
            case SysInfo.Broadcast:
                Broadcast(args.GetString(Text), Keyed(args, Text + 1));
                break;
            case SysInfo.OperatorBroadcast when args.GetString(Text) is { Length: > 0 } text:
                API.CommonUI.PlayBroadCast(
                    API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, text),
                    SystemBroadCastSerializer.GetGMCCBroadCastInfo(
                        OperatorStyle,
                        API.Text.GetGameConfigString(OperatorStyle)
                    )
                );
                break;
            case SysInfo.CodedTip:
                ShowTip(ChatDataTool.Decode(args.GetWideStr(Coded), Separator));
                break;
            case SysInfo.CodedBroadcast:
                var kind = args.GetWideStr(Coded)
                    .Split(Separator, StringSplitOptions.RemoveEmptyEntries)
                    .FirstOrDefault();
                API.CommonUI.PlayBroadCast(DecodeMail(args.GetWideStr(Coded + 1)), StyleOf(kind));
                break;
            case SysInfo.Chat:
                API.Chat.AddSystemChat(Keyed(args, Coded + 1), args.GetInt64(Coded));
                break;
            case SysInfo.CodedChat:
                API.Chat.AddSystemChat(DecodeMail(args.GetWideStr(Coded)), args.GetInt64(Text));
                break;
        }
    }

    static void ShowTip(string text) => API.CommonUI.ShowSystemText(text, SystemType.Text, true);

    static string DecodeMail(string text) => API.ChatDataTool.ProcessMailContent(text, Separator);

    static string Keyed(VarStore args, int from) =>
        API.Text.GetStringPlus(
            args.GetString(Text),
            [
                .. Enumerable
                    .Range(from, Math.Max(0, args.GetCount() - from))
                    .Select(at => API.ChatDataTool.ProcessBuildName(API.Tools.GetVarList(args, at))),
            ]
        );

    static SystemBroadCastInfo? StyleOf(string? kind) =>
        Broadcasts?.GetSystemBroadCastInfo(kind) ?? Broadcasts?.GetSystemBroadCastInfo(UsualBroadcast);

    /// <summary>
    /// Shows a broadcast. The server repeats some kinds very often, so these are skipped for a while after they were
    /// shown.
    /// </summary>
    static void Broadcast(string key, string text)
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
        API.CommonUI.PlayBroadCast(Place().Replace(text, NamePlace), StyleOf(key));
    }

    static string NamePlace(Match place)
    {
        int x = Tolerant.Int(place.Groups[1].Value);
        int y = Tolerant.Int(place.Groups[2].Value);
        if (!WorldMapManager.Instance.Inited)
            return place.Value;
        return API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(x, y)) is { Length: > 0 } name
            ? $"({name}:{x},{y})"
            : place.Value;
    }

    [GeneratedRegex(@"\((\d{1,5}),(\d{1,5})\)")]
    private static partial Regex Place();

    static void OnRecivedServerCloseDown(VarStore args)
    {
        API.Connect.ConnectGame.Close();
        ConnectManager.ShowAndGoToLogin(API.Text.GetSysString("ServerCloseDown"));
    }

    static void OnReciveQuit(VarStore args)
    {
        API.Connect.ConnectGame.Close();
        ConnectManager.ShowAndGoToLogin(
            API.Text.GetSysString(args.GetInt(First) == NewerLogin ? "ErrorCode55011" : "ErrorCode55012")
        );
    }

    static void OnRecivedBackground(VarStore args) => API.Connect.ConnectGame.StopCheckTimer();
}
