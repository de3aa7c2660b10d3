namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class CityconfigInfo
{
    /// <summary>
    /// Returns whether the image overlaps or touches this part of the scene, and stores the result in <see
    /// cref="Immediate"/>.
    /// </summary>
    public bool InVisualRange(Rect rect)
    {
        var item = SceneItemRect;
        return Immediate =
            item.X <= rect.X + rect.Width
            && rect.X <= item.X + item.Width
            && item.Y <= rect.Y + rect.Height
            && rect.Y <= item.Y + item.Height;
    }
}
