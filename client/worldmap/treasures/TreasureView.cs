namespace Ordovan.GameLogic.UI;

/// <summary>A treasure on the map that an army can fetch.</summary>
/// <param name="Name">The text key of its name. The description is a text key too.</param>
/// <param name="Drops">The row of "DropGroupConf" with its possible contents.</param>
public sealed record TreasureView(int X, int Y, string Name, int Level, string Description, int Drops, Sprite? Picture);
