/*
 * Helps with letters and place names: it checks whether the player may write to someone,
 * translates names part by part and turns a letter's attachment into item cells. The methods share
 * no state, so they can be called in any order.
 */
using System.Text.Json;

namespace Ordovan.GameLogic.Chat;

public sealed class ChatDataTool
{
    public void Clear() { }

    /// <summary>Letters to strangers need a level; the player reads so when he may not write yet.</summary>
    public bool CanSendMail2PersonByUID(string playerUID) => CanSendMail(static (friends, uid) => friends.ContainsFriendByUID(uid), playerUID);
    public bool CanSendMail2PersonByName(string playerName) => CanSendMail(static (friends, name) => friends.ContainsFriend(name), playerName);

    /// <summary>
    /// Both public checks end here and differ just in how they look up a friend. Friends can be
    /// written to below the needed level. If the friends or the constants aren't available, the
    /// answer is no, with a message.
    /// </summary>
    static bool CanSendMail(Func<FriendsDataService, string, bool> isFriend, string player)
    {
        if (API.DataService.Get<FriendsDataService>() is not { } friends || API.Serial.GetSerializer<GameConfigSerializer>() is not { } constants)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("SEND_MAIL_NULL"));
            LogHelper.Log("gameCfgSer/fds is null");
            return false;
        }
        var needed = Tolerant.Int(constants.GetGameConfigById("SendMailLevel"));
        if (API.Role.Level >= needed || isFriend(friends, player)) return true;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("SEND_MAIL_LEVEL", needed));
        return false;
    }

    /// <summary>The names of places in the player's language.</summary>
    public string ProcessBuildName(string? name) =>
        string.IsNullOrEmpty(name) ? "" : string.Join(' ', name.Split(BetweenNames, StringSplitOptions.RemoveEmptyEntries).Select(PartOfName));
    const char BetweenNames = '\u2225';

    /// <summary>
    /// A lookup that returns its own key counts as not found. The order is region, general text,
    /// then general text without spaces, so "North Gate" is finally tried as "NorthGate"; failing
    /// that, the part stays as it is.
    /// </summary>
    static string PartOfName(string part)
    {
        if (API.Text.GetRegionString(part) is var place && place != part) return place;
        if (API.Text.GetStringPlus(part) is var text && text != part) return text;
        var joined = part.Replace(" ", "");
        return API.Text.GetStringPlus(joined) is var plain && plain != joined ? plain : part;
    }
    /// <summary>
    /// Returns the content unchanged and ignores splitParam.
    /// </summary>
    public string ProcessMailContent(string strContent, char splitParam) => strContent;

    /// <summary>What comes with a letter: named after the things themselves, or listed one by one.</summary>
    public List<AwardItemCellData> ParseMailAttachInfo(string json)
    {
        var list = new List<AwardItemCellData>();
        if (json.Length == 0) return list;
        try
        {
            using var read = JsonDocument.Parse(json);
            if (read.RootElement.ValueKind != JsonValueKind.Object) return list;
            // Properties count as items if their name is in the item table: {"12":3} gives 3 of
            // item 12 if that exists. Other names are skipped.
            foreach (var part in read.RootElement.EnumerateObject())
                if (API.Serial.GetXmlSerializer<DItemPicSer>()?.GetByID(part.Name) is not null) list.Add(new(part.Name, Tolerant.Int(part.Value.ToString())));
            // Entries of ItemList are added behind those, without a check against the item table.
            if (!read.RootElement.TryGetProperty("ItemList", out var items) || items.ValueKind != JsonValueKind.Array) return list;
            foreach (var item in items.EnumerateArray())
                if (item.ValueKind == JsonValueKind.Object && item.TryGetProperty("Config", out var id) && item.TryGetProperty("Amount", out var amount))
                    list.Add(new(id.ToString(), Tolerant.Int(amount.ToString())));
        }
        catch (JsonException e) { LogHelper.LogWarning("A letter's attachment is unreadable: ", e.Message); }
        // Unreadable JSON ends here with an empty list, because Parse throws before anything is
        // added.
        return list;
    }
}
