namespace Ordovan.GameLogic.Service;

/// <summary>The ruins, in which players fight twice a day, and the player's stay there.</summary>
public static class Ruins
{
    static int Era => (int)(API.DataService.Running<WorldTrendDataService>()?.CurAgeId ?? 0);

    /// <summary>Whether the world has reached the era in which the first ruins open.</summary>
    public static bool OpenInThisEra => Era >= RuinsHours.FirstEra;

    /// <summary>Whether the player's city is in the ruins.</summary>
    public static bool IsInside => API.Role.IsInRuinsVal == TableFlag.Yes;

    /// <summary>
    /// Whether the player's city can move to the ruins: they are open, and the player hasn't been there since they
    /// opened.
    /// </summary>
    public static bool CanJoin =>
        GetPhase(out _) == RuinsPhase.Open && !RuinsHours.HasFought(API.Role.RuinsClose, GameTime.GetServerTimestamp);

    /// <summary>
    /// The time at which the player's stay in the ruins ends or, before the city has moved there, would end.
    /// </summary>
    public static long EndOfStay
    {
        get
        {
            if (IsInside)
                return RuinsHours.EndOfStay(API.Role.EnterRuinsTime);
            GetPhase(out var secondsUntilClosing);
            var now = GameTime.GetServerTimestamp;
            return RuinsHours.EndOfStay(RuinsHours.StartOfStay(now, closingTime: now + secondsUntilClosing));
        }
    }

    /// <param name="secondsLeft">Receives the seconds until the ruins open or close. 0 while they are closed and don't
    /// open soon.</param>
    public static RuinsPhase GetPhase(out long secondsLeft)
    {
        secondsLeft = 0;
        return OpenInThisEra
            ? RuinsHours.At(
                API.Text.GetGameConfigString(RuinsHours.Setting),
                GameTime.PassedTodaySeconds,
                out secondsLeft
            )
            : RuinsPhase.Closed;
    }

    /// <summary>The provinces with the ruins of the current era, which include those of earlier ones.</summary>
    public static List<int> Provinces => Tables.Get<DEraRegionSer>()?.GetEraRegionInfoByEra(Era)?.Provinces ?? [];

    /// <summary>Returns whether a tile is in the ruins of the current era.</summary>
    public static bool Contains(int x, int y) =>
        WorldMapManager.Instance.GetArea(x, y) is { } area && Provinces.Contains(area.parent);

    /// <summary>Returns whether a province has ruins in any era, also in a later one.</summary>
    public static bool ContainsInAnyEra(int province) =>
        Tables.Get<DEraRegionSer>()?.GetEraRegionInfo().Exists(row => row.Provinces.Contains(province)) == true;

    /// <summary>The opening hours of the ruins as text.</summary>
    public static string OpeningHours =>
        API.Text.GetGameConfigString(RuinsHours.Setting).Split(';') is { Length: 4 } times
            ? API.Text.GetUIString(
                "Ruins_Hours",
                [.. times.Select(static time => time.EndsWith(":00") ? time[..^3] : time)]
            )
            : "";

    /// <summary>
    /// Closes the windows and shows the free town that is nearest to the centre of the ruins, or that centre if no town
    /// is free. On the town's tile card, the player can join the battle.
    /// </summary>
    public static void ShowOnMap(DEraRegionInfo ruins)
    {
        var province = WorldMapManager.Instance?.GetArea(ruins.CenterX, ruins.CenterY)?.parent ?? 0;
        var heldAreas = API.DataService.Running<WorldRegionService>()?.Holders ?? [];
        var town = (Tables.Get<WorldAreaSerializer>()?.GetDic().Values ?? Enumerable.Empty<WorldAreaInfo>())
            .Where(town =>
                RuinsHours.CanCityMoveTo(town.CityType)
                && town.IsInProvince(province)
                && !heldAreas.ContainsKey(town.ID)
            )
            .MinBy(town => Math.Abs(town.X - ruins.CenterX) + Math.Abs(town.Y - ruins.CenterY));
        API.GoToTools.GoToTile(town?.X ?? ruins.CenterX, town?.Y ?? ruins.CenterY);
    }
}
