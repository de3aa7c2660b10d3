using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Prestige and the level that it brings, ranks and honours, and the limits that follow from all of them.
/// </summary>
sealed class StandingFeature(LocalServer server) : IFeature
{
    const int Refused = 0;
    const int Accepted = 1;
    const int FirstHonour = (int)EnumNobility.NOBLITY_BARONET;

    /// <summary>The prestige for each new level of a building, multiplied by that level.</summary>
    const int PrestigeOfLevel = 10;
    public const int PrestigeOfRegion = 50;

    // The prestige for taking a field or a city, multiplied by its level.
    const int PrestigeOfField = 5;
    const int PrestigeOfCity = 20;

    const int OfPlayer = (int)ExpType.PRESTIGE_PLAYER;
    const int FromRegion = (int)ExpSouce.PRESTIGE_UNLOCK_GRID;
    const int FromBuilding = (int)ExpSouce.PRESTIGE_BUILD_LEVEL_UP;
    const int FromField = (int)ExpSouce.PRESTIGE_BATTLE_GRID;
    const int FromCity = (int)ExpSouce.PRESTIGE_BATTLE_CITY;

    static readonly string[] limits =
    [
        "GridMaxAmount",
        "CreateArmyMaxCounts",
        "PartCityMaxCounts",
        "ExtraCityMaxCounts",
    ];

    public void Register(Router router)
    {
        router.On(NobilityOrders.CS_NOBILITY_MSG_PROMOTE, (session, args) =>
            Rise(session, NobilityAnswers.SC_NOBILITY_MSG_PROMOTE, "PlayerNobility", args.Int())
        );
        router.On(NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE, (session, args) =>
            Rise(session, NobilityAnswers.SC_NOBILITY_MSG_HONOUR_PROMOTE, "HonourNobility", args.Int())
        );
    }

    // ---------- prestige

    public void BuildingRaised(Player player, Row building) =>
        GainPrestige(
            player,
            building.Int("level") * PrestigeOfLevel,
            FromBuilding,
            building.Int("building type"),
            building.Int("chunk id"),
            building.Table.Owner
        );

    /// <param name="guard">The id of the army that held the region.</param>
    public void RegionFreed(Player player, Thing city, int guard) =>
        GainPrestige(player, PrestigeOfRegion, FromRegion, 0, guard, city);

    /// <returns>The prestige that the player has gained, for the report.</returns>
    public int LandWon(Player player, BattlePrize land) =>
        land.IsCity
            ? GainPrestige(player, land.Level * PrestigeOfCity, FromCity, land.X, land.Y)
            : GainPrestige(player, land.Level * PrestigeOfField, FromField, land.X, land.Y);

    /// <param name="first">Together with <paramref name="second"/>, the place where the client shows the gain.</param>
    /// <param name="city">The city in which that place is, or null if it is on the map.</param>
    int GainPrestige(Player player, int gain, int source, int first, int second, Thing? city = null)
    {
        Raise(player, gain);
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_PRESTIGE, OfPlayer, source, first, second, gain, city?.Uid ?? "");
        return gain;
    }

    void Raise(Player player, int gain)
    {
        var role = player.Thing;
        role["Prestige"] = role.Int("Prestige") + gain;
        var levels = GameTables.Get("PrestigeLevel").Rows;
        var level = Math.Min(levels.Count, 1 + levels.Count(row => row.Int("MaxPrestige") < role.Int("Prestige")));
        if (level <= role.Int("Level"))
            return;
        role["Level"] = level;
        Recount(player);
    }

    // ---------- possessions and limits

    public void Recount(Player player)
    {
        var role = player.Thing;
        var cities = role.Table("city_rec").Rows;
        var outposts = role.Table("city_rec_extra").Rows.Count;
        role["SubCityCount"] = cities.Count(city => city.Text("city uid") != role.Text("MainCityUID"));
        role["ExtraCityCount"] = outposts;
        role["PlayerCityCounts"] = cities.Count + outposts;
        role["GridAmount"] = role.Table("player_grid_rec").Rows.Count;
        (role["RankNobility"], role["FormationHeroNum"]) = (RankOf(player), Armies.LastPosition);
        role["MainCityAncient"] = OldNations.OfHome(server, player);

        var packs = GameTables
            .Get("PrestigeLevel")
            .Rows.Where(row => row.Int("Level") <= role.Int("Level"))
            .Select(row => row["PropPackID"])
            .Concat(
                GameTables
                    .Get("NobilityConf")
                    .Rows.Where(row => row.Int("NobilityID") <= role.Int("PlayerNobility"))
                    .Select(row => row["NobilityBuff"])
            );
        var allowed = packs.SelectMany(BonusesOf).ToLookup(bonus => bonus.Name, bonus => bonus.Value);
        foreach (var limit in limits)
            role[limit] = (int)allowed[limit].Sum();
        role["CreateArmyMaxCounts"] = role.Int("CreateArmyMaxCounts") + BuildingEffects.ExtraArmies(player);
    }

    /// <summary>
    /// Returns the player's position in a common order of ranks and honours. Each honour is just below the rank with
    /// the same number.
    /// </summary>
    public static int RankOf(Player player) =>
        Math.Max(2 * player.Thing.Int("PlayerNobility"), 2 * player.Thing.Int("HonourNobility") - 1);

    static IEnumerable<(string Name, double Value)> BonusesOf(string pack) =>
        GameTables.Get("CityPropPack").Find("ID", pack)?.Bonuses("PropList") ?? [];

    // ---------- ranks

    /// <summary>
    /// Gives a player a higher rank or honour. An honour only requires deeds, and is always the next one above both the
    /// rank and the honour that the player has. It brings gifts instead of higher limits.
    /// </summary>
    static void Rise(Session session, NobilityAnswers kind, string held, int rank)
    {
        var role = session.Role;
        var row = GameTables.Get("NobilityConf").Find("NobilityID", rank);
        var next = Math.Max(Math.Max(role.Int("PlayerNobility"), role.Int("HonourNobility")) + 1, FirstHonour);
        if (row is null || rank <= role.Int(held) || !Deserved(row))
        {
            session.Refuse("UIPeeragePanel_NotYet");
            session.Reply(kind, Refused, role.Int(held));
            return;
        }
        if (kind == NobilityAnswers.SC_NOBILITY_MSG_HONOUR_PROMOTE)
            foreach (var (name, value) in BonusesOf(row["HonourNobilityBuff"]))
                if (name.StartsWith("PlayerRes_", StringComparison.Ordinal))
                    Purse.GiveBeyondLimit(session.Me, int.Parse(name["PlayerRes_".Length..]), (long)value);
        role[held] = rank;
        session.Server.Rules.UpdateProduction(session.Me);
        session.Server.Events.Tell(session.Me, GameEvent.Promoted, held, rank);
        session.Reply(kind, Accepted, rank);

        bool Deserved(PlainRow row) =>
            kind == NobilityAnswers.SC_NOBILITY_MSG_HONOUR_PROMOTE
                ? rank == next && HasDeeds(role, row)
                : MayRise(role, row);
    }

    static bool HasDeeds(Thing role, PlainRow rank) =>
        role.Int("HistoryAtkCityValue") >= rank.Int("AtkCityValue")
        && role.Long("ExploitTotal") >= rank.Int("ExploitMaxLimit");

    static bool MayRise(Thing role, PlainRow rank) =>
        HasDeeds(role, rank)
        && HasCities(role, rank)
        && rank.Int("NobilityID") >= GameTables.Setting("MinAvaNobility")
        && (rank.Int("GuildLimit") == 0 || role.Int("GuildState") >= rank.Int("GuildState"));

    static bool HasCities(Thing role, PlainRow rank)
    {
        var cities = role.Table("city_rec").Rows.Concat(role.Table("city_rec_extra").Rows);
        return cities.Count(city => city.Int("level") >= rank.Int("CityLevelLimit")) >= rank.Int("CityAmountLimit");
    }
}
