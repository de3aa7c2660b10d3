namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The source of the strategic map's pieces, which are made from the world's seed when they come into view, and of the
/// materials that colour them.
/// </summary>
public sealed class StrategicMapSource : IBackgroundSource
{
    const string Provinces = "Textures/Map/ProvinceIndexs4444/AreaIndexMap";
    const string Materials = "Textures/Map/Material/";
    const string States = "Textures/Map/StateInfoTexture/";
    const string Clouds = "Textures/Map/Effect/Fog";
    internal const string World = "Textures/CreatRoleMap/World";
    internal const string Land = "Textures/CreatRoleMap/Land";

    public object? Open(string path, Type type)
    {
        if (path == Materials + "MapCreateRoleMat" && type.IsAssignableFrom(typeof(Material)))
            return new LateAsset(CreateRoleMaterial, static () => [World, Land]);
        if (!type.IsAssignableFrom(typeof(Texture)))
            return null;
        if (path == Clouds)
            return new LateAsset(static () => Repeated(Assets.Load<Texture>("Textures/Map/Terrain/Variation")));
        if (path == States + "ProvinceIndexInfo")
            return MapTools.NewTable();
        if (path == States + "MapNormalFog")
            return CreateFogTable();
        return OpenPiece(path, Provinces, ProvincePiece.Create)
            ?? OpenPiece(path, ResourceDefine.AREAFRAGINDEX, AreaPiece.Create);
    }

    /// <summary>
    /// Creates a piece if the path is that of one. Such a path ends with two digits for the column and two for the row.
    /// </summary>
    static Texture? OpenPiece(string path, string head, Func<int, int, Texture?> make)
    {
        if (!path.StartsWith(head, StringComparison.Ordinal) || path.Length != head.Length + 4)
            return null;
        return int.TryParse(path.AsSpan(head.Length), out var place) ? make(place / 100, place % 100) : null;
    }

    static Texture CreateFogTable()
    {
        var table = MapTools.NewTable();
        var white = new Color32[table.Width * table.Height];
        Array.Fill(white, new Color32(255, 255, 255));
        // Id 0 is sea without an area, which has no fog. Sea that belongs to an area has fog like land.
        white[0] = default;
        table.SetAll(white);
        return table;
    }

    static Texture? Repeated(Texture? texture)
    {
        if (texture is not null)
            texture.Wrap = Wrapping.Repeat;
        return texture;
    }

    static Material CreateRoleMaterial()
    {
        var material = new Material(Shader.Named("Map/CreateRole")!) { Name = "MapCreateRoleMat" };
        material.Set(Shader.IdOf("_World"), Assets.Load<Texture>(World));
        material.Set(Shader.IdOf("_Land"), Assets.Load<Texture>(Land));
        return material;
    }
}

/// <summary>
/// The picture of a large piece. Each pixel holds the id of its province in red and green, the distance to the next
/// province in blue, and that to the next region in alpha. One more pixel on each side belongs to the neighbouring
/// pieces. A pixel shows the province with the most land around it, so that borders are smooth although the areas along
/// them stick out to either side.
/// </summary>
static class ProvincePiece
{
    const int Tiles = MapTools.nBigFragment;
    const int TilesOfPixel = 4;
    const int Pixels = Tiles / TilesOfPixel;
    const int Edge = 1;

    // Round is the distance in pixels within which land counts for a pixel, in each of two rounds.
    const int Round = 9;
    const int Margin = Edge + 2 * Round;
    const int Side = Pixels + 2 * Margin;
    const int Width = 2 * Round + 1;

    /// <summary>The number of steps per pixel in which distances are stored.</summary>
    const float FineSteps = 16;

    public static Texture? Create(int column, int row)
    {
        const int pieces = AreaGrid.MapSize / Tiles;
        if ((uint)column >= pieces || (uint)row >= pieces)
            return null;
        var realm = RealmSource.Realm;
        var provinces = new int[Side * Side];
        for (var y = 0; y < Side; y++)
        for (var x = 0; x < Side; x++)
        {
            var (across, down) = ShiftTile(
                column * Tiles + (x - Margin) * TilesOfPixel,
                row * Tiles + (y - Margin) * TilesOfPixel
            );
            provinces[y * Side + x] = realm.ProvinceOf(realm.Grid.AreaAt(across, down));
        }

        var ids = provinces.Distinct().Order().ToArray();
        var lands = ids.Select(id => LandShareOf(provinces, id)).ToArray();
        const int size = Pixels + 2 * Edge;
        var pixels = new Color32[size * size];
        for (var y = 0; y < size; y++)
        for (var x = 0; x < size; x++)
            pixels[(size - 1 - y) * size + x] = PixelAt(ids, lands, (y + Margin - Edge) * Side + x + Margin - Edge);
        var texture = new Texture(size, size, Filter.Point) { Exact = true };
        texture.SetAll(pixels);
        return texture;
    }

    /// <summary>Shifts a tile a little, so that borders look natural instead of straight.</summary>
    static (int X, int Y) ShiftTile(int x, int y)
    {
        const float bend = 64;
        const float reach = 24;
        var u = x / bend;
        var v = y / bend;
        return (Inside(x + Bends(u, v) * reach), Inside(y + Bends(v + 4, u + 4) * reach));

        static int Inside(float tile) => Math.Clamp((int)tile, 0, AreaGrid.MapSize - 1);
        static float Bends(float u, float v) =>
            0.55f * MathF.Sin(u + 1.7f * MathF.Sin(v * 0.7f))
            + 0.3f * MathF.Sin(v * 2.3f + 1.3f * MathF.Sin(u * 1.9f))
            + 0.15f * MathF.Sin((u + v) * 5.3f);
    }

    /// <summary>
    /// Returns the province that the piece shows at one of its tiles, which count from its upper left corner.
    /// </summary>
    public static int ProvinceAt(Texture piece, int x, int y)
    {
        var pixel = piece.Get(x / TilesOfPixel + Edge, piece.Height - 1 - (y / TilesOfPixel + Edge)).ToColor32();
        return pixel.R | pixel.G << 8;
    }

    static Color32 PixelAt(int[] ids, float[][] lands, int at)
    {
        var first = 0;
        for (var i = 1; i < ids.Length; i++)
            if (lands[i][at] > lands[first][at])
                first = i;
        var region = ids[first] / PlaceNames.ProvincesOfRegion;
        float second = 0;
        float home = 0;
        float abroad = 0;
        for (var i = 0; i < ids.Length; i++)
        {
            if (i != first)
                second = Math.Max(second, lands[i][at]);
            // The ids are sorted, so the provinces of a region follow each other.
            var other = ids[i] / PlaceNames.ProvincesOfRegion;
            if (other == region)
                home += lands[i][at];
            else if (i == 0 || ids[i - 1] / PlaceNames.ProvincesOfRegion != other)
                abroad = Math.Max(abroad, LandOfRegion(ids, lands, i, at));
        }
        return new(
            (byte)ids[first],
            (byte)(ids[first] >> 8),
            DistanceOf(lands[first][at] - second),
            DistanceOf(home - abroad)
        );
    }

    static float LandOfRegion(int[] ids, float[][] lands, int from, int at)
    {
        var land = 0f;
        for (
            var i = from;
            i < ids.Length && ids[i] / PlaceNames.ProvincesOfRegion == ids[from] / PlaceNames.ProvincesOfRegion;
            i++
        )
            land += lands[i][at];
        return land;
    }

    /// <summary>Returns the distance to a border, as it is stored in a pixel.</summary>
    /// <param name="lead">By how much the share of the own land around the pixel exceeds that of the land beyond the
    /// border. It grows evenly with the distance.</param>
    static byte DistanceOf(float lead) => (byte)Math.Clamp(lead * Width / 2 * FineSteps, 0, 255);

    /// <summary>Returns the share of one province in the land around each pixel.</summary>
    static float[] LandShareOf(int[] provinces, int id)
    {
        float[] land = new float[provinces.Length];
        float[] other = new float[provinces.Length];
        for (var i = 0; i < provinces.Length; i++)
            land[i] = provinces[i] == id ? 1 : 0;
        for (var round = 0; round < 2; round++)
        {
            Blur(land, other, 1, Side);
            Blur(other, land, Side, 1);
        }
        return land;
    }

    /// <summary>Replaces each pixel by the mean of the pixels around it in the same row or column.</summary>
    static void Blur(float[] from, float[] to, int step, int line)
    {
        for (var at = 0; at < Side; at++)
        {
            var start = at * line;
            var sum = from[start] * Round;
            for (var i = 0; i < Round; i++)
                sum += from[start + i * step];
            for (var i = 0; i < Side; i++)
            {
                sum += from[start + Math.Min(i + Round, Side - 1) * step];
                to[start + i * step] = sum / Width;
                sum -= from[start + Math.Max(i - Round, 0) * step];
            }
        }
    }
}
