using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The holders of the map's areas: the player whose city is in an area, or the alliance whose famous city, bridge or
/// port is. Clients store them for each province and ask for them again only if the province's version has changed.
/// While players are online, they receive each change.
/// </summary>
sealed class TerritoryFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The largest number of changes that are sent in a second. If many players arrive together, the remaining changes
    /// follow later.
    /// </summary>
    const int MaxChangesPerSecond = 10;

    /// <param name="Player">Null if an alliance holds the area itself.</param>
    /// <param name="Alliance">The name of the player's alliance, or of the one that holds the area itself. Empty for
    /// none.</param>
    /// <param name="CityStyle">The style of the player's cities. Clients draw the area with it.</param>
    readonly record struct Holder(Player? Player, string Alliance, int CityStyle)
    {
        public string Uid => Player?.Uid ?? "";
    }

    readonly record struct HeldArea(int Province, Holder Holder);

    /// <summary>The held areas of the map by their ids.</summary>
    Dictionary<int, HeldArea> heldAreas = [];

    readonly Queue<(int Area, int Province)> pendingChanges = [];

    /// <summary>The version of each province with at least one held area.</summary>
    readonly Dictionary<int, long> versions = [];

    public void Register(Router router)
    {
        router.On<int>(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_REGION, SendProvince);
        router.EverySecond(_ => UpdateHeldAreas());
        router.EverySecond(_ => SendPendingChanges());
    }

    public void OnEntered(Session session)
    {
        if (heldAreas.Count == 0)
            UpdateHeldAreas();
        RemoveLostProvinces(session.Me);
        UpdateVersions(session.Me);
    }

    /// <summary>
    /// Returns who holds an area, as this player sees it. Allies on the island count as HiddenFriend, not as the
    /// player's own side.
    /// </summary>
    public LandHolder HolderOf(Player player, int area)
    {
        if (!heldAreas.TryGetValue(area, out var held))
            return LandHolder.Nobody;
        if (held.Holder.Player == player)
            return LandHolder.OwnSide;
        var alliance = player.Role.GuildName;
        if (alliance.Length == 0 || held.Holder.Alliance != alliance)
            return LandHolder.Stranger;
        return Island.HidesAllies(player, held.Province) ? LandHolder.HiddenFriend : LandHolder.OwnSide;
    }

    /// <summary>
    /// Removes provinces where the player's side no longer holds anything from those that the map shows in full light.
    /// They become darker, but stay without fog.
    /// </summary>
    void RemoveLostProvinces(Player player)
    {
        var ownProvinces = heldAreas
            .Where(area => HolderOf(player, area.Key) == LandHolder.OwnSide)
            .Select(static area => area.Value.Province)
            .ToHashSet();
        foreach (var row in player.Role.LitProvinces.ToList())
            if (!ownProvinces.Contains(row.AreaId))
                row.Table.Remove(row);
    }

    // ---------- changes

    /// <summary>
    /// Compares the holders of all areas with the last state, and queues the differences to be sent. Code that moves,
    /// takes or removes a city needn't report it.
    /// </summary>
    void UpdateHeldAreas()
    {
        var oldAreas = heldAreas;
        var newAreas = FindHeldAreas();
        var changed = newAreas
            .Keys.Union(oldAreas.Keys)
            .Where(area => newAreas.GetValueOrDefault(area) != oldAreas.GetValueOrDefault(area))
            .ToList();
        if (changed.Count == 0)
            return;
        heldAreas = newAreas;
        var oldAndNewHolders = changed
            .SelectMany(area => new[] { oldAreas.GetValueOrDefault(area), newAreas.GetValueOrDefault(area) })
            .Where(static held => held != default)
            .ToList();
        UpdateVersions(oldAndNewHolders.Select(static held => held.Province).ToHashSet());
        foreach (var area in changed)
        {
            var isHeld = newAreas.TryGetValue(area, out var held);
            var change = (area, isHeld ? held.Province : oldAreas[area].Province);
            if (!pendingChanges.Contains(change))
                pendingChanges.Enqueue(change);
            if (!isHeld)
                continue;
            foreach (var player in PlayersOf(held.Holder))
                Fog.ExploreProvince(player, held.Province);
        }
        // Only the players and alliances that took part in these changes can have lost a province.
        var players = oldAndNewHolders.Select(static held => held.Holder.Player).ToHashSet();
        var alliances = oldAndNewHolders
            .Select(static held => held.Holder.Alliance)
            .Where(static name => name.Length > 0)
            .ToHashSet();
        foreach (var player in server.Sessions.Keys)
            if (players.Contains(player) || alliances.Contains(player.Role.GuildName))
                RemoveLostProvinces(player);
    }

    Dictionary<int, HeldArea> FindHeldAreas()
    {
        var areas = new Dictionary<int, HeldArea>();
        foreach (var player in server.World.Players)
        {
            var holder = new Holder(player, player.Role.GuildName, player.Role.OuterCityStyle);
            foreach (var city in Cities.Of(player))
            {
                var (area, province) = server.Places.AreaAt(city.X, city.Y);
                areas.TryAdd(area, new(province, holder));
            }
        }
        foreach (var alliance in server.World.All<Alliance>())
        foreach (var city in FamousCities.PlacesOf(alliance))
        {
            // Wonders stand on land that belongs to a city, so they bring no area of their own.
            if (AreaKind.IsWonder(city.Kind))
                continue;
            var (area, province) = AreaOfFamousCity(city);
            if (area != 0)
                areas.TryAdd(area, new(province, new(null, alliance.Name, CityStyle: 0)));
        }
        return areas;
    }

    (int Area, int Province) AreaOfFamousCity(CityRow city)
    {
        if (!FamousCities.IsCrossing(city.Kind))
            return server.Places.AreaAt(city.X, city.Y);
        // A crossing may join two provinces. Use the one to which clients assign it.
        var crossing = FamousCities.AreaOfCrossing(server, city.X, city.Y);
        return crossing == 0 ? default : (crossing, server.Places.Realm!.ProvinceOf(crossing));
    }

    IEnumerable<Player> PlayersOf(Holder holder)
    {
        if (holder.Player is { } player)
            return [player];
        return Alliances.Named(server.World, holder.Alliance) is { } alliance
            ? Alliances.MembersOf(server.World, alliance).Select(static member => member.Player)
            : [];
    }

    void SendPendingChanges()
    {
        for (var count = 0; count < MaxChangesPerSecond && pendingChanges.TryDequeue(out var change); count++)
        {
            var isHeld = heldAreas.TryGetValue(change.Area, out var held);
            var holder = new AreaHolder
            {
                Area = change.Area,
                Player = isHeld ? held.Holder.Uid : "",
                Alliance = isHeld ? held.Holder.Alliance : "",
            };
            foreach (var (player, session) in server.Sessions)
            {
                UpdateVersion(player, change.Province);
                session.Reply(RegionAnswers.SC_SUB_MSG_UPDATE_REGION, holder);
            }
        }
    }

    // ---------- versions

    void UpdateVersions(HashSet<int> changedProvinces)
    {
        foreach (var province in changedProvinces)
            versions.Remove(province);
        foreach (
            var province in heldAreas
                .Where(area => changedProvinces.Contains(area.Value.Province))
                .GroupBy(static area => area.Value.Province)
        )
            versions[province.Key] = VersionOf(province);
    }

    /// <summary>Updates the list of province versions that the player's client receives.</summary>
    void UpdateVersions(Player player)
    {
        var sentVersions = player.Role.ProvinceVersions;
        var listedProvinces = new HashSet<int>();
        foreach (var sent in sentVersions.ToList())
            if (versions.TryGetValue(sent.ProvinceId, out var version) && listedProvinces.Add(sent.ProvinceId))
                sent.Version = version;
            else
                sentVersions.Remove(sent);
        foreach (var (province, version) in versions)
            if (!listedProvinces.Contains(province))
                sentVersions.Add(new() { ProvinceId = province, Version = version });
    }

    void UpdateVersion(Player player, int province)
    {
        var sentVersions = player.Role.ProvinceVersions;
        var sentVersion = sentVersions.Find(sent => sent.ProvinceId == province);
        var isHeld = versions.TryGetValue(province, out var version);
        if (sentVersion is null && isHeld)
            sentVersions.Add(new() { ProvinceId = province, Version = version });
        else if (isHeld)
            sentVersion!.Version = version;
        else if (sentVersion is not null)
            sentVersions.Remove(sentVersion);
    }

    /// <summary>
    /// Returns a hash of who holds what in a province. Unlike a number that grows with each change, it doesn't have to
    /// be saved for the next start of the server.
    /// </summary>
    static long VersionOf(IEnumerable<KeyValuePair<int, HeldArea>> province)
    {
        // The numbers are those of the hash function FNV-1a.
        const ulong offset = 14695981039346656037;
        const ulong factor = 1099511628211;
        var version = offset;
        foreach (var (area, (_, holder)) in province.OrderBy(static area => area.Key))
        foreach (var letter in $"{area} {holder.Uid} {holder.Alliance} {holder.CityStyle};")
            version = (version ^ letter) * factor;
        return (long)version;
    }

    // ---------- a whole province

    void SendProvince(Session session, int province)
    {
        var areas = heldAreas.Where(area => area.Value.Province == province).ToList();
        var areasOfPlayers = areas.FindAll(static area => area.Value.Holder.Player is not null);
        var areasOfAlliances = areas.FindAll(static area => area.Value.Holder.Player is null);
        var players = areasOfPlayers.Select(static area => area.Value.Holder).Distinct().ToList();
        var alliances = areas
            .Select(static area => area.Value.Holder.Alliance)
            .Where(static name => name.Length > 0)
            .Distinct()
            .ToList();
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION,
            new ProvinceHolders
            {
                Province = province,
                Players = players.ConvertAll(player => new HoldingPlayer
                {
                    Number = NumberIn(players, player),
                    Alliance = NumberIn(alliances, player.Alliance),
                    Uid = player.Uid,
                    CityStyle = player.CityStyle,
                }),
                Alliances = alliances.ConvertAll(name => new NumberedAlliance
                {
                    Number = NumberIn(alliances, name),
                    Name = name,
                }),
                AreasOfPlayers = areasOfPlayers.ConvertAll(area => new AreaOfHolder
                {
                    Holder = NumberIn(players, area.Value.Holder),
                    Area = area.Key,
                }),
                AreasOfAlliances = areasOfAlliances.ConvertAll(area => new AreaOfHolder
                {
                    Holder = NumberIn(alliances, area.Value.Holder.Alliance),
                    Area = area.Key,
                }),
            }
        );

        // Returns the position of an entry in a list, from 1 on, because 0 stands for no alliance.
        static int NumberIn<T>(List<T> list, T entry) => list.IndexOf(entry) + 1;
    }
}
