using System.Globalization;
using Common;
using Server.Features;

namespace Server.World;

/// <summary>
/// The routes of a player's marches, and how long they take. The client uses the same functions, so the server never
/// has to trust a route from a client.
/// </summary>
public sealed class Roads(LocalServer server)
{
    readonly MarchTimes times = new(
        static climate => SpeedChangeOf("ClimateBuff", "Climate", (int)climate),
        static ground => SpeedChangeOf("TerrainBuff", "Terrain", (int)ground),
        IsMild
    );

    static bool IsMild(int province)
    {
        var mildProvinces = GameTables.Get<GameConfig>().Find(MarchTimes.MildProvinces)?.List("Value") ?? [];
        return mildProvinces.Contains(province.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// For each province, the era in which it closes to strangers. Ruins never close. The values are kept in a
    /// dictionary, because finding a long route looks up tens of thousands of areas.
    /// </summary>
    static readonly Lazy<Dictionary<int, int>> closingEras = new(static () =>
    {
        var ruins = GameTables.Get<EraRegionConfig>().Rows.SelectMany(static era => era.Provinces).ToHashSet();
        return GameTables
            .Get<RegionThroughConfig>()
            .Rows.ToDictionary(
                static province => province.RegionID,
                province => ruins.Contains(province["RegionID"]) ? int.MaxValue : province.NPCPassEra
            );
    });

    /// <summary>
    /// Finds the route of a march from tile to tile, or returns an empty list if there is none. In a world without
    /// areas the route is straight.
    /// </summary>
    /// <param name="isAttack">Whether the march is an attack. It then avoids areas beside its goal for whose cities the
    /// holders have begun a truce.</param>
    public List<(int X, int Y)> FindRoute(
        Player player,
        (int X, int Y) from,
        (int X, int Y) to,
        bool isTrade = false,
        bool isAttack = false
    )
    {
        if (server.Places.Realm is not { } realm)
            return [from, to];
        var accessTo = AccessFor(player, realm);
        var truceAreas = isAttack ? TrucesBeside(realm, to) : [];
        return realm.Routes.Find(from, to, AccessUnlessTruce, isTrade);

        AreaAccess AccessUnlessTruce(int area) =>
            truceAreas.Contains(area) ? LandRights.AccessTo(realm.KindOf(area), canPass: false) : accessTo(area);
    }

    /// <summary>Returns whether a player's armies can enter the area at a place.</summary>
    public bool CanEnter(Player player, (int X, int Y) place) =>
        server.Places.Realm is not { } realm
        || AccessFor(player, realm)(server.Places.AreaAt(place.X, place.Y).Area).HasFlag(AreaAccess.Enter);

    /// <summary>Returns a function that says how a player's marches can use an area.</summary>
    Func<int, AreaAccess> AccessFor(Player player, Realm realm)
    {
        var territory = server.Rules.Feature<TerritoryFeature>();
        var passages = Passages.Of(server, Alliances.Of(player));
        var nations = new NationsOf(server, player);
        return area => AccessTo(realm, area, territory.HolderOf(player, area), passages, nations);
    }

    /// <summary>Returns the areas beside a goal for whose cities the holders have begun a truce.</summary>
    public HashSet<int> TrucesBeside(Realm realm, (int X, int Y) goal)
    {
        var areas = new HashSet<int>();
        foreach (var area in realm.Routes.Beside(server.Places.AreaAt(goal.X, goal.Y).Area))
        {
            var (x, y) = realm.CentreOf(area);
            if (Cities.At(server, x, y) is not { State: { } state } city)
                continue;
            var isHeld = city.Owner is not null || city.Alliance is not null;
            if (isHeld && Cities.HasTruce(state, AvoidWarState.AVOID_WAR_MANUAL, server.Clock.Now))
                areas.Add(area);
        }
        return areas;
    }

    /// <summary>Returns the times at which a march passes the points of its route, beginning with the start.</summary>
    public List<long> Times(Player player, IReadOnlyList<(int X, int Y)> route, float speed, long start)
    {
        var seaBonus = player.Role.SeaSpeedAdd;
        return MarchTimes.PassingTimes(
            route,
            tile => server.Places.Realm is { } realm ? times.Speed(speed, realm, tile.X, tile.Y, seaBonus) : speed,
            start
        );
    }

    /// <summary>Returns whether a province is open to everybody in the current era. The ruins always are.</summary>
    public bool IsOpenByEra(int province) => closingEras.Value.GetValueOrDefault(province) > Eras.Now(server.World);

    AreaAccess AccessTo(Realm realm, int area, LandHolder holder, Passages passages, NationsOf nations)
    {
        var kind = realm.KindOf(area);
        var province = realm.ProvinceOf(area);
        var rights = new LandRights(holder, AreaKind.IsGreat(kind))
        {
            IsBesideGreatCity = AreaKind.IsGreat(realm.KindOf(DecidingArea(realm, area))),
            IsOpenByEra = IsOpenByEra(province),
            IsHomeOfNewPlayers = nations.At(province).Begins,
            IsSheltered = nations.At(province).Shelters,
            IsFamousCityFree = realm.FamousCities.ContainsKey(province) && !passages.Taken.Contains(province),
            IsHeldOrBought = passages.HeldOrBought.Contains(province),
            HasAllianceBase = passages.Bases.Contains(province),
        };
        return LandRights.AccessTo(kind, rights.CanPass);
    }

    /// <summary>
    /// Returns the area to which a bridge or a pier belongs, which is the land beside it in the same province. Returns
    /// all other areas unchanged.
    /// </summary>
    static int DecidingArea(Realm realm, int area) =>
        realm.CrossingOf(area) is { } crossing
            ? crossing.Joins.FirstOrDefault(
                beside =>
                    realm.ProvinceOf(beside) == realm.ProvinceOf(area)
                    && realm.KindOf(beside) is >= AreaKind.SmallestCity and <= AreaKind.LargestCity,
                area
            )
            : area;

    /// <summary>Returns by how much a climate or a ground changes the speed of marches, in ten-thousandths.</summary>
    static float SpeedChangeOf(string table, string column, int land)
    {
        // Compare numbers, because an empty cell stands for 0, which is a valid climate or ground.
        var buff = GameTables.Get(table).Rows.FirstOrDefault(row => row.Int(column) == land)?["BuffID"] ?? "";
        var pack = GameTables.Get<EffectTypeConfig>().Find("EffectID", buff)?.Packages ?? "";
        var bonuses = GameTables.Get<CityPropPackConfig>().Find(pack)?.PropList;
        return (float)(bonuses?.FirstOrDefault(static bonus => bonus.Name == BonusNames.ArmySpeed).Value ?? 0);
    }

    /// <summary>
    /// For each province, whether the player's old nation begins there, and whether newcomers are protected there. The
    /// results are cached while a route is calculated.
    /// </summary>
    sealed class NationsOf(LocalServer server, Player player)
    {
        readonly Dictionary<int, (bool Begins, bool Shelters)> results = [];
        readonly int ownNation = player.Role.AncientID;
        readonly HashSet<int> newcomerNations = OldNations.ForNewcomers(server);

        public (bool Begins, bool Shelters) At(int province)
        {
            if (results.TryGetValue(province, out var land))
                return land;
            if (OldNations.Of(province) is not { Count: > 0 } nations)
                return results[province] = default;
            var types = LandTypes.Of(nations, OldNations.IsNew(province), newcomerNations, server.ExtraParts.Contains);
            return results[province] = (
                LandTypes.IsBeginningOf(ownNation, types, nations),
                LandTypes.AreSheltered(types)
            );
        }
    }
}
