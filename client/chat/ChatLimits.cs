namespace Ordovan.GameLogic.Chat;

/// <summary>
/// Whether the player may write in a channel or to another player now. The server's own limits are in its ChatFeature.
/// </summary>
public static class ChatLimits
{
    /// <summary>The server times from which on the player may write in each channel again.</summary>
    static readonly Dictionary<ChatTypeData, double> cooldownEnds = [];

    static ChatLimits() => StaticState.OnReset(cooldownEnds.Clear);

    /// <summary>
    /// Returns whether the player can't write to others at the moment, because they are on the island. Tells them so.
    /// </summary>
    public static bool RefuseIfOnIsland()
    {
        if (!Island.IsInside)
            return false;
        ShowTip(API.Text.GetUIString(IslandHours.Forbidden));
        return true;
    }

    static void ShowTip(string text) => API.CommonUI.ShowSystemText(text);

    /// <summary>Returns a number from the game settings, which differs between editions of the game.</summary>
    /// <param name="key">The key of the international edition. Other editions have it without "Internet_".</param>
    internal static int GetSetting(string key) =>
        API.Text.GetGameConfigInt(LaunchInfo.bInternet ? key : key.Replace("Internet_", ""));

    // ---------- private messages

    /// <summary>
    /// Returns whether the player can write a private message to somebody. If not, they are told why.
    /// </summary>
    /// <param name="isFriend">Whether the receiver is a friend of the player.</param>
    public static bool CanWritePrivately(bool isFriend)
    {
        if (RefuseIfOnIsland())
            return false;
        if (GetRefusalReason(isFriend) is not { } reason)
            return true;
        ShowTip(reason);
        return false;
    }

    /// <summary>
    /// Returns the reason why the player's level is too low for a private message, or null if it isn't.
    /// </summary>
    /// <param name="isFriend">Whether the receiver is a friend of the player.</param>
    public static string? GetRefusalReason(bool isFriend)
    {
        var requiredLevel = API.Text.GetGameConfigInt(PrivateMessageRule.LevelSetting);
        return PrivateMessageRule.CanWrite(isFriend, API.Role.Level, requiredLevel)
            ? null
            : API.Text.GetUIString("SEND_MAIL_LEVEL", requiredLevel);
    }

    // ---------- levels

    /// <summary>
    /// Returns whether the player can write in a channel, which requires a certain level. If not, they are told why.
    /// </summary>
    public static bool CanWriteIn(ChatTypeData channel)
    {
        if (RefuseIfOnIsland())
            return false;
        var (level, text) = channel switch
        {
            // "Realm chat opens at…"
            ChatTypeData.CHATROOMTYPE_WORLD => (GetSetting("Internet_WorldChatLevelLimt"), "UIChatCDTips001"),
            // "Region chat opens at…"
            ChatTypeData.CHATROOMTYPE_REGION => (GetSetting("Internet_RegionChatLevelLimt"), "UIChatCDTips002"),
            // "Chat between…"
            ChatTypeData.CHATROOMTYPE_NEWWORLD => (GetSetting("Internet_NewWorldChatLevelLimt"), "UIChatCDTips003"),
            // "Country chat opens…"
            ChatTypeData.CHATROOMTYPE_ANCIENT => (GetSetting("Internet_AncientChatLevelLimit"), "UIChatCDTips004"),
            _ => (0, ""),
        };
        if (API.Role.Level >= level)
            return true;
        ShowTip(API.Text.GetUIString(text, level));
        return false;
    }

    // ---------- cooldown

    /// <summary>
    /// Returns the seconds until the player may write in a channel again; 0 if they already may. Only messages from the
    /// chat window have this cooldown. Sharing something neither starts it nor has to wait for it.
    /// </summary>
    public static int GetCooldown(ChatTypeData channel) =>
        (int)Math.Ceiling(Math.Max(0, cooldownEnds.GetValueOrDefault(channel) - GameTime.GetDoubleServerTimestamp));

    /// <summary>Starts the cooldown of a channel, after the player has written there.</summary>
    public static void StartCooldown(ChatTypeData channel)
    {
        var seconds = channel switch
        {
            ChatTypeData.CHATROOMTYPE_WORLD => GetSetting("WroldChatCD"),
            ChatTypeData.CHATROOMTYPE_REGION => GetSetting("RegionChatCD"),
            ChatTypeData.CHATROOMTYPE_ANCIENT => GetSetting("AncientChatCD"),
            _ => 0,
        };
        cooldownEnds[channel] = GameTime.GetDoubleServerTimestamp + seconds;
    }

    public static void EndCooldowns() => cooldownEnds.Clear();

    // ---------- daily limits

    static WorldChatPrice WorldChatCost => WorldChatPrice.Read(API.Text.GetGameConfigString(WorldChatPrice.Setting));

    /// <summary>
    /// Sends a message. If the player has used up the free messages to the realm's channel, they are asked first
    /// whether they want to pay.
    /// </summary>
    /// <param name="offer">Returns the value that the question is about. If it changes, the question closes.</param>
    public static void SendOrAskToPay<TOffer>(ChatTypeData channel, Func<TOffer> offer, Action send)
    {
        var cost = WorldChatCost;
        if (channel != ChatTypeData.CHATROOMTYPE_WORLD || cost.IsFree(API.Role.WorldChatCount))
        {
            send();
            return;
        }
        if (API.DataService.Running<CapitalService>()?.GetCapitalData(cost.Money) is not { } money)
            return;
        var name = CapitalService.GetCapitalName(money.CapitalType);
        SingleRequest.Ask("UI_Chat_Send", API.Text.GetUIString("UIChatWorldCost", cost.Amount, name), offer, () =>
        {
            if (money.CapitalValue < cost.Amount)
                ShowTip(API.Text.GetUIString("UIChatWorldLessMoney", name));
            else
                send();
        });
    }

    /// <summary>
    /// Returns whether the player has reached today's limit for a channel, and tells them so. In the realm's channel,
    /// only new players have such a limit, and the others can pay for more.
    /// </summary>
    public static bool HasReachedLimit(ChatTypeData channel)
    {
        if (GetDailyCount(channel) is not var (count, maxCount) || count < maxCount)
            return false;
        var canPayForMore = channel == ChatTypeData.CHATROOMTYPE_WORLD && maxCount >= WorldChatCost.Free;
        if (canPayForMore)
            return false;
        ShowTip(API.Text.GetSysString("SYS_ChatCountAdd"));
        return true;
    }

    /// <summary>
    /// Returns how many messages the player has sent today and how many they may send without paying, or null for a
    /// channel without a limit. New players may send fewer, but more if they are active.
    /// </summary>
    public static (int Count, int MaxCount)? GetDailyCount(ChatTypeData channel)
    {
        if (channel is not (ChatTypeData.CHATROOMTYPE_WORLD or ChatTypeData.CHATROOMTYPE_REGION))
            return null;
        var (kind, count) =
            channel == ChatTypeData.CHATROOMTYPE_WORLD
                ? ("World", API.Role.WorldChatCount)
                : ("Area", API.Role.AreaChatCount);
        // Only the international version has a separate level for the region.
        var maxNewLevel = GetSetting(LaunchInfo.bInternet ? $"Internet_{kind}LevelLimit" : "WorldLevelLimit");
        var maxNewActivity = GetSetting($"Internet_{kind}ChatActiveLimit");
        var isNewPlayer = API.Role.Level < maxNewLevel && API.Role.Vitality < maxNewActivity;
        if (!isNewPlayer)
            return (count, WorldChatCost.Free);
        var activityPerMessage = GetSetting($"Internet_{kind}ChatActive");
        var extraMessages = activityPerMessage > 0 ? API.Role.Vitality / activityPerMessage : 0;
        return (count, GetSetting($"{kind}ChatLow") + extraMessages);
    }
}
