/*
 * Removes a tile's shown resource, and places a container at it.
 */
namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class Tile
{
    SceneObject? m_TopContainer;

    /// <summary>
    /// Keeps res, so ResetRes can show the natural resource again.
    /// </summary>
    public void DeleteRes()
    {
        FreeResEffect();
        resId = 0;
        resLevel = 1;
        Picture = null;
        soundPath = "";
        effectPrefabPath = "";
        regin.OnThingsChanged();
    }

    public SceneObject GetTopContainer()
    {
        // Replaces a dead container, but moves a live one here.
        m_TopContainer = PlaceContainer(m_TopContainer);
        m_TopContainer.Name = $"TopContainer_{dataX}_{dataY}";
        return m_TopContainer;
    }
}
