using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Who holds each area of the map: the player whose city is there, or the alliance whose famous city is. Clients store
/// this for each province and ask for it again only if its version has changed. They are told of single changes at
/// once.
/// </summary>
sealed class TerritoryFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The most changes that are sent in a second. If many players arrive at once, the others follow later.
    /// </summary>
    const int MostToldAtOnce = 10;

    /// <summary>What others see of the holder of an area.</summary>
    /// <param name="Player">Null if an alliance holds it.</param>
    readonly record struct Holder(Player? Player, string Alliance, int Style)
    {
        public string Uid => Player?.Uid ?? "";
    }

    Dictionary<int, (int Province, Holder Holder)> held = [];
    readonly Queue<(int Area, int Province)> pendingChanges = [];

    /// <summary>The version of each province where somebody holds something.</summary>
    Dictionary<int, long> versions = [];

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, (session, args) => SendProvince(session, args.Int()));
        router.EverySecond(_ => Recount());
        router.EverySecond(_ => Tell());
    }

    public void OnEntered(Session session)
    {
        if (held.Count == 0)
            Recount();
        Shade(session.Me);
        TellVersions(session.Me);
    }

    /// <summary>Returns how the holder of an area stands to a player.</summary>
    public LandHolder HolderOf(Player player, int area)
    {
        if (!held.TryGetValue(area, out var land))
            return LandHolder.Nobody;
        if (land.Holder.Player == player)
            return LandHolder.OwnSide;
        var alliance = player.Thing.Text("GuildName");
        return alliance.Length == 0 || land.Holder.Alliance != alliance ? LandHolder.Stranger
            : Island.HidesAllies(player, land.Province) ? LandHolder.HiddenFriend
            : LandHolder.OwnSide;
    }

    /// <summary>
    /// Darkens the provinces where the player's side no longer holds anything. They stay free of fog.
    /// </summary>
    void Shade(Player player)
    {
        var own = held.Where(area => HolderOf(player, area.Key) == LandHolder.OwnSide)
            .Select(static area => area.Value.Province)
            .ToHashSet();
        foreach (var row in player.Thing.Table(Fog.VisibleProvinces).Rows.ToList())
            if (!own.Contains(row.Int("area id")))
                row.Table.Remove(row);
    }

    /// <summary>
    /// Compares the land with its last state, so that code which moves, takes or removes a city doesn't have to tell
    /// anybody.
    /// </summary>
    void Recount()
    {
        var now = new Dictionary<int, (int Province, Holder Holder)>();
        foreach (var player in server.World.Players)
        {
            var holder = new Holder(player, player.Thing.Text("GuildName"), player.Thing.Int("OuterCityStyle"));
            foreach (var city in Cities.Of(player))
            {
                var (area, province) = server.Places.AreaAt(city.Int("x"), city.Int("y"));
                now.TryAdd(area, (province, holder));
            }
        }
        foreach (var alliance in server.World.All(Alliances.Kind))
        foreach (var city in FamousCities.PlacesOf(alliance))
        {
            // Wonders stand on land that belongs to a city.
            if (AreaKind.IsWonder(city.Int("kind")))
                continue;
            var x = city.Int("x");
            var y = city.Int("y");
            var (area, province) = server.Places.AreaAt(x, y);
            // A crossing may join two provinces. Use the one to which clients assign it.
            if (FamousCities.IsCrossing(city.Int("kind")) && (area = FamousCities.AreaOfCrossing(server, x, y)) != 0)
                province = server.Places.Realm!.ProvinceOf(area);
            if (area != 0)
                now.TryAdd(area, (province, new(null, alliance.Text("name"), 0)));
        }
        var changed = now
            .Keys.Union(held.Keys)
            .Where(area =>
                !now.TryGetValue(area, out var after) || !held.TryGetValue(area, out var known) || known != after
            )
            .ToList();
        if (changed.Count == 0)
            return;
        var before = held;
        var sides = changed
            .SelectMany(area => new[] { before.GetValueOrDefault(area), now.GetValueOrDefault(area) })
            .Where(static side => side != default)
            .ToList();
        held = now;
        var provinces = sides.Select(static side => side.Province).ToHashSet();
        foreach (var province in provinces)
            versions.Remove(province);
        foreach (
            var province in held.Where(area => provinces.Contains(area.Value.Province))
                .GroupBy(static area => area.Value.Province)
        )
            versions[province.Key] = VersionOf(province);
        foreach (var area in changed)
        {
            var isHeld = held.TryGetValue(area, out var taken);
            var told = (area, isHeld ? taken.Province : before[area].Province);
            if (!pendingChanges.Contains(told))
                pendingChanges.Enqueue(told);
            if (!isHeld)
                continue;
            foreach (var player in HoldersOf(taken.Holder))
                Fog.RevealProvince(player, taken.Province);
        }
        // Provinces can only have become dark for the players and alliances that took part in these changes.
        var players = sides.Select(static side => side.Holder.Player).ToHashSet();
        var alliances = sides
            .Select(static side => side.Holder.Alliance)
            .Where(static name => name.Length > 0)
            .ToHashSet();
        foreach (var player in server.Sessions.Keys)
            if (players.Contains(player) || alliances.Contains(player.Thing.Text("GuildName")))
                Shade(player);
    }

    void Tell()
    {
        for (var count = 0; count < MostToldAtOnce && pendingChanges.TryDequeue(out var changed); count++)
        {
            var (uid, alliance) = held.TryGetValue(changed.Area, out var land)
                ? (land.Holder.Uid, land.Holder.Alliance)
                : ("", "");
            foreach (var (player, session) in server.Sessions)
            {
                TellVersion(player, changed.Province);
                session.Reply(RegionAnswers.SC_SUB_MSG_UPDATE_REGION, changed.Area, uid, new WideText(alliance));
            }
        }
    }

    IEnumerable<Player> HoldersOf(Holder holder) =>
        holder.Player is { } player ? [player]
        : Alliances.Named(server.World, holder.Alliance) is { } alliance
            ? Alliances.MembersOf(server.World, alliance).Select(static member => member.Player)
        : [];

    void TellVersions(Player player)
    {
        var table = player.Thing.Table("region_version_rec");
        var known = new HashSet<int>();
        foreach (var row in table.Rows.ToList())
            if (versions.TryGetValue(row.Int("province id"), out var version) && known.Add(row.Int("province id")))
                row["version"] = version;
            else
                table.Remove(row);
        foreach (var (province, version) in versions)
            if (!known.Contains(province))
                table.Add(("province id", province), ("version", version));
    }

    void TellVersion(Player player, int province)
    {
        var table = player.Thing.Table("region_version_rec");
        var row = table.RowBy("province id", province);
        var isHeld = versions.TryGetValue(province, out var version);
        if (row is null && isHeld)
            table.Add(("province id", province), ("version", version));
        else if (isHeld)
            row!["version"] = version;
        else if (row is not null)
            table.Remove(row);
    }

    /// <summary>
    /// Returns a hash of who holds what in a province. Unlike a counter, it doesn't have to be saved for the next start
    /// of the server.
    /// </summary>
    static long VersionOf(IEnumerable<KeyValuePair<int, (int Province, Holder Holder)>> province)
    {
        const ulong start = 14695981039346656037;
        const ulong factor = 1099511628211;
        var version = start;
        foreach (var (area, (_, holder)) in province.OrderBy(area => area.Key))
        foreach (var letter in $"{area} {holder.Uid} {holder.Alliance} {holder.Style};")
            version = (version ^ letter) * factor;
        return (long)version;
    }

    void SendProvince(Session session, int province)
    {
        var areas = held.Where(area => area.Value.Province == province).ToList();
        var players = areas
            .Select(area => area.Value.Holder)
            .Where(static holder => holder.Player is not null)
            .Distinct()
            .ToList();
        var famous = areas.FindAll(static area => area.Value.Holder.Player is null);
        var alliances = areas
            .Select(area => area.Value.Holder.Alliance)
            .Where(name => name.Length > 0)
            .Distinct()
            .ToList();
        // Players and alliances are numbered from 1, because 0 stands for no alliance.
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION,
            [
                province,
                players.Count,
                alliances.Count,
                areas.Count - famous.Count,
                famous.Count,
                .. players.SelectMany(
                    (player, i) =>
                        new object[] { i + 1, alliances.IndexOf(player.Alliance) + 1, player.Uid, player.Style }
                ),
                .. alliances.SelectMany((name, i) => new object[] { i + 1, new WideText(name) }),
                .. areas
                    .Except(famous)
                    .SelectMany(area => new object[] { players.IndexOf(area.Value.Holder) + 1, area.Key }),
                .. famous.SelectMany(area =>
                    new object[] { alliances.IndexOf(area.Value.Holder.Alliance) + 1, area.Key }
                ),
            ]
        );
    }
}
