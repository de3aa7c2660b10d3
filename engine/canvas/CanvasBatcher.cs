using System.Numerics;

namespace Engine;

/// <summary>
/// The step from the graphics of a canvas to its draw calls. Graphics with the same material and texture can share a
/// draw call, unless that would change which of two overlapping graphics is on top.
/// </summary>
static class CanvasBatcher
{
    /// <summary>How many of the latest draw calls are searched for one that a graphic can join.</summary>
    const int MaxCallsSearched = 24;

    /// <summary>A draw call, the area that it covers, and the indices of its first and last piece.</summary>
    struct Call
    {
        public Material Material;
        public Texture? Texture;
        public BoundingBox CoveredBox;
        public int First;
        public int Last;
    }

    static readonly ReusableList<Call> calls = new();
    static Vertex[] polygon = [];
    static Vertex[] polygonBuffer = [];

    /// <summary>Replaces the content of a batch with these graphics.</summary>
    public static void Fill(DrawBatch batch, Span<CanvasPiece> pieces)
    {
        calls.Clear();
        AssignDrawCalls(pieces);
        CopyPieces(batch, pieces);
        // Empty this list, which would otherwise keep unused materials and textures in memory.
        calls.Clear();
    }

    /// <summary>Finds the draw call for each piece.</summary>
    static void AssignDrawCalls(Span<CanvasPiece> pieces)
    {
        for (var i = 0; i < pieces.Length; i++)
        {
            ref var piece = ref pieces[i];
            piece.Next = -1;
            if (piece.CoveredBox.IsEmpty || piece.Alpha <= 0)
                continue;
            var material = piece.Graphic.CurrentMaterial;
            var texture = piece.Graphic.MainTexture;
            var callIndex = FindCall(material, texture, pieces, piece.CoveredBox);
            if (callIndex < 0)
            {
                calls.Add(
                    new()
                    {
                        Material = material,
                        Texture = texture,
                        CoveredBox = piece.CoveredBox,
                        First = i,
                        Last = i,
                    }
                );
                continue;
            }
            ref var call = ref calls[callIndex];
            pieces[call.Last].Next = i;
            call.Last = i;
            call.CoveredBox.Add(piece.CoveredBox);
        }
    }

    /// <summary>
    /// Returns the index of a draw call that a graphic can join, or -1. No later call may overlap the graphic, because
    /// it would then cover it.
    /// </summary>
    static int FindCall(Material material, Texture? texture, ReadOnlySpan<CanvasPiece> pieces, in BoundingBox box)
    {
        var allCalls = calls.All;
        for (var i = allCalls.Length - 1; i >= Math.Max(0, allCalls.Length - MaxCallsSearched); i--)
        {
            if (ReferenceEquals(allCalls[i].Material, material) && ReferenceEquals(allCalls[i].Texture, texture))
                return i;
            if (Overlaps(allCalls[i], pieces, box))
                return -1;
        }
        return -1;
    }

    static bool Overlaps(in Call call, ReadOnlySpan<CanvasPiece> pieces, in BoundingBox box)
    {
        if (!Overlaps(call.CoveredBox, box))
            return false;
        for (var i = call.First; i >= 0; i = pieces[i].Next)
            if (Overlaps(pieces[i].CoveredBox, box))
                return true;
        return false;
    }

    static bool Overlaps(in BoundingBox a, in BoundingBox b) =>
        a.Min.X < b.Max.X && b.Min.X < a.Max.X && a.Min.Y < b.Max.Y && b.Min.Y < a.Max.Y;

    static void CopyPieces(DrawBatch batch, ReadOnlySpan<CanvasPiece> pieces)
    {
        batch.Clear();
        foreach (ref readonly var call in calls.All)
            for (var i = call.First; i >= 0; i = pieces[i].Next)
                if (pieces[i].Clip.Contains(pieces[i].CoveredBox))
                    CopyWhole(batch, call, pieces[i]);
                else
                    CopyClipped(batch, call, pieces[i]);
    }

    static void CopyWhole(DrawBatch batch, in Call call, in CanvasPiece piece)
    {
        var mesh = piece.Graphic.Mesh;
        var target = mesh.HasOnlyQuads
            ? batch.AddQuads(call.Material, call.Texture, mesh.Count / 4)
            : batch.Add(call.Material, call.Texture, mesh.Count, mesh.Triangles);
        CopyVertices(mesh.Points, target, piece);
    }

    static void CopyClipped(DrawBatch batch, in Call call, in CanvasPiece piece)
    {
        var mesh = piece.Graphic.Mesh;
        var corners = mesh.HasOnlyQuads ? 4 : 3;
        var maxCorners = piece.Clip.MaxCorners(corners);
        if (polygon.Length < maxCorners)
            (polygon, polygonBuffer) = (new Vertex[maxCorners], new Vertex[maxCorners]);
        Span<MeshPoint> triangle = stackalloc MeshPoint[3];
        Span<int> fanTriangles = stackalloc int[(maxCorners - 2) * 3];
        for (var i = 0; i < fanTriangles.Length; i += 3)
            (fanTriangles[i], fanTriangles[i + 1], fanTriangles[i + 2]) = (0, i / 3 + 1, i / 3 + 2);

        var shapeCount = mesh.HasOnlyQuads ? mesh.Count / 4 : mesh.Triangles.Length / 3;
        for (var i = 0; i < shapeCount; i++)
        {
            if (mesh.HasOnlyQuads)
                CopyVertices(mesh.Points.Slice(i * 4, 4), polygon, piece);
            else
            {
                for (var c = 0; c < 3; c++)
                    triangle[c] = mesh.Points[mesh.Triangles[i * 3 + c]];
                CopyVertices(triangle, polygon, piece);
            }
            var cornersLeft = piece.Clip.Cut(polygon, corners, polygonBuffer);
            if (cornersLeft >= 3)
                polygon
                    .AsSpan(0, cornersLeft)
                    .CopyTo(
                        batch.Add(call.Material, call.Texture, cornersLeft, fanTriangles[..((cornersLeft - 2) * 3)])
                    );
        }
    }

    /// <summary>
    /// Copies vertices to the canvas. Alpha and tint are applied here, so a fade doesn't rebuild the mesh.
    /// </summary>
    static void CopyVertices(ReadOnlySpan<MeshPoint> from, Span<Vertex> to, in CanvasPiece piece)
    {
        var tint = piece.Graphic.Tint;
        var color = (tint with { A = tint.A * piece.Alpha }).ToColor32();
        var isWhite = color == new Color32(255, 255, 255);
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var point = ref from[i];
            ref var vertex = ref to[i];
            var position = Vector3.Transform(point.Position, piece.ToCanvas);
            vertex.Position = new(position.X, position.Y);
            vertex.Depth = position.Z;
            (vertex.Uv, vertex.Uv2) = (point.Uv, point.Uv2);
            vertex.Color = isWhite
                ? point.Color
                : new(
                    Multiply(point.Color.R, color.R),
                    Multiply(point.Color.G, color.G),
                    Multiply(point.Color.B, color.B),
                    Multiply(point.Color.A, color.A)
                );
        }
    }

    static byte Multiply(byte a, byte b) => (byte)((a * b + 127) / 255);
}
