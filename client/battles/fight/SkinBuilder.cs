/*
 * Gathers the points and triangles of simple shapes and turns them into one skin that follows a
 * skeleton. AddTube and AddBall compute the points, Add shifts them by Origin and flips z, and
 * Face joins them by index, so points must be added before their triangles. AddBones creates the
 * bone objects and must run before Build, which hands over what has been gathered.
 */
namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The builder of a body that consists of tubes and balls, each of which moves with a bone. Here z is up. In the
/// battle's scene, up is towards the camera, which is negative z.
/// </summary>
sealed class SkinBuilder
{
    const int Sides = 7;
    const int Rings = 4;
    const int NoBone = -1;

    readonly List<Skin.Point> points = [];
    readonly List<int> triangles = [];
    (string Path, Matrix4x4 ToBone)[] bones = [];

    /// <summary>The place to which the positions of the next parts are relative.</summary>
    public Vector3 Origin { get; set; }

    /// <summary>Creates the bones below a figure.</summary>
    public void AddBones(Transform figure, (string Name, string Parent, Vector3 Position)[] joints)
    {
        var createdBones = new Dictionary<string, (Transform Bone, string Path, Vector3 Position)>
        {
            [""] = (figure, "", default),
        };
        var boneMatrices = new List<(string, Matrix4x4)>();
        foreach (var (name, parentName, position) in joints)
        {
            // A parent must come before its children in the list, or this lookup throws. The empty
            // name stands for the figure itself.
            var (parent, parentPath, parentPosition) = createdBones[parentName];
            var bone = new SceneObject(name, parent);
            var path = parentPath.Length == 0 ? name : $"{parentPath}/{name}";
            // Joints are given in the figure's space, but a bone is placed relative to its parent:
            // a spine at 0.52 above hips at 0.46 gets 0.06, flipped to -0.06.
            bone.Transform.LocalPosition = Upright(position - parentPosition);
            createdBones[name] = (bone.Transform, path, position);
            // Shifts a point of the resting body so that the joint lands on zero. The order of
            // this list gives the bones their numbers.
            boneMatrices.Add((path, Matrix4x4.CreateTranslation(-Upright(position))));
        }
        bones = [.. boneMatrices];
    }

    public Skin Build(string name) =>
        new()
        {
            Name = name,
            Points = [.. points],
            Triangles = [.. triangles],
            Bones = bones,
        };

    /// <param name="secondBone">A second bone that the tube's beginning follows as much as the first, so that no gap
    /// opens at the joint.</param>
    public void AddTube(
        int bone,
        Vector3 from,
        Vector3 to,
        float fromRadius,
        float toRadius,
        Color32 color,
        int secondBone = NoBone
    )
    {
        var axis = Vector3.Normalize(to - from);
        // A helper vector parallel to the axis would give a zero cross product, so steep tubes use
        // x instead of z. An axis of (0, 0, -1) gets the side (0, -1, 0). The two ends must
        // differ, or there is no axis.
        var side = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Z) > 0.8f ? Vector3.UnitX : Vector3.UnitZ));
        var otherSide = Vector3.Cross(axis, side);
        // From here, the tube has 7 points around its beginning, 7 around its end, and the middles
        // of its two caps at offsets 14 and 15.
        var firstPoint = points.Count;
        for (var end = 0; end < 2; end++)
        for (var i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var outwards = side * cos + otherSide * sin;
            Add(
                end == 0 ? from + outwards * fromRadius : to + outwards * toRadius,
                outwards,
                color,
                bone,
                end == 0 ? secondBone : NoBone
            );
        }
        // Follows the same two bones as the ring around it, so that the cap moves as one piece.
        Add(from, -axis, color, bone, secondBone);
        Add(to, axis, color, bone, NoBone);
        for (var i = 0; i < Sides; i++)
        {
            var next = (i + 1) % Sides;
            Face(firstPoint + i, firstPoint + next, firstPoint + Sides + i);
            Face(firstPoint + next, firstPoint + Sides + next, firstPoint + Sides + i);
            Face(firstPoint + 2 * Sides, firstPoint + i, firstPoint + next);
            Face(firstPoint + 2 * Sides + 1, firstPoint + Sides + i, firstPoint + Sides + next);
        }
    }

    public void AddBall(int bone, Vector3 middle, Vector3 radius, Color32 color)
    {
        var firstPoint = points.Count;
        for (var ring = 0; ring <= Rings; ring++)
        for (var i = 0; i < Sides; i++)
        {
            // The angle runs from -90 to 90 degrees: ring 0 is the bottom pole, ring 2 the equator
            // and ring 4 the top pole.
            var (up, horizontal) = MathF.SinCos((ring / (float)Rings - 0.5f) * MathF.PI);
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var outwards = new Vector3(cos * horizontal, sin * horizontal, up);
            Add(middle + outwards * radius, outwards, color, bone, NoBone);
        }
        for (var ring = 0; ring < Rings; ring++)
        for (var i = 0; i < Sides; i++)
        {
            var a = firstPoint + ring * Sides + i;
            var b = firstPoint + ring * Sides + (i + 1) % Sides;
            // A ring at a pole shrinks to one spot, so this triangle would have no area at the
            // bottom, nor the next one at the top.
            if (ring > 0)
                Face(a, b, a + Sides);
            if (ring < Rings - 1)
                Face(b, b + Sides, a + Sides);
        }
    }

    /// <summary>
    /// Origin moves positions but not normals, which are directions. Without a second bone, the
    /// first gets the full weight and the stored index 0 has no effect. Bone numbers must fit into
    /// a byte.
    /// </summary>
    void Add(Vector3 position, Vector3 outwards, Color32 color, int bone, int secondBone) =>
        points.Add(
            new(
                Upright(Origin + position),
                Upright(outwards),
                color,
                (byte)bone,
                (byte)Math.Max(0, secondBone),
                secondBone == NoBone ? 1 : 0.5f
            )
        );

    /// <summary>Adds a triangle that is visible from outside, whatever the order of its corners.</summary>
    void Face(int a, int b, int c)
    {
        // The cross product points to one side or the other depending on the order of the corners.
        // If it disagrees with the sum of the normals, swapping two corners turns the triangle
        // round.
        var first = points[a];
        var second = points[b];
        var third = points[c];
        var facesOutwards =
            Vector3.Dot(
                Vector3.Cross(second.Position - first.Position, third.Position - first.Position),
                first.Normal + second.Normal + third.Normal
            ) > 0;
        triangles.AddRange(facesOutwards ? [a, b, c] : [a, c, b]);
    }

    /// <summary>
    /// Only changes a sign, so it suits offsets and directions as well as positions.
    /// </summary>
    static Vector3 Upright(Vector3 position) => position with { Z = -position.Z };
}
