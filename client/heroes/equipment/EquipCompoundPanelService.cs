namespace Ordovan.GameLogic.Service;

/// <summary>The service for forging equipment.</summary>
public sealed class EquipCompoundPanelService : WindowService<EquipCompoundPanel>
{
    /// <summary>An item from which the player wants to forge a piece of equipment.</summary>
    /// <param name="Item">The item, such as steel or a lesser piece.</param>
    /// <param name="Hero">The hero for whom the player chooses equipment, or null for none.</param>
    /// <param name="IsWorn">Whether this hero wears the item. The new piece then replaces it immediately.</param>
    public sealed record Arguments(MaterialCard? Item, General? Hero = null, bool IsWorn = false);

    static HeroEquipDataService? Equipment => API.DataService.Running<HeroEquipDataService>();

    protected override void OnPanel(EquipCompoundPanel panel)
    {
        panel.On<DEquItemCompriseInfo>(EquipCompoundPanel.Forge, static recipe =>
            Equipment?.SendEquipCompoundMsg(recipe.ID, recipe.GetItem)
        );
        panel.On<DEquItemCompriseInfo, string, string>(EquipCompoundPanel.ForgeWorn, static (recipe, hero, wornPiece) =>
            Equipment?.SendEquipCompoundMsg(recipe.ID, recipe.GetItem, hero, wornPiece)
        );
    }

    /// <summary>Returns whether there is a recipe for forging something from an item.</summary>
    public static bool CanForge(string item) => Tables.Get<DEquItemCompriseSer>()?.GetComWay(item) is { Count: > 0 };
}
