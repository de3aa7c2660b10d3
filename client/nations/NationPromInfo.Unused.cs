namespace Ordovan.GameLogic.Service;

/// <summary>Not in use: the values of <see cref="NationProgress"/> under other names.</summary>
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

    public static NationPromInfo From(NationProgress progress) =>
        new()
        {
            CityCount = progress.FamousCities,
            EliminaCountryCount = progress.Beaten,
            EliminaAllianceCount = progress.CountBeaten(GuildLevel.Alliance),
            EliminaDuchyCount = progress.CountBeaten(GuildLevel.Duchy),
            EliminaRealmCount = progress.CountBeaten(GuildLevel.Realm),
            EliminaEmpireCount = progress.CountBeaten(GuildLevel.Empire),
            EliminaSuperEmpireCount = progress.CountBeaten(GuildLevel.SuperEmpire),
            EliminaOverlordCount = progress.CountBeaten(GuildLevel.Overlod),
            LvLimitCityCount = progress.GreatCities,
            RankLimit = progress.IsFirst,
            Opera = progress.HasEra,
        };
}

// Members that nothing reads.
public sealed partial class AllianceBuildNationService
{
    NationPromInfo mnationPromInfo => nationProgress is { } progress ? NationPromInfo.From(progress) : new();
}
