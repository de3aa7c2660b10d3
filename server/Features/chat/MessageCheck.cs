using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The check of what players write or share in the chat. Only clients look for forbidden words, because each edition of
/// the game has its own list.
/// </summary>
static class MessageCheck
{
    /// <summary>Returns what is wrong with a message, or null if it can be sent as <paramref name="text"/>.</summary>
    /// <param name="isPrivate">Whether it is a private message, which can be longer and have paragraphs.</param>
    public static ChatRefusal? Check(Player player, string written, bool isPrivate, out string text)
    {
        text = "";
        var maxLength = isPrivate ? ChatText.LongestPrivateMessage : ChatText.LongestRoomMessage;
        if (written.Length > ChatText.LengthOfEmoji * maxLength)
            return ChatRefusal.TooLong;
        if (ChatText.BigEmoji(written) != null)
            text = written;
        else if (SharedPlace.Read(written) is { } place)
            text = place.Write(player.Name);
        else if (written.StartsWith(ChatText.ShareHero, StringComparison.Ordinal))
        {
            if (Heroes.Of(player, written[ChatText.ShareHero.Length..]) is not { } hero)
                return ChatRefusal.NotYours;
            text = new SharedHero(hero.Config, hero.Level, hero.Stage).Write();
        }
        else if (written.StartsWith(ChatText.BattleHead, StringComparison.Ordinal))
        {
            if (SharedReports.Share(player, written[ChatText.BattleHead.Length..]) is not { } report)
                return ChatRefusal.NotYours;
            text = ChatText.BattleHead + report.ToJson();
        }
        else
            return CheckPlainText(written, maxLength, isPrivate, out text);
        return null;
    }

    static ChatRefusal? CheckPlainText(string written, int maxLength, bool isPrivate, out string text)
    {
        // A place from the player's bookmarks has a name that they chose, so it is checked like any other text.
        var isPlace = written.StartsWith(ChatText.SharePosition, StringComparison.Ordinal);
        if (isPlace)
            text = ChatText.Plain(written[ChatText.SharePosition.Length..]);
        else
            text = isPrivate ? ChatText.Paragraphs(written) : ChatText.Plain(written);
        if (text.Length == 0)
            return ChatRefusal.Unreadable;
        // The server rolls the dice, whatever result the client claims.
        if (ChatText.DiceRoll().IsMatch(text))
            text = ChatText.RollDice();
        if (ChatText.Length(text) > maxLength)
            return ChatRefusal.TooLong;
        if (isPlace)
            text = ChatText.SharePosition + text;
        return null;
    }
}
