namespace Ordovan.GameLogic.Scene.World;

/// <summary>The pool of birds above the world map.</summary>
public class BirdsPools : PrefabPools
{
    public SceneObject? PopItem(bool fadeIn, string sortLayer) => SkyTools.Prepare(PopItem(), fadeIn, sortLayer, 1);
}
