using Common;
using Server.World;

namespace Server.Features;

// The reasons against attacks on land and cities.
public static partial class Targets
{
    /// <summary>Checks an attack on land.</summary>
    static string? FieldRefusal(LocalServer server, Player player, int x, int y)
    {
        if (Fields.At(server, x, y) is not { } field)
            return MarchRefusals.NoLand;
        // Great treasures can appear while an army is on its way, and also cover the tiles around their middle.
        if (server.Rules.Feature<TreasureFeature>().Covers(x, y))
            return MarchRefusals.BuiltOver;
        if (Away.IsAway(player))
            return MarchRefusals.AwayForBattle;
        if (AllianceLand.IsAllianceLand(field))
            return AllianceLandRefusal(server, player, field, x, y);
        // Open ground is only useful for estates, which can't be built in the peaceful first era.
        if (Fields.IsOpen(field) && Eras.IsPeace(server.World))
            return MarchRefusals.EraOfPeace;
        if (Fields.HolderOf(server.World, x, y) is { } holder && Alliances.AreAllies(holder, player))
            return MarchRefusals.AlreadyOurs;
        if (!IsInReach(server, player, x, y))
            return MarchRefusals.TooFar;
        if (Fields.HasEnough(player))
            return MarchRefusals.HasEnoughLand;
        return Fields.IsProtected(server, x, y) ? MarchRefusals.JustWon : null;
    }

    /// <summary>
    /// Checks an attack on land that only alliances can hold. Members take it for their alliance, like a famous city.
    /// </summary>
    static string? AllianceLandRefusal(LocalServer server, Player player, ResourcesBlockConfig field, int x, int y)
    {
        if (EnemyRefusal(player, AllianceLand.At(server.World, x, y)?.Alliance) is { } refusal)
            return refusal;
        return !IsInReach(server, player, x, y)
            ? MarchRefusals.TooFar
            : AllianceLand.Refusal(Alliances.Of(player)!, field);
    }

    /// <param name="ignoresDistance">Whether the attack can be made from any distance.</param>
    static string? CityRefusal(LocalServer server, Player player, MapCity city, bool ignoresDistance = false)
    {
        if (FamousCities.IsForAlliances(city.Kind))
            return FamousRefusal(server, player, city);
        if (city.Kind is < AreaKind.SmallestCity or > AreaKind.LargestCity)
            return MarchRefusals.ForAlliances;
        // On the island allies fight each other as well.
        if (Island.IsInside(player) && Away.AreInSameBattle(player, city))
            return Island.PhaseOf(server, out _) == ServerMsgDefine.ISLAND_MSG.IsLandSurviveState.IS_BEGIN
                ? null
                : MarchRefusals.NoIslandBattle;
        if (
            city.Owner is { } owner
            && Alliances.AreAllies(owner, player)
            && (owner == player || !Cities.IsReleased(city))
        )
            return MarchRefusals.AlreadyOurs;
        // Cities that are away for a battle can only be attacked by others in it: there a defeat just sends them home,
        // but outside they could be lost.
        if (Away.IsAway(city))
            return Away.AreInSameBattle(player, city) ? null : MarchRefusals.OnlyInSameBattle;
        // Players who are away for a battle can't take towns.
        if (Away.IsAway(player) && city.Owner is null)
            return MarchRefusals.AwayForBattle;
        if (Cities.AbsentOwnerOf(server.World, city) is not null)
            return MarchRefusals.Held;
        if (city.Owner is not null && Cities.HasTruce(city.State!, server.Clock.Now))
            return MarchRefusals.HasTruce;
        if (!ignoresDistance && !IsInReach(server, player, city.X, city.Y))
            return MarchRefusals.NeedsFort;
        return
            IsForVictor(player, city)
            && !Away.IsAway(player)
            && player.Role.ExtraCityCount >= player.Role.ExtraCityMaxCounts
            ? MarchRefusals.NoRoomForCity
            : null;
    }

    /// <summary>
    /// Returns whether the player who breaks the city's walls takes it over, as with outposts, famous cities and towns
    /// without a holder. Main cities and branch cities stay with their player, unless an officer has released a branch
    /// city to the members of the alliance.
    /// </summary>
    public static bool IsForVictor(Player player, MapCity city) =>
        !city.HasBuildings || Cities.IsReleased(city) && Alliances.AreAllies(player, city.Owner!);

    /// <summary>
    /// Checks an attack on a place that only alliances can hold, such as a famous city. Members take it for their
    /// alliance, if an enemy holds it or it has no holder.
    /// </summary>
    static string? FamousRefusal(LocalServer server, Player player, MapCity city)
    {
        if (EnemyRefusal(player, city.Alliance) is { } refusal)
            return refusal;
        if (FindLastingObstacle(server, player, city) is { } obstacle)
            return obstacle;
        if (city.Alliance is not null && Cities.HasTruce(city.State!, server.Clock.Now))
            return MarchRefusals.HasTruce;
        return IsInReach(server, player, city.X, city.Y) ? null : MarchRefusals.NeedsFort;
    }

    /// <summary>
    /// Returns the reason why the player can't attack a famous city even in a war, as a text key, or null if there is
    /// none. Some provinces, for example, are for newcomers of certain nations.
    /// </summary>
    public static string? FindLastingObstacle(LocalServer server, Player player, MapCity city)
    {
        if (city.Kind != AreaKind.FamousCity)
            return null;
        if (OldNations.IsClosedTo(server, player, server.Places.AreaAt(city.X, city.Y).Province))
            return MarchRefusals.ForNewcomers;
        var hasCamps = server.ExtraParts.Contains(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_CAMP);
        return WarRules.IsKeptForever(isHeld: city.Alliance is not null, hasCamps) ? MarchRefusals.Held : null;
    }

    /// <summary>
    /// Checks an attack with the stratagem by which armies reach the cities of enemy members at any distance.
    /// </summary>
    static string? StormRefusal(LocalServer server, Player player, MapCity? city) =>
        city?.Owner is { } owner
        && Wars.IsUsing(server.World, Alliances.Of(player), Alliances.Of(owner), StratagemRules.Storm, server.Clock.Now)
            ? CityRefusal(server, player, city, ignoresDistance: true)
            : "March_NoStorm";

    /// <summary>
    /// Checks a fight against the guards of a place for experience. It is possible on the player's own land, and at the
    /// land, famous cities and wonders of their alliance.
    /// </summary>
    static string? SweepRefusal(LocalServer server, Player player, MapCity? city, int x, int y)
    {
        if (city is not null)
            return
                !FamousCities.IsCrossing(city.Kind)
                && FamousCities.IsOurs(player, city)
                && Cities.GuardArmyOf(city) is not null
                ? null
                : MarchRefusals.WrongPurpose;
        if (Fields.At(server, x, y) is not { } field || Fields.GuardOf(field) is null)
            return MarchRefusals.WrongPurpose;
        return Fields.HolderOf(server.World, x, y) == player || AllianceLand.IsOurs(player, x, y)
            ? null
            : MarchRefusals.Foreign;
    }

    /// <summary>
    /// Checks an attack on a place for alliances. If one holds it, the player's alliance must be its enemy.
    /// </summary>
    /// <param name="holder">The alliance that holds the place, or null for none.</param>
    static string? EnemyRefusal(Player player, Alliance? holder)
    {
        if (Alliances.Of(player) is not { } own)
            return MarchRefusals.ForAlliances;
        if (holder == own)
            return MarchRefusals.AlreadyOurs;
        return holder is not null && Alliances.RelationBetween(own, holder) != eGuideRelation.GUILD_RELATION_ENEMY
            ? MarchRefusals.NoEnemy
            : null;
    }

    /// <summary>
    /// Returns whether a place is near enough for the player's armies to attack it. It must be in or next to an area
    /// where the player or their alliance holds a city or land, or in the range of one of the alliance's forts.
    /// </summary>
    static bool IsInReach(LocalServer server, Player player, int x, int y)
    {
        var targetAreas = FamousCities.AreasAt(server, x, y).ToList();
        var alliance = Alliances.Of(player);
        var ownAreas = Cities
            .Of(player)
            .Concat<IMapPlace>(Fields.Of(player))
            .Concat(
                alliance is null ? [] : FamousCities.PlacesOf(alliance).Concat<IMapPlace>(AllianceLand.Of(alliance))
            )
            .SelectMany(place => FamousCities.AreasAt(server, place.X, place.Y))
            .Distinct();
        return ownAreas.Any(own =>
                targetAreas.Exists(target => own == target || server.Places.AreNeighbours(own, target))
            )
            || alliance is not null && Forts.Of(server.World, alliance).Any(fort => Forts.IsInRange(fort, x, y));
    }
}
