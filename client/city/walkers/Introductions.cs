namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The choice of the people in the city who have a name above them: those who can do something for the player, and
/// those who will be available next. With all names, the signs would cover a new player's city. A click on the others
/// still tells what they are for.
/// </summary>
static class Introductions
{
    public static bool IsIntroduced(PathingObject person) =>
        person switch
        {
            ChallengeObject { Row: { } row } => IsOpenOrNext(row.OpenCastleLv),
            TrainGeneralObject => IsOpenOrNext(TrainGeneralPanelService.NeededCastle),
            RuinsBattleObject => (int?)API.DataService.Running<WorldTrendDataService>()?.CurAgeId
                >= RuinsHours.FirstEra,
            _ => true,
        };

    static bool IsOpenOrNext(int castleLevel) =>
        castleLevel <= API.Role.MainCityLevel || castleLevel == NextCastleLevel;

    /// <summary>
    /// The next castle level at which another of these people becomes available, or 0 if all of them are available.
    /// </summary>
    static int NextCastleLevel =>
        (Tables.Get<DChallengeConfSer>()?.GetList ?? [])
            .Select(static row => row.OpenCastleLv)
            .Append(TrainGeneralPanelService.NeededCastle)
            .Where(static castleLevel => castleLevel > API.Role.MainCityLevel)
            .DefaultIfEmpty()
            .Min();
}
