namespace Ordovan.GameLogic.UI;

/// <summary>Whether and when the player can declare war for a city.</summary>
public static class WarDeclaration
{
    static WarHours Hours =>
        WarHours.Read(
            API.Text.GetGameConfigString(WarHours.HoursSetting),
            API.Text.GetGameConfigString(WarHours.DaysSetting)
        );

    /// <summary>Whether alliances can declare war in this era.</summary>
    static bool IsPossibleInEra =>
        API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_GUILD_SCITY_WAR)
        && API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() != true;

    /// <summary>Returns whether the player can declare war for this city once the hours allow it.</summary>
    static bool IsPossible(WorldBuildInfo? city) =>
        IsPossibleInEra
        && city
            is { CityType: CityType.CONF_CITY_TYPE_S, bProtectSCity: false, IsAtWar: false, AllianceName.Length: > 0 }
        && !WarRules.IsKeptForever(
            isHeld: true,
            hasCamps: API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_CAMP)
        )
        && city.AllianceName != API.Role.GuildName
        && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP);

    public static bool IsPossibleNow(WorldBuildInfo? city) =>
        Hours.Include(GameTime.GetLocalDataTime) && IsPossible(city);

    /// <summary>
    /// Returns the hours for declaring war and when they next begin. Returns null during these hours, and if the player
    /// couldn't declare war for the city then either.
    /// </summary>
    public static (string Hours, long Begin)? GetNextHours(WorldBuildInfo? city)
    {
        var hours = Hours;
        var now = GameTime.GetLocalDataTime;
        if (hours.Include(now) || !IsPossible(city))
            return null;
        // Check the same weekday of the next week too, because it may be the only one with these hours.
        var begin = Enumerable
            .Range(0, 8)
            .Select(days => now.Date.AddDays(days).AddHours(hours.First))
            .FirstOrDefault(time => time > now && hours.Include(time));
        if (begin == default)
            return null;
        return (
            API.Text.GetUIString(WarHours.HoursText, hours.First, hours.End),
            GameTime.GetServerTimestamp + (long)Math.Ceiling((begin - now).TotalSeconds)
        );
    }
}
