using System.Numerics;

namespace Engine;

/// <summary>A mesh that is moved by bones. Each point follows one bone, or two where they meet.</summary>
public sealed class Skin : EngineObject
{
    /// <param name="Out">The direction that points away from the body, for shading.</param>
    /// <param name="Share">How strongly the point follows the first bone, from 0 to 1.</param>
    public readonly record struct Point(Vector3 Position, Vector3 Normal, Color32 Color, byte Bone, byte SecondBone, float Share);

    public Point[] Points = [];
    public int[] Triangles = [];

    /// <summary>
    /// The bones: their paths below the renderer's object, and the matrices from the space of the body to that of the
    /// bone.
    /// </summary>
    public (string Path, Matrix4x4 ToBone)[] Bones = [];

    protected internal override EngineObject CopyAsset() =>
        new Skin
        {
            Name = Name,
            Points = Points,
            Triangles = Triangles,
            Bones = Bones,
        };
}

/// <summary>
/// A renderer for a mesh whose bones are the objects below its own. It sorts and shades the triangles itself, so the
/// mesh can be drawn among sprites like one of them.
/// </summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    const float Shade = 0.52f;
    const float Light = 0.62f;
    static readonly Vector3 toLight = Vector3.Normalize(new(-0.5f, 0.75f, -0.6f));

    Transform?[] bones = [];
    Matrix4x4[] poses = [];
    Vector3[] places = [];
    float[] far = [];
    int[] seen = [];
    int[] triangles = [];

    [Saved]
    public Skin? Skin { get; set; }

    [Saved]
    public Color Color { get; set; } = new(1, 1, 1);

    /// <summary>The radius around the object's position that contains the mesh, in units of the object.</summary>
    [Saved]
    public float Reach { get; set; } = 1;

    public override Bounds Bounds =>
        new(Transform.Position, new Vector3(Reach * Transform.ToWorld.GetRow(0).AsVector3().Length()));

    private protected override bool AddTriangles(DrawStream stream)
    {
        if (Skin is not { } skin || !IsInView(stream, out var material, out var key))
            return false;
        if (bones.Length != skin.Bones.Length)
            Bind(skin);
        for (var i = 0; i < bones.Length; i++)
        {
            poses[i] = skin.Bones[i].ToBone * (bones[i] ?? Transform).ToWorld;
            poses[i].Translation -= stream.Eye;
        }
        for (var i = 0; i < places.Length; i++)
        {
            ref readonly var point = ref skin.Points[i];
            places[i] = Vector3.Transform(point.Position, poses[point.Bone]);
            if (point.Share < 1)
                places[i] = Vector3.Lerp(Vector3.Transform(point.Position, poses[point.SecondBone]), places[i], point.Share);
        }
        var count = Sort(stream, skin);
        var corners = stream.Add(key, material, null, places.Length, triangles.AsSpan(0, count * 3), this);
        for (var i = 0; i < places.Length; i++)
        {
            ref readonly var point = ref skin.Points[i];
            var turned = Vector3.Normalize(Vector3.TransformNormal(point.Normal, poses[point.Bone]));
            var bright = Shade + Light * Math.Max(0, Vector3.Dot(turned, toLight));
            corners[i]
                .Set(
                    places[i],
                    0,
                    0,
                    new(
                        Of(point.Color.R, Color.R * bright),
                        Of(point.Color.G, Color.G * bright),
                        Of(point.Color.B, Color.B * bright),
                        Of(point.Color.A, Color.A)
                    )
                );
        }
        return true;

        static byte Of(byte part, float by) => (byte)Math.Clamp(part * by, 0, 255);
    }

    /// <summary>
    /// Selects the triangles that face the camera, and sorts them, farthest first. Returns their number.
    /// </summary>
    int Sort(DrawStream stream, Skin skin)
    {
        var count = 0;
        for (var i = 0; i < skin.Triangles.Length; i += 3)
        {
            var a = places[skin.Triangles[i]];
            var b = places[skin.Triangles[i + 1]];
            var c = places[skin.Triangles[i + 2]];
            if (stream.DistanceFromEye(Vector3.Cross(b - a, c - a)) >= 0)
                continue;
            (far[count], seen[count]) = (-stream.DistanceFromEye(a + b + c), i);
            count++;
        }
        Array.Sort(far, seen, 0, count);
        for (var i = 0; i < count; i++)
        for (var corner = 0; corner < 3; corner++)
            triangles[i * 3 + corner] = skin.Triangles[seen[i] + corner];
        return count;
    }

    void Bind(Skin skin)
    {
        bones = [.. skin.Bones.Select(bone => bone.Path.Length == 0 ? Transform : Transform.Find(bone.Path))];
        (poses, places, triangles) = (
            new Matrix4x4[bones.Length],
            new Vector3[skin.Points.Length],
            new int[skin.Triangles.Length]
        );
        (far, seen) = (new float[skin.Triangles.Length / 3], new int[skin.Triangles.Length / 3]);
    }
}
