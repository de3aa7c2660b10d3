using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The rise and fall of nations. An alliance with famous cities can found one, and raise it from rank to rank. If it
/// loses cities, it falls again.
/// </summary>
public static class Nations
{
    /// <summary>Returns the row with what a rank needs and what it brings.</summary>
    public static GuildStateConf? Row(int rank) => GameTables.Get<GuildStateConf>().Find("GuildState", rank);

    public static bool IsNation(Alliance alliance) => alliance.State >= NationRanks.Duchy;

    /// <summary>Returns the colour of a nation, or -1 for none.</summary>
    public static int ColourOf(Alliance alliance) => alliance.Colour - 1;

    // ---------- conditions

    public static int CountBeaten(Alliance alliance, int rank) =>
        alliance.BeatenNations.Find(nation => nation.State == rank)?.Count ?? 0;

    static NationRise Needs(GuildStateConf next)
    {
        var (great, level) = next
            .FamousLevelLimit.Select(static pair => (int.Parse(pair.Name), (int)pair.Value))
            .FirstOrDefault();
        return new(
            next.UpgradeFamousCityCount,
            next.GuildLevel,
            next.OpenEra,
            great,
            level,
            next.RankLimit,
            [.. next.UpgradeAttckGuild.Select(static enemy => (int.Parse(enemy.Name), (int)enemy.Value))]
        );
    }

    public static NationRise.Standing StandingOf(LocalServer server, Alliance alliance, GuildStateConf next)
    {
        var needs = Needs(next);
        var cities = FamousCities.Of(alliance);
        return new(
            cities.Count,
            alliance.Level,
            Eras.Now(server.World) >= needs.Era,
            cities.Count(city => city.Level >= needs.GreatLevel),
            IsFirst(server.World, alliance),
            rank => CountBeaten(alliance, rank)
        );
    }

    public static IEnumerable<NationRise.Condition> ConditionsOf(
        LocalServer server,
        Alliance alliance,
        GuildStateConf next
    ) => Needs(next).ConditionsFor(StandingOf(server, alliance, next));

    /// <summary>
    /// Returns whether no other alliance whose leader comes from the same region has more famous cities.
    /// </summary>
    static bool IsFirst(GameWorld world, Alliance alliance) =>
        !world
            .All<Alliance>()
            .Any(other =>
                RegionOf(world, other) == RegionOf(world, alliance)
                && FamousCities.Of(other).Count > FamousCities.Of(alliance).Count
            );

    static int RegionOf(GameWorld world, Alliance alliance) =>
        world.PlayerBy(alliance.Leader)?.Role.BornSuperRegion ?? 0;

    public static bool CanBecome(LocalServer server, Alliance alliance, int rank) =>
        rank == alliance.State + 1
        && rank <= NationRanks.Overlord
        && Row(rank) is { } next
        && ConditionsOf(server, alliance, next).All(static condition => condition.IsMet);

    // ---------- rise and fall

    /// <summary>Gives an alliance another rank, and tells everybody.</summary>
    public static void SetRank(LocalServer server, Alliance alliance, int rank)
    {
        var oldRank = alliance.State;
        alliance.State = rank;
        var isFounded = oldRank < NationRanks.Duchy;
        var what =
            isFounded ? AllianceLogEvent.NationFounded
            : rank > oldRank ? AllianceLogEvent.StateRisen
            : AllianceLogEvent.StateFallen;
        int[] ranks = isFounded ? [rank] : [oldRank, rank];
        Alliances.AddToLog(alliance, server.Clock.Now, what, ranks.Select(static rank => $"{rank}"));
        object[] about = [alliance.Name, .. ranks.Select(static rank => News.Text($"GuildState_{rank}"))];
        var textKey = AllianceLogEvents.TextKeyOf(what);
        News.Tell(server, alliance, textKey, about);
        server.Rules.Proclaim(textKey, about);
        if (rank < NationRanks.Duchy)
            alliance.Colour = 0;
        Alliances.UpdateMembers(server.World, alliance);
    }

    /// <summary>Lowers the rank of a nation that has too few famous cities left.</summary>
    public static void CityLost(LocalServer server, Alliance loser, Alliance victor)
    {
        var oldRank = loser.State;
        var citiesLeft = FamousCities.Of(loser).Count;
        var newRank = oldRank;
        // The winner has beaten a nation of every rank that the loser falls from, not only of the rank that remains.
        while (newRank > (int)GuildLevel.Alliance && citiesLeft < (Row(newRank)?.DowngradeFamousCityCount ?? 0))
        {
            CountAsBeaten(newRank);
            newRank--;
        }
        if (newRank != oldRank)
            SetRank(server, loser, newRank);
        else if (citiesLeft == 0)
            CountAsBeaten(oldRank);

        void CountAsBeaten(int rank)
        {
            var beaten = victor.BeatenNations.Find(nation => nation.State == rank)
                ?? victor.BeatenNations.Add(new() { State = rank });
            beaten.Count++;
        }
    }

    // ---------- effects

    /// <summary>
    /// Returns the buffs that a player has as a member of a nation. The table names an effect for each rank, and these
    /// are the buffs that have this effect.
    /// </summary>
    public static IEnumerable<string> BuffsOf(Player player)
    {
        var rank = player.Role.GuildState;
        var effect = rank >= NationRanks.Duchy ? Row(rank)?.PlayerEffect : null;
        if (string.IsNullOrEmpty(effect))
            return [];
        return GameTables
            .Get<BufferConfig>()
            .Rows.Where(buff => buff.EffectID == effect)
            .Select(static buff => buff.BuffID);
    }
}
