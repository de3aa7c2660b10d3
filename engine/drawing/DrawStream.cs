using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// All triangles that a camera draws, or all those of the overlays. They are collected in any order, sorted by their
/// keys and submitted together. Consecutive ones with the same material and texture become one draw call.
/// </summary>
public sealed class DrawStream
{
    /// <summary>
    /// Consecutive triangles with the same key, material and texture. The indices of quads aren't stored, because they
    /// follow from the order of the vertices.
    /// </summary>
    struct Item
    {
        public ulong Key;
        public bool Quads;
        public int First;
        public int Count; // in vertices for quads, otherwise in indices
        public Material Material;
        public Texture? Texture;
        public object? Source;

        public readonly int Indices => Quads ? Count / Quad.Corners * Quad.Indices : Count;
    }

    readonly ReusableList<DrawCall> calls = new();
    Vertex[] vertices = new Vertex[1024];
    int[] indices = new int[1024];
    int[] sortedIndices = [];
    int[] itemOrder = [];
    int[] orderBuffer = [];
    Item[] items = new Item[64];
    int vertexCount;
    int indexCount;
    int itemCount;
    bool isOrdered;
    bool hasOnlyQuads;
    bool isRecording;
    DrawView view;
    Vector3 forward;

    // The planes at the left, right, bottom and top of the view. Each vector has one component for each plane, so that
    // all four are checked at once. The planes point inwards.
    Vector4 sideX;
    Vector4 sideY;
    Vector4 sideZ;
    Vector4 sideW;

    // The absolute values of the vectors above. Multiplied by half the size of a box, they give its extent towards each
    // plane.
    Vector3 forwardReach;
    Vector4 reachX;
    Vector4 reachY;
    Vector4 reachZ;

    public Camera? Camera => view.Camera;

    /// <summary>
    /// The number of the current frame. It is read once per camera, because reading it for each sprite would be slower.
    /// </summary>
    internal int Frame { get; private set; }

    internal Material DefaultMaterial { get; private set; } = null!;

    /// <summary>
    /// The camera's position, which vertices are relative to. Subtract it before other calculations, because single
    /// precision is too coarse far out on the map.
    /// </summary>
    public Vector3 Eye => view.Eye;

    /// <summary>Returns the distance of a point along the line of sight.</summary>
    public float DistanceTo(Vector3 position) => DistanceFromEye(position - view.Eye);

    internal float DistanceFromEye(Vector3 relative) => Vector3.Dot(forward, relative);

    /// <summary>Returns whether a part of the box can be visible.</summary>
    public bool IsVisible(in Bounds bounds) => IsVisible(bounds.Center - view.Eye, bounds.Half);

    /// <param name="center">Relative to <see cref="Eye"/>.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal bool IsVisible(Vector3 center, Vector3 half)
    {
        var distances = sideX * center.X + sideY * center.Y + sideZ * center.Z + sideW;
        var extents = reachX * half.X + reachY * half.Y + reachZ * half.Z;
        return !Vector4.LessThanAny(distances, -extents)
            && Vector3.Dot(forward, center) + Vector3.Dot(forwardReach, half) >= 0;
    }

    // ---------- adding triangles

    /// <summary>
    /// Adds quads and returns their vertices, relative to <see cref="Eye"/>. The caller must fill them in their order
    /// around each quad.
    /// </summary>
    /// <param name="source">The object that is drawn, for tests that look at the recorded frame.</param>
    public Span<Vertex> AddQuads(SortKey key, Material material, Texture? texture, int quads, object? source)
    {
        var first = vertexCount;
        var count = quads * Quad.Corners;
        Grow(ref vertices, vertexCount += count);
        if (!CanJoinLastItem(key, material, texture, quads: true))
            AddItem(key, material, texture, source, quads: true, first);
        items[itemCount - 1].Count += count;
        return vertices.AsSpan(first, count);
    }

    /// <summary>Covers the whole view of the camera with a picture.</summary>
    public void FillView(SortKey key, Texture picture, Color32 color, object? source)
    {
        const float distance = 1;
        if (view.Camera is not { } camera)
            return;
        var half = camera.HalfViewSize(distance);
        var rotation = camera.Transform.Rotation;
        var corners = AddQuads(key, DefaultMaterial, picture, quads: 1, source);
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = Quad.UnitCorner(i);
            var position = new Vector3((corner * 2 - Vector2.One) * half, distance);
            corners[i].Set(Vector3.Transform(position, rotation), corner.X, corner.Y, color);
        }
    }

    /// <summary>
    /// Adds triangles and returns their vertices, which the caller must fill. The indices count from the first of these
    /// vertices.
    /// </summary>
    public Span<Vertex> Add(
        SortKey key,
        Material material,
        Texture? texture,
        int points,
        ReadOnlySpan<int> triangles,
        object? source
    )
    {
        var first = vertexCount;
        Grow(ref vertices, vertexCount += points);
        AddTriangles(key, material, texture, triangles, first, source);
        return vertices.AsSpan(first, points);
    }

    /// <summary>
    /// Adds vertices that their owner keeps in local units. The order of its draw calls is preserved.
    /// </summary>
    /// <param name="layer">The index in <see cref="Layers.Sorting"/>.</param>
    public void Add(DrawBatch batch, in Matrix4x4 toWorld, int layer, int order, float distance, object? source)
    {
        if (batch.Calls.Length == 0)
            return;
        var first = vertexCount;
        var batchVertices = batch.Vertices;
        Grow(ref vertices, vertexCount += batchVertices.Length);
        CopyVertices(batchVertices, vertices.AsSpan(first), toWorld, view.Eye);
        // The owner has already sorted its draw calls, so ignore the queues of their materials.
        var key = SortKey.Of(layer, order, Material.DefaultQueue, distance);
        foreach (var call in batch.Calls)
        {
            if (!batch.HasOnlyQuads)
                AddTriangles(
                    key,
                    call.Material,
                    call.Texture,
                    batch.Indices.Slice(call.FirstIndex, call.Count),
                    first,
                    source
                );
            else
            {
                if (!CanJoinLastItem(key, call.Material, call.Texture, quads: true))
                    AddItem(
                        key,
                        call.Material,
                        call.Texture,
                        source,
                        quads: true,
                        first + Quad.CornersOf(call.FirstIndex)
                    );
                items[itemCount - 1].Count += Quad.CornersOf(call.Count);
            }
        }
    }

    void AddTriangles(
        SortKey key,
        Material material,
        Texture? texture,
        ReadOnlySpan<int> triangles,
        int firstPoint,
        object? source
    )
    {
        var first = indexCount;
        Grow(ref indices, indexCount += triangles.Length);
        for (var i = 0; i < triangles.Length; i++)
            indices[first + i] = triangles[i] + firstPoint;
        if (!CanJoinLastItem(key, material, texture, quads: false))
            AddItem(key, material, texture, source, quads: false, first);
        items[itemCount - 1].Count += triangles.Length;
        hasOnlyQuads = false;
    }

    /// <summary>Returns whether triangles with these values can be appended to the last item.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    bool CanJoinLastItem(SortKey key, Material material, Texture? texture, bool quads)
    {
        if (itemCount == 0)
            return false;
        ref var last = ref items[itemCount - 1];
        return last.Key == key.Bits
            && last.Quads == quads
            && ReferenceEquals(last.Texture, texture)
            && ReferenceEquals(last.Material, material)
            && !isRecording;
    }

    void AddItem(SortKey key, Material material, Texture? texture, object? source, bool quads, int first)
    {
        if (itemCount > 0)
            isOrdered &= items[itemCount - 1].Key <= key.Bits;
        Grow(ref items, itemCount + 1);
        items[itemCount++] = new()
        {
            Key = key.Bits,
            Quads = quads,
            First = first,
            Material = material,
            Texture = texture,
            Source = source,
        };
    }

    static void CopyVertices(ReadOnlySpan<Vertex> from, Span<Vertex> to, Matrix4x4 toWorld, Vector3 eye)
    {
        toWorld.Translation -= eye;
        for (var i = 0; i < from.Length; i++)
        {
            ref var vertex = ref to[i];
            vertex = from[i];
            var position = Vector3.Transform(new(vertex.Position, vertex.Depth), toWorld);
            vertex.Position = new(position.X, position.Y);
            vertex.Depth = position.Z;
        }
    }

    // ---------- drawing

    internal void Begin(in DrawView view)
    {
        this.view = view;
        Array.Clear(items, 0, itemCount); // otherwise textures that are no longer in use could never be unloaded
        vertexCount = 0;
        indexCount = 0;
        itemCount = 0;
        isOrdered = true;
        hasOnlyQuads = true;
        isRecording = Painter.Graphics is NoGraphics;
        (Frame, DefaultMaterial) = (Painter.Frame, Material.Sprites);
        forward = view.Camera is { } camera ? camera.Forward : Vector3.UnitZ;
        forwardReach = Vector3.Abs(forward);
        ExtractFrustumPlanes(view.ToClip);
    }

    void ExtractFrustumPlanes(in Matrix4x4 toClip)
    {
        var x = new Vector4(toClip.M11, toClip.M21, toClip.M31, toClip.M41);
        var y = new Vector4(toClip.M12, toClip.M22, toClip.M32, toClip.M42);
        var w = new Vector4(toClip.M14, toClip.M24, toClip.M34, toClip.M44);
        var left = w + x;
        var right = w - x;
        var bottom = w + y;
        var top = w - y;
        sideX = new(left.X, right.X, bottom.X, top.X);
        sideY = new(left.Y, right.Y, bottom.Y, top.Y);
        sideZ = new(left.Z, right.Z, bottom.Z, top.Z);
        sideW = new(left.W, right.W, bottom.W, top.W);
        (reachX, reachY, reachZ) = (Vector4.Abs(sideX), Vector4.Abs(sideY), Vector4.Abs(sideZ));
    }

    /// <summary>
    /// Lets all sources add their triangles. One that throws is removed, because it would fill the log in every frame.
    /// </summary>
    internal void DrawAll(List<IDrawSource> sources)
    {
        // Reserve memory for all sources, some of which add many quads. Otherwise the first frame with thousands of
        // them would be slow.
        Grow(ref vertices, sources.Count * 5);
        for (var i = 0; i < sources.Count; i++)
        {
            if (sources[i] is not { } source)
                continue; // the source was removed while others were asked
            try
            {
                // Most sources are sprites, in their thousands, and a direct call is faster than one through the
                // interface.
                if (source is SpriteRenderer sprite)
                    sprite.Draw(view.Camera, this);
                else
                    source.Draw(view.Camera, this);
            }
            catch (Exception e)
            {
                Log.Error(
                    e,
                    $"{source.GetType().Name} \"{(source as EngineObject)?.Name}\" cannot be drawn and is left out from now on"
                );
                DrawSources.Remove(source);
            }
        }
    }

    internal void Submit()
    {
        var graphics = Painter.Graphics;
        if (Painter.IsPresenting)
            graphics.Begin(view);
        calls.Clear();
        if (itemCount == 0)
            return;
        if (!isOrdered)
            Sort();
        // Usually there are only quads, added in the right order, and these need no indices.
        var needsNoIndices = isOrdered && hasOnlyQuads && !isRecording;
        var indexTotal = 0;
        for (var i = 0; i < itemCount; i++)
        {
            ref var item = ref items[isOrdered ? i : itemOrder[i]];
            var first = indexTotal;
            var count = item.Indices;
            indexTotal += count;
            if (!needsNoIndices)
                WriteIndices(item, first, indexTotal);
            if (isRecording)
                ((NoGraphics)graphics).Keep(
                    view,
                    new(item.Key),
                    item.Material,
                    item.Texture,
                    item.Source,
                    vertices,
                    sortedIndices.AsSpan(first, count)
                );
            DrawCall.AddTo(calls, new(item.Material, item.Texture, first, count));
        }
        Painter.Count(calls.Count);
        if (Painter.IsPresenting)
            graphics.Submit(
                vertices.AsSpan(0, vertexCount),
                needsNoIndices ? [] : sortedIndices.AsSpan(0, indexTotal),
                calls.All
            );
    }

    /// <summary>Sorts the items by merge sort, which keeps the order of equal keys.</summary>
    void Sort()
    {
        Grow(ref itemOrder, itemCount);
        Grow(ref orderBuffer, itemCount);
        for (var i = 0; i < itemCount; i++)
            itemOrder[i] = i;
        for (var runLength = 1; runLength < itemCount; runLength *= 2)
        {
            for (var start = 0; start < itemCount; start += runLength * 2)
            {
                var left = start;
                var middle = Math.Min(start + runLength, itemCount);
                var end = Math.Min(start + runLength * 2, itemCount);
                var right = middle;
                for (var target = start; target < end; target++)
                    orderBuffer[target] =
                        right >= end || left < middle && items[itemOrder[left]].Key <= items[itemOrder[right]].Key
                            ? itemOrder[left++]
                            : itemOrder[right++];
            }
            (itemOrder, orderBuffer) = (orderBuffer, itemOrder);
        }
    }

    void WriteIndices(in Item item, int from, int to)
    {
        Grow(ref sortedIndices, to);
        var target = sortedIndices.AsSpan(from, to - from);
        if (!item.Quads)
            indices.AsSpan(item.First, item.Count).CopyTo(target);
        else
            for (int i = 0, vertex = item.First; i < target.Length; i += Quad.Indices, vertex += Quad.Corners)
                Quad.FillIndices(target.Slice(i, Quad.Indices), vertex);
    }

    /// <summary>Returns a view that is measured in pixels of the target, from its lower left corner.</summary>
    internal static DrawView Pixels(int target, int width, int height, Color? clear)
    {
        var toClip = Matrix4x4.CreateScale(2f / width, 2f / height, 0.0001f) * Matrix4x4.CreateTranslation(-1, -1, 0);
        return new(null, toClip, Vector3.Zero, target, width, height, clear);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Grow<T>(ref T[] array, int needed)
    {
        if (needed > array.Length)
            Array.Resize(ref array, Math.Max(needed, array.Length * 2));
    }
}
