namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the messages of one channel and their times. Argument: the kind of channel, which is 0 for the
/// world, 1 for the group, 2 for the alliance, 3 for the system and 4 for the region.
/// </summary>
public sealed class HistoryChatPanelService : WindowService<HistoryChatPanel>
{
    static readonly ChatTypeData[] channels =
    [
        ChatTypeData.CHATROOMTYPE_WORLD,
        ChatTypeData.CHATROOMTYPE_GROUP,
        ChatTypeData.CHATROOMTYPE_GUILD,
        ChatTypeData.CHATROOMTYPE_SYSTEM,
        ChatTypeData.CHATROOMTYPE_REGION,
    ];
    static readonly string[] titles = ["UIChatWorld", "UIChatGroup", "UIChatGuild", "UIChatSys", "UIChatArea"];

    public static bool HasHistory(ChatTypeData channel) =>
        channels.Contains(channel)
        && (
            channel != ChatTypeData.CHATROOMTYPE_WORLD
            || API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_WORLDCHAT_LOG)
        );

    public static void Open(ChatTypeData channel) =>
        API.UIService.Open<HistoryChatPanelService>(VarStores.Of(Array.IndexOf(channels, channel)));

    protected override HistoryChatPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<HistoryChatPanel>(
            varStore?.GetCount() > 0 ? VarStores.Of(GetChatType(varStore.GetInt(0)), GetList(varStore.GetInt(0))) : null
        );

    /// <summary>
    /// Returns the channel's name as it is on its tab. It changes when the alliance becomes a nation.
    /// </summary>
    public static string GetChatType(int kind) =>
        (uint)kind >= (uint)titles.Length ? ""
        : ChatTypeCellData.NameOf((int)channels[kind]) is { Length: > 0 } name ? name
        : API.Text.GetUIString(titles[kind]);

    public static List<ChatData> GetList(int kind) =>
        (uint)kind < (uint)channels.Length && API.DataService.Running<ChatDataService>() is { } data
            ? [.. data.GetChatDataList(channels[kind])]
            : [];
}
