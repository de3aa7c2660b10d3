/*
 * Decides whether the player may send a letter, and passes place names and mail text through
 * unchanged. Both public checks give CanSendMail their own friend lookup, by id or by name; a
 * refusal also shows the player a message.
 */
namespace Ordovan.GameLogic.Chat;

public sealed class ChatDataTool
{
    public void Clear() { }

    /// <summary>Letters to strangers need a level; the player reads so when he may not write yet.</summary>
    public bool CanSendMail2PersonByUID(string playerUID) => CanSendMail(static (friends, uid) => friends.ContainsFriendByUID(uid), playerUID);
    public bool CanSendMail2PersonByName(string playerName) => CanSendMail(static (friends, name) => friends.ContainsFriend(name), playerName);

    static bool CanSendMail(Func<FriendsDataService, string, bool> isFriend, string player)
    {
        // Without the friends service or the settings nothing can be checked, so the letter is
        // refused.
        if (API.DataService.Get<FriendsDataService>() is not { } friends || API.Serial.GetSerializer<GameConfigSerializer>() is not { } constants)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("SEND_MAIL_NULL"));
            LogHelper.Log("gameCfgSer/fds is null");
            return false;
        }
        var needed = Tolerant.Int(constants.GetGameConfigById("SendMailLevel"));
        // The level comes first, so friends are looked up only for players below it. Reaching it
        // exactly is enough.
        if (API.Role.Level >= needed || isFriend(friends, player)) return true;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("SEND_MAIL_LEVEL", needed));
        return false;
    }

    /// <summary>The names of places in the player's language.</summary>
    public string ProcessBuildName(string name) => name;
    public string ProcessMailContent(string strContent, char splitParam) => strContent;
}
