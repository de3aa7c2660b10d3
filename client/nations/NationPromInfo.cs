namespace Ordovan.GameLogic.Service;

/// <summary>The alliance's progress towards its next rank.</summary>
public sealed class NationPromInfo
{
    /// <summary>The number of famous cities that the alliance holds.</summary>
    public int CityCount;

    // How often the alliance has beaten other alliances: the total, then one number for each rank of its opponents.
    public int EliminaCountryCount;
    public int EliminaAllianceCount;
    public int EliminaDuchyCount;
    public int EliminaRealmCount;
    public int EliminaEmpireCount;
    public int EliminaSuperEmpireCount;
    public int EliminaOverlordCount;

    /// <summary>The number of famous cities whose level is high enough for the next rank.</summary>
    public int LvLimitCityCount;

    /// <summary>Whether no alliance whose leader comes from the same region holds more famous cities.</summary>
    public bool RankLimit;

    /// <summary>Whether the world has reached the era that the next rank needs.</summary>
    public bool Opera;

    public static NationPromInfo From(NationProgress progress)
    {
        return new()
        {
            CityCount = progress.FamousCities,
            EliminaCountryCount = progress.Beaten,
            EliminaAllianceCount = GetBeatenCount(GuildLevel.Alliance),
            EliminaDuchyCount = GetBeatenCount(GuildLevel.Duchy),
            EliminaRealmCount = GetBeatenCount(GuildLevel.Realm),
            EliminaEmpireCount = GetBeatenCount(GuildLevel.Empire),
            EliminaSuperEmpireCount = GetBeatenCount(GuildLevel.SuperEmpire),
            EliminaOverlordCount = GetBeatenCount(GuildLevel.Overlod),
            LvLimitCityCount = progress.GreatCities,
            RankLimit = progress.IsFirst,
            Opera = progress.HasEra,
        };

        // The first rank is that of an alliance, which isn't a nation yet.
        int GetBeatenCount(GuildLevel rank) =>
            Tolerant.Int(progress.BeatenOfRank.ElementAtOrDefault((int)rank - 1) ?? "");
    }

    /// <summary>Returns how often the player's alliance has beaten others of this rank.</summary>
    public int Eliminated(int state) =>
        (GuildLevel)state switch
        {
            GuildLevel.Alliance => EliminaAllianceCount,
            GuildLevel.Duchy => EliminaDuchyCount,
            GuildLevel.Realm => EliminaRealmCount,
            GuildLevel.Empire => EliminaEmpireCount,
            GuildLevel.SuperEmpire => EliminaSuperEmpireCount,
            GuildLevel.Overlod => EliminaOverlordCount,
            _ => 0,
        };
}
