namespace Ordovan.GameLogic.UI;

/// <summary>A treasure on the map, or a building where robbers live, to which armies can march.</summary>
/// <param name="Name">The text key of the name. The description is a text key too.</param>
/// <param name="Drops">The id of the possible gains in the table "DropGroupConf".</param>
public sealed record TreasureView(int X, int Y, string Name, int Level, string Description, int Drops, Sprite? Picture);
