namespace Ordovan.GameLogic.Scene.World;

// The borders of areas, which the tiles at their edges draw piece by piece. Land that nobody holds has no border
// towards the sea and rivers, and between two such areas only one of them draws the border.
public sealed partial class Tile
{
    /// <summary>Not in use: a corner of a tile.</summary>
    public enum TileCornerDir
    {
        Top_Left,
        Top_Right,
        Bot_Left,
        Bot_Right,
    }

    /// <summary>How a border turns at the corner of a tile.</summary>
    public enum TileCornerShape
    {
        /// <summary>One other area surrounds the corner, so the border is rounded.</summary>
        Round,

        /// <summary>Several areas meet at the corner, so the border isn't rounded.</summary>
        Right,

        /// <summary>The border doesn't turn at this corner.</summary>
        NONE,
    }

    const ushort OutsideMap = 0xFFFF;
    const float OutsideSize = 1.5f;

    /// <summary>The colour of borders around land that nobody holds.</summary>
    static readonly Color32 freeLandColor = new(255, 255, 255, 90);

    /// <summary>
    /// One half of a side of a tile, along which a border can run. Beyond is the offset to the tile on the other side
    /// of the border, and Beside the offset to the neighbour next to this half.
    /// </summary>
    readonly record struct HalfSide(int BeyondX, int BeyondY, int BesideX, int BesideY, string Sprite);

    static readonly HalfSide[] halfSides =
    [
        new(0, 1, -1, 0, "CornerBlocktop_left"),
        new(0, 1, 1, 0, "CornerBlocktop_right"),
        new(0, -1, -1, 0, "CornerBlockbot_left"),
        new(0, -1, 1, 0, "CornerBlockbot_right"),
        new(-1, 0, 0, 1, "CornerBlockleft_top"),
        new(-1, 0, 0, -1, "CornerBlockleft_bot"),
        new(1, 0, 0, 1, "CornerBlockright_top"),
        new(1, 0, 0, -1, "CornerBlockright_bot"),
    ];

    /// <summary>The number of the sprites for the other area's border around a rounded corner.</summary>
    const int OutsideOfRound = 2;

    const int Corners = 4;

    /// <summary>
    /// The names of the sprites for corners: those of <see cref="TileCornerShape.Round"/>, of <see
    /// cref="TileCornerShape.Right"/> and of <see cref="OutsideOfRound"/>, each for the four corners of a tile.
    /// </summary>
    static readonly string[] cornerSprites =
    [
        .. from shape in Enumerable.Range(0, OutsideOfRound + 1)
        from corner in Enumerable.Range(0, Corners)
        select $"Corner{shape}_{corner}",
    ];

    /// <summary>Draws all borders in view again.</summary>
    public static void RepaintLine()
    {
        if (TileMap.list is [var map, ..])
            foreach (var block in map.visibleRegions)
                block.OnLinesChanged();
    }

    /// <summary>Adds this tile's part of the borders between areas to the pictures of its block.</summary>
    internal void UpdateLine(BlockPictures pictures)
    {
        if (map.GetLineAtlas() is not { } defaultAtlas)
            return;
        // Most tiles lie inside of their area and have no border.
        if (IsSameArea(1, 0) && IsSameArea(-1, 0) && IsSameArea(0, -1) && IsSameArea(0, 1))
            return;

        for (var corner = 0; corner < Corners; corner++)
            AddCorner(corner);
        foreach (var half in halfSides)
            AddHalfSide(half);

        // The corners are numbered from left to right, first the upper and then the lower ones.
        void AddCorner(int corner)
        {
            var offsetX = corner % 2 == 0 ? -1 : 1;
            var offsetY = corner < 2 ? -1 : 1;
            var shape = GetCornerShape(offsetX, offsetY);
            if (shape == TileCornerShape.NONE)
                return;
            if (HasLineTowards(0, offsetY) && HasLineTowards(offsetX, 0))
                AddPiece(cornerSprites[(int)shape * Corners + corner], area?.lineAtlas);
            else
                // Three areas meet here, and another tile draws the border to one of them, so draw only the halves that
                // belong to this tile.
                foreach (var half in halfSides)
                    if (
                        (half.BeyondX + half.BesideX, half.BeyondY + half.BesideY) == (offsetX, offsetY)
                        && HasLineTowards(half.BeyondX, half.BeyondY)
                    )
                        AddPiece(half.Sprite, area?.lineAtlas);
            if (shape != TileCornerShape.Round)
                return;
            var outsideIndex = GetAreaIndex(dataX + offsetX, dataY + offsetY);
            if (
                map.mapData.GetAreaByIndex(outsideIndex) is { } beyond
                && (beyond.lineAtlas is not null || DrawsLine(outsideIndex, filterAreaID))
            )
                AddPiece(cornerSprites[OutsideOfRound * Corners + corner], beyond.lineAtlas, OutsideSize);
        }

        // Adds a half of a side where the border goes straight on beside this tile.
        void AddHalfSide(HalfSide half)
        {
            var endsArea =
                !IsSameArea(half.BeyondX, half.BeyondY)
                && !IsSameArea(half.BeyondX + half.BesideX, half.BeyondY + half.BesideY);
            if (endsArea && IsSameArea(half.BesideX, half.BesideY) && HasLineTowards(half.BeyondX, half.BeyondY))
                AddPiece(half.Sprite, area?.lineAtlas);
        }

        bool HasLineTowards(int offsetX, int offsetY) =>
            area?.lineAtlas is not null || DrawsLine(filterAreaID, GetAreaIndex(dataX + offsetX, dataY + offsetY));
        // Between two free areas, the one with the higher number draws the line.
        static bool DrawsLine(ushort drawing, ushort neighbour) =>
            neighbour != 0 && neighbour != OutsideMap && drawing != OutsideMap && drawing > neighbour;
        bool IsSameArea(int offsetX, int offsetY) => GetAreaIndex(dataX + offsetX, dataY + offsetY) == filterAreaID;

        void AddPiece(string sprite, Atlas? areaAtlas, float size = 1)
        {
            var atlas = areaAtlas ?? defaultAtlas;
            if (atlas.Find(sprite) is not { } item)
                return;
            var x = tileWorldX - regin.Origin.X;
            var y = tileWorldY - regin.Origin.Y;
            pictures.AddFlat(
                atlas,
                item,
                x,
                y,
                TileMap.tileWidth * size,
                TileMap.tileHeight * size,
                areaAtlas is null ? freeLandColor : new(255, 255, 255)
            );
        }
    }

    TileCornerShape GetCornerShape(int offsetX, int offsetY)
    {
        var vertical = GetAreaIndex(dataX, dataY + offsetY);
        var horizontal = GetAreaIndex(dataX + offsetX, dataY);
        var diagonal = GetAreaIndex(dataX + offsetX, dataY + offsetY);
        if (vertical == filterAreaID || horizontal == filterAreaID)
            return TileCornerShape.NONE;
        return vertical == horizontal && horizontal == diagonal ? TileCornerShape.Round : TileCornerShape.Right;
    }

    ushort GetAreaIndex(int x, int y)
    {
        var isInsideMap = x >= 0 && y >= 0 && x < map.mapData.mapWidth && y < map.mapData.mapHeight;
        return isInsideMap ? map.mapData.GetFilterAreaAt(x, y, AreaType.J) : OutsideMap;
    }
}
