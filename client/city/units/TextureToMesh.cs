namespace VexaEngine.UI.Extends;

/// <summary>An outline that is converted into a flat mesh, so that a building can be touched.</summary>
public sealed class TextureToMesh : Component
{
    /// <summary>The corners, relative to the object's position.</summary>
    [Saved]
    public List<Vector3> Points { get; set; } = [new(0, -0.5f, 0), new(0, 0.5f, 0), new(0.5f, 0.5f, 0)];

    public List<Vector3> ReadyPoints => Points.ConvertAll(point => point + Transform.Position);

    /// <summary>Creates the mesh in world coordinates, as a triangle fan around the first point.</summary>
    public Mesh ToMesh()
    {
        var triangles = new int[Math.Max(0, Points.Count - 2) * 3];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            triangles[i] = 0;
            triangles[i + 1] = i / 3 + 1;
            triangles[i + 2] = i / 3 + 2;
        }
        return new()
        {
            Name = "mesh",
            Points = [.. ReadyPoints],
            Triangles = triangles,
        };
    }
}
