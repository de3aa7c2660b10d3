using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
namespace Engine;

/// <summary>
/// Corner points and indices on their way to the card. Each buffer is a ring that is written without waiting; only when it is used up
/// does the driver hand out fresh memory, so nothing is overwritten that is still being drawn.
/// </summary>
sealed unsafe class GlBuffers
{
    readonly GL gl;
    readonly Ring vertices, indices;
    readonly uint quads;
    int quadCount;

    public GlBuffers(GL gl)
    {
        this.gl = gl;
        gl.BindVertexArray(gl.GenVertexArray());
        vertices = new(gl, BufferTargetARB.ArrayBuffer, sizeof(Vertex), 200_000);
        indices = new(gl, BufferTargetARB.ElementArrayBuffer, sizeof(int), 300_000);
        quads = gl.GenBuffer();
        Attribute(0, 3, VertexAttribPointerType.Float, nameof(Vertex.Position));            // with the depth behind it
        Attribute(1, 2, VertexAttribPointerType.Float, nameof(Vertex.Uv));
        Attribute(2, 2, VertexAttribPointerType.Float, nameof(Vertex.Uv2));
        Attribute(3, 4, VertexAttribPointerType.UnsignedByte, nameof(Vertex.Color));
    }

    /// <summary>Where the corner points begin.</summary>
    public int Fill(ReadOnlySpan<Vertex> points) => vertices.Add(MemoryMarshal.AsBytes(points));

    /// <summary>Where the indices begin.</summary>
    public int Fill(ReadOnlySpan<int> triangles) => indices.Add(MemoryMarshal.AsBytes(triangles));

    /// <summary>The next calls draw pieces with four corners each, whose indices are written once and for all.</summary>
    public int UseQuads(int needed)
    {
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, quads);
        if (needed <= quadCount) return 0;
        quadCount = Math.Max(needed, 4096) * 2;
        var triangles = new int[quadCount * 6];
        for (var i = 0; i < quadCount; i++) Quad.Indices(triangles.AsSpan(i * 6, 6), i * 4);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, triangles, BufferUsageARB.StaticDraw);
        return 0;
    }

    void Attribute(uint place, int parts, VertexAttribPointerType type, string field)
    {
        gl.EnableVertexAttribArray(place);
        gl.VertexAttribPointer(place, parts, type, type == VertexAttribPointerType.UnsignedByte, (uint)sizeof(Vertex), (void*)Marshal.OffsetOf<Vertex>(field));
    }

    sealed class Ring
    {
        readonly GL gl;
        readonly BufferTargetARB target;
        readonly uint buffer;
        readonly int itemSize;
        int size, at = int.MaxValue;

        public Ring(GL gl, BufferTargetARB target, int itemSize, int room)
        {
            (this.gl, this.target, this.itemSize, size) = (gl, target, itemSize, room * itemSize);
            gl.BindBuffer(target, buffer = gl.GenBuffer());
        }

        public int Add(ReadOnlySpan<byte> bytes)
        {
            gl.BindBuffer(target, buffer);
            if (at > size - bytes.Length)
            {
                while (size < bytes.Length) size *= 2;
                gl.BufferData(target, (nuint)size, null, BufferUsageARB.StreamDraw);
                at = 0;
            }
            const MapBufferAccessMask access = MapBufferAccessMask.WriteBit | MapBufferAccessMask.UnsynchronizedBit | MapBufferAccessMask.InvalidateRangeBit;
            var to = gl.MapBufferRange(target, at, (nuint)bytes.Length, access);
            bytes.CopyTo(new(to, bytes.Length));
            gl.UnmapBuffer(target);
            var first = at / itemSize;
            at += bytes.Length;
            return first;
        }
    }
}
