using System.Numerics;
namespace Engine;

/// <summary>Triangles. Without texture places or colours, 0 and white are drawn. After a change of an array's members, assign it anew.</summary>
public sealed class Mesh : EngineObject
{
    public Vector3[] Points = [];
    public Vector2[] Uv = [];
    public Color32[] Colors = [];
    public int[] Triangles = [];

    protected internal override EngineObject CopyAsset() =>
        new Mesh { Name = Name, Points = [.. Points], Uv = [.. Uv], Colors = [.. Colors], Triangles = [.. Triangles] };
}
