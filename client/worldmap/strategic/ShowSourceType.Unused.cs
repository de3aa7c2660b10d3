namespace Ordovan.GameLogic.Tools;

/// <summary>
/// Not in use: the window that shows the map, which is the choice of a province for a new role, or the world map.
/// </summary>
public enum ShowSourceType
{
    CreateRole,
    WorldMap,
}
