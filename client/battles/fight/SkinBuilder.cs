namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The builder of a body that consists of tubes and balls, each of which moves with a bone. Here z is up. In the
/// battle's scene, up is towards the camera, which is negative z.
/// </summary>
sealed class SkinBuilder
{
    const int Sides = 7;
    const int Rings = 4;

    readonly List<Skin.Point> points = [];
    readonly List<int> triangles = [];
    (string Path, Matrix4x4 ToBone)[] bones = [];

    /// <summary>Creates the bones below a figure.</summary>
    public void AddBones(Transform figure, (string Name, string Above, Vector3 At)[] joints)
    {
        var made = new Dictionary<string, (Transform Bone, string Path, Vector3 At)> { [""] = (figure, "", default) };
        var rests = new List<(string, Matrix4x4)>();
        foreach (var (name, above, at) in joints)
        {
            var (parent, path, from) = made[above];
            var bone = new SceneObject(name, parent);
            var own = path.Length == 0 ? name : $"{path}/{name}";
            bone.Transform.LocalPosition = Upright(at - from);
            made[name] = (bone.Transform, own, at);
            rests.Add((own, Matrix4x4.CreateTranslation(-Upright(at))));
        }
        bones = [.. rests];
    }

    public Skin Make(string name) =>
        new()
        {
            Name = name,
            Points = [.. points],
            Triangles = [.. triangles],
            Bones = bones,
        };

    /// <param name="other">A bone that half of the tube's beginning also follows, so that no gap opens at the
    /// joint.</param>
    public void AddTube(
        int bone,
        Vector3 from,
        Vector3 to,
        float fromRadius,
        float toRadius,
        Color32 color,
        int other = -1
    )
    {
        var along = Vector3.Normalize(to - from);
        var across = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) > 0.8f ? Vector3.UnitX : Vector3.UnitZ));
        var aside = Vector3.Cross(along, across);
        var first = points.Count;
        for (var end = 0; end < 2; end++)
        for (var i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var away = across * cos + aside * sin;
            Add(end == 0 ? from + away * fromRadius : to + away * toRadius, away, color, bone, end == 0 ? other : -1);
        }
        Add(from, -along, color, bone, other);
        Add(to, along, color, bone, -1);
        for (var i = 0; i < Sides; i++)
        {
            var next = (i + 1) % Sides;
            Face(first + i, first + next, first + Sides + i);
            Face(first + next, first + Sides + next, first + Sides + i);
            Face(first + 2 * Sides, first + i, first + next);
            Face(first + 2 * Sides + 1, first + Sides + i, first + Sides + next);
        }
    }

    public void AddBall(int bone, Vector3 middle, Vector3 radius, Color32 color)
    {
        var first = points.Count;
        for (var ring = 0; ring <= Rings; ring++)
        for (var i = 0; i < Sides; i++)
        {
            var (up, flat) = MathF.SinCos((ring / (float)Rings - 0.5f) * MathF.PI);
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var away = new Vector3(cos * flat, sin * flat, up);
            Add(middle + away * radius, away, color, bone, -1);
        }
        for (var ring = 0; ring < Rings; ring++)
        for (var i = 0; i < Sides; i++)
        {
            var a = first + ring * Sides + i;
            var b = first + ring * Sides + (i + 1) % Sides;
            if (ring > 0)
                Face(a, b, a + Sides);
            if (ring < Rings - 1)
                Face(b, b + Sides, a + Sides);
        }
    }

    void Add(Vector3 at, Vector3 away, Color32 color, int bone, int other) =>
        points.Add(new(Upright(at), Upright(away), color, (byte)bone, (byte)Math.Max(0, other), other < 0 ? 1 : 0.5f));

    /// <summary>Adds a triangle that is visible from outside, whatever the order of its corners.</summary>
    void Face(int a, int b, int c)
    {
        var one = points[a];
        var two = points[b];
        var three = points[c];
        var outwards =
            Vector3.Dot(Vector3.Cross(two.Position - one.Position, three.Position - one.Position), one.Normal + two.Normal + three.Normal) > 0;
        triangles.AddRange(outwards ? [a, b, c] : [a, c, b]);
    }

    static Vector3 Upright(Vector3 at) => at with { Z = -at.Z };
}
