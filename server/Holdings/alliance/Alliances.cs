using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The alliances of the world. A player's properties say to which alliance they belong, and what else their client must
/// know about it. <see cref="UpdateMember"/> updates these after each change.
/// </summary>
public static partial class Alliances
{
    // ---------- members

    public static Alliance? Of(Player player) =>
        player.Role.GuildName is { Length: > 0 } name ? Named(player.World, name) : null;

    /// <summary>Returns whether two players belong to the same alliance, or are the same player.</summary>
    public static bool AreAllies(Player one, Player other) =>
        one == other || one.Role.GuildName is { Length: > 0 } alliance && alliance == other.Role.GuildName;

    /// <summary>
    /// Returns the alliance with a name, ignoring case. Worlds saved by older versions can have two alliances whose
    /// names differ only in that, so an exact match comes first.
    /// </summary>
    public static Alliance? Named(GameWorld world, string name) =>
        world.All<Alliance>().FirstOrDefault(alliance => alliance.Name == name)
        ?? world.All<Alliance>().FirstOrDefault(alliance => TypedText.AreEqual(alliance.Name, name));

    public static IEnumerable<(Player Player, AllianceMember Row)> MembersOf(GameWorld world, Alliance alliance)
    {
        foreach (var row in alliance.Members)
            if (world.PlayerBy(row.Player) is { } player)
                yield return (player, row);
    }

    /// <param name="group">The office that leads the group, or <see cref="NoGroup"/> for members without one.</param>
    public static IEnumerable<(Player Player, AllianceMember Row)> MembersOfGroup(
        GameWorld world,
        Alliance alliance,
        int group
    ) => MembersOf(world, alliance).Where(member => GroupOf(alliance, member.Row) == group);

    /// <summary>Returns the sessions of the members who are online.</summary>
    public static IEnumerable<Session> OnlineMembersOf(LocalServer server, Alliance alliance) =>
        MembersOf(server.World, alliance)
            .Select(member => server.Sessions.GetValueOrDefault(member.Player))
            .OfType<Session>();

    public static AllianceMember? MemberRow(Alliance alliance, Player player) =>
        alliance.Members.Find(member => member.Player == player.Uid);

    public static int OfficeOf(Alliance alliance, Player player) =>
        MemberRow(alliance, player)?.Office ?? AllianceOffices.None;

    public static bool IsLeader(Alliance alliance, Player player) =>
        OfficeOf(alliance, player) == AllianceOffices.Leader;

    // ---------- relations: each alliance stores its own side

    public static StoredRelation? RelationRow(Alliance own, Alliance other) =>
        own.Relations.Find(relation => relation.Alliance == other.Uid);

    /// <summary>
    /// Returns whether an alliance has offered a relation to another one, which hasn't answered yet.
    /// </summary>
    public static bool HasOffered(Alliance own, Alliance other) => RelationRow(own, other)?.Offered == true;

    /// <summary>Returns how many offers of relations an alliance has not answered yet.</summary>
    public static int OffersTo(GameWorld world, Alliance own) =>
        world.All<Alliance>().Count(alliance => alliance != own && HasOffered(alliance, own));

    /// <summary>
    /// Returns the relation between two alliances, as the first one sees it. Mere offers don't count.
    /// </summary>
    public static eGuideRelation RelationBetween(Alliance own, Alliance other) =>
        RelationRow(own, other) is { Offered: false } relation ? relation.Kind : eGuideRelation.GUILD_RELATION_NULL;

    // ---------- levels

    public static LevelConfig? Level(int level) => GameTables.Get<LevelConfig>().Find("Level", level);

    public static int MaxMembers(Alliance alliance) =>
        (Level(alliance.Level)?.MemberNum ?? 0) + (Nations.Row(alliance.State)?.GuildMemberAdd ?? 0);

    public static bool IsFull(Alliance alliance) => alliance.Members.Count >= MaxMembers(alliance);

    // ---------- changes

    public static Alliance Found(Player leader, string name, string shortName, long now)
    {
        var alliance = leader.World.Add<Alliance>(thing =>
        {
            thing.Name = name;
            thing.ShortName = shortName;
            thing.Leader = leader.Uid;
            thing.Level = 1;
            thing.State = (int)GuildLevel.Alliance;
        });
        Join(alliance, leader, now, AllianceOffices.Leader);
        AddToLog(alliance, now, AllianceLogEvent.Founded, leader.Name);
        return alliance;
    }

    public static void Join(Alliance alliance, Player player, long now, int office = AllianceOffices.None)
    {
        foreach (var other in player.World.All<Alliance>())
            if (other.Requests.Find(asked => asked.Player == player.Uid) is { } request)
                other.Requests.Remove(request);
        alliance.Members.Add(
            new()
            {
                Player = player.Uid,
                Joined = now,
                Office = office,
            }
        );
        UpdateMember(alliance, player);
        Forts.UpdateFounded(player);
        player.World.Events.Tell(player, GameEvent.AllianceJoined, alliance.Name);
    }

    public static void Leave(Alliance alliance, Player player, long now)
    {
        if (MemberRow(alliance, player) is { } row)
            alliance.Members.Remove(row);
        if (alliance.Heir == player.Uid)
            EndHandover(alliance);
        player.Role.JoinGuildDate = now + JoinRules.SecondsToWait(Eras.IsPeace(player.World), GameTables.Setting);
        // End the release of this player's outposts and branch cities, which was only for members of the alliance.
        foreach (var city in Cities.Of(player).Where(static city => city.Left))
            city.Left = false;
        UpdateMember(alliance: null, player);
        // Update the other members, because a group that the player led has no leader now.
        UpdateMembers(player.World, alliance);
        Forts.UpdateFounded(player);
    }

    /// <summary>Ends the handover of the leadership, without a new leader.</summary>
    public static void EndHandover(Alliance alliance)
    {
        alliance.Heir = "";
        alliance.HandedOver = 0;
    }

    public static void Dissolve(GameWorld world, Alliance alliance, long now)
    {
        foreach (var (player, _) in MembersOf(world, alliance).ToList())
            Leave(alliance, player, now);
        world.Remove(alliance);
    }

    /// <summary>
    /// Updates what a player's client knows of the alliance. Without an alliance, the values are reset.
    /// </summary>
    public static void UpdateMember(Alliance? alliance, Player player)
    {
        var role = player.Role;
        var row = alliance is null ? null : MemberRow(alliance, player);
        var office = row?.Office ?? AllianceOffices.None;
        role.GuildState = alliance?.State ?? 0;
        role.GuildPosition = office;
        role.GuildPositionStr = alliance is null ? "" : WriteOffice(alliance, office);
        role.GuildRight = alliance is null ? 0 : RightsOf(alliance, office);
        role.GroupName = alliance is null ? "" : WriteOffice(alliance, SharedGroup(alliance, row!));
        role.MemberIdentity = alliance is null ? MemberRank.None : RankOf(row!);
        role.GuildShort = alliance?.ShortName ?? "";
        // Set the name last, because clients react to it and then read the other values.
        var name = alliance?.Name ?? "";
        if (name == role.GuildName)
            return;
        role.GuildName = name;
        Acquaintances.UpdateEverywhere(player);
    }

    public static void UpdateMembers(GameWorld world, Alliance alliance)
    {
        foreach (var (player, _) in MembersOf(world, alliance))
            UpdateMember(alliance, player);
    }

    /// <summary>
    /// Pays with alliance orders from the alliance's stock. If there are too few, tells the player so, takes nothing
    /// and returns false.
    /// </summary>
    public static bool PayOrders(Session session, Alliance alliance, int price)
    {
        if (!CheckOrders(session, alliance, price))
            return false;
        alliance.Orders -= price;
        return true;
    }

    /// <summary>
    /// Returns whether the alliance has enough alliance orders for a price, and tells the player if it hasn't.
    /// </summary>
    public static bool CheckOrders(Session session, Alliance alliance, int price)
    {
        if (alliance.Orders >= price)
            return true;
        session.Refuse(OrderStock.TooSmall);
        return false;
    }
}
