namespace Ordovan.GameLogic.Service;

/// <summary>The player's city while it has moved away for a battle in the ruins or on the island.</summary>
public static class Away
{
    public static bool IsAway => Ruins.IsInside || Island.IsInside;

    /// <summary>
    /// Returns whether the tile holds the city of an opponent in the ruins or on the island. Marches against them cost
    /// no stamina.
    /// </summary>
    public static bool HasOpponentCity(IntVector2 tile) =>
        (Ruins.IsInside && Ruins.Contains(tile.x, tile.y) || Island.IsInside && Island.IsHidden(tile.x, tile.y))
        && WorldMapManager.Instance.WorldBuild.GetBuildInfo(tile.x, tile.y)
            is { PlayerName.Length: > 0, CitySort: eCitySort.MainCity } city
        && city.PlayerUID != API.Role.UniqueId;
}
