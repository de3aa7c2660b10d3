using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;
using Common;

namespace ArtTool.Map;

/// <summary>
/// The whole world as a painted map, made from the same seed as the game's tiles. The top row of the picture is row 0
/// of the tiles.
/// </summary>
sealed class RealmMap
{
    const int Side = 1024;

    float[] coast = [];
    float[] shelf = [];
    float[] ridge = [];
    float[] rise = [];
    float[] wood = [];
    float[] dry = [];
    float[] cold = [];
    float[] rivers = [];

    /// <summary>
    /// Draws the map. Recipe: realm [land] [size=2048x2048]. With "land" it is a mask: land is white, sea is black, and
    /// the coast has half brightness.
    /// </summary>
    public Picture Draw(Recipe recipe)
    {
        var (width, height) = recipe.Size("2048x2048");
        var coastOnly = recipe.Has("land");
        Survey(new Realm(), coastOnly);
        return new(PixelPainter.Paint(width, height, (x, y) =>
            {
                var light = ColorAt((x + .5f) / width, (y + .5f) / height, width, coastOnly);
                return PixelPainter.Opaque(PixelPainter.ToScreenColor(light));
            }));
    }

    /// <summary>
    /// Fills the masks of coast, mountains, woods and so on from the game's tiles, most of them blurred for soft edges.
    /// </summary>
    void Survey(Realm realm, bool coastOnly)
    {
        float[] land = new float[Side * Side];
        float[] peaks = new float[Side * Side];
        float[] hills = new float[Side * Side];
        float[] woods = new float[Side * Side];
        float[] sand = new float[Side * Side];
        float[] snow = new float[Side * Side];
        rivers = new float[Side * Side];
        Parallel.For(0, Side, y =>
        {
            for (var x = 0; x < Side; x++)
            {
                int tx = x * AreaGrid.MapSize / Side + 4;
                int ty = y * AreaGrid.MapSize / Side + 4;
                int i = y * Side + x;
                var ground = realm.GroundOf(realm.Grid.AreaAt(tx, ty));
                if (ground != Ground.DeepSea)
                    land[i] = 1;
                if (!coastOnly && ground != Ground.DeepSea)
                    rivers[i] = WaterOf(realm, tx - 4, ty - 4);
                switch (ground)
                {
                    case Ground.Mountain:
                        peaks[i] = 1;
                        break;
                    case Ground.Snow:
                        snow[i] = 1;
                        peaks[i] = .35f;
                        break;
                    case Ground.SnowMountain:
                        snow[i] = peaks[i] = 1;
                        break;
                    case Ground.Hill:
                        hills[i] = 1;
                        break;
                    case Ground.Jungle:
                        woods[i] = 1;
                        break;
                    case Ground.Desert or Ground.Beach:
                        sand[i] = 1;
                        break;
                }
            }
        });
        (coast, shelf, ridge, rise) = (Blur(land, 2), Blur(land, 16), Blur(peaks, 5), Blur(hills, 5));
        (wood, dry, cold) = (Blur(woods, 4), Blur(sand, 5), Blur(snow, 5));
    }

    /// <summary>Returns the height of the land, from which its light and shade are computed.</summary>
    float Relief(float u, float v)
    {
        var rockiness = Sample(ridge, u, v);
        var bumps = 0f;
        float weight = 1;
        float frequency = 60;
        float previousBump = 1;
        for (var i = 0; i < 4; i++)
        {
            var bump = MathF.Max(0, 1 - MathF.Abs(Noise.At(u * frequency, v * frequency, 100 + i)) * 1.7f);
            bump *= bump * previousBump;
            previousBump = Math.Clamp(bump * 1.8f, 0, 1);
            bumps += bump * weight;
            weight *= .5f;
            frequency *= 2;
        }
        return bumps * (rockiness * 1.5f + Sample(rise, u, v) * .55f + .05f) + rockiness * .6f;
    }

    /// <summary>Returns the colour of the map at a point.</summary>
    /// <param name="width">Width of the map in pixels.</param>
    Vector3 ColorAt(float x, float y, int width, bool coastOnly)
    {
        // Shift the position by noise. Otherwise the areas would have straight edges.
        var u = x + Noise.Layers(x * 28, y * 28, 3, 5) * .007f;
        var v = y + Noise.Layers(x * 28, y * 28, 3, 6) * .007f;
        var shore = Sample(coast, u, v) + Noise.Layers(u * 180, v * 180, 3, 9) * .12f;
        if (coastOnly)
            return new(MathF.Pow(Math.Clamp(shore, 0, 1), 2.2f));
        if (shore < .5f)
            return SeaAt(u, v, shore);
        return Vector3.Lerp(
            LandAt(u, v, shore, width),
            Material.Hex("#2F6E8C"),
            Easing.Smooth(.05f, .32f, Sample(rivers, x, y)) * .9f
        );
    }

    /// <summary>Returns the colour of the sea, which depends on its depth.</summary>
    Vector3 SeaAt(float u, float v, float shore)
    {
        var depth = Math.Clamp(Sample(shelf, u, v) * 2.2f, 0, 1);
        var color = Vector3.Lerp(Material.Hex("#16374F"), Material.Hex("#3E7C8C"), depth * depth);
        // Lines that follow the coast, as on old maps.
        var line = MathF.Abs(depth * 7 - MathF.Round(depth * 7));
        color += new Vector3(.05f, .07f, .07f) * Math.Clamp(1 - line * 9, 0, 1) * Easing.Smooth(.12f, .5f, depth);
        color *= 1 + Noise.Layers(u * 60, v * 130, 3, 12) * .16f;
        return Vector3.Lerp(color, Material.Hex("#C8C8A0"), Easing.Smooth(.44f, .5f, shore) * .8f);
    }

    /// <summary>Returns the colour of the land, which depends on its ground and on the light.</summary>
    Vector3 LandAt(float u, float v, float shore, int width)
    {
        var h = Relief(u, v);
        var n = Vector3.Normalize(
            new((h - Relief(u + 1f / width, v)) * 2.3f, (h - Relief(u, v + 1f / width)) * 2.3f, 1)
        );
        var light = Math.Clamp(Vector3.Dot(n, Vector3.Normalize(new(-.6f, -.65f, .75f))) * 1.3f, .15f, 1.5f);
        var patch = Noise.Layers(u * 40, v * 40, 4, 14);
        var color = Vector3.Lerp(Material.Hex("#7C8A4C"), Material.Hex("#9A9A5C"), Math.Clamp(patch + .5f, 0, 1));
        color = Vector3.Lerp(color, Material.Hex("#CDB37C"), Sample(dry, u, v));
        color = Vector3.Lerp(color, Material.Hex("#8A7F58"), Sample(rise, u, v) * .6f);
        var trees = Easing.Smooth(.3f, .55f, Sample(wood, u, v) + patch * .3f);
        var crown = trees > 0 ? Noise.RoundBumps(u * width / 5, v * width / 5, 15) : 0;
        color = Vector3.Lerp(color, Material.Hex("#3F6238") * (.55f + .8f * crown), trees * .9f);
        color = Vector3.Lerp(color, Material.Hex("#8B8074"), Easing.Smooth(.15f, .6f, Sample(ridge, u, v)));
        color = Vector3.Lerp(
            color,
            Material.Hex("#EDF1F6"),
            Math.Clamp(
                Easing.Smooth(.25f, .7f, Sample(cold, u, v) + Noise.Layers(u * 30, v * 30, 4, 16) * .5f)
                    + Easing.Smooth(1.75f, 2.3f, h) * .8f,
                0,
                1
            )
        );
        return Vector3.Lerp(Material.Hex("#D8C79A"), color, Easing.Smooth(.5f, .57f, shore)) * (.3f + .74f * light);
    }

    /// <summary>Returns the share of a pixel that rivers and lakes cover, from 0 to 1.</summary>
    static float WaterOf(Realm realm, int left, int top)
    {
        const int tiles = AreaGrid.MapSize / Side;
        const int step = 2;
        const int samples = tiles / step * (tiles / step);
        var waterSamples = 0;
        for (var y = 0; y < tiles; y += step)
        for (var x = 0; x < tiles; x += step)
            if (realm.AreaAt(left + x, top + y) == Realm.River)
                waterSamples++;
        return (float)waterSamples / samples;
    }

    static float Sample(float[] map, float u, float v)
    {
        float x = Math.Clamp(u * Side - .5f, 0, Side - 1.001f);
        float y = Math.Clamp(v * Side - .5f, 0, Side - 1.001f);
        int ix = (int)x;
        int iy = (int)y;
        int index = iy * Side + ix;
        float fx = x - ix;
        float fy = y - iy;
        return (map[index] * (1 - fx) + map[index + 1] * fx) * (1 - fy)
            + (map[index + Side] * (1 - fx) + map[index + Side + 1] * fx) * fy;
    }

    static float[] Blur(float[] map, float radius) => Carving.Blur(map, Side, Side, radius);
}
