using Part = Common.ServerMsgDefine.ISLAND_MSG.IsLandSurvivePlayerState;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's part in the battle on the island. From its announcement to its end, coordinates and the names of
/// players there stay hidden.
/// </summary>
public static class Island
{
    /// <summary>Whether the player's city is on the island.</summary>
    public static bool IsInside => API.Role.IslandSurviveState == Part.ISP_ENTER;

    /// <summary>Whether the player has left the battle early, or was sent home after a defeat.</summary>
    public static bool HasLeft => API.Role.IslandSurviveState == Part.ISP_DROP;

    internal static bool IsSecret => API.Role.IslandSurviveState != Part.ISP_CLOSED;

    /// <summary>Returns whether a tile is on the island, or in the sea around it, and must stay hidden.</summary>
    public static bool IsHidden(int x, int y) =>
        IsSecret && (IsInSea(x, y) || WorldMapManager.Instance.GetArea(x, y) is { parent: IslandHours.Province });

    // The edges of the sea around the island, as the coordinates of the first tiles beyond it.
    const int SeaMinX = 1645;
    const int SeaMaxX = 2055;
    const int SeaMinY = 5245;
    const int SeaMaxY = 5795;

    /// <summary>Returns whether a tile is in the sea around the island, or on the island itself.</summary>
    internal static bool IsInSea(int x, int y) => x is > SeaMinX and < SeaMaxX && y is > SeaMinY and < SeaMaxY;

    public static bool IsAreaHidden(int area) => IsProvinceHidden(WorldMapManager.ProvinceOf(area));

    public static bool IsProvinceHidden(int province) => IsSecret && province == IslandHours.Province;

    /// <summary>
    /// Returns whether the name of another player's city must be hidden too, because it contains the name of its owner.
    /// </summary>
    public static bool IsCityNameHidden(WorldBuildInfo build) =>
        build.PlayerName.Length > 0 && build.PlayerName != API.Role.Name && IsHidden(build.ServerX, build.ServerY);

    /// <summary>Returns whether an army on the map must stay hidden, because it belongs to another player.</summary>
    public static bool IsHidden(ArmyPosBase army) =>
        army.playerName != API.Role.Name && IsHidden(army.nPosX, army.nPosY);

    /// <summary>Returns a name with its coordinates, or with a placeholder for them if they must stay hidden.</summary>
    public static string WritePlace(string name, int x, int y) =>
        IsHidden(x, y) ? $"{name} {Wording.HiddenPlace}" : Wording.Place(name, x, y);
}
