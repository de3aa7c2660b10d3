using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The alliances of the world. A player's properties say to which alliance they belong, and what else their client must
/// know about it. <see cref="UpdateMember"/> updates these after each change.
/// </summary>
public static class Alliances
{
    public const int NoGroup = 0;

    const int MaxLogEntries = 200;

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

    // ---------- offices and rights

    public static PositionConf? Office(int office) => GameTables.Get<PositionConf>().Find("PositionID", office);

    /// <summary>
    /// Returns what the alliance has decided about an office: its rights and, if the alliance has created it itself,
    /// its name. Null if the alliance hasn't changed the office.
    /// </summary>
    public static AllianceOffice? SettingsOf(Alliance alliance, int office) =>
        alliance.Offices.Find(settings => settings.Office == office);

    public static int RightsOf(Alliance alliance, int office) =>
        office switch
        {
            AllianceOffices.None => 0,
            AllianceOffices.Leader => OfficeRights.All,
            _ => ((SettingsOf(alliance, office)?.Rights ?? 0) | RightsAlwaysOf(office)) & ~RightsNeverOf(office),
        };

    public static int RightsAlwaysOf(int office) => Office(office)?.AlwaysHas ?? 0;

    public static int RightsNeverOf(int office) => Office(office)?.NeverHas ?? OfficeRights.NeverInCustomOffices;

    public static bool HasRight(Player player, EAllianceRight right) => OfficeRights.Has(player.Role.GuildRight, right);

    /// <summary>Returns whether the alliance has created the office itself.</summary>
    public static bool IsCustom(Alliance alliance, int office) => SettingsOf(alliance, office) is { Own: true };

    /// <summary>Returns the name that the alliance has given to the office, or the text key of the usual one.</summary>
    public static string NameOf(Alliance alliance, int office) =>
        SettingsOf(alliance, office) is { Own: true } settings ? settings.Name : Office(office)?.Desc ?? "";

    /// <summary>Returns an office as a <see cref="WrittenOffice"/>. Empty for members without an office.</summary>
    public static string WriteOffice(Alliance alliance, int office) =>
        office == AllianceOffices.None
            ? ""
            : $"{new WrittenOffice(office, NameOf(alliance, office), IsCustom(alliance, office))}";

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
        UpdateMember(null, player);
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

    public static bool LeadsGroup(Alliance alliance, int office) =>
        OfficeRights.Has(RightsOf(alliance, office), EAllianceRight.GUILD_AUZ_GROUP_MANAGER);

    /// <summary>
    /// Returns the group that a member leads or belongs to, or <see cref="NoGroup"/>. The number of a group is the
    /// office of its leader. A group without a leader doesn't count.
    /// </summary>
    public static int GroupOf(Alliance alliance, AllianceMember member)
    {
        if (LeadsGroup(alliance, member.Office))
            return member.Office;
        var group = member.Group;
        var hasLeader =
            group != NoGroup && LeadsGroup(alliance, group) && alliance.Members.Exists(other => other.Office == group);
        return hasLeader ? group : NoGroup;
    }

    /// <summary>
    /// Returns the group whose chat a member can use, or <see cref="NoGroup"/>. The leader of a group without other
    /// members has none, because they would be alone there.
    /// </summary>
    static int SharedGroup(Alliance alliance, AllianceMember member)
    {
        var group = GroupOf(alliance, member);
        return alliance.Members.Any(other => other != member && GroupOf(alliance, other) == group) ? group : NoGroup;
    }

    public static MemberRank RankOf(AllianceMember member) =>
        member.Office switch
        {
            AllianceOffices.Leader => MemberRank.Leader,
            AllianceOffices.None => MemberRank.Member,
            _ => MemberRank.Officer,
        };

    /// <summary>
    /// Pays with alliance orders from the alliance's stock. If there are too few, tells the player so, takes nothing and
    /// returns false.
    /// </summary>
    public static bool PayOrders(Session session, Alliance alliance, int price)
    {
        if (alliance.Orders < price)
        {
            session.Refuse(OrderStock.TooSmall);
            return false;
        }
        alliance.Orders -= price;
        return true;
    }

    /// <summary>Adds an event to the alliance's log.</summary>
    /// <param name="values">The names and numbers for the text of the event, see
    /// <see cref="AllianceLogEvent"/>.</param>
    public static void AddToLog(
        Alliance alliance,
        long now,
        AllianceLogEvent what,
        params IEnumerable<string> values
    ) => AddToLog(alliance, now, what, AllianceLogTabs.Of(what), values);

    /// <summary>Adds an event to another tab of the alliance's log than usual.</summary>
    /// <inheritdoc cref="AddToLog(Alliance, long, AllianceLogEvent, IEnumerable{string})"/>
    public static void AddToLog(
        Alliance alliance,
        long now,
        AllianceLogEvent what,
        AliLogEventType tab,
        params IEnumerable<string> values
    )
    {
        var log = alliance.Log;
        // If the log is full, first remove entries that repeat others, so that members can't erase its history by doing
        // the same thing again and again.
        if (log.Count >= MaxLogEntries)
        {
            var repeated = log.FindRepeated(static entry => (entry.Type, entry.Content));
            log.Remove(repeated ?? FirstOfMostFrequentType(log));
        }
        log.Add(
            new()
            {
                Time = now,
                Type = what,
                Content = string.Join(',', values),
                Category = tab,
            }
        );
    }

    static AllianceLogLine FirstOfMostFrequentType(IEnumerable<AllianceLogLine> log) =>
        log.GroupBy(static entry => entry.Type).MaxBy(static entries => entries.Count())!.First();
}
