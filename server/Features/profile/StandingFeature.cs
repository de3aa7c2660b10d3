using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Prestige, the level that it brings, and how many cities, fields and armies a player can have. These limits depend on
/// the level, the rank of nobility and some buildings.
/// </summary>
sealed class StandingFeature(LocalServer server) : IFeature
{
    /// <summary>The prestige for each new level of a building, multiplied by that level.</summary>
    const int PrestigeOfLevel = 10;

    public const int PrestigeOfRegion = 50;

    // The prestige for taking a field or a city, multiplied by its level.
    const int PrestigeOfField = 5;
    const int PrestigeOfCity = 20;

    /// <summary>
    /// For each of the 20 levels that older versions had, the level that players now reach with the same prestige.
    /// </summary>
    static readonly int[] newLevels = [1, 2, 6, 11, 15, 20, 27, 37, 50, 58, 63, 67, 70, 73, 75, 76, 77, 78, 79, 80];

    // Clients send no orders to this feature. Other features call its methods.
    public void Register(Router router) => router.AtStart(CorrectLevels);

    /// <summary>Corrects worlds from older versions, in which players needed more prestige for each level.</summary>
    void CorrectLevels()
    {
        var isOlderWorld = false;
        foreach (var player in server.World.Players)
        {
            var savedLevel = player.Role.Level;
            AddPrestige(player, 0);
            isOlderWorld |= player.Role.Level > savedLevel;
        }
        if (!isOlderWorld)
            return;
        // Alliances must go on asking new members for the same prestige.
        foreach (var alliance in server.World.All<Alliance>())
            if (alliance.ApplyLevel > 0 && alliance.ApplyLevel <= newLevels.Length)
                alliance.ApplyLevel = newLevels[alliance.ApplyLevel - 1];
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
        GainPrestige(player, PrestigeOfRegion, ExpSouce.PRESTIGE_UNLOCK_GRID, xOrBuilding: 0, yOrPlace: guard, city);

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

    /// <summary>
    /// Updates how many cities and fields the player has, and how many cities, fields and armies they can have.
    /// </summary>
    public void Recount(Player player)
    {
        var role = player.Role;
        var cities = role.Cities;
        var outposts = role.ExtraCities.Count;
        role.SubCityCount = cities.Count(city => city.CityUid != role.MainCityUID);
        role.ExtraCityCount = outposts;
        role.PlayerCityCounts = cities.Count + outposts;
        role.GridAmount = role.Fields.Count;
        role.RankNobility = NobilityFeature.TitleOf(player);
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
        // The bonus to each limit has the same name as the property.
        role.GridMaxAmount = SumOf(nameof(role.GridMaxAmount));
        role.CreateArmyMaxCounts = SumOf(nameof(role.CreateArmyMaxCounts));
        role.PartCityMaxCounts = SumOf(nameof(role.PartCityMaxCounts));
        role.ExtraCityMaxCounts = SumOf(nameof(role.ExtraCityMaxCounts));
        role.CreateArmyMaxCounts += BuildingEffects.ExtraArmies(player);

        int SumOf(string bonus) => (int)bonuses[bonus].Sum();
    }

    /// <summary>Returns the bonuses in a row of the table CityPropPack.</summary>
    internal static IEnumerable<(string Name, double Value)> BonusesOf(string pack) =>
        GameTables.Get<CityPropPackConfig>().Find(pack)?.PropList ?? [];
}
