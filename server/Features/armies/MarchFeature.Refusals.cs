using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

// The reasons why armies can't set out, or can't do at their target what they came for.
partial class MarchFeature
{
    /// <summary>Returns the reason why an army can't march anywhere now, as a text key, or null if it can.</summary>
    /// <param name="price">The stamina that the march costs each hero.</param>
    string? GetArmyRefusal(Player player, Army army, int price)
    {
        if (LostCities.Has(player) && army.CityUID == player.Role.MainCityUID)
            return MarchRefusals.NoHome;
        if (Armies.Obstacle(army) is { } obstacle)
            return obstacle;
        if (Armies.IsWounded(army, server.Clock.Now))
            return MarchRefusals.Wounded;
        return Armies.StaminaOf(player, army) < price ? MarchRefusals.Tired : null;
    }

    /// <summary>
    /// Returns the reason why an army can't march for this purpose, as a text key, or null if it can.
    /// <see cref="Targets"/> checks the place, partly through the features whose things are there, such as
    /// <see cref="SingularityFeature"/>. After that, the feature that the march is for checks the army and its heroes,
    /// such as <see cref="ExplorerFeature"/>.
    /// </summary>
    string? GetRefusal(Player player, Army army, MarchTask task)
    {
        if (Targets.Refusal(server, player, task.Purpose, task.Target.X, task.Target.Y) is { } ofPlace)
            return ofPlace;
        if (task.Purpose == PURPOSE_TYPE_TRADE_HOME_TO_SRC)
            return server
                .Rules.Feature<FleetFeature>()
                .Refusal(player, army, TradeHouses.At(task.Target.X, task.Target.Y)!);
        if (ArmyWork.Of(task.Purpose) is { } work)
            return ArmyWorkFeature.Refusal(player, army, work, task.Rounds);
        if (task.Purpose.IsExplorerMarch())
            return server.Rules.Feature<ExplorerFeature>().Refusal(player, army, task.Purpose, task.Target);
        if (task.Purpose == PURPOSE_TYPE_BUILD_FORT)
            return GetBuilderRefusal(army, task.Target);
        if (task.Purpose == PURPOSE_TYPE_TRANSFER)
            return GetMoveRefusal(player, army, task.Target);
        if (task.Purpose.IsAttack() && IsGuestInFort(player, army))
            return "UI_CantAttack_Fort";
        return GetOwnTruceRefusal(player, army, task.Purpose, task.Target);
    }

    string? GetBuilderRefusal(Army army, (int X, int Y) target) =>
        Forts.At(server.World, target.X, target.Y) is { } site
        && army.TotalCount < Forts.KindOf(site.Kind)?.ArmySoliders
            ? MarchRefusals.TooFewBuilders
            : null;

    /// <summary>
    /// Returns the reason why an army can't move to a city or fort that <see cref="Targets.Refusal"/> allows, as a text
    /// key, or null if it can.
    /// </summary>
    string? GetMoveRefusal(Player player, Army army, (int X, int Y) target)
    {
        if (HomeTileOf(army) == target)
            return MarchRefusals.AtHome;
        if (Cities.At(server, target.X, target.Y)?.State is not { } city)
            return null;
        return player.City(city.CityUid) is { } home && Armies.HasRoom(player, army, home)
            ? null
            : MarchRefusals.NoFreeSlot;
    }

    /// <summary>
    /// Returns whether the army lives in a fort on land whose town is held by another alliance or one of its members.
    /// Such armies can't attack from there, except in the provinces for newcomers.
    /// </summary>
    bool IsGuestInFort(Player player, Army army)
    {
        if (!Forts.LivesInFort(army) || server.Places.Realm is not { } realm)
            return false;
        var (area, province) = server.Places.AreaAt(army.ReturnX, army.ReturnZ);
        var (x, y) = realm.CentreOf(area);
        return Cities.At(server, x, y) is { } town
            && Cities.HolderOrLeaderOf(server.World, town) is { } host
            && host != player
            && Alliances.Of(host) is { } others
            && others != Alliances.Of(player)
            && !OldNations.AreForNewcomers(server, province);
    }

    /// <summary>
    /// Returns the reason why an army can't do what it came for any more, as a text key, or null if it can. An army
    /// that came for a treasure or a player's city doesn't take the plain land or the town that is left there. An army
    /// whose city has asked for a truce doesn't attack other players.
    /// </summary>
    /// <param name="visit">The march that has arrived, or the stay of an army that is waiting for another
    /// fight.</param>
    /// <param name="getRefusal">Returns the reason why the place itself doesn't allow this.</param>
    string? RefusalAt(
        Player player,
        Army army,
        IPurpose visit,
        (int X, int Y) place,
        Func<LocalServer, Player, MarchType, int, int, string?> getRefusal
    )
    {
        if (visit.Sought > Targets.WorthOf(server, place))
            return MarchRefusals.Gone;
        return getRefusal(server, player, visit.Purpose, place.X, place.Y)
            ?? GetOwnTruceRefusal(player, army, visit.Purpose, place);
    }

    /// <summary>
    /// Returns the reason why an army can't attack another player or an alliance because its own city has asked for a
    /// truce, as a text key. Null if there is no such truce, or if the march attacks neither.
    /// </summary>
    string? GetOwnTruceRefusal(Player player, Army army, MarchType purpose, (int X, int Y) target)
    {
        if (!Targets.IsAttackOnHolder(server, purpose, target))
            return null;
        // An army that lives in a fort still belongs to its home city.
        var uid = Forts.LivesInFort(army) ? army.HomeCity : army.CityUID;
        var home = Cities.Of(player, uid);
        return home is not null && Cities.HasTruce(home, AvoidWarState.AVOID_WAR_MANUAL, server.Clock.Now)
            ? "March_OwnTruce"
            : null;
    }
}
