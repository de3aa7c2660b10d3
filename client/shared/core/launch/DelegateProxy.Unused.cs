/*
 * Forwards calls to delegates that setters store, and returns a fallback while none is set.
 */
namespace Ordovan.Launch.Utils;

// Members that nothing calls yet.
public sealed partial class DelegateProxy
{
    /// <summary>
    /// A null from the delegate also becomes "".
    /// </summary>
    public string OnGetResourcePathHead(int headType) => mOnGetResourceProxy?.Invoke(headType) ?? "";

    /// <summary>
    /// Without a delegate this returns null, with no engine fallback.
    /// </summary>
    public SceneObject? OnInstantiateAsset(
        SceneObject? layout,
        float px,
        float py,
        float pz,
        float rx,
        float ry,
        float rz,
        float rw
    ) => mOnInstantiateProxy?.Invoke(layout, new(px, py, pz), new(rx, ry, rz, rw));
}
