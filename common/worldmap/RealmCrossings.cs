namespace Common;

/// <summary>A bridge, or a pier from which ships leave. It is an area of its own, on a single tile.</summary>
/// <param name="X">Column of its tile.</param>
/// <param name="EndX">Column of the tile where a bridge ends, or of the water in front of a pier.</param>
/// <param name="Turn">The crossing's direction in twelfths of a circle, clockwise: 0 is up, towards smaller
/// rows. A bridge leads both ways, so it only has 0 to 5.</param>
/// <param name="Joins">The areas that it connects, beginning with its own land.</param>
public sealed record Crossing(ushort Area, byte Kind, int X, int Y, int EndX, int EndY, int Turn, int[] Joins)
{
    /// <summary>
    /// The area id of the first crossing. The others count down from it, the piers before the bridges.
    /// </summary>
    public const int FirstArea = 65000;
}

/// <summary>
/// The places of bridges and piers. They connect separate pieces of land, and some more are built in addition.
/// </summary>
static class RealmCrossings
{
    const int MaxPiers = 400;
    const int MaxBridges = 1500;

    // Of the bridges and piers that aren't needed to connect land, about one in this many is built.
    const int ExtraBridgeRate = 5;
    const int ExtraPierRate = 9;

    /// <summary>Steps to the tiles nearby, the nearest first.</summary>
    static readonly (int Right, int Down)[] Nearby =
    [
        .. from right in Enumerable.Range(-4, 9)
        from down in Enumerable.Range(-4, 9)
        orderby right * right + down * down
        select (right, down),
    ];

    /// <summary>The directions of the twelfths of a circle, clockwise from the top. Each has a length of 256.</summary>
    static readonly (int Right, int Down)[] Twelfths =
    [
        (0, -256),
        (128, -222),
        (222, -128),
        (256, 0),
        (222, 128),
        (128, 222),
        (0, 256),
        (-128, 222),
        (-222, 128),
        (-256, 0),
        (-222, -128),
        (-128, -222),
    ];

    /// <summary>Chooses the places of all bridges and piers in the world.</summary>
    public static List<Crossing> Find(Realm realm)
    {
        var land = new ConnectedLand();
        var (rivers, coasts) = FindShores(realm, land);
        var bridges = ChooseBridges(rivers, land);
        var crossings = BuildPiers(realm, coasts, land);
        foreach (var (area, other, _) in bridges)
            crossings.Add(Bridge(realm, area, other, (ushort)(Crossing.FirstArea - crossings.Count)));
        return crossings;
    }

    /// <summary>
    /// Returns the rivers and coasts beside areas with cities, in random order, and connects the areas between which
    /// there is no water.
    /// </summary>
    static (List<Shore> Rivers, List<Shore> Coasts) FindShores(Realm realm, ConnectedLand land)
    {
        List<Shore> rivers = [];
        List<Shore> coasts = [];
        for (var area = 1; area <= AreaGrid.Count; area++)
        {
            if (!AreaGrid.Exists(area) || !realm.HasCity(area))
                continue;
            for (var side = 0; side < AreaGrid.Sides; side++)
            {
                var other = AreaGrid.Neighbour(area, side);
                if (other == 0)
                    continue;
                var order = realm.Noise.Hash(area, other, salt: 32);
                if (realm.KindOf(other) == AreaKind.Sea)
                    coasts.Add(new(area, other, order));
                else if (other < area || !realm.HasCity(other))
                    continue;
                else if (realm.Rivers.Between(area, side))
                    rivers.Add(new(area, other, order));
                else
                    land.Join(area, other);
            }
        }
        rivers.Sort((a, b) => a.Order.CompareTo(b.Order));
        coasts.Sort((a, b) => a.Order.CompareTo(b.Order));
        return (rivers, coasts);
    }

    /// <summary>Chooses the bridges that connect separate land, and a few others.</summary>
    static List<Shore> ChooseBridges(List<Shore> rivers, ConnectedLand land)
    {
        var needed = rivers.FindAll(river => land.Join(river.Area, river.Other));
        return
        [
            .. needed
                .Concat(rivers.Except(needed).Where(static river => river.IsExtra(ExtraBridgeRate)))
                .Take(MaxBridges),
        ];
    }

    /// <summary>
    /// Builds a pier for each connected piece of land at the sea, wherever there is a suitable coast, and a few others.
    /// </summary>
    static List<Crossing> BuildPiers(Realm realm, List<Shore> coasts, ConnectedLand land)
    {
        var crossings = new List<Crossing>();
        var landWithPier = new HashSet<int>();
        var areasWithPier = new HashSet<int>();
        foreach (var coast in coasts)
        {
            var (area, sea, _) = coast;
            if (crossings.Count == MaxPiers)
                break;
            if (areasWithPier.Contains(area) || landWithPier.Contains(land.Root(area)) && !coast.IsExtra(ExtraPierRate))
                continue;
            if (Pier(realm, area, sea, (ushort)(Crossing.FirstArea - crossings.Count)) is not { } pier)
                continue;
            crossings.Add(pier);
            landWithPier.Add(land.Root(area));
            areasWithPier.Add(area);
        }
        return crossings;
    }

    /// <summary>The water between two areas.</summary>
    /// <param name="Order">A random number, by which crossings are chosen.</param>
    readonly record struct Shore(int Area, int Other, uint Order)
    {
        /// <summary>Returns whether this shore gets a crossing although no land needs it.</summary>
        /// <param name="rate">About one in this many shores gets such a crossing.</param>
        public bool IsExtra(uint rate) => Order / 7 % rate == 0;
    }

    /// <summary>Areas between which one can walk. Those that are connected have the same root.</summary>
    sealed class ConnectedLand
    {
        readonly int[] connectedTo = [.. Enumerable.Range(0, AreaGrid.Count + 1)];

        public int Root(int area)
        {
            while (connectedTo[area] != area)
                area = connectedTo[area] = connectedTo[connectedTo[area]];
            return area;
        }

        /// <summary>Connects two areas. Returns false if they were connected already.</summary>
        public bool Join(int area, int other)
        {
            (area, other) = (Root(area), Root(other));
            if (area == other)
                return false;
            connectedTo[Math.Max(area, other)] = Math.Min(area, other);
            return true;
        }
    }

    /// <summary>Builds a bridge over the middle of the river between two areas.</summary>
    static Crossing Bridge(Realm realm, int area, int other, ushort number)
    {
        var ((x1, y1), (x2, y2)) = (AreaGrid.Middle(area), AreaGrid.Middle(other));
        var (middleX, middleY) = realm.Grid.TileOf(((x1 + x2) / 2, (y1 + y2) / 2));
        realm.Rivers.Narrow(area, other);
        // The border is distorted, so the water may be some tiles away.
        var (x, y) = Nearby
            .Select(step => (X: middleX + step.Right, Y: middleY + step.Down))
            .FirstOrDefault(tile => realm.Land.IsRiver(tile.X, tile.Y), (X: middleX, Y: middleY));
        int endX = x;
        int endY = y;
        var (toX, toY) = realm.CentreOf(other);
        for (var step = 1; realm.Land.IsRiver(endX, endY); step++)
            (endX, endY) = Between(x, y, toX, toY, step);
        return new(number, AreaKind.Bridge, x, y, endX, endY, TurnOf(Slope(1, 0), Slope(0, 1)) % 6, [area, other]);

        // Returns how much closer a step to the right or down comes to the other area.
        int Slope(int right, int down)
        {
            const int sampleDistance = 2;
            var ((fromX, fromY), (aheadX, aheadY)) = (
                realm.Grid.PositionOfTile(x - sampleDistance * right, y - sampleDistance * down),
                realm.Grid.PositionOfTile(x + sampleDistance * right, y + sampleDistance * down)
            );
            return ((aheadX - fromX) / 16 * ((x2 - x1) / 16) + (aheadY - fromY) / 16 * ((y2 - y1) / 16)) / 64;
        }
    }

    /// <summary>Returns the twelfth of a circle that is closest to a direction.</summary>
    static int TurnOf(int right, int down)
    {
        var best = 0;
        for (var turn = 1; turn < Twelfths.Length; turn++)
            if (Along(turn) > Along(best))
                best = turn;
        return best;

        long Along(int turn) => (long)Twelfths[turn].Right * right + (long)Twelfths[turn].Down * down;
    }

    /// <summary>
    /// Builds a pier on the last tile of land on the way out to sea, or returns null if a river or foreign land is in
    /// the way.
    /// </summary>
    static Crossing? Pier(Realm realm, int area, int sea, ushort number)
    {
        var ((x, y), (toX, toY)) = (realm.CentreOf(area), realm.CentreOf(sea));
        int landX = x;
        int landY = y;
        for (var step = 1; ; step++)
        {
            var (nextX, nextY) = Between(x, y, toX, toY, step);
            var ground = realm.Land.At(nextX, nextY);
            if (realm.Rivers.At(nextX, nextY) || (nextX, nextY) == (toX, toY))
                return null;
            if (ground != Ground.DeepSea)
            {
                landX = nextX;
                landY = nextY;
                continue;
            }
            if (realm.Grid.AreaAt(landX, landY) != area)
                return null;
            var joins = new List<int> { area };
            for (var side = 0; side < AreaGrid.Sides; side++)
            {
                var neighbour = AreaGrid.Neighbour(area, side);
                if (neighbour != 0 && realm.KindOf(neighbour) == AreaKind.Sea)
                    joins.Add(neighbour);
            }
            return new(number, AreaKind.Port, landX, landY, nextX, nextY, TurnOf(toX - x, toY - y), [.. joins]);
        }
    }

    /// <summary>Returns the tile that is this many steps away from the first place towards the second.</summary>
    static (int X, int Y) Between(int x, int y, int toX, int toY, int step)
    {
        int right = toX - x;
        int down = toY - y;
        int length = Math.Max(Math.Abs(right), Math.Abs(down));
        return step >= length ? (toX, toY) : (x + right * step / length, y + down * step / length);
    }
}
