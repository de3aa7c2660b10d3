namespace Ordovan.GameLogic.Scene.World;

// The pictures of a block: a widget for each layer that the block uses, from the ground up to the names of places.
public sealed partial class Regin
{
    const int LayerCount = TileMapData.MaxTerrainLayer + TileMap.MaxResLayer;
    const int DepthPerLayer = 1048576;
    const int DepthPerColumn = 10000;

    public static int UILayer => Engine.Layers.Of("UI");

    // The panel, the plane and the widget of each layer.
    readonly UIPanel?[] panels = new UIPanel?[LayerCount];
    readonly SceneObject?[] planes = new SceneObject?[LayerCount];
    readonly BlockPictures?[] pictures = new BlockPictures?[LayerCount];

    bool areMarksOutdated;
    bool areThingsOutdated;

    /// <summary>The position of the block's lower left tile on the map's plane.</summary>
    internal Vector2 Origin => new(rectangle.X, rectangle.Y);

    /// <summary>Draws everything that lies or stands on the ground.</summary>
    public void Paint()
    {
        foreach (var tile in tiles)
            MapCity.ShowTile(tile);
        PaintLines();
        PaintThings();
        if (areMarksOutdated)
            PaintMarks();
    }

    internal void OnLinesChanged()
    {
        if (mVisible)
            PaintLines();
    }

    /// <summary>Called after something on a tile has changed.</summary>
    internal void OnThingsChanged()
    {
        areThingsOutdated = true;
        map.QueueRepaint(this);
    }

    internal void OnMarksChanged()
    {
        areMarksOutdated = true;
        map.QueueRepaint(this);
    }

    internal void Repaint()
    {
        if (!mVisible)
            return;
        if (areThingsOutdated)
            PaintThings();
        if (areMarksOutdated)
            PaintMarks();
    }

    /// <summary>Draws the ground, with one widget for each kind of terrain in the block.</summary>
    void PaintGround()
    {
        const int repeatTiles = 64; // a number of tiles after which every ground picture repeats
        var terrain = dataBuffer!.splatBuffer;
        for (var layer = 0; layer < TileMapData.MaxTerrainLayer; layer++)
        {
            BlockPictures? pictures = null;
            for (var i = 0; i < terrain.Count; i++)
            {
                var corners = GetCorners(terrain[i], layer);
                if (corners == 0 || IsCovered(terrain[i], layer))
                    continue;
                if (pictures is null)
                {
                    pictures = GetPictures(layer);
                    pictures.Begin(
                        LayerMaterailSetting.Get()?.GetItem((LayerSetting.TypeEnum)layer)?.material,
                        texture: null
                    );
                }
                int column = i % Side;
                int row = Side - 1 - i / Side;
                var sea = layer > (int)LayerSetting.TypeEnum.Beach ? GetSeaCorners(terrain[i]) & ~corners : 0;
                pictures.AddGround(
                    column,
                    row,
                    regionX * Side % repeatTiles + column,
                    regionY * Side % repeatTiles + row,
                    corners,
                    sea
                );
            }
            if (pictures is null)
                ClearLayer(layer);
            else
                pictures.End();
        }
    }

    /// <summary>Returns the corners of a tile that a layer covers. The sea continues below the whole beach.</summary>
    static int GetCorners(ulong terrain, int layer) =>
        layer == (int)LayerSetting.TypeEnum.DepthSea && TerrainCorners.Get(terrain, LayerSetting.TypeEnum.Beach) != 0
            ? TerrainCorners.All
            : TerrainCorners.Get(terrain, layer);

    /// <summary>
    /// Returns whether a higher layer hides this one on the whole tile. Rivers don't, because the land shows through
    /// them.
    /// </summary>
    static bool IsCovered(ulong terrain, int layer)
    {
        for (var higherLayer = layer + 1; higherLayer < (int)LayerSetting.TypeEnum.River; higherLayer++)
            if (TerrainCorners.Get(terrain, higherLayer) == TerrainCorners.All)
                return true;
        return false;
    }

    /// <summary>
    /// Returns the corners of a tile that lie in the sea. All its other corners have a beach, because there is land.
    /// </summary>
    static int GetSeaCorners(ulong terrain)
    {
        if (TerrainCorners.Get(terrain, LayerSetting.TypeEnum.DepthSea) == 0)
            return 0;
        return ~TerrainCorners.Get(terrain, LayerSetting.TypeEnum.Beach) & TerrainCorners.All;
    }

    /// <summary>Draws the shade below woods, the paths, and the borders of areas.</summary>
    void PaintLines()
    {
        var lines = GetPictures(LayerSetting.Lines);
        lines.Begin(material: null, map.GetLineAtlas()?.Texture);
        var scenery = Scenery.Get();
        foreach (var tile in tiles)
            scenery.PaintShade(lines, tile, Origin);
        FieldPaths.Paint(lines, this);
        if (API.Setting?.RegionColor != false)
            foreach (var tile in tiles)
                tile.UpdateLine(lines);
        lines.End();
    }

    /// <summary>Draws what stands on the tiles, such as woods and rocks.</summary>
    void PaintThings()
    {
        areThingsOutdated = false;
        var scenery = Scenery.Get();
        var things = GetPictures(LayerSetting.Resources);
        things.Begin(material: null, scenery.Texture);
        // Draw from the top row down, because lower rows are in front.
        for (var row = 0; row < Side; row++)
        for (var column = 0; column < Side; column++)
            scenery.Paint(things, tiles[column * Side + row], Origin);
        things.End();
    }

    void PaintMarks()
    {
        areMarksOutdated = false;
        if (WorldMapManager.Instance?.Atlas is not { } atlas)
            return;
        var marks = GetPictures(LayerSetting.Marks);
        marks.Begin(material: null, atlas.Texture);
        foreach (var tile in tiles)
            tile.PaintMark(marks, atlas);
        marks.End();
    }

    // ---------- layers

    /// <summary>Returns the plane of a layer, on which objects have the coordinates of the map.</summary>
    public Transform? GetReginLayer(int index)
    {
        if ((uint)index >= LayerCount)
            return null;
        if (planes[index] is not { Alive: true })
            planes[index] = TileMap.AddTurnedPlane("ScaleGo", "RotGo", GetPanel(index).Transform);
        PlacePanel(index);
        return planes[index]!.Transform;
    }

    BlockPictures GetPictures(int layer)
    {
        var panel = GetPanel(layer);
        PlacePanel(layer);
        if (pictures[layer] is { Alive: true } widget)
            return widget;
        widget = new SceneObject("Pictures", panel.Transform) { Layer = UILayer }.Add<BlockPictures>();
        pictures[layer] = widget;
        return widget;
    }

    void ClearLayer(int layer)
    {
        if (pictures[layer] is not { Alive: true, IsEmpty: false } widget)
            return;
        widget.Begin(material: null, texture: null);
        widget.End();
    }

    UIPanel GetPanel(int layer)
    {
        if (panels[layer] is { Alive: true } panel)
            return panel;
        panel = new SceneObject("", map.GetLayer(layer)!.Transform) { Layer = UILayer }.Add<UIPanel>();
        panels[layer] = panel;
        panel.SortingLayer = LayerSetting.GetRenderLayerName(layer);
        return panel;
    }

    /// <summary>
    /// Places the panel at the block's corner. The coordinates in it are then small numbers, and exact.
    /// </summary>
    void PlacePanel(int layer)
    {
        var panel = panels[layer]!;
        var depth = DepthPerColumn * regionX + DepthPerColumn - regionY + DepthPerLayer * layer;
        var corner = BlockPictures.PlaneToView(rectangle.X, rectangle.Y);
        var position = new Vector3(corner, 0);
        if (panel.Depth != depth || panel.Transform.LocalPosition != position)
        {
            panel.Depth = depth;
            panel.Transform.LocalPosition = position;
        }
        if (planes[layer] is { Alive: true } plane)
            plane.Transform.LocalPosition = new(-corner.X, -corner.Y / TileMap.HeightScale, 0);
    }
}
