namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A block of 8 by 8 tiles, the unit in which the map is loaded and drawn. Blocks count from the bottom left of the
/// map.
/// </summary>
public sealed class Regin
{
    /// <summary>
    /// The data of the block's tiles: their terrain, and their resources as in <see cref="Tile.res"/>.
    /// </summary>
    public sealed class DataBuffer
    {
        public List<ulong> splatBuffer = [];
        public ushort[] resBuffer = [];
    }

    public const int Side = 8;
    const int Layers = TileMapData.MaxTerrainLayer + TileMap.MaxResLayer;
    const int DepthOfLayer = 1048576;
    const int DepthOfColumn = 10000;

    static readonly Stack<Regin> freeRegin = [];
    static readonly Dictionary<(int, int), Regin> reginMap = [];
    static readonly List<Regin> hiddenBlocks = [];

    public static int UILayer => Engine.Layers.Of("UI");

    readonly UIPanel?[] regionLayers = new UIPanel?[Layers];
    readonly SceneObject?[] planes = new SceneObject?[Layers];
    readonly BlockPictures?[] pictures = new BlockPictures?[Layers];
    bool genNew;
    bool doneCheckVisible;
    bool marksStale;
    bool thingsStale;

    public DataBuffer? dataBuffer;
    public int regionX { get; private set; }
    public int regionY { get; private set; }
    public TileMap map { get; private set; } = null!;
    public Rect rectangle { get; private set; }
    public bool mVisible { get; private set; }
    public int visibleTimeStamp { get; private set; }
    public List<Tile> tiles { get; } = new(Side * Side);
    public Vector2 Middle => new(rectangle.X + rectangle.Width / 2, rectangle.Y + rectangle.Height / 2);

    /// <summary>Returns the block at a place, whether it is loaded or not. Null outside of the map.</summary>
    public static Regin? Get(int reginX, int reginY, TileMap map)
    {
        if (reginX < 0 || reginY < 0 || reginX >= map.regionCol || reginY >= map.regionRow)
            return null;
        if (reginMap.TryGetValue((reginX, reginY), out var block))
            return block;
        if (!freeRegin.TryPop(out block))
            block = new();
        block.regionX = reginX;
        block.regionY = reginY;
        block.map = map;
        block.genNew = true;
        block.doneCheckVisible = false;
        block.rectangle = new(
            reginX * TileMap.reginWidth,
            reginY * TileMap.reginHeight,
            TileMap.reginWidth,
            TileMap.reginHeight
        );
        return reginMap[(reginX, reginY)] = block;
    }

    public static void Clear()
    {
        freeRegin.Clear();
        reginMap.Clear();
    }

    public static void ReCheckVisible(TileMap map)
    {
        foreach (var block in reginMap.Values)
            block.doneCheckVisible = false;
    }

    /// <summary>
    /// Hides the blocks that are out of view. Those outside of the given areas lose their tiles as well.
    /// </summary>
    public static void FreeUnseen(TileMap map, List<Rect> freeRects)
    {
        foreach (var block in reginMap.Values)
            if (block.visibleTimeStamp != map.visibleTimeStamp)
                hiddenBlocks.Add(block);
        foreach (var block in hiddenBlocks)
            block.CheckFree(freeRects);
        hiddenBlocks.Clear();
    }

    /// <summary>Checks whether this block is in view, and then does the same for its neighbours.</summary>
    public void CheckVisible(Rect visibleRect)
    {
        if (doneCheckVisible)
            return;
        doneCheckVisible = true;
        if (Touches(visibleRect, rectangle))
        {
            visibleTimeStamp = map.visibleTimeStamp;
            map.visibleRegions.Add(this);
            if (!mVisible)
                map.QueueBlock(this);
        }
        Check(-1, 0);
        Check(1, 0);
        Check(0, 1);
        Check(0, -1);

        void Check(int right, int up)
        {
            var next = rectangle with
            {
                X = rectangle.X + right * rectangle.Width,
                Y = rectangle.Y + up * rectangle.Height,
            };
            if (Touches(visibleRect, next))
                Get(regionX + right, regionY + up, map)?.CheckVisible(visibleRect);
        }
    }

    /// <summary>Creates the ground and the tiles. <see cref="Paint"/> has to follow.</summary>
    public void Show()
    {
        mVisible = true;
        if (genNew)
            LoadReginData();
        GenRegionMeshForOptimization();
        if (genNew)
            CreateTile();
        else
            ShowAllTiles();
        genNew = false;
    }

    /// <summary>Draws everything that lies or stands on the ground.</summary>
    public void Paint()
    {
        foreach (var tile in tiles)
            MapCity.ShowTile(tile);
        PaintLines();
        PaintThings();
        if (marksStale)
            PaintMarks();
    }

    /// <summary>Returns the plane of a layer, on which objects have the coordinates of the map.</summary>
    public Transform? GetReginLayer(int index)
    {
        if ((uint)index >= Layers)
            return null;
        if (planes[index] is not { Alive: true })
            planes[index] = TileMap.AddTurnedPlane("ScaleGo", "RotGo", PanelOf(index).Transform);
        PlacePanel(index);
        return planes[index]!.Transform;
    }

    internal void OnLinesChanged()
    {
        if (mVisible)
            PaintLines();
    }

    /// <summary>Called after something on a tile has changed.</summary>
    internal void OnThingsChanged()
    {
        thingsStale = true;
        map.QueueRepaint(this);
    }

    internal void OnMarksChanged()
    {
        marksStale = true;
        map.QueueRepaint(this);
    }

    internal void Repaint()
    {
        if (!mVisible)
            return;
        if (thingsStale)
            PaintThings();
        if (marksStale)
            PaintMarks();
    }

    /// <summary>
    /// Returns whether a block is in the visible area. That area is turned by 45 degrees, because the map stands on its
    /// corner.
    /// </summary>
    static bool Touches(Rect seen, Rect block) => FMathf.RectIntersectrect(seen, block, 45, 0);

    void CheckFree(List<Rect> freeRects)
    {
        if (mVisible)
            HideAllTiles();
        foreach (var kept in freeRects)
            if (Touches(kept, rectangle))
                return;
        foreach (var tile in tiles)
            Tile.Free(tile);
        tiles.Clear();
        reginMap.Remove((regionX, regionY));
        freeRegin.Push(this);
    }

    void LoadReginData() => TileMapManager.GetRegionBuff(regionX, regionY, Side, Side, this);

    /// <summary>Draws the ground, with one widget for each kind of terrain in the block.</summary>
    void GenRegionMeshForOptimization()
    {
        const int repeat = 64; // a number of tiles after which every ground picture repeats
        const ulong all = 15;
        var terrain = dataBuffer!.splatBuffer;
        for (var layer = 0; layer < TileMapData.MaxTerrainLayer; layer++)
        {
            BlockPictures? ground = null;
            for (var i = 0; i < terrain.Count; i++)
            {
                var corners = (int)(terrain[i] >> 4 * layer & all);
                if (layer == 0 && (terrain[i] >> 4 * (int)LayerSetting.TypeEnum.Beach & all) != 0)
                    corners = (int)all;
                if (corners == 0 || IsCovered(terrain[i], layer))
                    continue;
                if (ground is null)
                {
                    ground = PicturesOf(layer);
                    ground.Begin(LayerMaterailSetting.Get()?.GetItem((LayerSetting.TypeEnum)layer)?.material, null);
                }
                int column = i % Side;
                int row = Side - 1 - i / Side;
                var sea = layer > (int)LayerSetting.TypeEnum.Beach ? GetSeaCorners(terrain[i]) & ~corners : 0;
                ground.AddGround(
                    column,
                    row,
                    regionX * Side % repeat + column,
                    regionY * Side % repeat + row,
                    corners,
                    sea
                );
            }
            if (ground is null)
                ClearLayer(layer);
            else
                ground.End();
        }
    }

    /// <summary>
    /// Returns whether a higher layer hides this one on the whole tile. Rivers don't, because the land shows through
    /// them.
    /// </summary>
    static bool IsCovered(ulong terrain, int layer)
    {
        const ulong all = 15;
        for (var above = layer + 1; above < (int)LayerSetting.TypeEnum.River; above++)
            if ((terrain >> 4 * above & all) == all)
                return true;
        return false;
    }

    /// <summary>
    /// Returns the corners of a tile that lie in the sea. All its other corners have a beach, because there is land.
    /// </summary>
    static int GetSeaCorners(ulong terrain)
    {
        const int all = 15;
        return (terrain & all) == 0 ? 0 : ~(int)(terrain >> 4 * (int)LayerSetting.TypeEnum.Beach) & all;
    }

    void CreateTile()
    {
        var top = Side * (map.regionRow - regionY - 1);
        for (var i = 0; i < Side; i++)
        for (var j = 0; j < Side; j++)
        {
            var tile = Tile.Allocate(Side * regionX + i, top + j, map);
            tile.regin = this;
            tile.map = map;
            tile.tileWorldX = tile.tileCoordX * TileMap.tileWidth;
            tile.tileWorldY = tile.tileCoordY * TileMap.tileHeight;
            tile.res = dataBuffer!.resBuffer[i + Side * j];
            tile.combinNumbers = dataBuffer.splatBuffer[i + Side * j];
            tiles.Add(tile);
            Show(tile, created: true);
        }
    }

    void ShowAllTiles()
    {
        foreach (var tile in tiles)
            Show(tile, created: false);
    }

    static void Show(Tile tile, bool created)
    {
        try
        {
            tile.SetVisible();
            if (created && LaunchObjectEventListener.Ins.Count > 0)
                tile.NotifyAllocated();
        }
        catch (Exception e)
        {
            Log.Error(e, $"Show tile error, Info :{e.Message}");
        }
    }

    void HideAllTiles()
    {
        mVisible = false;
        foreach (var tile in tiles)
            tile.SetInvisible();
        marksStale |= pictures[LayerSetting.Marks] is { Alive: true, IsEmpty: false };
        for (var layer = 0; layer < Layers; layer++)
            ClearLayer(layer);
    }

    /// <summary>
    /// Draws everything that is flat on the ground: the shade below woods, paths, and the borders of areas.
    /// </summary>
    void PaintLines()
    {
        var lines = PicturesOf(LayerSetting.Lines);
        lines.Begin(null, map.GetLineAtlas()?.Texture);
        var scenery = Scenery.Get();
        foreach (var tile in tiles)
            scenery.PaintShade(lines, tile, Origin);
        FieldPaths.Paint(lines, this);
        if (API.Setting?.RegionColor != false)
            foreach (var tile in tiles)
                tile.UpdateLine(lines);
        lines.End();
    }

    void PaintThings()
    {
        thingsStale = false;
        var scenery = Scenery.Get();
        var things = PicturesOf(LayerSetting.Resources);
        things.Begin(null, scenery.Texture);
        // Draw from the top row down, because lower rows are in front.
        for (var row = 0; row < Side; row++)
        for (var column = 0; column < Side; column++)
            scenery.Paint(things, tiles[column * Side + row], Origin);
        things.End();
    }

    void PaintMarks()
    {
        marksStale = false;
        if (WorldMapManager.Instance?.Atlas is not { } atlas)
            return;
        var marks = PicturesOf(LayerSetting.Marks);
        marks.Begin(null, atlas.Texture);
        foreach (var tile in tiles)
            tile.PaintMark(marks, atlas);
        marks.End();
    }

    /// <summary>The position of the block's first tile on the plane.</summary>
    internal Vector2 Origin => new(rectangle.X, rectangle.Y);

    void ClearLayer(int layer)
    {
        if (pictures[layer] is not { Alive: true, IsEmpty: false } widget)
            return;
        widget.Begin(null, null);
        widget.End();
    }

    BlockPictures PicturesOf(int layer)
    {
        var panel = PanelOf(layer);
        PlacePanel(layer);
        if (pictures[layer] is { Alive: true } widget)
            return widget;
        return pictures[layer] = new SceneObject("Pictures", panel.Transform) { Layer = UILayer }.Add<BlockPictures>();
    }

    UIPanel PanelOf(int layer)
    {
        if (regionLayers[layer] is { Alive: true } panel)
            return panel;
        panel = regionLayers[layer] = new SceneObject("", map.GetLayer(layer)!.Transform)
        {
            Layer = UILayer,
        }.Add<UIPanel>();
        panel.SortingLayer = LayerSetting.GetRenderLayerName(layer);
        return panel;
    }

    /// <summary>
    /// Places the panel at the block's corner. The coordinates in it are then small numbers, and exact.
    /// </summary>
    void PlacePanel(int layer)
    {
        var panel = regionLayers[layer]!;
        var depth = DepthOfColumn * regionX + DepthOfColumn - regionY + DepthOfLayer * layer;
        var corner = BlockPictures.PlaneToView(rectangle.X, rectangle.Y);
        var place = new Vector3(corner, 0);
        if (panel.Depth != depth || panel.Transform.LocalPosition != place)
        {
            panel.Depth = depth;
            panel.Transform.LocalPosition = place;
        }
        if (planes[layer] is { Alive: true } plane)
            plane.Transform.LocalPosition = new(-corner.X, -corner.Y / TileMap.HeightScale, 0);
    }

    // ---------- not in use

    public void UpdateRegionLayers()
    {
        foreach (var panel in regionLayers)
            panel?.FourceUpdate();
    }
}
