using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
namespace Engine;

/// <summary>
/// All triangles of one camera: collected in any order, put in order by their keys, handed over in one go. Neighbours with the same
/// material and texture become one draw call.
/// </summary>
public sealed class DrawStream
{
    struct Item
    {
        public ulong Key;
        public int FirstIndex, Count;
        public Material Material;
        public Texture? Texture;
        public object? Source;
    }

    readonly List<DrawCall> calls = [];
    Vertex[] vertices = new Vertex[1024];
    int[] indices = new int[1024], sorted = [];
    Item[] items = new Item[64];
    (ulong Key, int Item)[] order = [];
    int vertexCount, indexCount, itemCount;
    bool ordered, recording;
    DrawView view;
    Vector3 forward;
    readonly Vector4[] sides = new Vector4[5];

    public Camera? Camera => view.Camera;

    /// <summary>Corner points are counted from here. Subtract it before anything else: far out on the map, single precision is too coarse.</summary>
    public Vector3 Eye => view.Eye;

    /// <summary>Distance along the line of sight.</summary>
    public float DistanceTo(Vector3 place) => Vector3.Dot(forward, place - view.Eye);

    /// <summary>Whether any of it may be in the picture.</summary>
    public bool Sees(in Bounds bounds)
    {
        var center = bounds.Center - view.Eye;
        foreach (var side in sides)
        {
            var reach = MathF.Abs(side.X) * bounds.Half.X + MathF.Abs(side.Y) * bounds.Half.Y + MathF.Abs(side.Z) * bounds.Half.Z;
            if (side.X * center.X + side.Y * center.Y + side.Z * center.Z + side.W < -reach) return false;
        }
        return true;
    }

    /// <summary>Room for pieces with four corners each, relative to <see cref="Eye"/>, to be filled in going round.</summary>
    /// <param name="source">What a test finds in the recording.</param>
    public Span<Vertex> AddQuads(SortKey key, Material material, Texture? texture, int quads, object? source)
    {
        var first = vertexCount;
        var into = Room(key, material, texture, quads * 4, quads * 6, source);
        for (int i = 0, v = first; i < into.Length; i += 6, v += 4) Quad.Indices(into.Slice(i, 6), v);
        return vertices.AsSpan(first, quads * 4);
    }

    /// <summary>The same for any triangles; their indices count from the first of these points.</summary>
    public Span<Vertex> Add(SortKey key, Material material, Texture? texture, int points, ReadOnlySpan<int> triangles, object? source)
    {
        var first = vertexCount;
        var into = Room(key, material, texture, points, triangles.Length, source);
        for (var i = 0; i < into.Length; i++) into[i] = triangles[i] + first;
        return vertices.AsSpan(first, points);
    }

    /// <summary>Adds what an owner keeps in its own units. The order of its calls stays.</summary>
    /// <param name="layer">Place in <see cref="Layers.Sorting"/>.</param>
    public void Add(DrawBatch batch, in Matrix4x4 toWorld, int layer, int order, float distance, object? source)
    {
        if (batch.Calls.Length == 0) return;
        var first = vertexCount;
        var kept = batch.Vertices;
        Grow(ref vertices, vertexCount += kept.Length);
        Move(kept, vertices.AsSpan(first), toWorld, view.Eye);
        foreach (var call in batch.Calls)
        {
            var into = Room(SortKey.Of(layer, order, call.Material.Queue, distance), call.Material, call.Texture, 0, call.Count, source);
            var triangles = batch.Indices.Slice(call.FirstIndex, call.Count);
            for (var i = 0; i < into.Length; i++) into[i] = triangles[i] + first;
        }
    }

    /// <summary>Draw calls that the last <see cref="Submit"/> needed.</summary>
    internal int Calls => calls.Count;

    internal void Begin(in DrawView view)
    {
        this.view = view;
        (vertexCount, indexCount, itemCount, ordered) = (0, 0, 0, true);
        recording = Painter.Graphics is NoGraphics;
        forward = view.Camera is { } camera ? camera.Forward : Vector3.UnitZ;
        FindSides(view.ToClip);
    }

    /// <summary>Collects what the sources show. One that fails is not asked again, or it would fill the log.</summary>
    internal void Ask(List<IDrawSource> sources)
    {
        foreach (var source in sources)
        {
            try { source.Draw(view.Camera, this); }
            catch (Exception e)
            {
                Log.Error(e, $"{source.GetType().Name} \"{(source as EngineObject)?.Name}\" cannot be drawn and is left out from now on");
                DrawSources.Remove(source);
            }
        }
    }

    internal void Submit()
    {
        var graphics = Painter.Graphics;
        graphics.Begin(view);
        calls.Clear();
        if (itemCount == 0) return;
        Sort();
        var run = ordered ? indices : sorted;
        var at = 0;
        for (var i = 0; i < itemCount; i++)
        {
            ref var item = ref items[ordered ? i : order[i].Item];
            if (!ordered) indices.AsSpan(item.FirstIndex, item.Count).CopyTo(sorted.AsSpan(at));
            if (recording) ((NoGraphics)graphics).Keep(view, new(item.Key), item.Material, item.Texture, item.Source, vertices, run.AsSpan(at, item.Count));
            if (calls.Count > 0 && calls[^1] is var last && ReferenceEquals(last.Material, item.Material) && ReferenceEquals(last.Texture, item.Texture))
                calls[^1] = last with { Count = last.Count + item.Count };
            else calls.Add(new(item.Material, item.Texture, at, item.Count));
            at += item.Count;
        }
        graphics.Submit(vertices.AsSpan(0, vertexCount), run.AsSpan(0, indexCount), CollectionsMarshal.AsSpan(calls));
    }

    /// <summary>A view in pixels of the target, from its lower left corner.</summary>
    internal static DrawView Pixels(int target, int width, int height, Color? clear)
    {
        var toClip = Matrix4x4.CreateScale(2f / width, 2f / height, 0.0001f) * Matrix4x4.CreateTranslation(-1, -1, 0);
        return new(null, toClip, Vector3.Zero, target, width, height, clear);
    }

    Span<int> Room(SortKey key, Material material, Texture? texture, int points, int count, object? source)
    {
        var first = indexCount;
        Grow(ref vertices, vertexCount += points);
        Grow(ref indices, indexCount += count);
        if (itemCount > 0)
        {
            ref var last = ref items[itemCount - 1];
            if (last.Key == key.Bits && ReferenceEquals(last.Material, material) && ReferenceEquals(last.Texture, texture) && !recording)
            {
                last.Count += count;
                return indices.AsSpan(first, count);
            }
            ordered &= last.Key <= key.Bits;
        }
        Grow(ref items, itemCount + 1);
        items[itemCount++] = new() { Key = key.Bits, FirstIndex = first, Count = count, Material = material, Texture = texture, Source = source };
        return indices.AsSpan(first, count);
    }

    void Sort()
    {
        if (ordered) return;
        Grow(ref order, itemCount);
        Grow(ref sorted, indexCount);
        for (var i = 0; i < itemCount; i++) order[i] = (items[i].Key, i);
        order.AsSpan(0, itemCount).Sort();                      // the second part keeps equal keys in the order they came
    }

    static void Move(ReadOnlySpan<Vertex> from, Span<Vertex> to, Matrix4x4 toWorld, Vector3 eye)
    {
        toWorld.Translation -= eye;
        for (var i = 0; i < from.Length; i++)
        {
            ref var v = ref to[i];
            v = from[i];
            var place = Vector3.Transform(new(v.Position, v.Depth), toWorld);
            (v.Position, v.Depth) = (new(place.X, place.Y), place.Z);
        }
    }

    /// <summary>The planes round the picture, and the one before the eye, each pointing inwards.</summary>
    void FindSides(in Matrix4x4 m)
    {
        var (x, y, z, w) = (new Vector4(m.M11, m.M21, m.M31, m.M41), new Vector4(m.M12, m.M22, m.M32, m.M42), new Vector4(m.M13, m.M23, m.M33, m.M43), new Vector4(m.M14, m.M24, m.M34, m.M44));
        (sides[0], sides[1], sides[2], sides[3], sides[4]) = (w + x, w - x, w + y, w - y, w + z);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Grow<T>(ref T[] array, int needed)
    {
        if (needed > array.Length) Array.Resize(ref array, Math.Max(needed, array.Length * 2));
    }
}
