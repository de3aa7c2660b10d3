using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Prestige and the level that it brings, the titles of nobility with their honours, and the limits that follow from
/// both.
/// </summary>
sealed class StandingFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The beginning of the names of bonuses that give the player resources. The kind of the resource follows it.
    /// </summary>
    const string ResourceGift = "PlayerRes_";

    /// <summary>The prestige for each new level of a building, multiplied by that level.</summary>
    const int PrestigeOfLevel = 10;

    public const int PrestigeOfRegion = 50;

    // The prestige for taking a field or a city, multiplied by its level.
    const int PrestigeOfField = 5;
    const int PrestigeOfCity = 20;

    public void Register(Router router)
    {
        router.On<int>(NobilityOrders.CS_NOBILITY_MSG_PROMOTE, OnPromote);
        router.On<int>(NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE, OnPromoteHonour);
    }

    // ---------- prestige

    public void BuildingRaised(Player player, Building building) =>
        GainPrestige(
            player,
            building.Level * PrestigeOfLevel,
            ExpSouce.PRESTIGE_BUILD_LEVEL_UP,
            (int)building.BuildingType,
            building.ChunkId,
            (City)building.Table.Owner
        );

    /// <param name="guard">The id of the army that held the region.</param>
    public void RegionFreed(Player player, City city, int guard) =>
        GainPrestige(player, PrestigeOfRegion, ExpSouce.PRESTIGE_UNLOCK_GRID, 0, guard, city);

    /// <returns>The prestige that the player has gained, for the report.</returns>
    public int LandWon(Player player, BattlePrize land) =>
        land.IsCity
            ? GainPrestige(player, land.Level * PrestigeOfCity, ExpSouce.PRESTIGE_BATTLE_CITY, land.X, land.Y)
            : GainPrestige(player, land.Level * PrestigeOfField, ExpSouce.PRESTIGE_BATTLE_GRID, land.X, land.Y);

    /// <param name="xOrBuilding">See <see cref="PrestigeGain.XOrBuilding"/>.</param>
    /// <param name="yOrPlace">See <see cref="PrestigeGain.YOrPlace"/>.</param>
    /// <param name="city">The city in which the prestige was earned, or null if it was earned on the map.</param>
    int GainPrestige(Player player, int amount, ExpSouce source, int xOrBuilding, int yOrPlace, City? city = null)
    {
        AddPrestige(player, amount);
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_PRESTIGE,
                new PrestigeGain
                {
                    Owner = ExpType.PRESTIGE_PLAYER,
                    Source = source,
                    XOrBuilding = xOrBuilding,
                    YOrPlace = yOrPlace,
                    Amount = amount,
                    City = city?.Uid ?? "",
                }
            );
        return amount;
    }

    /// <summary>Adds prestige, and raises the player's level if it is enough.</summary>
    void AddPrestige(Player player, int amount)
    {
        var role = player.Role;
        role.Prestige += amount;
        var levels = GameTables.Get<PrestigeLevelConfig>().Rows;
        var level = Math.Min(levels.Count, 1 + levels.Count(row => row.MaxPrestige < role.Prestige));
        if (level <= role.Level)
            return;
        role.Level = level;
        Recount(player);
    }

    // ---------- possessions and limits

    /// <summary>Updates the numbers of the player's cities and fields, and how many they can have.</summary>
    public void Recount(Player player)
    {
        var role = player.Role;
        var cities = role.Cities;
        var outposts = role.ExtraCities.Count;
        role.SubCityCount = cities.Count(city => city.CityUid != role.MainCityUID);
        role.ExtraCityCount = outposts;
        role.PlayerCityCounts = cities.Count + outposts;
        role.GridAmount = role.Fields.Count;
        role.RankNobility = RankOf(player);
        role.FormationHeroNum = ArmyRules.MaxHeroes;
        role.MainCityAncient = (LandType)OldNations.OfHome(server, player);

        var packsOfLevels = GameTables
            .Get<PrestigeLevelConfig>()
            .Rows.Where(level => level.Level <= role.Level)
            .Select(static level => level.PropPackID);
        var packsOfRanks = GameTables
            .Get<NobilityConf>()
            .Rows.Where(rank => rank.NobilityID <= role.PlayerNobility)
            .Select(static rank => rank.NobilityBuff);
        var bonuses = packsOfLevels
            .Concat(packsOfRanks)
            .SelectMany(BonusesOf)
            .ToLookup(static bonus => bonus.Name, static bonus => bonus.Value);
        role.GridMaxAmount = SumOf("GridMaxAmount");
        role.CreateArmyMaxCounts = SumOf("CreateArmyMaxCounts");
        role.PartCityMaxCounts = SumOf("PartCityMaxCounts");
        role.ExtraCityMaxCounts = SumOf("ExtraCityMaxCounts");
        role.CreateArmyMaxCounts += BuildingEffects.ExtraArmies(player);

        int SumOf(string bonus) => (int)bonuses[bonus].Sum();
    }

    /// <summary>
    /// Returns the player's position on a common scale of ranks and honours. Each honour is just below the rank with
    /// the same number.
    /// </summary>
    public static int RankOf(Player player) =>
        Math.Max(2 * player.Role.PlayerNobility, 2 * player.Role.HonourNobility - 1);

    static IEnumerable<(string Name, double Value)> BonusesOf(string pack) =>
        GameTables.Get<CityPropPackConfig>().Find(pack)?.PropList ?? [];

    // ---------- ranks

    static void OnPromote(Session session, int rank)
    {
        const NobilityAnswers answer = NobilityAnswers.SC_NOBILITY_MSG_PROMOTE;
        var role = session.Role;
        var row = GameTables.Get<NobilityConf>().Find("NobilityID", rank);
        if (row is null || rank <= role.PlayerNobility || !CanHold(role, row))
        {
            Refuse(session, answer, role.PlayerNobility);
            return;
        }
        role.PlayerNobility = rank;
        Confirm(session, answer, "PlayerNobility", rank);
    }

    /// <summary>
    /// Gives the player an honour, which depends only on what they have achieved. It must be the next one above both
    /// the rank and the honour that they have. Honours bring gifts, but no higher limits.
    /// </summary>
    static void OnPromoteHonour(Session session, int honour)
    {
        const NobilityAnswers answer = NobilityAnswers.SC_NOBILITY_MSG_HONOUR_PROMOTE;
        var role = session.Role;
        var row = GameTables.Get<NobilityConf>().Find("NobilityID", honour);
        if (
            row is null
            || honour != NobilityNeeds.NextHonour(role.PlayerNobility, role.HonourNobility)
            || !row.Needs.HasDeeds(role.HistoryAtkCityValue, role.ExploitTotal)
        )
        {
            Refuse(session, answer, role.HonourNobility);
            return;
        }
        foreach (var (name, value) in BonusesOf(row.HonourNobilityBuff))
            if (name.StartsWith(ResourceGift, StringComparison.Ordinal))
                Purse.GiveBeyondLimit(session.Me, int.Parse(name[ResourceGift.Length..]), (long)value);
        role.HonourNobility = honour;
        Confirm(session, answer, "HonourNobility", honour);
    }

    /// <param name="currentRank">The rank or honour that the player keeps.</param>
    static void Refuse(Session session, NobilityAnswers answer, int currentRank)
    {
        session.Refuse("UIPeeragePanel_NotYet");
        session.Reply(answer, new NobilityAnswer { IsRaised = false, Rank = currentRank });
    }

    /// <param name="kind">The id for <see cref="GameEvent.Promoted"/>, which says whether it is a rank or an
    /// honour.</param>
    static void Confirm(Session session, NobilityAnswers answer, string kind, int rank)
    {
        session.Server.Rules.UpdateProduction(session.Me);
        session.Server.Events.Tell(session.Me, GameEvent.Promoted, kind, rank);
        session.Reply(answer, new NobilityAnswer { IsRaised = true, Rank = rank });
    }

    static bool CanHold(Role role, NobilityConf rank)
    {
        var cities = role.Cities.Concat(role.ExtraCities).Count(city => city.Level >= rank.CityLevelLimit);
        return rank.NobilityID >= GameTables.Setting("MinAvaNobility")
            && rank.Needs.AreMet(role.HistoryAtkCityValue, role.ExploitTotal, cities, role.GuildState);
    }
}
