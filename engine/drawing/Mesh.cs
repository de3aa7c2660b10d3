using System.Numerics;

namespace Engine;

/// <summary>
/// Triangles. Missing texture coordinates count as 0, missing colours as white. Assign an array again after changing
/// its elements.
/// </summary>
public sealed class Mesh : EngineObject
{
    public Vector3[] Points = [];
    public Vector2[] Uv = [];
    public Color32[] Colors = [];
    public int[] Triangles = [];

    protected internal override EngineObject CopyAsset() =>
        new Mesh
        {
            Name = Name,
            Points = [.. Points],
            Uv = [.. Uv],
            Colors = [.. Colors],
            Triangles = [.. Triangles],
        };
}
