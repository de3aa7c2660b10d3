namespace Ordovan.GameLogic.Scene.World;

/// <summary>A pool of birds for the world map and the city.</summary>
public class BirdsPools : PrefabPools
{
    /// <summary>Returns a bird from the pool.</summary>
    /// <param name="trans">Whether the bird fades in.</param>
    public SceneObject? PopItem(bool trans, string sortLayer) =>
        SkyTools.Prepare(PopItem(), trans, sortLayer, alpha: 1);
}
