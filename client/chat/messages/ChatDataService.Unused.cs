namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class ChatDataService
{
    public int WorldChatLevelLimt => ChatLimits.GetSetting("Internet_WorldChatLevelLimt");
    public int RegionChatLevelLimt => ChatLimits.GetSetting("Internet_RegionChatLevelLimt");
    public int NewWorldChatLevelLimit => ChatLimits.GetSetting("Internet_NewWorldChatLevelLimt");
    public int AncientChatLevelLimit => ChatLimits.GetSetting("Internet_AncientChatLevelLimit");

    /// <summary>Returns the newest message for the main screen, or null.</summary>
    public ChatData? GetLastChatNoBigEmoji() => ChatHistoryDataManager.GetLastChat();
}
