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

    /// <summary>The width and height of a block, in tiles.</summary>
    public const int Side = 8;
    const int LayerCount = TileMapData.MaxTerrainLayer + TileMap.MaxResLayer;
    const int DepthPerLayer = 1048576;
    const int DepthPerColumn = 10000;

    static readonly Stack<Regin> freeRegin = [];
    static readonly Dictionary<(int, int), Regin> reginMap = [];
    static readonly List<Regin> hiddenBlocks = [];

    public static int UILayer => Engine.Layers.Of("UI");

    readonly UIPanel?[] regionLayers = new UIPanel?[LayerCount];
    readonly SceneObject?[] planes = new SceneObject?[LayerCount];
    readonly BlockPictures?[] pictures = new BlockPictures?[LayerCount];
    bool genNew;
    bool doneCheckVisible;
    bool areMarksOutdated;
    bool areThingsOutdated;

    public DataBuffer? dataBuffer;

    // The block's position in the grid of blocks, from the bottom left of the map.
    public int regionX { get; private set; }
    public int regionY { get; private set; }

    public TileMap map { get; private set; } = null!;
    public Rect rectangle { get; private set; }
    public bool mVisible { get; private set; }

    /// <summary>The value of <see cref="TileMap.visibleTimeStamp"/> when the block was last found in view.</summary>
    public int visibleTimeStamp { get; private set; }
    public List<Tile> tiles { get; } = new(Side * Side);
    public Vector2 Center => new(rectangle.X + rectangle.Width / 2, rectangle.Y + rectangle.Height / 2);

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
        reginMap[(reginX, reginY)] = block;
        return block;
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
        if (IsInView(visibleRect, rectangle))
        {
            visibleTimeStamp = map.visibleTimeStamp;
            map.visibleRegions.Add(this);
            if (!mVisible)
                map.QueueBlock(this);
        }
        CheckNeighbour(-1, 0);
        CheckNeighbour(1, 0);
        CheckNeighbour(0, 1);
        CheckNeighbour(0, -1);

        void CheckNeighbour(int columnOffset, int rowOffset)
        {
            var neighbour = rectangle with
            {
                X = rectangle.X + columnOffset * rectangle.Width,
                Y = rectangle.Y + rowOffset * rectangle.Height,
            };
            if (IsInView(visibleRect, neighbour))
                Get(regionX + columnOffset, regionY + rowOffset, map)?.CheckVisible(visibleRect);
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
        if (areMarksOutdated)
            PaintMarks();
    }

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

    /// <summary>
    /// Returns whether a block is in the visible area. That area is turned by 45 degrees, because the map stands on its
    /// corner.
    /// </summary>
    static bool IsInView(Rect visibleRect, Rect block) => FMathf.RectIntersectrect(visibleRect, block, 45, 0);

    /// <summary>Hides the block, and releases it if it is outside of all given areas.</summary>
    void CheckFree(List<Rect> freeRects)
    {
        if (mVisible)
            HideAllTiles();
        foreach (var keptRect in freeRects)
            if (IsInView(keptRect, rectangle))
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
        const int repeatTiles = 64; // a number of tiles after which every ground picture repeats
        var terrain = dataBuffer!.splatBuffer;
        for (var layer = 0; layer < TileMapData.MaxTerrainLayer; layer++)
        {
            BlockPictures? pictures = null;
            for (var i = 0; i < terrain.Count; i++)
            {
                var corners = TerrainCorners.Get(terrain[i], layer);
                if (layer == 0 && TerrainCorners.Get(terrain[i], LayerSetting.TypeEnum.Beach) != 0)
                    corners = TerrainCorners.All;
                if (corners == 0 || IsCovered(terrain[i], layer))
                    continue;
                if (pictures is null)
                {
                    pictures = GetPictures(layer);
                    pictures.Begin(LayerMaterailSetting.Get()?.GetItem((LayerSetting.TypeEnum)layer)?.material, null);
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
            Show(tile, isNew: true);
        }
    }

    void ShowAllTiles()
    {
        foreach (var tile in tiles)
            Show(tile, isNew: false);
    }

    static void Show(Tile tile, bool isNew)
    {
        try
        {
            tile.SetVisible();
            if (isNew && LaunchObjectEventListener.Ins.Count > 0)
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
        areMarksOutdated |= pictures[LayerSetting.Marks] is { Alive: true, IsEmpty: false };
        for (var layer = 0; layer < LayerCount; layer++)
            ClearLayer(layer);
    }

    /// <summary>Draws the shade below woods, the paths, and the borders of areas.</summary>
    void PaintLines()
    {
        var lines = GetPictures(LayerSetting.Lines);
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
        areThingsOutdated = false;
        var scenery = Scenery.Get();
        var things = GetPictures(LayerSetting.Resources);
        things.Begin(null, scenery.Texture);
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
        marks.Begin(null, atlas.Texture);
        foreach (var tile in tiles)
            tile.PaintMark(marks, atlas);
        marks.End();
    }

    /// <summary>The position of the block's lower left tile on the map's plane.</summary>
    internal Vector2 Origin => new(rectangle.X, rectangle.Y);

    void ClearLayer(int layer)
    {
        if (pictures[layer] is not { Alive: true, IsEmpty: false } widget)
            return;
        widget.Begin(null, null);
        widget.End();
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

    UIPanel GetPanel(int layer)
    {
        if (regionLayers[layer] is { Alive: true } panel)
            return panel;
        panel = new SceneObject("", map.GetLayer(layer)!.Transform) { Layer = UILayer }.Add<UIPanel>();
        regionLayers[layer] = panel;
        panel.SortingLayer = LayerSetting.GetRenderLayerName(layer);
        return panel;
    }

    /// <summary>
    /// Places the panel at the block's corner. The coordinates in it are then small numbers, and exact.
    /// </summary>
    void PlacePanel(int layer)
    {
        var panel = regionLayers[layer]!;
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

    // ---------- not in use

    public void UpdateRegionLayers()
    {
        foreach (var panel in regionLayers)
            panel?.FourceUpdate();
    }
}
