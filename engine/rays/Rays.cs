using System.Numerics;

namespace Engine;

/// <summary>The collider that a ray has hit, and where.</summary>
public readonly record struct Hit(Collider Collider, Vector3 Point, float Distance);

/// <summary>The search for the object that a ray hits, for example below the pointer.</summary>
public static class Rays
{
    /// <summary>Hits whose distances differ by less than this count as equally far.</summary>
    const float DistanceTolerance = 0.0001f;

    /// <summary>
    /// Finds the nearest collider on the layers of the mask, at its current position. Of equally near ones, the one
    /// that is drawn on top is hit.
    /// </summary>
    public static bool Cast(Ray ray, float length, int mask, out Hit hit)
    {
        hit = default;
        var along = Vector3.Normalize(ray.Along);
        foreach (var collider in Collider.All)
        {
            if ((mask & 1 << collider.Owner.Layer) == 0)
                continue;
            var toLocal = collider.Transform.ToLocal;
            var from = Vector3.Transform(ray.From, toLocal);
            var direction = Vector3.TransformNormal(along, toLocal); // not normalized, so that distances are in world units
            if (direction == default || collider.Intersect(from, direction) is not { } distance || distance > length)
                continue;
            if (
                hit.Collider is not null
                && distance > hit.Distance - DistanceTolerance
                && !(distance < hit.Distance + DistanceTolerance && IsAbove(collider, hit.Collider))
            )
                continue;
            hit = new(collider, ray.From + along * distance, distance);
        }
        return hit.Collider is not null;
    }

    static bool IsAbove(Collider a, Collider b)
    {
        var above = DrawOrderOf(a);
        var below = DrawOrderOf(b);
        return above != below ? above > below : a.Id > b.Id;
    }

    static ulong DrawOrderOf(Collider collider) =>
        collider.Owner.GetBelow<Renderer>() is { } renderer
            ? renderer.Key(renderer.CurrentMaterial ?? Material.Sprites, distance: 0).Bits
            : 0;
}
