namespace Ordovan.GameLogic.Service;

/// <summary>The service for forging equipment.</summary>
public sealed class EquipCompoundPanelService : WindowService<EquipCompoundPanel>
{
    /// <summary>
    /// Returns whether anything can be forged from an item. Windows hide the button for forging otherwise.
    /// </summary>
    public static bool CanForge(string thing) => Tables.Get<DEquItemCompriseSer>()?.GetComWay(thing) is { Count: > 0 };
}
