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
    readonly uint quadIndices;
    int current;

    public GlBuffers(GL gl)
    {
        this.gl = gl;
        sets = [.. Enumerable.Range(0, Sets).Select(_ => new Set(gl))];
        sets[0].Begin();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, quadIndices = gl.GenBuffer());
        var corners = new int[Quad.Indices];
        Quad.FillIndices(corners, first: 0);
        var triangles = new ushort[MaxQuads * corners.Length];
        for (var i = 0; i < triangles.Length; i++)
            triangles[i] = (ushort)(i / corners.Length * Quad.Corners + corners[i % corners.Length]);
        fixed (ushort* start = triangles)
            gl.BufferData(
                BufferTargetARB.ElementArrayBuffer,
                (nuint)(triangles.Length * sizeof(ushort)),
                start,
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
    public void UseQuads() => gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, quadIndices);

    public void EndFrame()
    {
        sets[current].End();
        current = (current + 1) % Sets;
        sets[current].Begin();
    }

    /// <summary>The buffers of one frame.</summary>
    sealed class Set
    {
        const int InitialItems = 4096; // the buffers grow when they are full

        public readonly GpuBuffer Vertices;
        public readonly GpuBuffer Indices;
        readonly GL gl;
        readonly uint layout;
        nint drawnFence;

        public Set(GL gl)
        {
            this.gl = gl;
            gl.BindVertexArray(layout = gl.GenVertexArray());
            Vertices = new(gl, BufferTargetARB.ArrayBuffer, sizeof(Vertex), InitialItems);
            Indices = new(gl, BufferTargetARB.ElementArrayBuffer, sizeof(int), InitialItems);
            // The first attribute includes the depth, which follows the position.
            SetAttribute(location: 0, components: 3, VertexAttribPointerType.Float, nameof(Vertex.Position));
            SetAttribute(location: 1, components: 2, VertexAttribPointerType.Float, nameof(Vertex.Uv));
            SetAttribute(location: 2, components: 2, VertexAttribPointerType.UnsignedShort, nameof(Vertex.MaskU));
            SetAttribute(location: 3, components: 4, VertexAttribPointerType.UnsignedByte, nameof(Vertex.Color));
        }

        public void Begin()
        {
            if (drawnFence != 0)
            {
                const ulong oneSecond = 1_000_000_000;
                gl.ClientWaitSync(drawnFence, SyncObjectMask.Bit, oneSecond);
                gl.DeleteSync(drawnFence);
            }
            gl.BindVertexArray(layout);
            Vertices.Begin();
            Indices.Begin();
        }

        public void End() => drawnFence = gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);

        void SetAttribute(uint location, int components, VertexAttribPointerType type, string field)
        {
            gl.EnableVertexAttribArray(location);
            gl.VertexAttribPointer(
                location,
                components,
                type,
                normalized: type != VertexAttribPointerType.Float,
                (uint)sizeof(Vertex),
                (void*)Marshal.OffsetOf<Vertex>(field)
            );
        }
    }

    /// <summary>A buffer on the graphics card.</summary>
    sealed class GpuBuffer
    {
        readonly GL gl;
        readonly BufferTargetARB target;
        readonly uint buffer;
        readonly int itemSize;
        int size;
        int position;

        public GpuBuffer(GL gl, BufferTargetARB target, int itemSize, int itemCount)
        {
            this.gl = gl;
            this.target = target;
            this.itemSize = itemSize;
            size = itemCount * itemSize;
            gl.BindBuffer(target, buffer = gl.GenBuffer());
            gl.BufferData(target, (nuint)size, null, BufferUsageARB.StreamDraw);
        }

        public void Begin() => position = 0;

        public int Add(ReadOnlySpan<byte> bytes)
        {
            gl.BindBuffer(target, buffer);
            if (position + bytes.Length > size)
            {
                // The buffer is full, so reserve new memory. Earlier draw calls keep the old one.
                while (size < position + bytes.Length)
                    size *= 2;
                gl.BufferData(target, (nuint)size, null, BufferUsageARB.StreamDraw);
                position = 0;
            }
            if (bytes.IsEmpty)
                return position / itemSize;
            const MapBufferAccessMask access =
                MapBufferAccessMask.WriteBit
                | MapBufferAccessMask.UnsynchronizedBit
                | MapBufferAccessMask.InvalidateRangeBit;
            var memory = gl.MapBufferRange(target, position, (nuint)bytes.Length, access);
            bytes.CopyTo(new(memory, bytes.Length));
            gl.UnmapBuffer(target);
            var first = position / itemSize;
            position += bytes.Length;
            return first;
        }
    }
}
