/*
 * Stores a player's motto, answers requests for profiles and logs complaints. A request goes from
 * OnQuery through Find to ProfileOf, which builds the whole answer from the player's current
 * state, including the motto that OnPublish saved. Complaints change nothing in the world and get
 * no reply.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>The profiles of players, with their mottos, and complaints.</summary>
sealed class ProfileFeature : IFeature
{
    /// <summary>The largest number of characters of a player's name that are logged with a complaint.</summary>
    const int MaxNameLength = 32;

    public void Register(Router router)
    {
        router.On<string>(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, OnPublish);
        router.On<string>(CS_SUBMSG_PLAYER.C_S_NOTICE_QUERY, OnQuery);
        router.On<Complaint>(ComplaintOrders.GMCC_ACCUSE, OnComplaint);
    }

    static void OnPublish(Session session, string typedMotto)
    {
        // The text is converted before it is measured, so the limit applies to exactly what is
        // saved. A motto that is too wide leaves the old one in place.
        var motto = ChatText.Paragraphs(typedMotto);
        if (PlayerNames.Width(motto) > ChatText.LongestMotto)
        {
            session.Refuse("UILordPanel035"); // "Your motto could not be saved."
            return;
        }
        session.Role.PlayerNotice = motto;
        session.Reply(SC_SUBMSG_PLAYER.S_C_NOTICE_CHANGE);
    }

    static void OnQuery(Session session, string name)
    {
        // A player who bears the name now is preferred to one who bore it formerly.
        if (Find(session.World, name) is { } player)
            session.Reply(SC_SUBMSG_PLAYER.S_C_NOTICE_QUERY, ProfileOf(player));
        else
            session.Refuse(PlayerNames.NotFound);
    }

    /// <summary>
    /// Finds a player by their name or former name, because old messages still contain the former one.
    /// </summary>
    static Player? Find(GameWorld world, string name) =>
        world.PlayerNamed(name)
        ?? world.Players.FirstOrDefault(other => name.Length > 0 && TypedText.AreEqual(other.Role.OldName, name));

    /// <summary>
    /// Limits and the numbers of cities and fields are read from the role, where
    /// StandingFeature.Recount stores them, while armies and heroes are counted here. Exploit is
    /// capped before the cast: a total of 3,000,000,000 is sent as 2,147,483,647 instead of
    /// overflowing.
    /// </summary>
    static PlayerProfile ProfileOf(Player player)
    {
        var role = player.Role;
        // Without a main city, the profile gives the position 0, 0.
        var home = Cities.MainOf(player);
        // Made into a list because it is used three times below: for the number of armies, their
        // soldiers and their room for soldiers.
        var armies = Armies.Led(player).ToList();
        // Sent as -1 if it isn't positive.
        var oldNation = role.AncientID;
        var medals = role.Medals.Where(static medal => medal.Shown).Select(static medal => medal.ConfigId).ToList();
        return new()
        {
            Alliance = role.GuildName,
            Name = player.Name,
            Nobility = role.PlayerNobility,
            Prestige = role.Prestige,
            Fields = role.GridAmount,
            MostFields = role.GridMaxAmount,
            BranchCities = role.SubCityCount,
            MostBranchCities = role.PartCityMaxCounts,
            Outposts = role.ExtraCityCount,
            MostOutposts = role.ExtraCityMaxCounts,
            Contribution = role.ContributionTotal,
            Exploit = (int)Math.Min(role.ExploitTotal, int.MaxValue),
            Notice = role.PlayerNotice,
            Portrait = role.PhotoID,
            Level = role.Level,
            Armies = armies.Count,
            MostArmies = role.CreateArmyMaxCounts,
            Soldiers = armies.Sum(static army => army.TotalCount),
            MostSoldiers = armies.Sum(static army => army.SoldierCountMax),
            Heroes = player.Own<Hero>().Count(),
            X = home?.X ?? 0,
            Y = home?.Y ?? 0,
            Honour = role.HonourNobility,
            Frame = role.HeadFrameID,
            OldName = role.OldName,
            OldNation = oldNation > 0 ? oldNation : -1,
            Medals = medals,
        };
    }

    /// <summary>Writes a complaint about another player to the server's log.</summary>
    static void OnComplaint(Session session, Complaint complaint)
    {
        // The name is logged as the client sent it, only shortened and cleaned. It isn't looked up
        // among the players.
        var player = OneLine(complaint.Player, MaxNameLength);
        var explanation = OneLine(complaint.Explanation, ChatText.LongestReport);
        var written = OneLine(complaint.Written, ChatText.LongestReport);
        session.Server.Note(
            $"{session.Me.Name} reports {player} for reason {complaint.Reason}: \"{explanation}\", about \"{written}\""
        );

        // Math.Min keeps the range inside the text: with a limit of 32, a text of 5 characters is
        // kept whole, and one of 40 loses its last 8. Cutting comes before ChatText.Plain, so that
        // only the kept part is converted.
        static string OneLine(string text, int maxLength) => ChatText.Plain(text[..Math.Min(text.Length, maxLength)]);
    }
}
