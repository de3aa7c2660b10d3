namespace Ordovan.GameLogic.Tools;

/// <summary>A tile or grid position.</summary>
public readonly record struct IntVector2(int x, int y)
{
    /// <summary>The value for a missing position.</summary>
    public static readonly IntVector2 NONE = new(int.MinValue, int.MinValue);

    public IntVector2(Vector2 v)
        : this(v.X, v.Y) { }

    public IntVector2(float px, float py)
        : this((int)px, (int)py) { }

    public Vector2 ToFloat() => new(x, y);

    /// <summary>Returns the tile as messages to the server contain it.</summary>
    public MapPoint ToMapPoint() => new() { X = x, Y = y };

    /// <summary>Returns whether this is the value for a missing position.</summary>
    public bool IsNull() => this == NONE;

    /// <summary>Returns the distance between two tiles, rounded down.</summary>
    public static int Distance(IntVector2 v1, IntVector2 v2) => (int)MathF.Sqrt(Distance2(v1, v2));

    /// <summary>Returns the square of the distance between two tiles.</summary>
    public static int Distance2(IntVector2 v1, IntVector2 v2) =>
        (v2.x - v1.x) * (v2.x - v1.x) + (v2.y - v1.y) * (v2.y - v1.y);

    public override string ToString() => $"Point : {x}-{y}";
}
