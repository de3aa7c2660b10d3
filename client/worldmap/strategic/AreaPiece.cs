namespace Ordovan.GameLogic.Tools;

/// <summary>
/// A small piece of the map. Each pixel is a tile, with the number of its area in red and green, its province in blue
/// and its ground in alpha.
/// </summary>
static class AreaPiece
{
    /// <summary>Creates the piece in this column and row, or returns null outside of the map.</summary>
    public static Texture? Create(int column, int row)
    {
        if ((uint)column >= RealmPage.PagesAcross || (uint)row >= RealmPage.PagesAcross)
            return null;
        const int side = RealmPage.Side;
        var realm = RealmSource.Realm;
        var page = new RealmPage();
        page.Fill(realm, column, RealmPage.PagesAcross - 1 - row);
        var pixels = new Color32[side * side];
        for (var y = 0; y < side; y++)
        for (var x = 0; x < side; x++)
        {
            var index = RealmPage.IndexOf(x, y);
            // A river has no area of its own, but is explored together with the land around it.
            var area =
                page.Areas[index] == Realm.River
                    ? realm.Grid.AreaAt(column * side + x, row * side + y)
                    : page.Areas[index];
            // The low byte is enough to tell a province from its neighbours.
            pixels[(side - 1 - y) * side + x] = new(
                (byte)area,
                (byte)(area >> 8),
                (byte)realm.ProvinceOf(area),
                GetTopGround(page.Terrain[index])
            );
        }
        var texture = new Texture(side, side, Filter.Point) { Exact = true };
        texture.SetAll(pixels);
        return texture;
    }

    /// <summary>Returns the highest layer that reaches the tile's upper left corner.</summary>
    static byte GetTopGround(ulong terrain)
    {
        const ulong upperLeft = 0x1111_1111_1111_1111;
        return (byte)(BitOperations.Log2(terrain & upperLeft) / 4);
    }
}
