namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The choice of the people in the city whose signs are shown: those who can do something for the player, and those who
/// will be available next. All signs together would cover a new player's city. People without a sign can still be
/// clicked.
/// </summary>
static class Introductions
{
    public static bool IsIntroduced(PathingObject person) =>
        person switch
        {
            ChallengeObject { Row: { } row } => IsOpenOrNext(row.OpenCastleLv),
            TrainGeneralObject => IsOpenOrNext(TrainGeneralPanelService.NeededCastle),
            RuinsBattleObject => Ruins.OpenInThisEra,
            _ => true,
        };

    static bool IsOpenOrNext(int castleLevel) =>
        castleLevel <= API.Role.MainCityLevel || castleLevel == NextCastleLevel;

    /// <summary>
    /// The next level of the castle at which a challenge or the training of heroes becomes available, or 0 if all of
    /// them are available.
    /// </summary>
    static int NextCastleLevel =>
        (Tables.Get<DChallengeConfSer>()?.GetList ?? [])
            .Select(static row => row.OpenCastleLv)
            .Append(TrainGeneralPanelService.NeededCastle)
            .Where(static castleLevel => castleLevel > API.Role.MainCityLevel)
            .DefaultIfEmpty()
            .Min();
}
