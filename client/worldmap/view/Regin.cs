namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A block of 8 by 8 tiles, the unit in which the map is loaded and drawn. Blocks count from the bottom left of the
/// map.
/// </summary>
public sealed partial class Regin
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

    /// <summary>The blocks in use, by their position in the grid of blocks.</summary>
    static readonly Dictionary<(int, int), Regin> blocks = [];

    /// <summary>Blocks that can be used again for another place.</summary>
    static readonly Stack<Regin> releasedBlocks = [];

    static readonly List<Regin> hiddenBlocks = [];

    /// <summary>Whether the block has no tiles yet.</summary>
    bool isNew;

    /// <summary>Whether the current search for the blocks in view has already reached this one.</summary>
    bool isChecked;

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
        if (blocks.TryGetValue((reginX, reginY), out var block))
            return block;
        if (!releasedBlocks.TryPop(out block))
            block = new();
        block.regionX = reginX;
        block.regionY = reginY;
        block.map = map;
        block.isNew = true;
        block.isChecked = false;
        block.rectangle = new(
            reginX * TileMap.reginWidth,
            reginY * TileMap.reginHeight,
            TileMap.reginWidth,
            TileMap.reginHeight
        );
        blocks[(reginX, reginY)] = block;
        return block;
    }

    public static void Clear()
    {
        releasedBlocks.Clear();
        blocks.Clear();
    }

    public static void ReCheckVisible(TileMap map)
    {
        foreach (var block in blocks.Values)
            block.isChecked = false;
    }

    /// <summary>
    /// Hides the blocks that are out of view. Those outside of the given areas lose their tiles as well.
    /// </summary>
    public static void FreeUnseen(TileMap map, List<Rect> freeRects)
    {
        foreach (var block in blocks.Values)
            if (block.visibleTimeStamp != map.visibleTimeStamp)
                hiddenBlocks.Add(block);
        foreach (var block in hiddenBlocks)
            block.CheckFree(freeRects);
        hiddenBlocks.Clear();
    }

    /// <summary>Checks whether this block is in view, and then does the same for its neighbours.</summary>
    public void CheckVisible(Rect visibleRect)
    {
        if (isChecked)
            return;
        isChecked = true;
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
        if (isNew)
            LoadTiles();
        PaintGround();
        if (isNew)
            CreateTiles();
        else
            ShowAllTiles();
        isNew = false;
    }

    /// <summary>
    /// Returns whether a block is in the visible area. That area is turned by 45 degrees, because the map stands on its
    /// corner.
    /// </summary>
    static bool IsInView(Rect visibleRect, Rect block) =>
        FMathf.RectIntersectrect(visibleRect, block, rect1Angle: 45, rect2Angle: 0);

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
        blocks.Remove((regionX, regionY));
        releasedBlocks.Push(this);
    }

    void LoadTiles() => TileMapManager.GetRegionBuff(regionX, regionY, Side, Side, this);

    void CreateTiles()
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
}
