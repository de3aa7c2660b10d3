namespace Common;

/// <summary>
/// The rivers. They run along the borders of areas from corner to corner, each towards the lowest corner on its way to
/// the sea. The more land they drain, the wider they are, and at some corners they widen to a lake.
/// </summary>
sealed class RealmRivers
{
    /// <summary>
    /// The smallest flow that makes a river: the rain of 38 corners. In dry land it takes more corners, because less
    /// rain falls there.
    /// </summary>
    const int SmallestFlow = 38 * Rain;

    const int Rain = 4;
    const int DryRain = 1;

    // Half of a river's width, in 256ths of a tile.
    const int Narrowest = 330;
    const int Widest = 620;

    /// <summary>One in this many corners on a river has a lake.</summary>
    const int LakeRate = 5;

    // Radius of a lake, in 256ths of a tile.
    const int SmallestLake = 900;
    const int LakeSizes = 1100;

    /// <summary>The radius of the water where a river reaches the sea, wherever exactly the coast is.</summary>
    const int Mouth = 1500;

    readonly Realm realm;

    /// <summary>Half the width of the river at each side of each area, in 256ths of a tile. 0 for no river.</summary>
    readonly short[] halfWidths = new short[(AreaGrid.Count + 1) * AreaGrid.Sides];

    /// <summary>
    /// The approximate radius of the lake at the upper and the lower corner of each area, in 256ths of a tile. 0 for no
    /// lake.
    /// </summary>
    readonly short[] lakes = new short[(AreaGrid.Count + 1) * 2];

    /// <summary>Whether a river or a lake touches each area.</summary>
    readonly bool[] hasWater = new bool[AreaGrid.Count + 1];

    public RealmRivers(Realm realm)
    {
        this.realm = realm;
        var order = new List<int>();
        var downstream = Drain(order);
        var flow = CollectRain(order, downstream);
        foreach (var corner in order)
        {
            if (flow[corner] < SmallestFlow)
                continue;
            if (downstream[corner] == 0)
            {
                AddLake(corner, Mouth);
                continue;
            }
            AddRiver(corner, downstream[corner], Math.Min(Narrowest + flow[corner] / 8, Widest));
            var chance = realm.Noise.Hash(corner, 0, salt: 30);
            if (chance % LakeRate == 0)
                AddLake(corner, SmallestLake + (int)(chance >> 8) % LakeSizes);
        }
    }

    public bool Between(int area, int side) => halfWidths[area * AreaGrid.Sides + side] > 0;

    /// <summary>Makes the river between two areas as narrow as possible, because a bridge will cross it.</summary>
    public void Narrow(int area, int other) => SetHalfWidth(area, other, Narrowest);

    void SetHalfWidth(int area, int other, int halfWidth)
    {
        for (var side = 0; side < AreaGrid.Sides; side++)
        {
            if (AreaGrid.Neighbour(area, side) == other)
                halfWidths[area * AreaGrid.Sides + side] = (short)halfWidth;
            if (AreaGrid.Neighbour(other, side) == area)
                halfWidths[other * AreaGrid.Sides + side] = (short)halfWidth;
        }
    }

    /// <summary>Returns whether the upper left corner of a tile is in a river or a lake.</summary>
    public bool At(int x, int y)
    {
        var position = realm.Grid.PositionOfTile(x, y);
        var area = AreaGrid.CellAt(position);
        if (!hasWater[area])
            return false;
        var (middleX, middleY) = AreaGrid.Middle(area);
        for (var side = 0; side < AreaGrid.Sides; side++)
        {
            var halfWidth = halfWidths[area * AreaGrid.Sides + side];
            if (halfWidth == 0)
                continue;
            var (otherX, otherY) = AreaGrid.Middle(AreaGrid.Neighbour(area, side));
            long across = otherX - middleX;
            long along = otherY - middleY;
            long length = (long)Math.Sqrt(across * across + along * along);
            // The distance to the line halfway between the two areas, where the river runs.
            var distance = length / 2 - ((position.X - middleX) * across + (position.Y - middleY) * along) / length;
            if (distance < halfWidth)
                return true;
        }
        for (var corner = 0; corner < AreaGrid.Sides; corner++)
        {
            var cornerNumber = CornerOf(area, corner);
            if (cornerNumber == 0 || lakes[cornerNumber] == 0)
                continue;
            var (cornerX, cornerY) = PositionOf(cornerNumber);
            long right = position.X - cornerX;
            long down = position.Y - cornerY;
            long radius = lakes[cornerNumber] + realm.Noise.Smooth(x, y, cell: 5, salt: 31) - Realm.MiddleNoise;
            if (radius > 0 && right * right + down * down < radius * radius)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Returns one of the six corners around an area: its own two, and those that it shares with the areas above and
    /// below.
    /// </summary>
    static int CornerOf(int area, int corner) =>
        corner switch
        {
            0 => Upper(area),
            1 => Lower(area),
            AreaGrid.UpperLeft or AreaGrid.UpperRight => Lower(AreaGrid.Neighbour(area, corner)),
            _ => Upper(AreaGrid.Neighbour(area, corner)),
        };

    /// <summary>Returns the number of an area's upper corner, or 0 if there is no area.</summary>
    static int Upper(int area) => area == 0 ? 0 : area * 2;

    /// <summary>Returns the number of an area's lower corner, or 0 if there is no area.</summary>
    static int Lower(int area) => area == 0 ? 0 : area * 2 + 1;

    /// <summary>Returns whether a corner is the upper one of the area that it is numbered by.</summary>
    static bool IsUpper(int corner) => (corner & 1) == 0;

    /// <summary>
    /// Returns the areas that meet in a corner: the one that the corner is numbered by, and the two above or below it.
    /// </summary>
    static (int Own, int Left, int Right) Around(int corner)
    {
        var area = corner / 2;
        return IsUpper(corner)
            ? (area, AreaGrid.Neighbour(area, AreaGrid.UpperLeft), AreaGrid.Neighbour(area, AreaGrid.UpperRight))
            : (area, AreaGrid.Neighbour(area, AreaGrid.LowerLeft), AreaGrid.Neighbour(area, AreaGrid.LowerRight));
    }

    static (int X, int Y) PositionOf(int corner)
    {
        var (own, left, right) = Around(corner);
        var ((x1, y1), (x2, y2), (x3, y3)) = (AreaGrid.Middle(own), AreaGrid.Middle(left), AreaGrid.Middle(right));
        return ((x1 + x2 + x3) / 3, (y1 + y2 + y3) / 3);
    }

    /// <summary>
    /// Returns the corners that a border connects with this one, each with the areas on both sides of that border.
    /// </summary>
    static IEnumerable<(int Corner, int Left, int Right)> Beside(int corner)
    {
        var (own, left, right) = Around(corner);
        var upper = IsUpper(corner);
        yield return (upper ? Lower(left) : Upper(left), own, left);
        yield return (upper ? Lower(right) : Upper(right), own, right);
        var beyond = AreaGrid.Neighbour(left, upper ? AreaGrid.UpperRight : AreaGrid.LowerRight);
        yield return (upper ? Lower(beyond) : Upper(beyond), left, right);
    }

    /// <summary>Returns whether some of the three areas are land and others sea.</summary>
    bool IsCoast(int a, int b, int c) => IsLand(a) != IsLand(b) || IsLand(b) != IsLand(c);

    bool IsLand(int area) => area != 0 && realm.GroundOf(area) != Ground.DeepSea;

    /// <summary>
    /// Finds for each corner the next one downstream. Like rising water, it spreads from the coast over the land and
    /// reaches the lowest corners first.
    /// </summary>
    /// <param name="order">Receives the corners in the order in which the water reaches them.</param>
    int[] Drain(List<int> order)
    {
        var downstream = new int[(AreaGrid.Count + 1) * 2];
        var isReached = new bool[downstream.Length];
        var rising = new PriorityQueue<int, (int Height, int Corner)>();
        for (var corner = 2; corner < downstream.Length; corner++)
        {
            var (own, left, right) = AreaGrid.Exists(corner / 2) ? Around(corner) : default;
            if (left == 0 || right == 0)
                isReached[corner] = true;
            else if (IsCoast(own, left, right))
                Reach(corner, from: 0, level: 0);
        }
        while (rising.TryDequeue(out var corner, out var level))
        {
            order.Add(corner);
            foreach (var (next, left, right) in Beside(corner))
                if (next != 0 && !isReached[next] && IsLand(left) && IsLand(right))
                    Reach(next, corner, level.Height);
        }
        return downstream;

        void Reach(int corner, int from, int level)
        {
            isReached[corner] = true;
            downstream[corner] = from;
            var (x, y) = realm.Grid.TileOf(PositionOf(corner));
            rising.Enqueue(
                corner,
                (Math.Max(level, realm.HeightAt(x, y) + (int)(realm.Noise.Hash(corner, 1, salt: 30) % 50)), corner)
            );
        }
    }

    /// <summary>Returns how much rain flows through each corner: its own, and that of all corners upstream.</summary>
    int[] CollectRain(List<int> order, int[] downstream)
    {
        var flow = new int[downstream.Length];
        for (var i = order.Count - 1; i >= 0; i--)
        {
            var corner = order[i];
            flow[corner] += realm.GroundOf(corner / 2) is Ground.Desert or Ground.DeepSea ? DryRain : Rain;
            if (downstream[corner] != 0)
                flow[downstream[corner]] += flow[corner];
        }
        return flow;
    }

    void AddRiver(int corner, int nextCorner, int halfWidth)
    {
        foreach (var (next, left, right) in Beside(corner))
        {
            if (next != nextCorner)
                continue;
            SetHalfWidth(left, right, halfWidth);
            hasWater[left] = hasWater[right] = true;
        }
    }

    void AddLake(int corner, int radius)
    {
        lakes[corner] = (short)radius;
        var (own, left, right) = Around(corner);
        hasWater[own] = hasWater[left] = hasWater[right] = true;
    }
}
