namespace Ordovan.GameLogic.UI;

/// <summary>The hours in which alliances can declare war, in server time.</summary>
public static class WarTime
{
    static string Hours => API.Text.GetGameConfigString(WarHours.HoursSetting);
    static string Days => API.Text.GetGameConfigString(WarHours.DaysSetting);

    /// <summary>Whether alliances can declare war in this era.</summary>
    static bool IsPossibleInEra =>
        API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GUILD_SCITY_WAR)
        && API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() != true;

    static bool IsOpen => WarHours.IsOpen(Hours, Days, GameTime.GetLocalDataTime);

    /// <summary>Returns whether the player can declare war for this city once the hours allow it.</summary>
    static bool CanBeDeclaredFor(WorldBuildInfo? city) =>
        IsPossibleInEra
        && !RedeployPanel.IsProtected(city)
        && city
            is {
                CityType: CityType.CONF_CITY_TYPE_S,
                DeclareType: WorldBuildInfo.DeclareTypeEnum.None,
                AllianceName.Length: > 0
            }
        && city.AllianceName != API.Role.GuildName
        && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP);

    public static bool IsNow(WorldBuildInfo? city) => IsOpen && CanBeDeclaredFor(city);

    /// <summary>
    /// Returns the hours for declaring war and when they next begin. Returns null during these hours, and if the player
    /// couldn't declare war for the city then either.
    /// </summary>
    public static (string Hours, long Begin)? GetNextHours(WorldBuildInfo? city)
    {
        if (IsOpen || !CanBeDeclaredFor(city) || Hours.Split(',') is not [var firstHour, var lastHour, ..])
            return null;
        var now = GameTime.GetLocalDataTime;
        // Check the same weekday of the next week too, because it may be the only one with these hours.
        var begin = Enumerable
            .Range(0, 8)
            .Select(days => now.Date.AddDays(days).AddHours(Tolerant.Int(firstHour)))
            .FirstOrDefault(time => time > now && WarHours.IsOpen(Hours, Days, time));
        if (begin == default)
            return null;
        return (
            API.Text.GetUIString("UIWar_Hours", firstHour, lastHour),
            GameTime.GetServerTimestamp + (long)Math.Ceiling((begin - now).TotalSeconds)
        );
    }
}
