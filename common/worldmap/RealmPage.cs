using System.Numerics;

namespace Common;

/// <summary>
/// One page of the map: 256 by 256 tiles, in 1024 blocks of 8 by 8 (or a single block). Pages and blocks count from the
/// bottom of the map, but the tiles of a block count from its top. Each tile has the number of its area, its resource,
/// and its terrain.
/// </summary>
public sealed class RealmPage(int side = RealmPage.Side)
{
    /// <summary>The width and height of a page, in tiles.</summary>
    public const int Side = 256;

    /// <summary>The number of pages across the map, and also down.</summary>
    public const int PagesAcross = AreaGrid.MapSize / Side;

    /// <summary>The width and height of a block, in tiles.</summary>
    public const int BlockSide = 8;
    const int Layers = 16;
    const int BlockTiles = BlockSide * BlockSide;

    // The bits for the corners of a tile.
    const uint TopLeft = 1;
    const uint TopRight = 2;
    const uint BottomLeft = 4;
    const uint BottomRight = 8;
    const ulong AllCorners = TopLeft | TopRight | BottomLeft | BottomRight;

    const uint Food = (uint)ResType.RESOURCE_TYPE_CROP;
    const uint Wood = (uint)ResType.RESOURCE_TYPE_WOOD;
    const uint Iron = (uint)ResType.RESOURCE_TYPE_METAL;

    /// <summary>The number of ordinary resources: food, wood, iron and stone. Their ids follow each other.</summary>
    const uint Kinds = 4;

    /// <summary>The percentage of resources that are chosen to suit their land. The others are of any kind.</summary>
    const uint Typical = 30;

    /// <summary>The percentage of tiles with a resource, among those that can have one.</summary>
    const int TilesWithResource = 17;

    /// <summary>The salt of the random numbers that decide about the resource of each tile.</summary>
    const int ResourceSalt = 11;

    /// <summary>The area of each tile.</summary>
    public ushort[] Areas { get; } = new ushort[side * side];

    /// <summary>
    /// The resource of each tile: its kind in the high byte, then climate in 3 bits and level in 5. A bare tile has 0.
    /// </summary>
    public ushort[] Resources { get; } = new ushort[side * side];

    /// <summary>Returns the kind that a value of <see cref="Resources"/> contains.</summary>
    public static int KindIn(int resource) => resource >> 8;

    /// <summary>Returns the climate that a value of <see cref="Resources"/> contains.</summary>
    public static Climate ClimateIn(int resource) => (Climate)(resource >> 5 & 0b111);

    /// <summary>Returns the level that a value of <see cref="Resources"/> contains.</summary>
    public static int LevelIn(int resource) => resource & 0b11111;

    /// <summary>
    /// The terrain of each tile: four bits for each of the 16 layers, which say at which corners of the tile the layer
    /// lies.
    /// </summary>
    public ulong[] Terrain { get; } = new ulong[side * side];

    public void Fill(Realm realm, int pageX, int pageY)
    {
        int left = pageX * side;
        int top = AreaGrid.MapSize - (pageY + 1) * side;
        // Read one more column and row, because terrain blends with the next tiles.
        var width = side + 1;
        var ground = new Ground[width * width];
        var wet = new bool[width * width];
        for (var y = 0; y < width; y++)
        for (var x = 0; x < width; x++)
        {
            int mapX = Math.Min(left + x, AreaGrid.MapSize - 1);
            int mapY = Math.Min(top + y, AreaGrid.MapSize - 1);
            int corner = x + y * width;
            ground[corner] = realm.Land.At(mapX, mapY);
            wet[corner] = ground[corner] != Ground.DeepSea && realm.Rivers.At(mapX, mapY);
        }

        for (var y = 0; y < side; y++)
        for (var x = 0; x < side; x++)
        {
            int corner = x + y * width;
            int tile = IndexOf(x, y, side);
            int area = realm.Grid.AreaAt(left + x, top + y);
            var river = CornersWhere(wet[corner], wet[corner + 1], wet[corner + width], wet[corner + width + 1]);
            Areas[tile] = BitOperations.PopCount(river) >= 3 ? Realm.River : (ushort)area;
            Terrain[tile] = Blend(
                ground[corner],
                ground[corner + 1],
                ground[corner + width],
                ground[corner + width + 1],
                river,
                out var isDry
            );
            if (isDry)
                Resources[tile] = ResourceAt(realm, area, ground[corner], left + x, top + y);
        }
    }

    /// <summary>
    /// Returns the index of a tile in the lists of a page. X and y count from the top left of the page.
    /// </summary>
    public static int IndexOf(int x, int y, int side = Side)
    {
        var across = side / BlockSide;
        var block = x / BlockSide + across * (across - 1 - y / BlockSide);
        return block * BlockTiles + x % BlockSide + BlockSide * (y % BlockSide);
    }

    /// <summary>Returns what <see cref="Resources"/> has for one tile, without building its page.</summary>
    /// <param name="level">The only level that the caller looks for, or 0 for any. Tiles of other levels give 0, which
    /// saves time.</param>
    public static ushort ResourceAt(Realm realm, int x, int y, int level = 0)
    {
        var levelHere = LevelOf(realm.Noise.Hash(x, y, ResourceSalt));
        if (levelHere == 0 || level != 0 && level != levelHere)
            return 0;
        return IsOpen(realm, x, y) ? ResourceAt(realm, realm.Grid.AreaAt(x, y), realm.Land.At(x, y), x, y) : (ushort)0;
    }

    /// <summary>Returns the level of a tile's resource, whatever its kind is, or 0 for a bare tile.</summary>
    internal static int ResourceLevelAt(Realm realm, int x, int y)
    {
        var level = (int)LevelOf(realm.Noise.Hash(x, y, ResourceSalt));
        return level > 0 && IsOpen(realm, x, y) && CanHaveResource(realm, realm.Grid.AreaAt(x, y), x, y) ? level : 0;
    }

    /// <summary>Returns whether a tile is entirely land that armies can walk on.</summary>
    public static bool IsOpen(Realm realm, int x, int y)
    {
        for (var corner = 0; corner < 4; corner++)
        {
            int cornerX = Math.Min(x + corner % 2, AreaGrid.MapSize - 1);
            int cornerY = Math.Min(y + corner / 2, AreaGrid.MapSize - 1);
            var ground = realm.Land.At(cornerX, cornerY);
            if (ground < Ground.Grass || IsRock(ground) || realm.Rivers.At(cornerX, cornerY))
                return false;
        }
        return true;
    }

    /// <summary>Returns the ground that is visible on a tile, without building its page.</summary>
    public static Ground GroundAt(Realm realm, int x, int y)
    {
        var right = Math.Min(x + 1, AreaGrid.MapSize - 1);
        var down = Math.Min(y + 1, AreaGrid.MapSize - 1);
        var topLeft = realm.Land.At(x, y);
        var topRight = realm.Land.At(right, y);
        var bottomLeft = realm.Land.At(x, down);
        var bottomRight = realm.Land.At(right, down);
        var river = CornersWhere(
            IsWet(topLeft, x, y),
            IsWet(topRight, right, y),
            IsWet(bottomLeft, x, down),
            IsWet(bottomRight, right, down)
        );
        return TopOf(Blend(topLeft, topRight, bottomLeft, bottomRight, river, out _));

        bool IsWet(Ground ground, int atX, int atY) => ground != Ground.DeepSea && realm.Rivers.At(atX, atY);
    }

    /// <summary>
    /// Returns the layer that counts as the ground of a tile, usually the one that covers most of it.
    /// </summary>
    public static Ground TopOf(ulong terrain)
    {
        // Each number is a set of combinations of corners. A layer at three corners or only at the bottom left comes
        // first, then one at two corners, then the one that fills the tile.
        foreach (
            var covers in (ReadOnlySpan<int>)
                [1 << 4 | 1 << 7 | 1 << 11 | 1 << 13 | 1 << 14, 1 << 5 | 1 << 9 | 1 << 12, 1 << 15]
        )
            for (var layer = Layers - 1; layer >= 0; layer--)
                if ((covers >> (int)(terrain >> 4 * layer & 15) & 1) != 0)
                    return (Ground)layer;
        return Ground.DeepSea;
    }

    /// <summary>Returns the level of the resource for a random number, or 0 for a tile without one.</summary>
    static uint LevelOf(uint chance) => chance % 100 >= TilesWithResource ? 0 : 1 + (chance >> 12) % 10;

    static bool IsRock(Ground ground) => ground is Ground.Mountain or Ground.SnowMountain;

    /// <summary>Returns the climate whose plants and stones match the ground: dry, green or cold.</summary>
    public static Climate LookOf(Ground ground) =>
        ground switch
        {
            Ground.Desert => Climate.Tropical,
            Ground.Snow or Ground.SnowMountain => Climate.Polar,
            _ => Climate.Temperate,
        };

    /// <summary>
    /// Returns the resource that is typical for the ground: wood in jungles and swamps, iron and stone in hills and on
    /// dry land, grain elsewhere.
    /// </summary>
    static uint TypicalOf(Ground ground, uint chance) =>
        ground switch
        {
            Ground.Jungle or Ground.Swamp => Wood,
            Ground.Hill or Ground.DryLand or Ground.SnowMountain => Iron + chance % 2,
            _ => Food,
        };

    /// <summary>
    /// Returns whether a tile can have a resource. The sea, beaches, mountains and the middle of an area, where its
    /// city stands, can't have any.
    /// </summary>
    static bool CanHaveResource(Realm realm, int area, int x, int y)
    {
        if (realm.GroundOf(area) < Ground.Grass || realm.KindOf(area) == AreaKind.Mountain)
            return false;
        var (centreX, centreY) = realm.CentreOf(area);
        return Math.Abs(x - centreX) > 1 || Math.Abs(y - centreY) > 1;
    }

    static ushort ResourceAt(Realm realm, int area, Ground ground, int x, int y)
    {
        var chance = realm.Noise.Hash(x, y, ResourceSalt);
        var level = LevelOf(chance);
        if (level == 0 || !CanHaveResource(realm, area, x, y))
            return 0;
        var kind = (uint)realm.Great.KindAt(x, y);
        if (kind == 0)
        {
            var isTypical = (chance >> 20) % 100 < Typical;
            kind = isTypical ? TypicalOf(ground, chance >> 8) : Food + (chance >> 8) % Kinds;
        }
        return (ushort)(kind << 8 | (uint)LookOf(realm.GroundOf(area)) << 5 | level);
    }

    /// <summary>
    /// Returns the terrain of a tile from the ground at its corners. Where a river meets the sea, the sea continues
    /// below the river.
    /// </summary>
    /// <param name="river">One bit for each corner that a river covers.</param>
    public static ulong Blend(
        Ground topLeft,
        Ground topRight,
        Ground bottomLeft,
        Ground bottomRight,
        uint river,
        out bool isDry
    )
    {
        if (river == 0)
            return Blend(topLeft, topRight, bottomLeft, bottomRight, out isDry);
        var isMouth =
            topLeft == Ground.DeepSea
            || topRight == Ground.DeepSea
            || bottomLeft == Ground.DeepSea
            || bottomRight == Ground.DeepSea;
        var terrain = Blend(
            Bed(topLeft, TopLeft),
            Bed(topRight, TopRight),
            Bed(bottomLeft, BottomLeft),
            Bed(bottomRight, BottomRight),
            out isDry
        );
        isDry = false;
        return terrain | (ulong)river << 4 * (int)Ground.River;

        Ground Bed(Ground land, uint corner) => isMouth && (river & corner) != 0 ? Ground.DeepSea : land;
    }

    /// <summary>
    /// Returns the terrain without rivers. The lowest of the four grounds fills the tile, and higher ones lie on top of
    /// it at their corners. Beside the sea there is always a beach.
    /// </summary>
    /// <param name="isDry">Receives whether the tile is entirely land that armies can walk on.</param>
    static ulong Blend(Ground topLeft, Ground topRight, Ground bottomLeft, Ground bottomRight, out bool isDry)
    {
        var lowest = Min(Min(topLeft, topRight), Min(bottomLeft, bottomRight));
        isDry =
            lowest >= Ground.Grass
            && !IsRock(topLeft)
            && !IsRock(topRight)
            && !IsRock(bottomLeft)
            && !IsRock(bottomRight);
        var terrain = AllCorners << 4 * (int)lowest;
        if (topLeft == lowest && topRight == lowest && bottomLeft == lowest && bottomRight == lowest)
            return terrain;
        for (var layer = lowest + 1; (int)layer < Layers; layer++)
        {
            var isCoast = layer == Ground.Beach && lowest == Ground.DeepSea;
            if (!isCoast && topLeft != layer && topRight != layer && bottomLeft != layer && bottomRight != layer)
                continue;
            var corners = CornersWhere(topLeft >= layer, topRight >= layer, bottomLeft >= layer, bottomRight >= layer);
            terrain |= (ulong)corners << 4 * (int)layer;
        }
        return terrain;

        static Ground Min(Ground a, Ground b) => a < b ? a : b;
    }

    /// <summary>Returns one bit for each corner of a tile at which something is true.</summary>
    static uint CornersWhere(bool topLeft, bool topRight, bool bottomLeft, bool bottomRight) =>
        (topLeft ? TopLeft : 0)
        | (topRight ? TopRight : 0)
        | (bottomLeft ? BottomLeft : 0)
        | (bottomRight ? BottomRight : 0);
}
