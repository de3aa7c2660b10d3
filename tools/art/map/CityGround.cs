using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Map;

/// <summary>
/// The ground of a city, seen from the same angle as its buildings. Positions are units of the city scene: 0,0 is the
/// middle, x goes right, y up. The picture is cut into pieces: "piece=3 of=4x2" is the third, counted row by row from
/// the top left. A recipe's parts are:
/// <code>
/// river x,y x,y ... w=2
/// road x,y x,y ... w=.8: paved
/// lane x,y x,y ... w=.8: trodden earth
/// clear x,y x,y ... w=2: nothing grows there
/// plot x,y r=2: trodden earth
/// town x,y r=9: trodden earth between tufts of grass
/// square x,y r=3: paved, with sides parallel to the walls of the houses
/// MODEL forest|edge|scatter|yard units=3 [count=80]: plants, spread where nothing else is
/// </code>
/// </summary>
sealed class CityGround(ModelPainter models)
{
    const float GroundWidth = 46.08f;
    const float GroundHeight = 25.6f;
    const int PixelsPerUnit = 100;

    /// <summary>
    /// Side of the blocks in which the ground is painted, in pixels. Each block only considers the roads and rivers
    /// near it.
    /// </summary>
    const int BlockSide = 32;

    /// <summary>Pixels per unit of a model, chosen so that trees match the size of the houses.</summary>
    const float ModelScale = 56;

    const int Width = (int)(GroundWidth * PixelsPerUnit);
    const int Height = (int)(GroundHeight * PixelsPerUnit);

    /// <summary>Finished grounds, each with the number of pieces that are still to be cut from it.</summary>
    readonly Dictionary<string, (SKBitmap Whole, int Left)> grounds = [];

    public Picture Draw(Recipe recipe)
    {
        var division = recipe.Numbers(recipe.Text("of", "1x1"));
        int piece = recipe.Count("piece", 1) - 1;
        int columns = (int)division[0];
        int rows = (int)division[1];
        lock (grounds)
        {
            var key = string.Concat(recipe.Parts);
            var (ground, piecesLeft) = grounds.TryGetValue(key, out var cached)
                ? cached
                : (PaintGround(recipe), columns * rows);
            if (piecesLeft > 1)
                grounds[key] = (ground, piecesLeft - 1);
            else
                grounds.Remove(key);
            var piecePicture = PixelPainter.CreateBitmap(Width / columns, Height / rows);
            using var canvas = new SKCanvas(piecePicture);
            canvas.DrawBitmap(
                ground,
                -(piece % columns) * piecePicture.Width,
                -(piece / columns) * piecePicture.Height,
                SKSamplingOptions.Default
            );
            return new(piecePicture);
        }
    }

    SKBitmap PaintGround(Recipe recipe)
    {
        var plan = CityPlan.Of(recipe);

        var bitmap = PixelPainter.CreateBitmap(Width, Height);
        var target = bitmap.GetPixels();
        Parallel.For(0, (Height + BlockSide - 1) / BlockSide, row =>
        {
            for (var left = 0; left < Width; left += BlockSide)
            {
                var nearbyPlan = plan.GetNearby(
                    GetPosition(left + BlockSide / 2, row * BlockSide + BlockSide / 2),
                    new Vector2(BlockSide / 2, BlockSide).Length() / PixelsPerUnit
                );
                for (var py = row * BlockSide; py < Math.Min((row + 1) * BlockSide, Height); py++)
                for (var px = left; px < Math.Min(left + BlockSide, Width); px++)
                {
                    var light = Ground(GetPosition(px, py), nearbyPlan);
                    var color = PixelPainter.Opaque(PixelPainter.ToScreenColor(light));
                    PixelPainter.Write(target, py * Width + px, color);
                }
            }
        });
        using var canvas = new SKCanvas(bitmap);
        var kinds = recipe.Parts.Where(p => !CityPlan.Words.Contains(p.Painter)).ToList();
        Plant(canvas, kinds, plan.GetFreeDistance);
        return bitmap;
    }

    static Vector2 GetPosition(int px, int py) =>
        new((px + .5f) / PixelsPerUnit - GroundWidth / 2, GroundHeight / 2 - (py + .5f) / PixelsPerUnit);

    /// <summary>Returns the colour of the ground, without plants.</summary>
    static Vector3 Ground(Vector2 position, CityPlan plan)
    {
        float x = position.X;
        float y = position.Y * 2;
        float Bumps(float dx, float dy) => Noise.Layers((x + dx) * .9f, (y + dy) * .9f, 4, 11);
        var light = 1 + Math.Clamp((Bumps(0, 0) - Bumps(-.12f, .12f)) * 1.7f, -.25f, .25f);
        var patch = Noise.Layers(x * .22f, y * .22f, 4, 5);
        var color = Vector3.Lerp(new(.125f, .2f, .052f), new(.24f, .27f, .085f), Math.Clamp(patch + .5f, 0, 1));
        // Stretch the noise, because blades of grass are longer than wide.
        color *= 1 + Noise.At(x * 9, y * 9, 3) * .14f + Noise.At(x * 34, y * 13, 4) * .26f;
        color *= light;

        var freeDistance = plan.GetFreeDistance(position);
        var centerDistance = new Vector2(position.X / GroundWidth, position.Y / GroundHeight).Length();
        // Brighten the middle, where the castle stands.
        var shade = 1.14f - .62f * Easing.Smooth(.24f, .72f, centerDistance);
        if (freeDistance > .9f)
            return color * shade;

        var ragged = Noise.Layers(x * 1.7f, y * 1.7f, 3, 21);
        // Trodden earth between houses and along roads, then the road itself.
        var roadDistance = CityPlan.DistanceToNearest(plan.Roads, position);
        var laneDistance = CityPlan.DistanceToNearest(plan.Lanes, position);
        var grit = Noise.At(x * 38, y * 38, 36);
        var earth =
            new Vector3(.3f, .215f, .125f)
            * (1 + Noise.Layers(x * 5, y * 5, 2, 31) * .45f + grit * .22f + MathF.Max(0, grit - .42f) * 1.4f)
            * (.6f + .4f * light);
        var tufts = Easing.Smooth(-.28f, .3f, Noise.Layers(x * .8f, y * .8f, 4, 33));
        var trodden =
            Easing.Smooth(.9f, -1.2f, CityPlan.DistanceToNearest(plan.Towns, position) + ragged) * (.3f + .65f * tufts);
        // The most trodden places have cobblestones.
        var yard = Vector3.Lerp(
            earth * 1.15f,
            Paving(x, y, .2f, .15f) * 1.04f * light,
            Easing.Smooth(.55f, 1, tufts) * .6f
        );
        color = Vector3.Lerp(color, yard, trodden);
        color = Vector3.Lerp(
            color,
            earth,
            Easing.Smooth(.26f, -.06f, MathF.Min(roadDistance, laneDistance) + ragged * .22f) * .95f
        );
        var plotDistance =
            CityPlan.DistanceToNearest(plan.Plots, position) + ragged * .4f + Noise.Layers(x * 4, y * 4, 2, 22) * .5f;
        color = Vector3.Lerp(color, Vector3.Lerp(earth * 1.06f, color, .25f), Easing.Smooth(.16f, -.14f, plotDistance));
        var squareDistance = CityPlan.DistanceToNearest(plan.Squares, position);
        roadDistance = MathF.Min(squareDistance, roadDistance + .12f);
        if (roadDistance < .1f)
        {
            // A row of brighter kerbstones lines each street. A square has several such rows, one inside the other.
            var row = squareDistance < 0 ? squareDistance % 1.8f : roadDistance;
            var kerb = Easing.Smooth(-.2f, -.17f, row) * Easing.Smooth(-.02f, -.05f, row);
            color = Vector3.Lerp(
                color,
                Paving(x, y, .52f, .34f) * (1 + kerb * .3f),
                Easing.Smooth(.06f + ragged * .08f, -.05f, roadDistance)
            );
            color *= 1 - .3f * Easing.Smooth(.03f, 0, MathF.Abs(row + .2f));
        }

        var riverDistance = CityPlan.DistanceToNearest(plan.Rivers, position) + ragged * .35f;
        if (riverDistance < .8f)
        {
            var shore = new Vector3(.42f, .35f, .22f) * (1 + Noise.At(x * 12, y * 12, 41) * .2f);
            color = Vector3.Lerp(color, shore, Easing.Smooth(.5f, .15f, riverDistance));
            var wave = Noise.Layers(x * 1.6f + Noise.At(x, y, 43) * .5f, y * 4.2f, 4, 44);
            var water =
                Vector3.Lerp(new(.055f, .2f, .25f), new(.016f, .085f, .15f), Easing.Smooth(0, -1.6f, riverDistance))
                    * (1 + wave * .5f)
                + new Vector3(.3f, .36f, .36f) * Easing.Smooth(.3f, .5f, wave);
            color = Vector3.Lerp(color, water, Easing.Smooth(.07f, -.05f, riverDistance));
            color += new Vector3(.35f) * Easing.Smooth(.1f, 0, MathF.Abs(riverDistance + .06f)) * (.5f + wave);
        }
        return color * shade;
    }

    /// <summary>Returns the colour of flagstones that are laid parallel to the walls of the houses.</summary>
    static Vector3 Paving(float x, float y, float length, float width)
    {
        float u = (x + y) * .7071f / length;
        float v = (y - x) * .7071f / width;
        var row = (int)MathF.Floor(v);
        u += (row & 1) * .5f;
        var column = (int)MathF.Floor(u);
        var edge = MathF.Min(MathF.Min(u - column, column + 1 - u) * 1.5f, MathF.Min(v - row, row + 1 - v));
        var shade = .8f + Noise.Cell(column, row, 51) * .4f + Noise.At(x * 7, y * 7, 52) * .16f;
        return new Vector3(.36f, .315f, .25f) * shade * (.5f + .5f * Easing.Smooth(0, .13f, edge));
    }

    void Plant(SKCanvas canvas, List<Recipe> kinds, Func<Vector2, float> getFreeDistance)
    {
        var plants = new List<(Vector2 At, SKBitmap Picture)>();
        for (var k = 0; k < kinds.Count; k++)
        {
            var kind = kinds[k];
            var units = kind.Number("units", 3);
            var side = (int)(units * ModelScale);
            // The picture is half as wide again as the plant, to make room for the shadow on its right.
            var picture = models.DrawNamed(
                kind.Painter,
                kind,
                new Stage
                {
                    Tall = units,
                    Target = new(0, units * .3f, 0),
                    Shadow = .42f,
                },
                side * 3 / 2,
                side
            );
            var count = kind.Count("count", 80);
            for (int n = 0, tried = 0; n < count && tried < count * 40; tried++)
            {
                var position = new Vector2(
                    (Noise.Cell(tried, k, 60) - .5f) * GroundWidth,
                    (Noise.Cell(tried, k, 61) - .5f) * GroundHeight
                );
                var freeDistance = getFreeDistance(position);
                var edgeShare = new Vector2(position.X / GroundWidth, position.Y / GroundHeight).Length() * 2;
                var woodiness = Noise.Layers(position.X * .3f, position.Y * .6f, 3, 62 + k / 4);
                var grows = kind.Word(0, "scatter") switch
                {
                    "forest" => freeDistance > .7f && woodiness + (edgeShare - .85f) * 1.3f > .12f,
                    "edge" => freeDistance is > .25f and < 1.1f,
                    "scatter" => freeDistance > .5f,
                    "yard" => freeDistance is > .75f and < 1.7f
                        && edgeShare < .95f
                        && plants.TrueForAll(other => GroundPart.Distance(other.At, position) > units * .7f),
                    var other => throw kind.Fault(
                        $"plants grow in a forest, at an edge, in a yard or scattered, not \"{other}\""
                    ),
                };
                if (!grows)
                    continue;
                plants.Add((position, picture));
                n++;
            }
        }
        foreach (var (at, plant) in plants.OrderByDescending(p => p.At.Y))
            canvas.DrawBitmap(
                plant,
                (at.X + GroundWidth / 2) * PixelsPerUnit - plant.Width / 2f,
                (GroundHeight / 2 - at.Y) * PixelsPerUnit - plant.Height * .74f,
                SKSamplingOptions.Default
            );
    }
}
