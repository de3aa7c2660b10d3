namespace Ordovan.GameLogic.UI;

/// <summary>Lies on a place of the map, wherever the map is moved.</summary>
public sealed class OnTile : Component
{
    Canvas? canvas;
    Vector3 place;

    public void Init(Vector3 place, Canvas? canvas)
    {
        (this.place, this.canvas) = (place, canvas);
        WhenLate();
    }

    protected override void WhenLate()
    {
        if (canvas is not null && API.Camera.CurSceneCamera is { Alive: true } scene && Transform is CanvasRect box)
            SceneSign.Place(box, canvas, place, scene, default, important: false);
    }
}
