namespace Ordovan.GameLogic.Scene.World;

// The tiles of an area, which are looked up when they are first needed.
public partial class Area
{
    /// <summary>The greatest distance of a tile from the centre of its area.</summary>
    const int MaxDistance = 50;

    List<IntVector2>? m_Points;
    List<IntVector2>? m_OutEdgePoints;
}
