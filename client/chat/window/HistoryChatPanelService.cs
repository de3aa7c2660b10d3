namespace Ordovan.GameLogic.Service;

/// <summary>
/// What was said in one channel, line by line with its time. Its argument is a kind: 0 realm, 1 group, 2 alliance, 3 herald, 4 region.
/// </summary>
public sealed class HistoryChatPanelService : WindowService<HistoryChatPanel>
{
    static readonly ChatTypeData[] channels =
    [
        ChatTypeData.CHATROOMTYPE_WORLD, ChatTypeData.CHATROOMTYPE_GROUP, ChatTypeData.CHATROOMTYPE_GUILD, ChatTypeData.CHATROOMTYPE_SYSTEM,
        ChatTypeData.CHATROOMTYPE_REGION,
    ];
    static readonly string[] titles = ["UIChatWorld", "UIChatGroup", "UIChatGuild", "UIChatSys", "UIChatArea"];

    public static bool Knows(ChatTypeData channel) => channels.Contains(channel)
        && (channel != ChatTypeData.CHATROOMTYPE_WORLD || API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_WORLDCHAT_LOG));
    public static void Open(ChatTypeData channel) => API.UIService.Open<HistoryChatPanelService>(VarStores.Of(Array.IndexOf(channels, channel)));

    protected override HistoryChatPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanel<HistoryChatPanel>(varStore?.GetCount() > 0 ? VarStores.Of(GetChatType(varStore.GetInt(0)), GetList(varStore.GetInt(0))) : null);

    /// <summary>As its tab in the chat is called: an alliance that has become a nation is none there.</summary>
    public static string GetChatType(int kind) => (uint)kind >= (uint)titles.Length ? ""
        : ChatTypeCellData.NameOf((int)channels[kind]) is { Length: > 0 } name ? name : API.Text.GetUIString(titles[kind]);

    public static List<ChatData> GetList(int kind) =>
        (uint)kind < (uint)channels.Length && API.DataService.Running<ChatDataService>() is { } data ? [.. data.GetChatDataList(channels[kind])] : [];
}
