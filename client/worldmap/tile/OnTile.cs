namespace Ordovan.GameLogic.UI;

/// <summary>Lies on a place of the map, wherever the map is moved.</summary>
public sealed class OnTile : Component
{
    Canvas? canvas;
    Vector3 place;
    Action? settled, clear;
    int bars;

    /// <param name="settled">See <see cref="Settle"/>.</param>
    public void Init(Vector3 place, Canvas? canvas, Action? settled = null)
    {
        (this.place, this.canvas) = (place, canvas);
        if (settled is not null) Settle(settled);
        bars = Bar.All.Length;
        Place();
    }

    /// <summary>Called once, as soon as the land stands still below it, and again when the main screen gets another bar, as for an attack.</summary>
    public void Settle(Action act) => settled = clear = act;

    protected override void WhenLate()
    {
        Place();
        if (Bar.All.Length > bars) settled ??= clear;
        bars = Bar.All.Length;
        if (settled is not { } act || WorldMapManager.Instance?.TileMap?.IsMoving() != false) return;
        settled = null;
        act();
    }

    void Place()
    {
        if (canvas is not null && API.Camera.CurSceneCamera is { Alive: true } scene && Transform is CanvasRect box)
            SceneSign.Place(box, canvas, place, scene, default, important: false);
    }
}
