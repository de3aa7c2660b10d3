namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The picture of a large piece. Each pixel holds the id of its province in red and green, the distance to the next
/// province in blue, and that to the next region in alpha. One more pixel on each side belongs to the neighbouring
/// pieces. A pixel shows the province with the most land around it, so that borders are smooth although the areas along
/// them stick out to either side.
/// </summary>
static class ProvincePiece
{
    const int Tiles = MapTools.LargePieceSide;
    const int TilesOfPixel = 4;
    const int Pixels = Tiles / TilesOfPixel;
    const int Edge = 1;

    // Radius is the distance in pixels within which land counts for a pixel, in each of two rounds.
    const int Radius = 9;
    const int Margin = Edge + 2 * Radius;
    const int Side = Pixels + 2 * Margin;
    const int BlurWidth = 2 * Radius + 1;

    /// <summary>The number of steps per pixel in which distances are stored.</summary>
    const float FineSteps = 16;

    /// <summary>Creates the piece in this column and row, or returns null outside of the map.</summary>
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
        var lands = ids.Select(id => GetLandShares(provinces, id)).ToArray();
        const int size = Pixels + 2 * Edge;
        var pixels = new Color32[size * size];
        for (var y = 0; y < size; y++)
        for (var x = 0; x < size; x++)
            pixels[(size - 1 - y) * size + x] = CreatePixel(ids, lands, (y + Margin - Edge) * Side + x + Margin - Edge);
        var texture = new Texture(size, size, Filter.Point) { Exact = true };
        texture.SetAll(pixels);
        return texture;
    }

    /// <summary>Shifts a tile a little, so that borders look natural instead of straight.</summary>
    static (int X, int Y) ShiftTile(int x, int y)
    {
        const float waveLength = 64;
        const float maxShift = 24;
        var u = x / waveLength;
        var v = y / waveLength;
        return (ClampToMap(x + GetBend(u, v) * maxShift), ClampToMap(y + GetBend(v + 4, u + 4) * maxShift));

        static int ClampToMap(float tile) => Math.Clamp((int)tile, 0, AreaGrid.MapSize - 1);
        static float GetBend(float u, float v) =>
            0.55f * MathF.Sin(u + 1.7f * MathF.Sin(v * 0.7f))
            + 0.3f * MathF.Sin(v * 2.3f + 1.3f * MathF.Sin(u * 1.9f))
            + 0.15f * MathF.Sin((u + v) * 5.3f);
    }

    /// <summary>
    /// Returns the province that the piece shows at one of its tiles, which count from its upper left corner.
    /// </summary>
    public static int GetProvince(Texture piece, int x, int y)
    {
        var pixel = piece.Get(x / TilesOfPixel + Edge, piece.Height - 1 - (y / TilesOfPixel + Edge)).ToColor32();
        return pixel.R | pixel.G << 8;
    }

    static Color32 CreatePixel(int[] ids, float[][] lands, int index)
    {
        var first = 0;
        for (var i = 1; i < ids.Length; i++)
            if (lands[i][index] > lands[first][index])
                first = i;
        var region = Realm.RegionOf(ids[first]);
        float second = 0;
        float ownLand = 0;
        float otherLand = 0;
        for (var i = 0; i < ids.Length; i++)
        {
            if (i != first)
                second = Math.Max(second, lands[i][index]);
            // The ids are sorted, so the provinces of a region follow each other.
            var otherRegion = Realm.RegionOf(ids[i]);
            if (otherRegion == region)
                ownLand += lands[i][index];
            else if (i == 0 || Realm.RegionOf(ids[i - 1]) != otherRegion)
                otherLand = Math.Max(otherLand, GetRegionLand(ids, lands, i, index));
        }
        return new(
            (byte)ids[first],
            (byte)(ids[first] >> 8),
            GetDistance(lands[first][index] - second),
            GetDistance(ownLand - otherLand)
        );
    }

    static float GetRegionLand(int[] ids, float[][] lands, int first, int index)
    {
        var land = 0f;
        for (var i = first; i < ids.Length && Realm.RegionOf(ids[i]) == Realm.RegionOf(ids[first]); i++)
            land += lands[i][index];
        return land;
    }

    /// <summary>Returns the distance to a border, as it is stored in a pixel.</summary>
    /// <param name="lead">By how much the share of the own land around the pixel exceeds that of the land beyond the
    /// border. It grows evenly with the distance.</param>
    static byte GetDistance(float lead) => (byte)Math.Clamp(lead * BlurWidth / 2 * FineSteps, 0, 255);

    /// <summary>Returns the share of one province in the land around each pixel.</summary>
    static float[] GetLandShares(int[] provinces, int id)
    {
        float[] land = new float[provinces.Length];
        float[] other = new float[provinces.Length];
        for (var i = 0; i < provinces.Length; i++)
            land[i] = provinces[i] == id ? 1 : 0;
        for (var round = 0; round < 2; round++)
        {
            Blur(land, other, step: 1, lineStep: Side);
            Blur(other, land, step: Side, lineStep: 1);
        }
        return land;
    }

    /// <summary>Replaces each pixel by the mean of the pixels around it in the same row or column.</summary>
    /// <param name="step">The distance between two neighbours in a row or column, as a difference of indices.</param>
    /// <param name="lineStep">The distance between two rows or columns, as a difference of indices.</param>
    static void Blur(float[] from, float[] to, int step, int lineStep)
    {
        for (var line = 0; line < Side; line++)
        {
            var start = line * lineStep;
            var sum = from[start] * Radius;
            for (var i = 0; i < Radius; i++)
                sum += from[start + i * step];
            for (var i = 0; i < Side; i++)
            {
                sum += from[start + Math.Min(i + Radius, Side - 1) * step];
                to[start + i * step] = sum / BlurWidth;
                sum -= from[start + Math.Max(i - Radius, 0) * step];
            }
        }
    }
}
