namespace Ordovan.GameLogic.Service;

/// <summary>The window with the messages of one channel and their times.</summary>
public sealed class HistoryChatPanelService : WindowService<HistoryChatPanel>
{
    /// <summary>The channel whose messages are shown.</summary>
    public sealed record Arguments(ChatTypeData Channel);

    /// <summary>The channels that have this window, and the text keys of their names.</summary>
    static readonly Dictionary<ChatTypeData, string> titles = new()
    {
        [ChatTypeData.CHATROOMTYPE_WORLD] = "UIChatWorld",
        [ChatTypeData.CHATROOMTYPE_GUILD] = "UIChatGuild",
        [ChatTypeData.CHATROOMTYPE_SYSTEM] = "UIChatSys",
        [ChatTypeData.CHATROOMTYPE_REGION] = "UIChatArea",
    };

    ChatTypeData channel;

    public static bool HasHistory(ChatTypeData channel) =>
        titles.ContainsKey(channel)
        && (
            channel != ChatTypeData.CHATROOMTYPE_WORLD
            || API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_WORLDCHAT_LOG)
        );

    public static void Open(ChatTypeData channel) =>
        API.UIService.Open<HistoryChatPanelService>(new Arguments(channel));

    protected override void OnStart(VarStore? varStore) => channel = varStore?.Get<Arguments>()?.Channel ?? default;

    protected override void OnShown(HistoryChatPanel panel) => panel.Fill(GetChatType(channel), GetList(channel));

    /// <summary>
    /// Returns the channel's name as it is on its tab, or the usual name if the player isn't in this channel.
    /// </summary>
    public static string GetChatType(ChatTypeData channel)
    {
        var name = ChatTypeCellData.GetName((int)channel);
        if (name.Length > 0)
            return name;
        return titles.TryGetValue(channel, out var title) ? API.Text.GetUIString(title) : "";
    }

    public static List<ChatData> GetList(ChatTypeData channel) =>
        API.DataService.Running<ChatDataService>() is { } data ? [.. data.GetChatDataList(channel)] : [];
}
