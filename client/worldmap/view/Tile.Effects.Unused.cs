/*
 * Takes labels from the shared effect pool, leaving their renderers' sorting layer unchanged, and
 * returns them there.
 */
namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class Tile
{
    public static SceneObject? AllocateLabelGo(SceneObject parent, string path, Vector3 position) =>
        TakeFromPool(parent, path, position);

    public static void FreeLabelGo(SceneObject? go) => FreeEffectGo(go);
}
