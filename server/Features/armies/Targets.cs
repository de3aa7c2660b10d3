using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>Rules for what armies may do at a place on the map.</summary>
public static partial class Targets
{
    /// <summary>
    /// Returns the treasure, robbers' building, singularity, building of an alliance, or city at a place. Wonders,
    /// bridges and ports count as cities. A city is also found on the tiles that its walls cover. Returns null for
    /// land, even if an estate or a trade house stands there.
    /// </summary>
    public static IMapPlace? At(LocalServer server, int x, int y) =>
        server.Rules.Feature<TreasureFeature>().At(x, y)
        ?? server.Rules.Feature<WildFeature>().At(x, y)
        ?? server.Rules.Feature<SingularityFeature>().At(x, y)
        ?? Forts.At(server.World, x, y)
        ?? (IMapPlace?)Cities.At(server, x, y);

    /// <summary>
    /// Returns the reason why a player's armies can't march to a place for a purpose, as a text key, or null if they
    /// can. Only clients stop players from choosing a place in the fog.
    /// </summary>
    public static string? Refusal(LocalServer server, Player player, MarchType purpose, int x, int y)
    {
        if (TradeHouses.At(x, y) is not null)
            return purpose == PURPOSE_TYPE_TRADE_HOME_TO_SRC ? null : MarchRefusals.WrongPurpose;
        var place = At(server, x, y);
        // A storm also counts as an attack, so without this line it could reach treasures and forts without the
        // stratagem, which is for cities only.
        if (purpose == PURPOSE_TYPE_STORM)
            return StormRefusal(server, player, place as MapCity);
        return place switch
        {
            Treasure treasure => purpose.IsAttack()
                ? TreasureFeature.Refusal(player, treasure)
                : MarchRefusals.WrongPurpose,
            WildPlace robbers => server.Rules.Feature<WildFeature>().Refusal(player, purpose, robbers),
            Singularity singularity => server.Rules.Feature<SingularityFeature>().Refusal(purpose, singularity),
            Fort fort => FortRefusal(server, player, purpose, fort),
            _ when IsEdgeOfBuilding(server, x, y) => MarchRefusals.BuiltOver,
            _ => CityOrLandRefusal(server, player, purpose, place as MapCity, x, y),
        };
    }

    /// <summary>Returns whether a building covers this tile without having its middle there.</summary>
    static bool IsEdgeOfBuilding(LocalServer server, int x, int y) =>
        Estates.IsEdgeOfBuilding(server.World, x, y)
        || TradeHouses.Covers(x, y)
        || server.Rules.Feature<WildFeature>().Over(x, y) is not null
        || server.Rules.Feature<SingularityFeature>().Over(x, y) is not null;

    /// <summary>
    /// Returns the reason why armies can't march to a city or to land, as a text key, or null if they can.
    /// </summary>
    /// <param name="city">The city at the place, or null for land.</param>
    static string? CityOrLandRefusal(
        LocalServer server,
        Player player,
        MarchType purpose,
        MapCity? city,
        int x,
        int y
    ) =>
        purpose switch
        {
            PURPOSE_TYPE_FIGHT => city is null ? FieldRefusal(server, player, x, y) : CityRefusal(server, player, city),
            PURPOSE_TYPE_SWEEP => SweepRefusal(server, player, city, x, y),
            PURPOSE_TYPE_Defend => MayDefend(server, player, city, x, y) ? null : MarchRefusals.Foreign,
            PURPOSE_TYPE_TRANSFER => city is { HasBuildings: true } && city.Owner == player
                ? null
                : MarchRefusals.Foreign,
            PURPOSE_TYPE_ALLIANCETRANSPORT => MaySupply(player, city) ? null : MarchRefusals.Foreign,
            PURPOSE_TYPE_BUILD_FORT => server.Rules.Feature<EstateFeature>().HelpRefusal(player, x, y),
            PURPOSE_TYPE_COLLECT or PURPOSE_TYPE_TRAIN => WorkRefusal(server, player, city, purpose, x, y),
            PURPOSE_TYPE_SEARCH => FreePlaceRefusal(server, city, x, y, atSea: false),
            PURPOSE_TYPE_SALVAGE => FreePlaceRefusal(server, city, x, y, atSea: true)
                ?? WatchRefusal(server, player, x, y),
            PURPOSE_TYPE_SEA_DEFEND => Alliances.Of(player) is null
                ? MarchRefusals.ForAlliances
                : FreePlaceRefusal(server, city, x, y, atSea: true) ?? WatchRefusal(server, player, x, y),
            PURPOSE_TYPE_PVP => MayDuel(server, player, city) ? null : MarchRefusals.Foreign,
            PURPOSE_TYPE_SINGULARITY_HUNT or PURPOSE_TYPE_SINGULARITY_SECRETS or PURPOSE_TYPE_SINGULARITY_ADDRESSING =>
                ExplorerFeature.PlaceRefusal(server, player, city, x, y)
                    ?? FreePlaceRefusal(server, city, x, y, atSea: false),
            PURPOSE_TYPE_SINGULARITY_PROBE => ExplorerFeature.PlaceRefusal(server, player, city, x, y)
                ?? (Fog.BordersFog(server, player, x, y) ? null : "Singularity_NoFog"),
            // The singularity has vanished, or has been studied completely.
            PURPOSE_TYPE_STUDY_SINGULARTIY => MarchRefusals.Gone,
            _ => "March_Unknown",
        };

    /// <summary>
    /// Returns the reason why an army that has already set out must turn back, as a text key, or null if it can go on.
    /// It can attack land that was won a moment ago. Otherwise friends could pass their land to each other whenever an
    /// enemy approaches, and nobody could win back what they have just lost.
    /// </summary>
    public static string? RefusalOnTheWay(LocalServer server, Player player, MarchType purpose, int x, int y) =>
        Refusal(server, player, purpose, x, y) is { } reason && reason != MarchRefusals.JustWon ? reason : null;

    /// <summary>
    /// Returns the reason why an army can't stay at a place where it already is, as a text key, or null if it can.
    /// Robbers who are on their guard are no reason, because they may be so only since this army has fought them.
    /// </summary>
    public static string? RefusalOfStanding(LocalServer server, Player player, MarchType purpose, int x, int y) =>
        RefusalOnTheWay(server, player, purpose, x, y) is { } reason && reason != MarchRefusals.OnGuard ? reason : null;

    public static TargetWorth WorthOf(LocalServer server, (int X, int Y) place) =>
        At(server, place.X, place.Y) switch
        {
            MapCity { HasBuildings: true } => TargetWorth.City,
            null or Singularity => TargetWorth.PlainLand,
            _ => TargetWorth.Prize,
        };

    /// <summary>Returns whether a player or an alliance holds a place.</summary>
    public static bool IsHeld(LocalServer server, (int X, int Y) place) =>
        Forts.At(server.World, place.X, place.Y) is not null || Cities.HolderOrLeaderOf(server, place) is not null;

    /// <summary>
    /// Returns whether a march attacks a player or an alliance. Such an attack ends the protection that the attacker has
    /// after a defeat.
    /// </summary>
    public static bool IsAttackOnHolder(LocalServer server, MarchType purpose, (int X, int Y) place) =>
        purpose.IsAttack() && IsHeld(server, place);

    /// <summary>Returns whether a place belongs to the player, to an ally or to the alliance.</summary>
    static bool MayDefend(LocalServer server, Player player, MapCity? city, int x, int y)
    {
        if (FamousCities.IsOurs(player, city) || AllianceLand.IsOurs(player, x, y))
            return true;
        var holder = city?.Owner ?? Fields.HolderOf(server.World, x, y);
        return holder is not null && Alliances.AreAllies(holder, player);
    }

    /// <summary>
    /// Returns whether the player can fight an ally's army for honour. This is only possible in the ruins and on the
    /// island.
    /// </summary>
    static bool MayDuel(LocalServer server, Player player, MapCity? city) =>
        city is { Owner: { } rival }
        && rival != player
        && Alliances.AreAllies(rival, player)
        && Away.IsBattlefield(server, city.X, city.Y);

    /// <summary>Returns whether the player can see and fill the city's stores.</summary>
    public static bool MaySupply(Player player, MapCity? city) =>
        FamousCities.IsOurs(player, city)
        || city is { HasBuildings: true, Owner: { } friend } && Alliances.AreAllies(friend, player);

    static string? FortRefusal(LocalServer server, Player player, MarchType purpose, Fort fort)
    {
        if (purpose.IsAttack())
            return EnemyRefusal(player, Forts.AllianceOf(server.World, fort))
                ?? (IsInReach(server, player, fort.X, fort.Y) ? null : MarchRefusals.NeedsFort);
        return purpose switch
        {
            _ when !Forts.IsOurs(player, fort) => MarchRefusals.Foreign,
            PURPOSE_TYPE_Defend => null,
            PURPOSE_TYPE_BUILD_FORT => fort.WorkEnds > 0 ? null : MarchRefusals.NothingToBuild,
            PURPOSE_TYPE_ALLIANCETRANSPORT or PURPOSE_TYPE_TRANSFER when !Forts.IsBuilt(fort) => "Fort_Unfinished",
            PURPOSE_TYPE_ALLIANCETRANSPORT => null,
            PURPOSE_TYPE_TRANSFER => Forts.ArmiesOf(server.World, fort).Count() < Forts.ArmyCapacity(fort)
                ? null
                : "Fort_Full",
            _ => MarchRefusals.Foreign,
        };
    }

    /// <summary>
    /// Checks a place for gathering or training. The field must be the player's own, but for training it can also be an
    /// ally's.
    /// </summary>
    static string? WorkRefusal(LocalServer server, Player player, MapCity? city, MarchType purpose, int x, int y)
    {
        var (resource, level) = server.Places.ResourceAt(x, y);
        if (city is not null || !WorkRules.IsSuitable(resource, level))
            return MarchRefusals.PoorField;
        return
            Fields.HolderOf(server.World, x, y) is { } holder
            && (holder == player || purpose == PURPOSE_TYPE_TRAIN && Alliances.AreAllies(holder, player))
            ? null
            : MarchRefusals.Foreign;
    }

    /// <summary>
    /// Checks a place for searching, salvaging or a watch at sea, which must be no city and no player's field.
    /// </summary>
    /// <param name="atSea">Whether the place must be on the deep sea. Otherwise it must be on land.</param>
    static string? FreePlaceRefusal(LocalServer server, MapCity? city, int x, int y, bool atSea)
    {
        if (city is not null || Fields.HolderOf(server.World, x, y) is not null)
            return MarchRefusals.Foreign;
        var ground = server.Places.GroundAt(x, y);
        var isSuitable = atSea ? ground == Ground.DeepSea : !BuildSite.IsWater(ground);
        return isSuitable ? null : "March_NothingHidden";
    }

    /// <summary>
    /// Checks that no other alliance is on watch in this part of the sea, which would prevent salvaging and a second
    /// watch.
    /// </summary>
    static string? WatchRefusal(LocalServer server, Player player, int x, int y)
    {
        var area = server.Places.AreaAt(x, y).Area;
        foreach (var other in server.World.Players)
        foreach (var stay in other.Role.StandingArmies)
            if (
                stay.Purpose == PURPOSE_TYPE_SEA_DEFEND
                && !Alliances.AreAllies(other, player)
                && server.Places.AreaAt(stay.X, stay.Y).Area == area
            )
                return "March_Watched";
        return null;
    }
}
