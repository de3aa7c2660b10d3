/*
 * Checks the geometric helpers one by one: Voronoi cells, Bresenham lines, triangle rasterization,
 * Delaunay triangulation and geohashes. The tests share no state, and their random input comes
 * from fixed seeds, so a failure can be repeated. Where no exact result is written down, they
 * check a property that must hold for any input, such as the total area or equal distances. Only
 * the triangulation test starts the game loop, because it also looks at the mesh of a drawer
 * component.
 */
using System.Numerics;
using Engine;
using Generation;
using graphs;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic.Tools;
using Xunit;

namespace ClientTests.Generation;

/// <summary>Tests of the geometry that the generator of worlds uses.</summary>
public sealed class ShapeTests : ClientTest
{
    [Fact]
    public void Each_place_is_in_the_cell_of_the_nearest_site()
    {
        var random = new Random(5);
        // The cells of the first four sites meet in one point. The other sites have whole coordinates, so none of them
        // is as near to it.
        var meetingPoint = new Vector2(30.5f, 30.5f);
        List<Vector2> sites =
        [
            new(30.25f, 30.25f),
            new(30.75f, 30.25f),
            new(30.25f, 30.75f),
            new(30.75f, 30.75f),
            .. Enumerable.Range(0, 60).Select(_ => new Vector2(random.Next(100), random.Next(100))),
        ];
        // Two sites share a position.
        sites.Add(sites[3]);
        var voronoi = new Voronoi(sites, 100, 100);
        // All four cells must have a corner at the shared point, which a construction that allows
        // only three cells per corner could miss.
        for (var site = 0; site < 4; site++)
            Assert.Contains(voronoi.Cell(site), corner => Vector2.Distance(corner, meetingPoint) < 0.01f);
        for (var i = 0; i < 500; i++)
        {
            var point = new Vector2(random.NextSingle() * 100, random.NextSingle() * 100);
            // IndexOf compares by value, so for two sites on one position it gives the first
            // index, and that is the cell that must contain the point.
            var nearest = sites.IndexOf(sites.MinBy(site => Vector2.DistanceSquared(site, point)));
            Assert.True(
                FMathf.IsPointInPolygon(point, [.. voronoi.Cell(nearest)]),
                $"{point} is not in the cell of {sites[nearest]}"
            );
        }
        // The cells must fill the square without gaps or overlaps. A repeated site must therefore
        // not add its area a second time.
        Assert.Equal(100 * 100, Enumerable.Range(0, sites.Count).Sum(site => Area(voronoi.Cell(site))), 0.5);
        // A border lies on the bisector of its two sites, so its middle must be equally far from
        // both.
        Assert.All(voronoi.Borders, border =>
            Assert.Equal(
                Vector2.Distance(border.Site, (border.From + border.To) / 2),
                Vector2.Distance(border.Other, (border.From + border.To) / 2),
                0.01
            )
        );

        // The shoelace formula: a unit square gives the terms 0, 1, 1 and 0, and half of their sum
        // is 1. Abs makes the result independent of the direction in which the corners run.
        static double Area(IReadOnlyList<Vector2> cell) =>
            Math.Abs(
                cell.Select(
                        (corner, index) =>
                        {
                            var next = cell[(index + 1) % cell.Count];
                            return (double)corner.X * next.Y - (double)next.X * corner.Y;
                        }
                    )
                    .Sum()
            ) / 2;
    }

    /// <summary>
    /// A line has max(|dx|, |dy|) + 1 tiles, in order from start to end. From 0,0 to 4,2 the exact
    /// height at x = 1 is 0.5, which goes up to 1. Equal ends give a single tile.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 4, 2, "0,0 1,1 2,1 3,2 4,2")]
    [InlineData(0, 0, 1, 3, "0,0 0,1 1,2 1,3")]
    [InlineData(2, 2, 2, 2, "2,2")]
    [InlineData(3, 0, 0, 0, "3,0 2,0 1,0 0,0")]
    public void A_line_has_one_tile_for_each_step(int x, int y, int toX, int toY, string tiles) =>
        Assert.Equal(
            tiles,
            string.Join(
                ' ',
                Bresenham
                    .Line(new IntVector2(x, y), new IntVector2(toX, toY))
                    .Select(static tile => $"{tile.x},{tile.y}")
            )
        );

    /// <summary>Both ways to rasterize a triangle must fill all of it, and stay within its width.</summary>
    [Fact]
    public void Triangles_cover_the_whole_area()
    {
        var random = new Random(2);
        for (var i = 0; i < 200; i++)
        {
            var corners = Enumerable
                .Range(0, 3)
                .Select(_ => new IntVector2(random.Next(30), random.Next(30)))
                .ToArray();
            Vector2[] outline = [.. corners.Select(static corner => corner.ToFloat())];
            // Corners may coincide or lie on one line. Then no tile is well inside and only the
            // width check below has an effect.
            var inside =
                from x in Enumerable.Range(0, 30)
                from y in Enumerable.Range(0, 30)
                where IsWellInside(new(x, y), outline)
                select new IntVector2(x, y);
            foreach (
                var cells in new[]
                {
                    TriangleRasterization.Rasterize(corners[0], corners[1], corners[2]),
                    TriangleRasterization.Rasterize2(corners[0], corners[1], corners[2]),
                }
            )
            {
                Assert.Empty(inside.Except(cells));
                // One extra column is allowed on the right, but none on the left.
                Assert.All(cells, cell =>
                    Assert.True(cell.x >= corners.Min(static c => c.x) && cell.x <= corners.Max(static c => c.x) + 1)
                );
            }
        }

        static bool IsWellInside(Vector2 point, Vector2[] outline)
        {
            // The index is an angle in radians, so eight points spread around a circle of radius
            // 1.2. Tiles closer to an edge fail this and are exempt, since the two rasterizers may
            // treat edges differently.
            for (var i = 0; i < 8; i++)
                if (!FMathf.IsPointInPolygon(point + new Vector2(MathF.Cos(i), MathF.Sin(i)) * 1.2f, outline))
                    return false;
            return true;
        }
    }

    [Fact]
    public void No_site_lies_inside_the_circumcircle_of_a_triangle()
    {
        var triangulation = new DelaunayTriangulation();
        triangulation.Setup(new(-50, -50, 200, 200));
        foreach (var point in new Vector2[] { new(0, 0), new(9, 0), new(0, 9), new(9, 15) })
            triangulation.Add(point);
        var triangles = triangulation.GetTriangles();
        // A triangulation of n points with h on the hull has 2n - 2 - h triangles, here 10.
        Assert.Equal(2 * 8 - 2 - 4, triangles.Count); // 8 points, 4 of them on the outline
        // The first three vertices are exempt. A triangle's own corners lie on its circle, so
        // IsInCircle must not count points on the circle itself.
        Assert.All(triangles, triangle =>
            Assert.DoesNotContain(triangulation.GetVertices().Skip(3), triangle.IsInCircle)
        );

        GameLoop.Boot(new());
        var shown = new SceneObject("Triangles");
        shown.Add<DelaunayDrawer>();
        GameLoop.Step(0);
        // The test hands the drawer no points, so the drawer must arrive at ten triangles by
        // itself, with three indices for each.
        Assert.Equal(3 * triangles.Count, shown.Get<MeshRenderer>()!.Mesh!.Triangles.Length);
    }

    /// <summary>
    /// Each character holds five bits, longitude first, and a value exactly on a middle goes to the
    /// lower half. So 0,0 gives the bits 00111, which is "7", and the two extreme corners give only
    /// zeros or only ones.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, "7")]
    [InlineData(-90, -180, 2, "00")]
    [InlineData(90, 180, 2, "zz")]
    [InlineData(57.64911, 10.40744, 11, "u4pruydqqvj")]
    public void A_place_on_the_globe_has_a_short_text(double latitude, double longitude, int precision, string text) =>
        Assert.Equal(text, GeoHash.Encode(latitude, longitude, precision));
}
