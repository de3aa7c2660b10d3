using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The check of what players write or share in the chat, and the details that others see beside their names. The server
/// writes these details itself, so that clients can't make them up.
/// </summary>
static partial class ChatWords
{
    // The beginnings of messages in which players share a hero, a battle or a place.
    static readonly string heroMark = ChatText.Mark + ChatText.ShareHero;
    static readonly string battleMark = ChatText.Mark + ChatText.BattleHead;
    static readonly string placeMark = ChatText.Mark + ChatText.SharePosition;

    /// <summary>Returns what is wrong with a message, or null if it can be sent as <paramref name="text"/>.</summary>
    /// <param name="isLetter">Whether the text can have paragraphs. Private messages can, lines in a room
    /// can't.</param>
    public static ChatRefusal? Check(
        Player player,
        string written,
        int maxLength,
        out string text,
        bool isLetter = false
    )
    {
        text = "";
        if (written.Length > ChatText.LengthOfEmoji * maxLength)
            return ChatRefusal.TooLong;
        if (ChatText.BigEmoji(written) != null)
            text = written;
        else if (ChatText.Place.Read(written) is { } place)
            text = place.Write(player.Name);
        else if (written.StartsWith(heroMark, StringComparison.Ordinal))
        {
            if (Heroes.Of(player, written[heroMark.Length..]) is not { } hero)
                return ChatRefusal.NotYours;
            text = new ChatText.Hero(hero.Config, hero.Level, hero.Stage).Write();
        }
        else if (written.StartsWith(battleMark, StringComparison.Ordinal))
        {
            if (FindSharedReport(player, written[battleMark.Length..]) is not { } report)
                return ChatRefusal.NotYours;
            text = report;
        }
        else
            return CheckPlainText(written, maxLength, isLetter, out text);
        return null;
    }

    static ChatRefusal? CheckPlainText(string written, int maxLength, bool isLetter, out string text)
    {
        // A place from the player's bookmarks has a name that they chose, so it is checked like any other text.
        var isPlace = written.StartsWith(placeMark, StringComparison.Ordinal);
        if (isPlace)
            text = ChatText.Plain(written[placeMark.Length..]);
        else
            text = isLetter ? ChatText.Letter(written) : ChatText.Plain(written);
        if (text.Length == 0)
            return ChatRefusal.Unreadable;
        // The server rolls the dice, whatever result the client claims.
        if (DiceRoll().IsMatch(text))
            text = string.Create(CultureInfo.InvariantCulture, $"[roll]{1 + Random.Shared.NextDouble() * 99:F2}");
        if (ChatText.Length(text) > maxLength)
            return ChatRefusal.TooLong;
        if (isPlace)
            text = placeMark + text;
        return null;
    }

    [GeneratedRegex(@"^\[roll\][0-9.,]*$", RegexOptions.IgnoreCase)]
    private static partial Regex DiceRoll();

    /// <summary>Returns the details that clients show beside the player's name, separated by commas.</summary>
    public static string About(Player player)
    {
        var role = player.Role;
        var city = Cities.MainOf(player);
        return string.Join(
            ',',
            new object[]
            {
                player.Uid,
                role.Level,
                role.MainCityLevel,
                city?.X ?? 0,
                city?.Y ?? 0,
                WithoutCommas(role.GuildName),
                WithoutCommas(role.GuildShort),
                // In old saved games, the name of an office can contain commas, but here they separate the details.
                role.GuildPositionStr.Split(',')[0],
                role.PhotoID,
                role.PlayerNobility,
                role.GuildState,
                LocalServer.Name,
                role.HeadFrameID,
            }
        );

        static string WithoutCommas(string text) => text.Replace(',', ' ');
    }

    /// <summary>
    /// Returns the report that a client wants to share, with the server's own data, or null if the player can't share
    /// it. From then on, everybody can read it.
    /// </summary>
    static string? FindSharedReport(Player player, string request)
    {
        if (ReadReportRequest(request) is not var (uid, senderUid))
            return null;
        var arenaReport = player.Role.ArenaReports.Find(report => report.BattleUid == uid);
        var owner = arenaReport is not null ? player : OwnerOf(player, uid, senderUid);
        if (
            owner is null
            || (arenaReport ?? BattleReports.Find(owner, uid)) is not { } report
            || BattleReports.SavedBattleOf(owner, uid) is not { } story
        )
            return null;
        story.Shared = true;
        return battleMark + Describe(report, owner, isFromArena: arenaReport is not null);
    }

    /// <summary>
    /// Returns the uids of the battle and of the player who showed it, from what a client wants to share. The second
    /// is empty if the client names nobody. Null if the text is invalid.
    /// </summary>
    static (string Battle, string Sender)? ReadReportRequest(string request)
    {
        try
        {
            using var json = JsonDocument.Parse(request);
            var battle = json.RootElement.GetProperty("BattleUID").GetString() ?? "";
            var sender = json.RootElement.TryGetProperty("SenderUID", out var uid) ? uid.GetString() ?? "" : "";
            return (battle, sender);
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>Returns what clients show about a shared report.</summary>
    /// <param name="owner">The player who has the report.</param>
    static string Describe(BattleReport report, Player owner, bool isFromArena)
    {
        var fields = report.ReportText.Split(BattleReportText.Separator);
        var hasAttacked = report.SubType == ShowAttack.Attack;
        var ownStart = hasAttacked ? 0 : BattleReportText.SideFields;
        var enemyStart = hasAttacked ? BattleReportText.SideFields : 0;
        // The name of an NPC army is a text key. It gets a mark that no player's name can contain, so that clients
        // translate only such names.
        var isAgainstNpc = hasAttacked && fields[(int)ReportBattleField.IsNpc] == "1";
        var enemyName = Enemy(ReportSideField.Name);
        return JsonSerializer.Serialize(
            new Dictionary<string, object>
            {
                ["SenderUID"] = owner.Uid,
                ["BattleUID"] = report.BattleUid,
                ["BattleType"] = 0,
                ["BattleSubType"] = report.SubType,
                ["Result"] = (int)report.Result,
                ["Attack"] = Own(ReportSideField.Name),
                ["AttackGuild"] = Own(ReportSideField.Alliance),
                ["AttackHero"] = Own(ReportSideField.Leader),
                ["AF"] = int.Parse(Own(ReportSideField.Formation)),
                ["ASS"] = int.Parse(Own(ReportSideField.SoldiersBefore)),
                ["Defend"] = isAgainstNpc ? PlayerNames.Key(enemyName) : enemyName,
                ["DefendGuild"] = Enemy(ReportSideField.Alliance),
                ["DefendHero"] = Enemy(ReportSideField.Leader),
                ["DF"] = int.Parse(Enemy(ReportSideField.Formation)),
                ["DSS"] = int.Parse(Enemy(ReportSideField.SoldiersBefore)),
                ["ChatContentFrom"] = isFromArena ? 1 : 0,
                ["D"] = int.Parse(fields[(int)ReportBattleField.StepMilliseconds]),
            }
        );

        string Own(ReportSideField field) => fields[ownStart + (int)field];
        string Enemy(ReportSideField field) => fields[enemyStart + (int)field];
    }

    /// <summary>
    /// Returns the player whose report may be shared: the player's own, an ally's, or one that somebody has already
    /// shared.
    /// </summary>
    /// <param name="battle">The uid of the battle.</param>
    /// <param name="senderUid">The uid of the player who has shared the report, if somebody has.</param>
    static Player? OwnerOf(Player player, string battle, string senderUid)
    {
        if (BattleReports.SavedBattleOf(player, battle) is not null)
            return player;
        if (
            player.World.PlayerBy(senderUid) is { } sender
            && BattleReports.SavedBattleOf(sender, battle)?.Shared == true
        )
            return sender;
        return player.World.Players.FirstOrDefault(ally =>
            Targets.AreAllies(player, ally) && BattleReports.SavedBattleOf(ally, battle) is not null
        );
    }
}
