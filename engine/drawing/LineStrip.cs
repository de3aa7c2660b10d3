using System.Numerics;

namespace Engine;

/// <summary>
/// The triangles of a line. Adjacent pieces share their inner corner, so that a translucent line doesn't overlap itself
/// in a bend.
/// </summary>
/// <param name="eye">The position of the camera, or null for an orthographic one.</param>
readonly ref struct LineStrip(
    List<Vertex> strip,
    ReadOnlySpan<Vector3> points,
    LineRenderer line,
    Vector3? eye,
    Vector3 forward
)
{
    readonly ReadOnlySpan<Vector3> points = points;

    /// <summary>
    /// The corners where two pieces meet. They share the inner corner, and each has an outer corner of its own.
    /// </summary>
    readonly record struct Joint(Vector3 Left, Vector3 Right, Vector3 NextLeft, Vector3 NextRight, bool TurnsLeft);

    /// <param name="tile">How often the texture repeats per unit of length. 0 stretches it over the whole line.</param>
    public void Draw(float halfWidth, int cornerPoints, float tile)
    {
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
            length += Vector3.Distance(points[i - 1], points[i]);
        if (length <= 0)
            return;
        if (tile == 0)
            tile = 1 / length;

        var drawnLength = 0f;
        var previousJoint = default(Joint);
        for (var i = 0; i < points.Length - 1; i++)
        {
            var direction = points[i + 1] - points[i];
            var pieceLength = direction.Length();
            if (pieceLength <= 0)
                continue;
            if (drawnLength == 0)
                previousJoint = MakeEnd(points[i], direction, halfWidth);
            var nextDirection = GetDirectionAfter(i + 1);
            var joint =
                nextDirection == default
                    ? MakeEnd(points[i + 1], direction, halfWidth)
                    : MakeJoint(points[i + 1], direction, nextDirection, halfWidth);
            AddPiece(previousJoint, joint, drawnLength, drawnLength + pieceLength, length, tile);
            drawnLength += pieceLength;
            if (nextDirection != default)
                AddRoundCorner(points[i + 1], joint, halfWidth, cornerPoints, drawnLength, length, tile);
            previousJoint = joint;
        }
    }

    /// <summary>Returns the direction from a point to the next different one, or zero at the end of the line.</summary>
    Vector3 GetDirectionAfter(int index)
    {
        for (var i = index + 1; i < points.Length; i++)
            if (points[i] != points[index])
                return points[i] - points[index];
        return default;
    }

    /// <summary>Returns the direction that is to the left of another one, as the camera sees it.</summary>
    Vector3 LeftOf(Vector3 position, Vector3 direction)
    {
        var left = Vector3.Cross(eye is { } eyePosition ? position - eyePosition : forward, direction);
        return left == default ? default : Vector3.Normalize(left);
    }

    Joint MakeEnd(Vector3 position, Vector3 direction, float halfWidth)
    {
        var side = LeftOf(position, direction) * halfWidth;
        position -= points[0];
        return new(position + side, position - side, position + side, position - side, TurnsLeft: false);
    }

    Joint MakeJoint(Vector3 position, Vector3 direction, Vector3 nextDirection, float halfWidth)
    {
        Vector3 left = LeftOf(position, direction);
        Vector3 nextLeft = LeftOf(position, nextDirection);
        var turnsLeft = Vector3.Dot(left, nextDirection) > 0;
        // The inner corner is where the inner edges cross. In a sharp bend this would be very far away, or beyond the
        // ends of short pieces. So limit the distance, first by the smallest divisor and then by the lengths of the
        // pieces.
        const float minBend = 0.05f;
        var innerDistance = halfWidth / MathF.Max(minBend, (1 + Vector3.Dot(left, nextLeft)) / 2);
        var maxDistance = MathF.Max(halfWidth, MathF.Min(direction.Length(), nextDirection.Length()));
        var inner = (left + nextLeft) / 2 * innerDistance;
        if (inner.Length() > maxDistance)
            inner *= maxDistance / inner.Length();
        position -= points[0];
        return turnsLeft
            ? new(
                position + inner,
                position - left * halfWidth,
                position + inner,
                position - nextLeft * halfWidth,
                TurnsLeft: true
            )
            : new(
                position + left * halfWidth,
                position - inner,
                position + nextLeft * halfWidth,
                position - inner,
                TurnsLeft: false
            );
    }

    void AddPiece(
        in Joint firstJoint,
        in Joint secondJoint,
        float startLength,
        float endLength,
        float length,
        float tile
    )
    {
        var startColor = line.ColorAt(startLength / length);
        var endColor = line.ColorAt(endLength / length);
        strip.Add(MakeVertex(firstJoint.NextRight, startLength * tile, v: 0, startColor));
        strip.Add(MakeVertex(firstJoint.NextLeft, startLength * tile, v: 1, startColor));
        strip.Add(MakeVertex(secondJoint.Left, endLength * tile, v: 1, endColor));
        strip.Add(MakeVertex(secondJoint.Right, endLength * tile, v: 0, endColor));
    }

    /// <summary>
    /// Fills the gap on the outside of a bend with a fan of triangles. Two of them at a time form a quad, like the rest
    /// of the line.
    /// </summary>
    void AddRoundCorner(
        Vector3 center,
        in Joint joint,
        float halfWidth,
        int cornerPoints,
        float position,
        float length,
        float tile
    )
    {
        center -= points[0];
        var inner = joint.TurnsLeft ? joint.Left : joint.Right;
        var (first, last) = joint.TurnsLeft ? (joint.Right, joint.NextRight) : (joint.Left, joint.NextLeft);
        var (innerV, outerV) = joint.TurnsLeft ? (1, 0) : (0, 1);
        var color = line.ColorAt(position / length);
        for (var i = 0; i <= cornerPoints; i += 2)
        {
            strip.Add(MakeVertex(inner, position * tile, innerV, color));
            for (var corner = i; corner <= i + 2; corner++)
                strip.Add(MakeVertex(Outer(corner), position * tile, outerV, color));
        }

        Vector3 Outer(int i)
        {
            if (i == 0)
                return first;
            if (i > cornerPoints)
                return last;
            var direction = Vector3.Lerp(first, last, (float)i / (cornerPoints + 1)) - center;
            return direction.LengthSquared() > 0 ? center + Vector3.Normalize(direction) * halfWidth : last;
        }
    }

    static Vertex MakeVertex(Vector3 position, float u, float v, Color32 color) =>
        new()
        {
            Position = new(position.X, position.Y),
            Depth = position.Z,
            Uv = new(u, v),
            Color = color,
        };
}
