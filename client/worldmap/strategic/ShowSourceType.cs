namespace Ordovan.GameLogic.Tools;

/// <summary>The window that shows the map: the choice of a province for a new role, or the world map.</summary>
public enum ShowSourceType
{
    /// <summary>Not in use: the choice of a province for a new player.</summary>
    CreateRole,
    WorldMap,
}
