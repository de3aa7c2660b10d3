using System.Numerics;
namespace Engine;

public abstract class Collider : Component;
public sealed class BoxCollider : Collider { public Vector3 Center, Size; }
public sealed class SphereCollider : Collider { public float Radius; }
public sealed class MeshCollider : Collider { public Mesh? Mesh; }
public sealed class PolygonCollider : Collider { public Vector2[] Points = []; }
public readonly record struct Hit(Collider Collider, Vector3 Point, float Distance);
public static class Rays { public static bool Cast(Ray ray, float length, int mask, out Hit hit) => throw null!; }       // this instant's transforms; at equal distance the one drawn last wins
public enum TouchPhase { Began, Moved, Still, Ended, Cancelled }
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase);
public static class Input
{
    public static Vector2 Pointer { get; }
    public static float Wheel { get; }
    public static IReadOnlyList<Touch> Touches { get; } = [];
    public static bool Down(int button) => throw null!; public static bool Held(int button) => throw null!; public static bool Up(int button) => throw null!; public static bool KeyDown(string key) => throw null!;
    public static void Feed(params Touch[] touches) => throw null!; public static void FeedKey(string key) => throw null!;              // tests and replays
}
