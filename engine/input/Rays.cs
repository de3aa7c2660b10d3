/*
 * Declares collider components that hold only the data of their shapes, and the record that
 * describes a hit by collider, point and distance.
 */
using System.Numerics;
namespace Engine;

public abstract class Collider : Component;
public sealed class BoxCollider : Collider { public Vector3 Center, Size; }
public sealed class SphereCollider : Collider { public float Radius; }
/// <summary>
/// Mesh starts as null, so code that reads the shape must allow for that.
/// </summary>
public sealed class MeshCollider : Collider { public Mesh? Mesh; }
public sealed class PolygonCollider : Collider { public Vector2[] Points = []; }
public readonly record struct Hit(Collider Collider, Vector3 Point, float Distance);
public static class Rays { public static bool Cast(Ray ray, float length, int mask, out Hit hit) => throw null!; }       // this instant's transforms; at equal distance the one drawn last wins
