using System.Numerics;
namespace Engine;

public static class Hand                                                    // feeds input and runs the frames it needs; throws when something else lies on top
{
    public static void Tap(SceneObject o) => throw null!; public static void Hold(SceneObject o, float seconds) => throw null!; public static void Drag(Vector2 from, Vector2 to, int frames = 5) => throw null!;
    public static void Wheel(SceneObject over, Vector2 by) => throw null!; public static void Type(string text) => throw null!; public static Vector2 Middle(SceneObject o) => throw null!;
}
