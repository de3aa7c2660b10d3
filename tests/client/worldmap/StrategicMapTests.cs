/*
 * Checks the geometry of the strategic map, which is shown turned by 45 degrees, and the pictures
 * it is drawn from. GetPieces is compared with sampled points of the window, and LimitOffset with
 * the bounds that it also writes into the DragableMap. One MapTools serves all tests. The last
 * test compares a province's number in the picture with the realm's own data.
 */
using System.Numerics;
using Common;
using Engine;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Tools;
using VexaEngine.UI.Extends;
using Xunit;

namespace ClientTests.WorldMap;

public sealed class StrategicMapTests : ClientTest
{
    static readonly MapTools map = new();

    /// <summary>
    /// The strategic map is drawn in square pieces. All pieces in the window must be listed, but others would waste
    /// memory.
    /// </summary>
    [Theory]
    [InlineData(4096, 4096, 1480, 1020, 1.1f, MapTools.SmallPieceSide, 32)]
    [InlineData(100, 100, 1480, 1020, 1.1f, MapTools.SmallPieceSide, 10)]
    [InlineData(4096, 4096, 1480, 1020, 0.25f, MapTools.LargePieceSide, 38)]
    [InlineData(4880, 4880, 1480, 1020, 0.55f, MapTools.LargePieceSide, 10)]
    [InlineData(4760, 3688, 290, 134, 1, MapTools.SmallPieceSide, 3)]
    public void A_turned_window_lists_the_pieces_under_it(
        int x,
        int y,
        int width,
        int height,
        float scale,
        int side,
        int count
    )
    {
        var pieces = map.GetPieces(new(x, y), new(width, height), scale, side);
        Assert.Equal(count, pieces.Count);
        Assert.Equal(count, pieces.Distinct().Count());
        // The window is sampled every 10 pixels from its middle, which is dense enough to find a
        // missing piece without testing each pixel.
        for (var right = -width / 2; right <= width / 2; right += 10)
        for (var down = -height / 2; down <= height / 2; down += 10)
        {
            // Turns a window position back into map tiles. At scale 1.1, a point 740 to the right
            // of the middle (4096, 4096) lies at about (4572, 3620): moving right raises X and
            // lowers Y by the same amount.
            var position = new Vector2(
                x + (down + right) * MapTools.Sin45 / scale,
                y + (down - right) * MapTools.Sin45 / scale
            );
            // A window near the border shows places outside the world, for which there are no
            // pieces.
            if (position.X is < 0 or >= AreaGrid.MapSize || position.Y is < 0 or >= AreaGrid.MapSize)
                continue;
            // Pieces are numbered from 1, row by row. With n pieces in a row, the second row
            // starts at n + 1.
            Assert.Contains((int)position.Y / side * (AreaGrid.MapSize / side) + (int)position.X / side + 1, pieces);
        }
    }

    [Fact]
    public void A_dragged_map_stays_within_its_bounds()
    {
        var drag = new SceneObject("Map").Add<DragableMap>();
        var offset = new Vector2(9000, 9000);
        // Turned, the offset (9000, 9000) would be about 12,728 to the side, far beyond the bound,
        // so X must stop exactly at maxX. The offset is passed by reference and must be corrected
        // too, or it would no longer agree with the turned one.
        map.LimitOffset(ref offset, out var turned, map.ProvinceChoiceWindow, new(4096, 4096), scale: 0.55f, drag);
        Assert.Equal(drag.maxX, turned.X);
        Assert.InRange(turned.Y, drag.minY, drag.maxY);
        Assert.Equal(turned.X, (offset.X + offset.Y) * MapTools.Sin45, 0.1f);
    }

    [Fact]
    public void A_world_smaller_than_its_window_stays_in_the_middle()
    {
        var drag = new SceneObject("Map").Add<DragableMap>();
        var offset = new Vector2(900, 900);
        map.LimitOffset(ref offset, out var turned, map.FilledWindow, new(4096, 4096), scale: 0.05f, drag);
        Assert.Equal(0, turned.Length(), 1f);
        // Equal bounds leave no room for dragging.
        Assert.Equal((drag.minX, drag.minY), (drag.maxX, drag.maxY));
    }

    /// <summary>A place on which the map is centred must be visible, even in a corner of the world.</summary>
    [Theory]
    [InlineData(4096, 4096)]
    [InlineData(300, 300)]
    [InlineData(7900, 300)]
    [InlineData(300, 7900)]
    [InlineData(7900, 7900)]
    public void Each_corner_of_the_world_comes_into_view(int x, int y)
    {
        foreach (var scale in new float[] { 0.25f, 1.1f, 2 })
        {
            var offset = Vector2.Zero;
            // Without a drag object only the offsets are limited. The offset starts at zero, so
            // whatever remains in turned is the shift that the limits force, and it must stay
            // within half a window.
            map.LimitOffset(ref offset, out var turned, map.FilledWindow, new(x, y), scale, drag: null);
            Assert.InRange(Math.Abs(turned.X), 0, map.FilledWindow.x / 2);
            Assert.InRange(Math.Abs(turned.Y), 0, map.FilledWindow.y / 2);
        }
    }

    /// <summary>The map's picture has smoothed borders, but at its centre a province must match its tiles.</summary>
    [Fact]
    public void The_picture_and_the_tiles_agree_on_provinces()
    {
        var realm = RealmSource.Realm;
        var source = new StrategicMapSource();
        foreach (var (province, _) in realm.FamousCities.Where(famousCity => Realm.RegionOf(famousCity.Key) == 7))
        {
            var areas = Enumerable
                .Range(1, AreaGrid.Count)
                .Where(area => AreaGrid.Exists(area) && realm.ProvinceOf(area) == province)
                .Select(realm.CentreOf)
                .ToList();
            // The mean of the area centres serves as the province's middle, far from the smoothed
            // borders.
            int x = (int)areas.Average(centre => centre.X);
            int y = (int)areas.Average(centre => centre.Y);
            var piece = (Texture)
                source.Open(
                    $"Textures/Map/ProvinceIndexs4444/AreaIndexMap{x / 1024:00}{y / 1024:00}",
                    typeof(Texture)
                )!;
            // One pixel stands for 4 tiles, pieces have a border of one pixel, and rows run from
            // the top while y runs upwards. A tile 8 to the right and 8 up within its piece is
            // read from column 3 and row Height - 4.
            var pixel = piece.GetAll()[(piece.Height - 2 - y % 1024 / 4) * piece.Width + x % 1024 / 4 + 1];
            // The number is split into two bytes, the lower one in red: 7010 is red 98 and green
            // 27, as 98 + 256 * 27 = 7010.
            Assert.Equal(province, pixel.R + 256 * pixel.G);
        }
    }
}
