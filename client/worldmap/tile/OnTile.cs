namespace Ordovan.GameLogic.UI;

/// <summary>A component that keeps a part of the interface at its place on the map when the map moves.</summary>
public sealed class OnTile : Component
{
    /// <summary>The width on the screen of one unit of the land when the map opens.</summary>
    const float DefaultUnitWidth = 180;

    Canvas? canvas;
    Vector3 position;
    Action? onSettled;
    bool mustCallOnSettled;
    int shownBars;

    /// <summary>The ring that lies on the ground around the tile, and grows as the camera comes nearer.</summary>
    public Transform? Ring { get; set; }

    /// <summary>The scale of the ring at the zoom with which the map opens.</summary>
    public Vector3 RingScale { get; set; }

    /// <summary>Sets the place on the map at which the part stays.</summary>
    /// <param name="onSettled">Called when the map has stopped moving, as with <see cref="SetOnSettled"/>.</param>
    public void Init(Vector3 position, Canvas? canvas, Action? onSettled = null)
    {
        this.position = position;
        this.canvas = canvas;
        if (onSettled is not null)
            SetOnSettled(onSettled);
        shownBars = Bar.ShownCount;
        PlaceOnTile();
    }

    /// <summary>
    /// Sets what to call once the map has stopped moving. It is called again when a bar on the main screen appears or
    /// disappears, for example during an attack.
    /// </summary>
    public void SetOnSettled(Action onSettled)
    {
        this.onSettled = onSettled;
        mustCallOnSettled = true;
    }

    protected override void WhenLate()
    {
        PlaceOnTile();
        mustCallOnSettled |= Bar.ShownCount != shownBars;
        shownBars = Bar.ShownCount;
        if (!mustCallOnSettled || WorldMapManager.Instance?.TileMap?.IsMoving() != false)
            return;
        mustCallOnSettled = false;
        onSettled?.Invoke();
    }

    void PlaceOnTile()
    {
        if (
            canvas is null
            || API.Camera.CurSceneCamera is not { Alive: true } camera
            || Transform is not CanvasRect box
        )
            return;
        SceneSign.Place(box, canvas, position, camera, default, important: false);
        if (Ring is null)
            return;
        var canvasScale = Canvas.ScaleFor(new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT));
        var unitWidth = camera.ToScreen(position + Vector3.UnitX).X - camera.ToScreen(position).X;
        Ring.LocalScale = RingScale * (unitWidth / canvasScale / DefaultUnitWidth);
    }
}
