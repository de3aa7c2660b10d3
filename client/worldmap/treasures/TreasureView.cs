namespace Ordovan.GameLogic.UI;

/// <summary>A treasure on the map that an army can fetch.</summary>
/// <param name="Name">The text key of the treasure's name. The description is a text key too.</param>
/// <param name="Drops">The id of the treasure's possible contents in the table "DropGroupConf".</param>
public sealed record TreasureView(int X, int Y, string Name, int Level, string Description, int Drops, Sprite? Picture);
