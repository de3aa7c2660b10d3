using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The check of what players write in the chat, and the details that others see beside their names. The server writes
/// these details itself, so that clients can't make them up.
/// </summary>
static partial class ChatWords
{
    const int RoleFields = 11;
    const int Rest = 2 * RoleFields;
    const int Guarded = Rest + 11;

    /// <summary>Returns what is wrong with a message, or null if it can be sent as <paramref name="text"/>.</summary>
    /// <param name="letter">Whether the text may have paragraphs. Private messages may, lines in a room may
    /// not.</param>
    public static ChatRefusal? Check(Player player, string written, int longest, out string text, bool letter = false)
    {
        text = "";
        if (written.Length > ChatText.LengthOfEmoji * longest)
            return ChatRefusal.TooLong;
        if (ChatText.BigEmoji(written) != null)
            text = written;
        else if (ChatText.Place.Read(written) is { } place)
            text = place.Write(player.Name);
        else if (written.StartsWith(ChatText.Mark + ChatText.ShareHero, StringComparison.Ordinal))
        {
            if (Heroes.Of(player, written[(ChatText.ShareHero.Length + 1)..]) is not { } hero)
                return ChatRefusal.NotYours;
            text = new ChatText.Hero(hero.Config, hero.Level, hero.Stage).Write();
        }
        else if (written.StartsWith(ChatText.Mark + ChatText.BattleHead, StringComparison.Ordinal))
        {
            if (Battle(player, written[(ChatText.BattleHead.Length + 1)..]) is not { } report)
                return ChatRefusal.NotYours;
            text = report;
        }
        else
        {
            // A place from the player's bookmarks has a name that they chose, so it is checked like any other text.
            var mark = ChatText.Mark + ChatText.SharePosition;
            var marked = written.StartsWith(mark, StringComparison.Ordinal);
            text =
                letter && !marked
                    ? ChatText.Letter(written)
                    : ChatText.Plain(marked ? written[mark.Length..] : written);
            if (text.Length == 0)
                return ChatRefusal.Unreadable;
            // The server rolls the dice, whatever result the client claims.
            if (Thrown().IsMatch(text))
                text = string.Create(CultureInfo.InvariantCulture, $"[roll]{1 + Random.Shared.NextDouble() * 99:F2}");
            if (ChatText.Length(text) > longest)
                return ChatRefusal.TooLong;
            if (marked)
                text = mark + text;
        }
        return null;
    }

    [GeneratedRegex(@"^\[roll\][0-9.,]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Thrown();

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
                One(role.GuildName),
                One(role.GuildShort),
                One(role.GuildPositionStr.Split(',')[0]),
                role.PhotoID,
                role.PlayerNobility,
                role.GuildState,
                LocalServer.Name,
                role.HeadFrameID,
            }
        );

        static string One(string field) => field.Replace(',', ' ');
    }

    /// <summary>
    /// Returns the report that a client wants to share, with the server's own data, or null if the player may not share
    /// it. From then on, everybody can read it.
    /// </summary>
    static string? Battle(Player player, string shared)
    {
        string uid;
        string shower;
        try
        {
            using var json = JsonDocument.Parse(shared);
            uid = json.RootElement.GetProperty("BattleUID").GetString() ?? "";
            shower = json.RootElement.TryGetProperty("SenderUID", out var sender) ? sender.GetString() ?? "" : "";
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return null;
        }
        var ofArena = player.Role.ArenaReports.Find(row => row.BattleUid == uid);
        var owner = ofArena is not null ? player : OwnerOf(player, uid, shower);
        if (
            owner is null
            || (ofArena ?? BattleReports.Find(owner, uid)) is not { } report
            || BattleReports.StoryOf(owner, uid) is not { } story
        )
            return null;
        story.Shared = true;
        var fields = report.ReportText.Split('|');
        var (own, other) = report.SubType == 0 ? (0, RoleFields) : (RoleFields, 0);
        // The name of an NPC army is a text key. It gets a mark that no player's name can contain, so that clients
        // translate only such names.
        var isGuard = own == 0 && fields[Guarded] == "1";
        return ChatText.Mark
            + ChatText.BattleHead
            + JsonSerializer.Serialize(
                new Dictionary<string, object>
                {
                    ["SenderUID"] = owner.Uid,
                    ["BattleUID"] = uid,
                    ["BattleType"] = 0,
                    ["BattleSubType"] = report.SubType,
                    ["Result"] = (int)report.Result,
                    ["Attack"] = fields[own + 1],
                    ["AttackGuild"] = fields[own + 2],
                    ["AttackHero"] = fields[own + 3],
                    ["AF"] = int.Parse(fields[own]),
                    ["ASS"] = int.Parse(fields[own + 9]),
                    ["Defend"] = isGuard ? PlayerNames.Key(fields[other + 1]) : fields[other + 1],
                    ["DefendGuild"] = fields[other + 2],
                    ["DefendHero"] = fields[other + 3],
                    ["DF"] = int.Parse(fields[other]),
                    ["DSS"] = int.Parse(fields[other + 9]),
                    ["ChatContentFrom"] = ofArena is null ? 0 : 1,
                    ["D"] = int.Parse(fields[Rest + 8]),
                }
            );
    }

    /// <summary>
    /// Returns the player whose report may be shared: the player's own, an ally's, or one that somebody has already
    /// shared.
    /// </summary>
    static Player? OwnerOf(Player player, string uid, string shower) =>
        BattleReports.StoryOf(player, uid) is not null ? player
        : player.World.PlayerBy(shower) is { } other && BattleReports.StoryOf(other, uid)?.Shared == true ? other
        : player.World.Players.FirstOrDefault(ally =>
            Targets.AreAllies(player, ally) && BattleReports.StoryOf(ally, uid) is not null
        );
}
