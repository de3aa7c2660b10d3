namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The things that stand on the tiles: resources, bridges and piers, and elsewhere woods, hills and mountains that suit
/// the ground and the place.
/// </summary>
public sealed class Scenery
{
    /// <summary>The distance in tiles around a city within which nothing grows.</summary>
    const int CityDistance = 1;

    /// <summary>The greatest number of small things on a tile, besides the large one.</summary>
    const int MaxSmallThings = 3;

    /// <summary>The plants and rocks that stand on a kind of ground. Their chances are percentages.</summary>
    /// <param name="ChanceBetweenTiles">The chance that a large one also stands between two tiles, so that woods and
    /// mountain ranges have no gaps.</param>
    sealed record Growth(
        (Sprite Sprite, int Chance)[] Large,
        (Sprite Sprite, int Chance)[] Small,
        int ChanceBetweenTiles
    );

    // The salts of the random numbers for what stands on each tile.
    const int LargeThing = 0;
    const int ThingBetweenTiles = 1;
    const int FirstSmallThing = 2;
    const int PictureOfLand = 6;

    static readonly string[] woods = ["forest_", "pines_", "snowpines_", "grove_", "swamp_"];
    static readonly Color32 shadeColor = new(255, 255, 255, 165);

    static Scenery? instance;

    readonly Dictionary<string, Sprite> sprites = MapSprites.GetSheet(MapSprites.Resources);
    readonly Dictionary<LayerSetting.TypeEnum, Growth> nature = [];
    readonly (Sprite Sprite, int Chance)[] banks;
    readonly HashSet<Sprite> trees;
    readonly Sprite? shade = MapSprites.GetSheet(MapSprites.Lines).GetValueOrDefault("Shade");

    static Scenery() => StaticState.OnReset(() => instance = null);

    Scenery()
    {
        Texture = sprites.Values.FirstOrDefault()?.Texture;
        trees = [.. sprites.Values.Where(static sprite => woods.Any(sprite.Name.StartsWith))];
        banks = ShareChances([("reeds", 34), ("pebbles", 10)]);
        SetPlants(LayerSetting.TypeEnum.Grass, [("grove", 13)], [("tuft", 34), ("flowers", 14), ("pebbles", 4)]);
        SetPlants(
            LayerSetting.TypeEnum.GrassLow,
            [("grove", 12), ("boulders", 3)],
            [("tuft", 26), ("flowers", 9), ("pebbles", 8)]
        );
        SetPlants(LayerSetting.TypeEnum.Swamp, [("swamp", 30), ("grove", 25)], [("reeds", 60), ("tuft", 20)]);
        SetPlants(LayerSetting.TypeEnum.SandyLand, [("palms", 7), ("boulders", 4)], [("pebbles", 14), ("tuft", 8)]);
        SetPlants(LayerSetting.TypeEnum.DryLand, [("boulders", 9), ("mesa", 9)], [("pebbles", 22), ("tuft", 10)]);
        SetPlants(LayerSetting.TypeEnum.Desert, [("boulders", 3), ("palms", 2), ("mesa", 2)], [("pebbles", 12)]);
        SetPlants(
            LayerSetting.TypeEnum.Hill,
            [("knoll", 50), ("pines", 14), ("grove", 10)],
            [("tuft", 22), ("pebbles", 14)]
        );
        SetPlants(
            LayerSetting.TypeEnum.Mountain,
            [("peak", 62), ("pines", 16)],
            [("pebbles", 20), ("tuft", 20)],
            chanceBetweenTiles: 12
        );
        SetPlants(LayerSetting.TypeEnum.Snow, [("snowpines", 15)], []);
        SetPlants(
            LayerSetting.TypeEnum.SnowMountain,
            [("snowpeak", 62), ("snowpines", 16)],
            [],
            chanceBetweenTiles: 12
        );
        SetPlants(
            LayerSetting.TypeEnum.Jungle,
            [("forest", 68), ("pines", 17), ("grove", 10)],
            [("tuft", 40)],
            chanceBetweenTiles: 26
        );
    }

    public Texture? Texture { get; }

    public static Scenery Get() => instance ??= new();

    /// <summary>Darkens the ground below woods.</summary>
    /// <param name="corner">The position of the block on the plane.</param>
    public void PaintShade(BlockPictures pictures, Tile tile, Vector2 corner)
    {
        if (shade is null || !tile.resVisible || !HasTrees(tile))
            return;
        var position = new Vector2(tile.tileWorldX, tile.tileWorldY) - corner;
        pictures.AddSpot(
            shade,
            BlockPictures.PlaneToView(position.X, position.Y),
            new(2.3f * TileMap.tileWidth, 1.3f * TileMap.tileHeight),
            shadeColor
        );
    }

    bool HasTrees(Tile tile)
    {
        if (tile.res != 0)
            return tile.resId == (int)ResType.RESOURCE_TYPE_WOOD;
        if (IsBesideCity(tile) || !nature.TryGetValue(GetGround(tile.combinNumbers), out var growth))
            return false;
        return Choose(growth.Large, (int)(Hash(tile.dataX, tile.dataY, LargeThing) % 100)) is { } sprite
            && trees.Contains(sprite);
    }

    /// <summary>
    /// Returns whether nothing grows on a tile, because it is near the middle of an area, where cities and other
    /// buildings stand.
    /// </summary>
    static bool IsBesideCity(Tile tile) =>
        tile.area is { type: not (AreaType.J or AreaType.G) } area
        && Math.Abs(tile.dataX - area.center.x) <= CityDistance
        && Math.Abs(tile.dataY - area.center.y) <= CityDistance;

    /// <summary>Draws what stands on a tile.</summary>
    /// <param name="corner">The position of the block on the plane.</param>
    public void Paint(BlockPictures pictures, Tile tile, Vector2 corner)
    {
        var position = new Vector2(tile.tileWorldX, tile.tileWorldY) - corner;
        var crossings = ConnectElementData.Get();
        if (crossings?.GetElementAt(tile.dataX, tile.dataY) is { } crossing)
        {
            if (sprites.TryGetValue(crossing.Picture, out var crossingSprite))
                pictures.AddUpright(
                    crossingSprite,
                    BlockPictures.PlaneToView(position.X, position.Y),
                    MapSprites.UnitsPerPixel
                );
            return;
        }
        if (tile.Picture is { } picture && tile.resVisible)
            PaintResource(pictures, tile, picture, position);
        else if (tile.res == 0 && !IsBesideCity(tile))
            PaintNature(pictures, tile, position, crossings?.IsNearCrossing(tile.dataX, tile.dataY) == true);
    }

    /// <param name="position">The position of the tile in its block.</param>
    void PaintResource(BlockPictures pictures, Tile tile, ResIDMaperPair picture, Vector2 position)
    {
        const float offsetPerTile = 400;
        position +=
            new Vector2(-picture.Offset.X * TileMap.tileWidth, picture.Offset.Y * TileMap.tileHeight) / offsetPerTile;
        if (sprites.TryGetValue(GetSpriteName(tile, picture), out var resource))
            pictures.AddUpright(
                resource,
                BlockPictures.PlaneToView(position.X, position.Y),
                MapSprites.UnitsPerPixel,
                mirrored: IsMirrored(tile)
            );
    }

    /// <summary>Draws the plants and rocks on a tile without a resource.</summary>
    /// <param name="position">The position of the tile in its block.</param>
    /// <param name="isNearCrossing">Whether large things would hide a bridge or a pier.</param>
    void PaintNature(BlockPictures pictures, Tile tile, Vector2 position, bool isNearCrossing)
    {
        const float half = TileMap.tileWidth / 2;
        if (!isNearCrossing && IsRiverBank(tile.combinNumbers))
            AddRandom(banks, Hash(tile.dataX, tile.dataY, LargeThing), position, maxOffset: 40);
        if (!nature.TryGetValue(GetGround(tile.combinNumbers), out var growth))
            return;
        // Draw what is farther back first.
        var hashBetween = Hash(tile.dataX, tile.dataY, ThingBetweenTiles);
        if (!isNearCrossing && hashBetween % 100 < growth.ChanceBetweenTiles)
            AddRandom(growth.Large, hashBetween >> 7, position + new Vector2(-half, half), maxOffset: 20);
        for (var i = 0; i < MaxSmallThings; i++)
            AddRandom(growth.Small, Hash(tile.dataX, tile.dataY, FirstSmallThing + i), position, maxOffset: half);
        if (!isNearCrossing)
            AddRandom(growth.Large, Hash(tile.dataX, tile.dataY, LargeThing), position, maxOffset: 50);

        void AddRandom((Sprite Sprite, int Chance)[] all, uint hash, Vector2 position, float maxOffset)
        {
            if (Choose(all, (int)(hash % 100)) is not { } sprite)
                return;
            // Vary the position, size and direction, so that neighbours don't look alike.
            position += new Vector2((hash >> 8 & 63) - 31.5f, (hash >> 14 & 63) - 31.5f) * (maxOffset / 32);
            var scale = MapSprites.UnitsPerPixel * (0.86f + (hash >> 20 & 15) * 0.02f);
            pictures.AddUpright(
                sprite,
                BlockPictures.PlaneToView(position.X, position.Y),
                scale,
                mirrored: (hash >> 24 & 1) != 0
            );
        }
    }

    /// <summary>Returns whether a tile shows its picture mirrored, as about half of them do.</summary>
    public static bool IsMirrored(Tile tile) => (Hash(tile.dataX, tile.dataY, LargeThing) & 1) != 0;

    /// <summary>Returns which of its land's pictures a tile shows.</summary>
    public static string GetSpriteName(Tile tile, ResIDMaperPair picture) =>
        picture.GetSpriteName(Hash(tile.dataX, tile.dataY, PictureOfLand));

    static Sprite? Choose((Sprite Sprite, int Chance)[] sprites, int chance)
    {
        foreach (var (sprite, percent) in sprites)
        {
            chance -= percent;
            if (chance < 0)
                return sprite;
        }
        return null;
    }

    static bool IsRiverBank(ulong terrain) =>
        TerrainCorners.Get(terrain, LayerSetting.TypeEnum.River) is not (0 or TerrainCorners.All)
        && TerrainCorners.Get(terrain, LayerSetting.TypeEnum.DepthSea) == 0;

    /// <summary>Returns the highest layer on the tile if it covers all corners, and otherwise None.</summary>
    static LayerSetting.TypeEnum GetGround(ulong terrain)
    {
        for (var layer = TileMapData.MaxTerrainLayer - 1; layer > 0; layer--)
        {
            var corners = TerrainCorners.Get(terrain, layer);
            if (corners != 0)
                return corners == TerrainCorners.All ? (LayerSetting.TypeEnum)layer : LayerSetting.TypeEnum.None;
        }
        return LayerSetting.TypeEnum.DepthSea;
    }

    static uint Hash(int x, int y, int salt)
    {
        var h = (uint)x * 0x9E3779B1 ^ (uint)y * 0x85EBCA77 ^ (uint)salt * 0xC2B2AE3D;
        h = (h ^ h >> 15) * 0x2C1B3C6D;
        h = (h ^ h >> 12) * 0x297A2D39;
        return h ^ h >> 15;
    }

    void SetPlants(
        LayerSetting.TypeEnum ground,
        (string Family, int Chance)[] large,
        (string Family, int Chance)[] small,
        int chanceBetweenTiles = 0
    ) => nature[ground] = new(ShareChances(large), ShareChances(small), chanceBetweenTiles);

    /// <summary>Divides the chance of each family among its pictures.</summary>
    (Sprite Sprite, int Chance)[] ShareChances((string Family, int Chance)[] families)
    {
        var all = new List<(Sprite, int)>();
        foreach (var (family, chance) in families)
        {
            var members = sprites.Values.Where(sprite => sprite.Name.StartsWith(family + "_")).ToList();
            for (var i = 0; i < members.Count; i++)
                all.Add((members[i], chance * (i + 1) / members.Count - chance * i / members.Count));
        }
        return [.. all];
    }
}
