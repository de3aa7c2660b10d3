using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The alliances of the world. What a client must know about the player's own alliance is stored in the player's
/// properties. <see cref="UpdateMember"/> updates these after each change.
/// </summary>
public static class Alliances
{
    public const string Kind = "alliance";
    public const int NoOffice = 0;
    public const int Leader = 1;

    const int AllRights = (1 << 13) - 1;
    const int MaxNews = 200;
    const string Members = "members";
    const string Log = "log";
    const string Offices = "offices";

    // ---------- members

    public static Thing? Of(Player player) =>
        player.Thing.Text("GuildName") is { Length: > 0 } name ? Named(player.World, name) : null;

    /// <summary>
    /// Returns the alliance with a name, ignoring case. Worlds saved by older versions can have two alliances whose
    /// names differ only in that, so an exact match comes first.
    /// </summary>
    public static Thing? Named(GameWorld world, string name) =>
        world.All(Kind).FirstOrDefault(alliance => alliance.Text("name") == name)
        ?? world.All(Kind).FirstOrDefault(alliance => TypedText.AreEqual(alliance.Text("name"), name));

    public static IEnumerable<(Player Player, Row Row)> MembersOf(GameWorld world, Thing alliance)
    {
        foreach (var row in alliance.Table(Members).Rows)
            if (world.PlayerBy(row.Text("player")) is { } player)
                yield return (player, row);
    }

    public static Row? MemberRow(Thing alliance, Player player) => alliance.Table(Members).RowBy("player", player.Uid);

    public static int OfficeOf(Thing alliance, Player player) => MemberRow(alliance, player)?.Int("office") ?? NoOffice;

    // ---------- offices and rights

    public static PlainRow? Office(int office) => GameTables.Get("PositionConf").Find("PositionID", office);

    /// <summary>
    /// Returns the alliance's own settings for an office, or null if the alliance uses the default ones.
    /// </summary>
    public static Row? OwnOffice(Thing alliance, int office) => alliance.Table(Offices).RowBy("office", office);

    public static int RightsOf(Thing alliance, int office) =>
        office switch
        {
            NoOffice => 0,
            Leader => AllRights,
            _ => (OwnOffice(alliance, office)?.Int("rights") ?? RightsAlwaysOf(office)) & ~RightsNeverOf(office),
        };

    /// <summary>Returns the rights that an office always has, whatever the alliance decides.</summary>
    public static int RightsAlwaysOf(int office) => Bits(office, "d");

    public static int RightsNeverOf(int office) =>
        Office(office) is null ? OfficeRights.ForbiddenInNewOffices : Bits(office, "e");

    static int Bits(int office, string column) =>
        OfficeRights.Bits(Office(office)?.List(column).Select(int.Parse) ?? []);

    public static bool HasRight(Player player, EAllianceRight right) =>
        (player.Thing.Int("GuildRight") >> (int)right & 1) == 1;

    /// <summary>Returns an office as clients read it: its id, its name, and 1 if the alliance created it.</summary>
    public static string WriteOffice(Thing alliance, int office)
    {
        if (office == NoOffice)
            return "";
        var settings = OwnOffice(alliance, office);
        return settings?.Int("own") == 1
            ? $"{office};{settings.Text("name")};1"
            : $"{office};{Office(office)?["Desc"]};0";
    }

    /// <summary>Returns the rank of an office. Lower numbers are higher ranks.</summary>
    public static int Rank(int office) => Office(office)?.Int("ColorLv") ?? 5;

    // ---------- relations: each alliance stores its own side

    public const string Relations = "relations";

    public static Row? RelationRow(Thing own, Thing other) => own.Table(Relations).RowBy("alliance", other.Uid);

    public static bool IsOffered(Thing own, Thing other) => RelationRow(own, other)?.Int("offered") == 1;

    /// <summary>Returns how many offers of relations an alliance has not answered yet.</summary>
    public static int OffersTo(GameWorld world, Thing own) =>
        world.All(Kind).Count(other => other != own && IsOffered(other, own));

    /// <summary>
    /// Returns the relation between two alliances, as the first one sees it. Mere offers don't count.
    /// </summary>
    public static eGuideRelation RelationBetween(Thing own, Thing other) =>
        RelationRow(own, other) is { } tie && tie.Int("offered") == 0
            ? (eGuideRelation)tie.Int("kind")
            : eGuideRelation.GUILD_RELATION_NULL;

    // ---------- levels

    public static PlainRow? Level(int level) => GameTables.Get("LevelConfig").Find("Level", level);

    public static int MaxMembers(Thing alliance) =>
        (Level(alliance.Int("level"))?.Int("MemberNum") ?? 0)
        + (Nations.Row(alliance.Int("state"))?.Int("GuildMemberAdd") ?? 0);

    public static bool IsFull(Thing alliance) => alliance.Table(Members).Rows.Count >= MaxMembers(alliance);

    static void GainExperience(Thing alliance, long experience, long now)
    {
        var level = alliance.Int("level");
        var collected = alliance.Long("experience") + experience;
        while (Level(level + 1) is { } next && collected >= next.Long("Exp"))
        {
            collected -= next.Long("Exp");
            level++;
            Tell(alliance, now, AllianceNews.LevelUp, AliLogEventType.AlliaEvent, $"{level}");
        }
        alliance["level"] = level;
        alliance["experience"] = collected;
    }

    /// <summary>
    /// Gives something to the alliance, which gains experience from it. The member gains contribution.
    /// </summary>
    /// <param name="item">An item, a resource or a kind of money, by the ids of the table "DonateAward".</param>
    public static void Donate(Thing alliance, Player member, string item, int amount, long now)
    {
        if (GameTables.Get("DonateAward").Find("ConfigID", item) is not { } award)
            return;
        var contribution = award.Int("Contribution") * amount;
        member.Thing["ContributionTotal"] = member.Thing.Int("ContributionTotal") + contribution;
        member.Thing["Contribution"] = member.Thing.Int("Contribution") + contribution;
        if (MemberRow(alliance, member) is { } row)
            row["week contribution"] = row.Int("week contribution") + contribution;
        if (item == ItemIds.AllianceOrder)
            alliance["orders"] = alliance.Int("orders") + amount;
        GainExperience(alliance, award.Long("GuildExp") * amount, now);
    }

    // ---------- changes

    public static Thing Found(Player leader, string name, string shortName, long now)
    {
        var alliance = leader.World.Add(Kind, thing =>
        {
            thing["name"] = name;
            thing["short name"] = shortName;
            thing["leader"] = leader.Uid;
            thing["level"] = 1;
            thing["state"] = 1;
        });
        Join(alliance, leader, now, Leader);
        Tell(alliance, now, AllianceNews.Founded, AliLogEventType.AlliaEvent, leader.Name);
        return alliance;
    }

    public static void Join(Thing alliance, Player player, long now, int office = NoOffice)
    {
        foreach (var other in player.World.All(Kind))
            if (other.Table("requests").RowBy("player", player.Uid) is { } request)
                other.Table("requests").Remove(request);
        alliance.Table(Members).Add(("player", player.Uid), ("joined", now), ("office", office));
        UpdateMember(alliance, player);
        Forts.UpdateFounded(player);
        player.World.Events.Tell(player, GameEvent.AllianceJoined, alliance.Text("name"));
    }

    public static void Leave(Thing alliance, Player player, long now)
    {
        if (MemberRow(alliance, player) is { } row)
            alliance.Table(Members).Remove(row);
        if (alliance.Text("heir") == player.Uid)
        {
            alliance["heir"] = "";
            alliance["handed over"] = 0L;
        }
        player.Thing["JoinGuildDate"] = now + SecondsBeforeJoining(player);
        // End the release of this player's outposts and branch cities, which was only for members of the alliance.
        foreach (var city in Cities.Of(player).Where(static city => city.Int("left") == 1))
            city["left"] = 0;
        UpdateMember(null, player);
        // Update the other members, because a group that the player led has no leader now.
        UpdateMembers(player.World, alliance);
        Forts.UpdateFounded(player);
    }

    /// <summary>
    /// Returns how many seconds a player must wait before joining another alliance: minutes in the era of peace, later
    /// hours.
    /// </summary>
    static long SecondsBeforeJoining(Player player) =>
        Eras.IsPeace(player.World)
            ? GameTables.Setting("PeaceEraGuildCD") * 60L
            : GameTables.Setting("OtherEraGuildCD") * 3600L;

    public static void Dissolve(GameWorld world, Thing alliance, long now)
    {
        foreach (var (player, _) in MembersOf(world, alliance).ToList())
            Leave(alliance, player, now);
        foreach (var other in world.All(Kind))
            if (other.Table("relations").RowBy("alliance", alliance.Uid) is { } tie)
                other.Table("relations").Remove(tie);
        world.Remove(alliance);
    }

    /// <summary>
    /// Updates what a player's client knows of the alliance. Without an alliance all values are empty.
    /// </summary>
    public static void UpdateMember(Thing? alliance, Player player)
    {
        var role = player.Thing;
        var row = alliance is null ? null : MemberRow(alliance, player);
        var office = row?.Int("office") ?? NoOffice;
        role["GuildState"] = alliance?.Int("state") ?? 0;
        role["GuildPosition"] = office;
        role["GuildPositionStr"] = alliance is null ? "" : WriteOffice(alliance, office);
        role["GuildRight"] = alliance is null ? 0 : RightsOf(alliance, office);
        role["GroupName"] = alliance is null ? "" : WriteOffice(alliance, SharedGroup(alliance, row!));
        role["MemberIdentity"] = alliance is null ? -1 : IdentityOf(row!);
        role["GuildShort"] = alliance?.Text("short name") ?? "";
        // Set the name last, because clients react to it and then read the other values.
        var name = alliance?.Text("name") ?? "";
        if (name == role.Text("GuildName"))
            return;
        role["GuildName"] = name;
        Acquaintances.UpdateEverywhere(player);
    }

    public static void UpdateMembers(GameWorld world, Thing alliance)
    {
        foreach (var (player, _) in MembersOf(world, alliance))
            UpdateMember(alliance, player);
    }

    public static bool LeadsGroup(Thing alliance, int office) =>
        (RightsOf(alliance, office) >> (int)EAllianceRight.GUILD_AUZ_GROUP_MANAGER & 1) == 1;

    /// <summary>
    /// Returns the group that a member leads or belongs to, or 0 for none. The number of a group is the office of its
    /// leader. A group without a leader doesn't count.
    /// </summary>
    public static int GroupOf(Thing alliance, Row member)
    {
        if (LeadsGroup(alliance, member.Int("office")))
            return member.Int("office");
        var group = member.Int("group");
        return group != 0 && LeadsGroup(alliance, group) && alliance.Table(Members).RowBy("office", group) is not null
            ? group
            : 0;
    }

    /// <summary>
    /// Returns the group whose chat a member can use. It is 0 for a leader without followers, who would have nobody to
    /// talk to.
    /// </summary>
    static int SharedGroup(Thing alliance, Row member)
    {
        var group = GroupOf(alliance, member);
        return alliance.Table(Members).Rows.Any(other => other != member && GroupOf(alliance, other) == group)
            ? group
            : 0;
    }

    /// <summary>Returns 0 for a member without an office, 2 for an officer, 3 for the leader.</summary>
    public static int IdentityOf(Row member) =>
        member.Int("office") switch
        {
            Leader => 3,
            NoOffice => 0,
            _ => 2,
        };

    public static void Tell(
        Thing alliance,
        long now,
        AllianceNews what,
        AliLogEventType kind,
        params IEnumerable<string> about
    )
    {
        var log = alliance.Table(Log);
        // If the log is full, first remove entries that repeat others, so that nobody can erase its history by doing
        // the same thing again and again.
        if (log.Rows.Count >= MaxNews)
            log.Remove(
                log.FindRepeated(static row => (row["type"], row["content"]))
                    ?? log.Rows.GroupBy(static row => row.Int("type")).MaxBy(static news => news.Count())!.First()
            );
        log.Add(("time", now), ("type", (int)what), ("content", string.Join(',', about)), ("category", (int)kind));
    }
}
