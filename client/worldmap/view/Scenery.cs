namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// What stands on the tiles: the pictures of resources, and on all others woods, hills and mountains, as the ground and the place ask for.
/// </summary>
public sealed class Scenery
{
    /// <summary>Round the middle of an area that holds a city nothing grows.</summary>
    const int CityRoom = 1;

    static Scenery? instance;

    readonly Dictionary<string, Sprite> sprites = MapSprites.Of(MapSprites.Resources);
    readonly Dictionary<LayerSetting.TypeEnum, (Sprite Sprite, int Chance)[]> nature = [];

    static Scenery() => StaticState.OnReset(() => instance = null);

    Scenery()
    {
        Texture = sprites.Values.FirstOrDefault()?.Texture;
        // In hundred tiles of that ground.
        Grows(LayerSetting.TypeEnum.Grass, ("grove", 11));
        Grows(LayerSetting.TypeEnum.GrassLow, ("grove", 13), ("boulders", 4));
        Grows(LayerSetting.TypeEnum.Swamp, ("swamp", 30), ("grove", 25));
        Grows(LayerSetting.TypeEnum.SandyLand, ("palms", 6), ("boulders", 4));
        Grows(LayerSetting.TypeEnum.DryLand, ("boulders", 10), ("mesa", 7));
        Grows(LayerSetting.TypeEnum.Desert, ("boulders", 3), ("palms", 2), ("mesa", 3));
        Grows(LayerSetting.TypeEnum.Hill, ("knoll", 55), ("pines", 12), ("grove", 10));
        Grows(LayerSetting.TypeEnum.Mountain, ("peak", 82), ("pines", 10));
        Grows(LayerSetting.TypeEnum.Snow, ("snowpines", 16));
        Grows(LayerSetting.TypeEnum.SnowMountain, ("snowpeak", 75), ("snowpines", 15));
        Grows(LayerSetting.TypeEnum.Jungle, ("forest", 74), ("pines", 18));
    }

    public Texture? Texture { get; }

    public static Scenery Get() => instance ??= new();

    /// <param name="corner">The block's place on the plane.</param>
    public void Paint(BlockPictures into, Tile tile, Vector2 corner)
    {
        var at = new Vector2(tile.tileWorldX, tile.tileWorldY) - corner;
        if (tile.Picture is { } picture && tile.resVisible)
        {
            at += new Vector2(-picture.Offset.X * TileMap.tileWidth, picture.Offset.Y * TileMap.tileHeight) / 400;
            if (sprites.TryGetValue(picture.SpriteName, out var resource)) into.AddUpright(resource, BlockPictures.Slanted(at.X, at.Y), MapSprites.UnitsPerPixel);
            return;
        }
        if (tile.res != 0 || tile.area is { type: not (AreaType.J or AreaType.G) } area
            && Math.Abs(tile.dataX - area.center.x) <= CityRoom && Math.Abs(tile.dataY - area.center.y) <= CityRoom) return;

        var chance = Hash(tile.dataX, tile.dataY);
        if (!nature.TryGetValue(GroundOf(tile.combinNumbers), out var all) || Choose(all, (int)(chance % 100)) is not { } sprite) return;
        // No two alike stand in a row.
        at += new Vector2((chance >> 8 & 63) - 32, (chance >> 14 & 63) - 32) * 1.6f;
        var size = 0.86f + (chance >> 20 & 15) * 0.02f;
        into.AddUpright(sprite, BlockPictures.Slanted(at.X, at.Y), MapSprites.UnitsPerPixel * size, mirrored: (chance >> 24 & 1) != 0);
    }

    static Sprite? Choose((Sprite Sprite, int Chance)[] all, int chance)
    {
        foreach (var (sprite, hundredths) in all)
            if ((chance -= hundredths) < 0) return sprite;
        return null;
    }

    /// <summary>What covers the whole tile and lies uppermost.</summary>
    static LayerSetting.TypeEnum GroundOf(ulong terrain)
    {
        const ulong all = 15;
        for (var layer = TileMapData.MaxTerrainLayer - 1; layer > 0; layer--)
            if ((terrain >> 4 * layer & all) is var corners && corners != 0) return corners == all ? (LayerSetting.TypeEnum)layer : LayerSetting.TypeEnum.None;
        return LayerSetting.TypeEnum.DepthSea;
    }

    static uint Hash(int x, int y)
    {
        var h = (uint)x * 0x9E3779B1 ^ (uint)y * 0x85EBCA77;
        h = (h ^ h >> 15) * 0x2C1B3C6D;
        h = (h ^ h >> 12) * 0x297A2D39;
        return h ^ h >> 15;
    }

    /// <summary>Shares the chance of a family among its pictures.</summary>
    void Grows(LayerSetting.TypeEnum ground, params (string Family, int Chance)[] families)
    {
        var all = new List<(Sprite, int)>();
        foreach (var (family, chance) in families)
        {
            var members = sprites.Values.Where(s => s.Name.StartsWith(family + "_")).ToList();
            for (var i = 0; i < members.Count; i++) all.Add((members[i], chance * (i + 1) / members.Count - chance * i / members.Count));
        }
        nature[ground] = [.. all];
    }
}
