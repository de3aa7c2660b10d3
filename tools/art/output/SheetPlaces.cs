using SkiaSharp;

namespace ArtTool.Output;

/// <summary>
/// The arrangement of many pictures on one sheet. Weak graphics cards accept no texture that is wider or higher than
/// <see cref="LargestSide"/>. A larger sheet therefore consists of several pieces of the same height, one below the
/// other, and no picture crosses their borders.
/// </summary>
static class SheetPlaces
{
    const int LargestSide = 4096;
    const int NarrowestWidth = 64;
    const int MostPieces = 4;

    /// <summary>
    /// Step between the heights that are tried for a sheet of one piece, in pixels. <see cref="StepOfPieces"/> is
    /// larger, so that the pieces can be halved for the smaller copies of the sheet.
    /// </summary>
    const int Step = 4;

    const int StepOfPieces = 64;

    /// <summary>
    /// Returns the narrowest sheet that is no taller than wide, and makes it as low as possible. If everything is too
    /// large for one piece, returns the fewest pieces.
    /// </summary>
    public static (SKPointI[] Places, int Width, int Height) Find(SKSizeI[] sizes)
    {
        for (var width = NarrowestWidth; width <= LargestSide; width *= 2)
            if (Find(sizes, width, 1, Step) is { } found)
                return found;
        for (var pieces = 2; pieces <= MostPieces; pieces++)
            if (Find(sizes, LargestSide, pieces, StepOfPieces) is { } found)
                return found;
        throw new InvalidOperationException(
            "the sheet has become too large; give some of its sprites a sheet of their own"
        );
    }

    static (SKPointI[] Places, int Width, int Height)? Find(SKSizeI[] sizes, int width, int pieces, int step)
    {
        if (sizes.Length == 0 || sizes.Max(static s => s.Width) > width)
            return null;
        var area = sizes.Sum(static s => (long)s.Width * s.Height);
        var minHeight = Math.Max(sizes.Max(static s => s.Height), (int)(area / width / pieces));
        // The engine derives the number of pieces from the total height, so the height must not fit into fewer pieces.
        if (pieces > 1)
            minHeight = Math.Max(minHeight, (pieces - 1) * LargestSide / pieces + 1);
        var order = Enumerable
            .Range(0, sizes.Length)
            .OrderByDescending(i => sizes[i].Height)
            .ThenByDescending(i => sizes[i].Width)
            .ToArray();
        // Try rows first, which suit many pictures of nearly the same size. For few different ones, a tight fit needs
        // less space.
        for (var height = (minHeight + step - 1) / step * step; height <= width; height += step)
            if (
                (
                    PlaceAll(sizes, order, width, height, pieces, inRows: true)
                    ?? PlaceAll(sizes, order, width, height, pieces, inRows: false)
                ) is
                { } places
            )
                return (places, width, height * pieces);
        return null;
    }

    /// <summary>Returns where each picture lies; null if they don't all fit.</summary>
    static SKPointI[]? PlaceAll(SKSizeI[] sizes, int[] order, int width, int height, int pieces, bool inRows)
    {
        var places = new SKPointI[sizes.Length];
        var freeRooms = Enumerable.Range(0, pieces).Select(_ => new FreeRoom(SKRectI.Create(width, height))).ToArray();
        foreach (var i in order)
        {
            var piece = 0;
            SKPointI? corner = null;
            while (piece < pieces && (corner = freeRooms[piece].Take(sizes[i], inRows)) is null)
                piece++;
            if (corner is not { } found)
                return null;
            places[i] = new(found.X, found.Y + piece * height);
        }
        return places;
    }

    /// <summary>The free space of a piece: all largest empty rectangles, which can overlap.</summary>
    sealed class FreeRoom(SKRectI whole)
    {
        List<SKRectI> rooms = [whole];

        public SKPointI? Take(SKSizeI size, bool inRows)
        {
            var bestRoom = -1;
            var leastWaste = (int.MaxValue, int.MaxValue);
            for (var i = 0; i < rooms.Count; i++)
            {
                int spareWidth = rooms[i].Width - size.Width;
                int spareHeight = rooms[i].Height - size.Height;
                if (spareWidth < 0 || spareHeight < 0)
                    continue;
                var waste = inRows
                    ? (rooms[i].Top, rooms[i].Left)
                    : (Math.Min(spareWidth, spareHeight), Math.Max(spareWidth, spareHeight));
                if (waste.CompareTo(leastWaste) < 0)
                    (bestRoom, leastWaste) = (i, waste);
            }
            if (bestRoom < 0)
                return null;
            var place = rooms[bestRoom].Location;
            RemoveArea(SKRectI.Create(place, size));
            return place;
        }

        void RemoveArea(SKRectI taken)
        {
            var remaining = new List<SKRectI>();
            var parts = new List<SKRectI>();
            foreach (var room in rooms)
            {
                if (!room.IntersectsWith(taken))
                {
                    remaining.Add(room);
                    continue;
                }
                if (taken.Left > room.Left)
                    parts.Add(room with { Right = taken.Left });
                if (taken.Right < room.Right)
                    parts.Add(room with { Left = taken.Right });
                if (taken.Top > room.Top)
                    parts.Add(room with { Bottom = taken.Top });
                if (taken.Bottom < room.Bottom)
                    parts.Add(room with { Top = taken.Bottom });
            }
            var untouched = remaining.Count;
            for (var i = 0; i < parts.Count; i++)
                if (
                    !remaining.Take(untouched).Any(room => room.Contains(parts[i]))
                    && !parts
                        .Where(
                            (other, otherIndex) =>
                                otherIndex != i && other.Contains(parts[i]) && (other != parts[i] || otherIndex < i)
                        )
                        .Any()
                )
                    remaining.Add(parts[i]);
            rooms = remaining;
        }
    }
}
