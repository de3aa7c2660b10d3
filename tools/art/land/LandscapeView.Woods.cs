using System.Numerics;
using ArtTool.Paint;

namespace ArtTool.Land;

// Paints the woods tree by tree over the finished ground, so treetops stand out on ridges, and nearer hills hide the
// trees behind them.
sealed partial class LandscapeView
{
    /// <summary>Distance up to which single trees are painted. Farther away, woods are only a darker ground.</summary>
    const float WoodsEnd = 9500;

    static readonly Vector3 snow = new(.72f, .8f, .9f);
    static readonly Vector3 defaultWood = new GroundCover().Wood;
    static readonly Vector3[] greens =
    [
        new(.028f, .058f, .042f),
        new(.036f, .07f, .042f),
        new(.042f, .072f, .038f),
        new(.054f, .074f, .036f),
    ];

    readonly record struct Tree(
        float X,
        float Foot,
        float Height,
        float Distance,
        bool IsBroadleaf,
        int LeafSeed,
        Vector3 Lit,
        Vector3 Dark,
        Vector3 Fog
    );

    /// <summary>
    /// Returns how wooded a place is, from 0 to 1. Woods grow on gentle slopes below the rocks, and not on trampled
    /// fields.
    /// </summary>
    float WoodDensity(float x, float z, float groundHeight, float steepness, float variation) =>
        Easing.Smooth(
            -.1f,
            .1f,
            Noise.Layers(x * .0016f, z * .0016f, 3, 77) + land.Cover.Woods - .8f - steepness * .25f
        )
        * (1 - Easing.Smooth(650, 1000, groundHeight + variation * 200))
        * (1 - OpenFieldShare(z, variation));

    float OpenFieldShare(float z, float variation) =>
        land.Field > 0 ? 1 - Easing.Smooth(land.Field * .7f, land.Field, z + variation * land.Field * .5f) : 0;

    void Plant(Vector3[] pixels, float[] depth)
    {
        var rows = new List<float>();
        for (var z = Near * 1.1f; z < WoodsEnd; z += TreeSpacing(z))
            rows.Add(z);
        rows.Reverse();
        var trees = new List<Tree>[rows.Count];
        Parallel.For(0, rows.Count, i => trees[i] = PlantRow(rows[i], (int)(rows[i] * 7)));
        // Paint the farthest trees first, so that nearer ones cover them. Each thread has a vertical strip of its own,
        // so no two write the same pixel.
        const int strip = 64;
        Parallel.For(0, (width + strip - 1) / strip, s =>
        {
            int left = s * strip;
            int right = Math.Min(width, left + strip);
            foreach (var row in trees)
            foreach (var tree in row)
                if (tree.X + tree.Height * .4f > left && tree.X - tree.Height * .4f < right)
                    Paint(tree, pixels, depth, left, right);
        });
    }

    /// <summary>
    /// Returns the distance between trees in metres. Far away, where they look small, fewer and larger ones are enough.
    /// </summary>
    static float TreeSpacing(float z) => 10 + z * .0016f;

    List<Tree> PlantRow(float z, int seed)
    {
        var trees = new List<Tree>();
        float spacing = TreeSpacing(z);
        float halfWidth = ViewTangent * 1.05f * z;
        for (var i = (int)(-halfWidth / spacing); i < halfWidth / spacing; i++)
        {
            float x = (i + Noise.Cell(i, seed, 1)) * spacing;
            float distance = z + (Noise.Cell(i, seed, 2) - .5f) * spacing;
            var groundHeight = land.Height(x, distance, 8);
            if (groundHeight < 9 || groundHeight > 1100)
                continue;
            var step = MathF.Max(8, z * .003f);
            var steepness =
                1
                - Vector3
                    .Normalize(
                        new(
                            groundHeight - land.Height(x + step, distance, 7),
                            step,
                            groundHeight - land.Height(x, distance + step, 7)
                        )
                    )
                    .Y;
            var variation = Noise.Layers(x * .004f, distance * .004f, 3, 9);
            // The random threshold leaves gaps in the woods, and single trees outside their edge.
            if (
                steepness > .42f
                || WoodDensity(x, distance, groundHeight, steepness, variation) < .12f + .75f * Noise.Cell(i, seed, 3)
            )
                continue;
            var kind = Noise.Cell(i, seed, 4);
            var isBroadleaf = Noise.At(x * .003f, distance * .003f, 78) + kind * .35f > .3f;
            var treeHeight = (isBroadleaf ? 15 : 20) * (.65f + .6f * Noise.Cell(i, seed, 5)) * (1 + z * .00006f);
            var green =
                greens[Math.Min(greens.Length - 1, (int)(Noise.Cell(i, seed, 6) * 2.2f + (isBroadleaf ? 1.6f : 0)))]
                * (.8f + .4f * kind);
            green = Vector3.Lerp(
                green * land.Cover.Wood / defaultWood,
                snow,
                land.Cover.Frost * Noise.Cell(i, seed, 7) * 1.5f
            );
            var light = Shadow(x, distance);
            // Compute the haze once for the whole tree: all its pixels are equally far away.
            Vector3 fog = Haze(color: default, x / distance, distance, groundHeight);
            Vector3 clear = Haze(Vector3.One, x / distance, distance, groundHeight) - fog;
            trees.Add(
                new(
                    (x / distance * Focal) + width / 2f,
                    Horizon * height + (EyeHeight - groundHeight) / distance * Focal,
                    treeHeight / distance * Focal,
                    distance,
                    isBroadleaf,
                    (int)(kind * 1000),
                    green * air.Sun * light * clear,
                    green * air.Ambient * clear,
                    fog
                )
            );
        }
        return trees;
    }

    void Paint(Tree tree, Vector3[] pixels, float[] depth, int left, int right)
    {
        var halfWidth = tree.Height * (tree.IsBroadleaf ? .36f : .2f);
        int top = Math.Max(0, (int)(tree.Foot - tree.Height));
        int bottom = Math.Min(height - 1, (int)(tree.Foot + tree.Height * .04f));
        int from = Math.Max(left, (int)(tree.X - halfWidth - 1));
        int to = Math.Min(right - 1, (int)(tree.X + halfWidth + 1));
        var frontDepth = tree.Distance * .985f - 12;
        var showsLeaves = tree.Height > 14;
        for (var y = top; y <= bottom; y++)
        {
            var heightShare = (tree.Foot - y - .5f) / tree.Height;
            for (var x = from; x <= to; x++)
            {
                var i = y * width + x;
                if (depth[i] < frontDepth)
                    continue;
                var sideShare = (x + .5f - tree.X) / halfWidth;
                var leaves = showsLeaves
                    ? Noise.At((x - tree.X) / tree.Height * 17 + tree.LeafSeed, heightShare * 17, 79)
                    : 0;
                var crownHalfWidth = tree.IsBroadleaf
                    ? Crown(heightShare, leaves)
                    : Spruce(heightShare, MathF.Abs(sideShare), leaves);
                var coverage =
                    Math.Clamp((crownHalfWidth - MathF.Abs(sideShare)) * halfWidth + .5f, 0, 1)
                    * Math.Clamp((1 - heightShare) * tree.Height, 0, 1);
                if (coverage <= 0)
                    continue;
                var bulge = sideShare / MathF.Max(.2f, crownHalfWidth);
                var normal = Vector3.Normalize(new(bulge, .35f + .7f * heightShare, .35f - .3f * bulge * bulge));
                var sun =
                    MathF.Max(0, Vector3.Dot(normal, air.SunFrom)) * (.35f + .9f * heightShare) * (1 + leaves * .9f);
                var color =
                    tree.Lit * sun * 1.15f + tree.Dark * (.25f + .95f * heightShare) * (1 + leaves * .6f) + tree.Fog;
                pixels[i] = Vector3.Lerp(pixels[i].X < 0 ? color : pixels[i], color, coverage);
                if (coverage > .5f)
                    depth[i] = tree.Distance;
            }
        }
    }

    /// <summary>
    /// Returns half the width of a spruce at a height, as a fraction of its widest place. The branches form tiers that
    /// hang down a little.
    /// </summary>
    static float Spruce(float heightShare, float sideShare, float leaves)
    {
        if (heightShare < .06f)
            return .1f;
        var tier = (1 - heightShare) * 8 - sideShare * .6f;
        return (1 - heightShare) * (.72f + .4f * (tier - MathF.Floor(tier))) + leaves * .12f;
    }

    static float Crown(float heightShare, float leaves)
    {
        if (heightShare < .16f)
            return .09f;
        var v = (heightShare - .56f) / .44f;
        return MathF.Sqrt(MathF.Max(0, 1 - v * v)) * (.9f + leaves * .35f);
    }
}
