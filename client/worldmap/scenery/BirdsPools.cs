namespace Ordovan.GameLogic.Scene.World;

/// <summary>A pool of birds for the world map and the city.</summary>
public class BirdsPools : PrefabPools
{
    public SceneObject? PopItem(bool fadeIn, string sortLayer) =>
        SkyTools.Prepare(PopItem(), fadeIn, sortLayer, alpha: 1);
}
