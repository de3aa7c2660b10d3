namespace Ordovan.GameLogic.Scene.World;

/// <summary>A pool of clouds for the world map and the city.</summary>
public class CloudPools : PrefabPools
{
    const float Opacity = 0.3f;

    /// <summary>Returns a cloud from the pool.</summary>
    /// <param name="trans">Whether the cloud fades in. Only a new one does, not one that comes back into view.</param>
    public SceneObject? PopItem(bool trans, string sortLayer) => SkyTools.Prepare(PopItem(), trans, sortLayer, Opacity);
}
