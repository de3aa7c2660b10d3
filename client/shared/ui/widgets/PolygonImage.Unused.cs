namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public sealed partial class PolygonImage
{
    /// <summary>Returns whether the pointer is over the polygon, as this camera shows it.</summary>
    public bool ContainsPoint(Camera? uguiCamera)
    {
        if (uguiCamera is null || _polygon.Length == 0)
            return false;
        var middle = uguiCamera.ToScreen(Box.Position);
        return IsPointInPolygon(Input.Pointer - new Vector2(middle.X, middle.Y), _polygon);
    }
}
