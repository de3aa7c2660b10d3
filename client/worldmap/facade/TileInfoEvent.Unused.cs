namespace Ordovan.GameLogic.Scene.World;

/// <summary>An event about a tile or a building. Not in use.</summary>
public sealed class TileInfoEvent(int type, TileBase tileInfo) : BubbleEvent(type)
{
    public TileBase tileInfo { get; set; } = tileInfo;
}
