using System.Numerics;
namespace Engine;

public class MeshRenderer : Renderer
{
    Vector3[]? measured;
    Vector3 min, max;

    [Saved] public Mesh? Mesh { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var points = Mesh?.Points ?? [];
            if (!ReferenceEquals(points, measured)) ((min, max), measured) = (Bounding.Of(points), points);
            return Bounding.Box(min, max, Transform.ToWorld);
        }
    }

    protected override void Emit(DrawStream stream, Material material, SortKey key)
    {
        if (Mesh is not { } mesh || mesh.Triangles.Length == 0) return;
        var toWorld = Transform.ToWorld;
        toWorld.Translation -= stream.Eye;
        var corners = stream.Add(key, material, null, mesh.Points.Length, mesh.Triangles, this);
        for (var i = 0; i < corners.Length; i++)
        {
            var place = Vector3.Transform(mesh.Points[i], toWorld);
            corners[i] = new()
            {
                Position = new(place.X, place.Y), Depth = place.Z,
                Uv = i < mesh.Uv.Length ? mesh.Uv[i] : default, Color = i < mesh.Colors.Length ? mesh.Colors[i] : new(255, 255, 255),
            };
        }
    }
}
