using System.Numerics;

namespace Engine;

/// <summary>
/// A renderer for a mesh whose bones are the objects below its own. It sorts and shades the triangles itself, so the
/// mesh can be drawn among sprites like one of them.
/// </summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    const float AmbientLight = 0.52f;
    const float DirectLight = 0.62f;
    static readonly Vector3 toLight = Vector3.Normalize(new(-0.5f, 0.75f, -0.6f));

    Transform?[] bones = [];
    Matrix4x4[] poses = [];
    Vector3[] positions = [];
    float[] distances = [];
    int[] visibleTriangles = [];
    int[] triangles = [];

    [Saved]
    public Skin? Skin { get; set; }

    [Saved]
    public Color Color { get; set; } = Colors.White;

    /// <summary>The radius around the object's position that contains the mesh, in units of the object.</summary>
    [Saved]
    public float Radius { get; set; } = 1;

    public override Bounds Bounds =>
        new(Transform.Position, new Vector3(Radius * Transform.ToWorld.GetRow(0).AsVector3().Length()));

    private protected override bool AddTriangles(DrawStream stream)
    {
        if (Skin is not { } skin || !IsInView(stream, out var material, out var key))
            return false;
        if (bones.Length != skin.Bones.Length)
            Bind(skin);
        MovePoints(stream, skin);
        var count = Sort(stream, skin);
        var corners = stream.Add(key, material, texture: null, positions.Length, triangles.AsSpan(0, count * 3), this);
        for (var i = 0; i < positions.Length; i++)
            corners[i].Set(positions[i], u: 0, v: 0, Shade(skin.Points[i]));
        return true;
    }

    /// <summary>Moves the points of the mesh with their bones.</summary>
    void MovePoints(DrawStream stream, Skin skin)
    {
        for (var i = 0; i < bones.Length; i++)
        {
            poses[i] = skin.Bones[i].ToBone * (bones[i] ?? Transform).ToWorld;
            poses[i].Translation -= stream.Eye;
        }
        for (var i = 0; i < positions.Length; i++)
        {
            ref readonly var point = ref skin.Points[i];
            positions[i] = Vector3.Transform(point.Position, poses[point.Bone]);
            if (point.FirstBoneWeight < 1)
                positions[i] = Vector3.Lerp(
                    Vector3.Transform(point.Position, poses[point.SecondBone]),
                    positions[i],
                    point.FirstBoneWeight
                );
        }
    }

    /// <summary>Returns the colour of a point in the light that falls on it.</summary>
    Color32 Shade(in Skin.Point point)
    {
        var normal = Vector3.Normalize(Vector3.TransformNormal(point.Normal, poses[point.Bone]));
        var brightness = AmbientLight + DirectLight * Math.Max(0, Vector3.Dot(normal, toLight));
        return new(
            Multiply(point.Color.R, Color.R * brightness),
            Multiply(point.Color.G, Color.G * brightness),
            Multiply(point.Color.B, Color.B * brightness),
            Multiply(point.Color.A, Color.A)
        );

        static byte Multiply(byte part, float factor) => (byte)Math.Clamp(part * factor, 0, 255);
    }

    /// <summary>
    /// Selects the triangles that face the camera, and sorts them, farthest first. Returns their number.
    /// </summary>
    int Sort(DrawStream stream, Skin skin)
    {
        var count = 0;
        for (var i = 0; i < skin.Triangles.Length; i += 3)
        {
            var a = positions[skin.Triangles[i]];
            var b = positions[skin.Triangles[i + 1]];
            var c = positions[skin.Triangles[i + 2]];
            var normal = Vector3.Cross(b - a, c - a);
            if (stream.DistanceFromEye(normal) >= 0)
                continue; // the triangle faces away from the camera
            distances[count] = -stream.DistanceFromEye(a + b + c); // negative, because sorting puts the lowest first
            visibleTriangles[count] = i;
            count++;
        }
        Array.Sort(distances, visibleTriangles, 0, count);
        for (var i = 0; i < count; i++)
        for (var corner = 0; corner < 3; corner++)
            triangles[i * 3 + corner] = skin.Triangles[visibleTriangles[i] + corner];
        return count;
    }

    void Bind(Skin skin)
    {
        bones = [.. skin.Bones.Select(bone => bone.Path.Length == 0 ? Transform : Transform.Find(bone.Path))];
        poses = new Matrix4x4[bones.Length];
        positions = new Vector3[skin.Points.Length];
        triangles = new int[skin.Triangles.Length];
        distances = new float[skin.Triangles.Length / 3];
        visibleTriangles = new int[skin.Triangles.Length / 3];
    }
}
