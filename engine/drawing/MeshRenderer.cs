/*
 * Draws a mesh by writing its points, transformed to the world and taken relative to the eye, into
 * the stream, and caches their untransformed box for the bounds.
 */
using System.Numerics;

namespace Engine;

/// <summary>A component that draws a mesh.</summary>
public class MeshRenderer : Renderer
{
    Vector3[]? measuredPoints;
    Vector3 min;
    Vector3 max;

    [Saved]
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var points = Mesh?.Points ?? [];
            // Compares the array itself, not its elements, so points edited in place keep the old
            // box until another array is assigned.
            if (!ReferenceEquals(points, measuredPoints))
                ((min, max), measuredPoints) = (Bounding.Of(points), points);
            return Bounding.Box(min, max, Transform.ToWorld);
        }
    }

    private protected override bool AddTriangles(DrawStream stream)
    {
        if (Mesh is not { } mesh || mesh.Triangles.Length == 0 || !IsInView(stream, out var material, out var key))
            return false;
        var toWorld = Transform.ToWorld;
        // Subtracting the eye here, before any point is transformed, keeps the vertex coordinates
        // small and precise far from the origin.
        toWorld.Translation -= stream.Eye;
        var corners = stream.Add(key, material, texture: null, mesh.Points.Length, mesh.Triangles, this);
        for (var i = 0; i < corners.Length; i++)
        {
            var position = Vector3.Transform(mesh.Points[i], toWorld);
            corners[i].Set(position, u: 0, v: 0, i < mesh.Colors.Length ? mesh.Colors[i] : new(255, 255, 255));
            if (i < mesh.Uv.Length)
                corners[i].Uv = mesh.Uv[i];
        }
        return true;
    }
}
