using System.Numerics;

namespace Engine;

/// <summary>A shape that <see cref="Rays"/> can hit, in its object's own units.</summary>
public abstract class Collider : Component
{
    internal static readonly List<Collider> All = [];

    /// <summary>
    /// Returns the distance to the shape, as a multiple of the direction vector. Null if the ray misses it.
    /// </summary>
    protected internal abstract float? Intersect(Vector3 from, Vector3 direction);

    protected internal override void WhenEnabled() => All.Add(this);

    protected internal override void WhenDisabled() => All.Remove(this);
}
