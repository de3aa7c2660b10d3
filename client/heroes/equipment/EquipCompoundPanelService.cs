namespace Ordovan.GameLogic.Service;

/// <summary>Has smiths make equipment.</summary>
public sealed class EquipCompoundPanelService : WindowService<EquipCompoundPanel>
{
    /// <summary>Whether smiths can make anything of it: only then a button leads to them.</summary>
    public static bool CanForge(string thing) => API.Serial.GetXmlSerializer<DEquItemCompriseSer>()?.GetComWay(thing) is { Count: > 0 };
}
