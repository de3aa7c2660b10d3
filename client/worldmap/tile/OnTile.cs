namespace Ordovan.GameLogic.UI;

/// <summary>A component that keeps a part of the interface at its place on the map when the map moves.</summary>
public sealed class OnTile : Component
{
    /// <summary>The width on the screen of one unit of the land when the map opens.</summary>
    const float Usual = 180;

    Canvas? canvas;
    Vector3 place;
    Action? onSettled;
    Action? lastOnSettled;
    int bars;

    /// <summary>The ring that lies on the ground around the tile, and grows as the camera comes nearer.</summary>
    public Transform? Ring { get; set; }

    /// <summary>The scale of the ring at the zoom with which the map opens.</summary>
    public Vector3 RingScale { get; set; }

    /// <summary>Sets the place on the map at which the part stays.</summary>
    /// <param name="settled">Called when the map has stopped moving, as with <see cref="SetOnSettled"/>.</param>
    public void Init(Vector3 place, Canvas? canvas, Action? settled = null)
    {
        this.place = place;
        this.canvas = canvas;
        if (settled is not null)
            SetOnSettled(settled);
        bars = Bar.ShownCount;
        PlaceOnTile();
    }

    /// <summary>
    /// Sets what to call once the map has stopped moving. It is called again when another bar appears on the main
    /// screen, for example during an attack.
    /// </summary>
    public void SetOnSettled(Action act) => onSettled = lastOnSettled = act;

    protected override void WhenLate()
    {
        PlaceOnTile();
        if (Bar.ShownCount != bars)
            onSettled ??= lastOnSettled;
        bars = Bar.ShownCount;
        if (onSettled is not { } act || WorldMapManager.Instance?.TileMap?.IsMoving() != false)
            return;
        onSettled = null;
        act();
    }

    void PlaceOnTile()
    {
        if (canvas is null || API.Camera.CurSceneCamera is not { Alive: true } scene || Transform is not CanvasRect box)
            return;
        SceneSign.Place(box, canvas, place, scene, default, important: false);
        if (Ring is null)
            return;
        var unit = Canvas.ScaleFor(new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT));
        Ring.LocalScale =
            RingScale * ((scene.ToScreen(place + Vector3.UnitX) - scene.ToScreen(place)).X / unit / Usual);
    }
}
