namespace Ordovan.Logic.InnerCity;

/// <summary>
/// Whose names a lord knows: of those who can do something for him, and of whom he can reach next. All others stay nameless, or
/// signs would hide his first city. A tap still tells what they want of him.
/// </summary>
static class Introductions
{
    public static bool Knows(PathingObject who) => who switch
    {
        ChallengeObject { Row: { } row } => IsNear(row.OpenCastleLv),
        TrainGeneralObject => IsNear(TrainGeneralPanelService.OpenCastle),
        RuinsBattleObject => (int?)API.DataService.Running<WorldTrendDataService>()?.CurAgeId >= RuinsHours.FirstEra,
        _ => true,
    };

    static bool IsNear(int castle) => castle <= API.Role.MainCityLevel || castle == Next;

    /// <summary>The castle that opens the next of them; 0 when none is left.</summary>
    static int Next => (API.Serial.GetXmlSerializer<DChallengeConfSer>()?.GetList ?? []).Select(static row => row.OpenCastleLv)
        .Append(TrainGeneralPanelService.OpenCastle).Where(static castle => castle > API.Role.MainCityLevel).DefaultIfEmpty().Min();
}
