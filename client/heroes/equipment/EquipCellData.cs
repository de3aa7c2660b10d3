namespace Ordovan.GameLogic.UI;

/// <summary>A piece of equipment or a material in a list.</summary>
/// <param name="Count">The text below the item.</param>
/// <param name="About">The recipe, in a list of recipes. Otherwise null.</param>
public sealed record EquipCellData(string Id, string Count, object? About = null);
