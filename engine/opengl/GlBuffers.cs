using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// The vertices and indices that are sent to the graphics card. Three sets of buffers take turns, one per frame, so
/// that none is written while the card still draws from it, and no frame needs new memory from the driver.
/// </summary>
sealed unsafe class GlBuffers
{
    const int Sets = 3;

    /// <summary>The maximum number of quads in one draw call. Longer runs take several.</summary>
    public const int MaxQuads = 8192;

    readonly GL gl;
    readonly Set[] sets;
    readonly uint quads;
    int current;

    public GlBuffers(GL gl)
    {
        this.gl = gl;
        sets = [.. Enumerable.Range(0, Sets).Select(_ => new Set(gl))];
        sets[0].Begin();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, quads = gl.GenBuffer());
        var triangles = new ushort[MaxQuads * 6];
        for (var i = 0; i < triangles.Length; i++)
            triangles[i] = (ushort)(
                i / 6 * 4
                + (i % 6) switch
                {
                    0 or 3 => 0,
                    1 => 1,
                    5 => 3,
                    _ => 2,
                }
            );
        fixed (ushort* from = triangles)
            gl.BufferData(
                BufferTargetARB.ElementArrayBuffer,
                (nuint)(triangles.Length * sizeof(ushort)),
                from,
                BufferUsageARB.StaticDraw
            );
    }

    /// <summary>Uploads vertices and returns the position of the first one in the buffer.</summary>
    public int Fill(ReadOnlySpan<Vertex> points) => sets[current].Vertices.Add(MemoryMarshal.AsBytes(points));

    /// <summary>Uploads indices and returns the position of the first one in the buffer.</summary>
    public int Fill(ReadOnlySpan<int> triangles) => sets[current].Indices.Add(MemoryMarshal.AsBytes(triangles));

    /// <summary>
    /// Makes the next calls draw quads, whose indices are always the same and were written only once.
    /// </summary>
    public void UseQuads() => gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, quads);

    public void EndFrame()
    {
        sets[current].End();
        current = (current + 1) % Sets;
        sets[current].Begin();
    }

    sealed class Set
    {
        public readonly Memory Vertices;
        public readonly Memory Indices;
        readonly GL gl;
        readonly uint layout;
        nint drawn;

        public Set(GL gl)
        {
            this.gl = gl;
            gl.BindVertexArray(layout = gl.GenVertexArray());
            Vertices = new(gl, BufferTargetARB.ArrayBuffer, sizeof(Vertex), 4096);
            Indices = new(gl, BufferTargetARB.ElementArrayBuffer, sizeof(int), 4096);
            SetAttribute(0, 3, VertexAttribPointerType.Float, nameof(Vertex.Position)); // includes the depth, which follows it
            SetAttribute(1, 2, VertexAttribPointerType.Float, nameof(Vertex.Uv));
            SetAttribute(2, 2, VertexAttribPointerType.UnsignedShort, nameof(Vertex.MaskU));
            SetAttribute(3, 4, VertexAttribPointerType.UnsignedByte, nameof(Vertex.Color));
        }

        public void Begin()
        {
            if (drawn != 0)
            {
                const ulong oneSecond = 1_000_000_000;
                gl.ClientWaitSync(drawn, SyncObjectMask.Bit, oneSecond);
                gl.DeleteSync(drawn);
            }
            gl.BindVertexArray(layout);
            Vertices.Begin();
            Indices.Begin();
        }

        public void End() => drawn = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);

        void SetAttribute(uint place, int parts, VertexAttribPointerType type, string field)
        {
            gl.EnableVertexAttribArray(place);
            gl.VertexAttribPointer(
                place,
                parts,
                type,
                type != VertexAttribPointerType.Float,
                (uint)sizeof(Vertex),
                (void*)Marshal.OffsetOf<Vertex>(field)
            );
        }
    }

    sealed class Memory
    {
        readonly GL gl;
        readonly BufferTargetARB target;
        readonly uint buffer;
        readonly int itemSize;
        int size;
        int at;

        public Memory(GL gl, BufferTargetARB target, int itemSize, int room)
        {
            this.gl = gl;
            this.target = target;
            this.itemSize = itemSize;
            size = room * itemSize;
            gl.BindBuffer(target, buffer = gl.GenBuffer());
            gl.BufferData(target, (nuint)size, null, BufferUsageARB.StreamDraw);
        }

        public void Begin() => at = 0;

        public int Add(ReadOnlySpan<byte> bytes)
        {
            gl.BindBuffer(target, buffer);
            if (at + bytes.Length > size)
            {
                // The buffer is full, so reserve new memory. Earlier draw calls keep the old one.
                while (size < at + bytes.Length)
                    size *= 2;
                gl.BufferData(target, (nuint)size, null, BufferUsageARB.StreamDraw);
                at = 0;
            }
            if (bytes.IsEmpty)
                return at / itemSize;
            const MapBufferAccessMask access =
                MapBufferAccessMask.WriteBit
                | MapBufferAccessMask.UnsynchronizedBit
                | MapBufferAccessMask.InvalidateRangeBit;
            var to = gl.MapBufferRange(target, at, (nuint)bytes.Length, access);
            bytes.CopyTo(new(to, bytes.Length));
            gl.UnmapBuffer(target);
            var first = at / itemSize;
            at += bytes.Length;
            return first;
        }
    }
}
