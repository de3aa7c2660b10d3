namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// 3D soldiers, built when a battle first needs them. Their asset name is "230030_" and the name of the flat figure
/// that they replace. In their models x is along the field, y into its depth, and z is up.
/// </summary>
public sealed class RoundSoldiers : IAssetSource
{
    public const string Name = "230030";

    /// <summary>The scale that makes a 3D soldier as tall as a flat one.</summary>
    const float Size = 0.46f;

    const float Hips = 0.46f;
    const float Saddle = 0.42f;

    static readonly Color32 steel = new(178, 186, 196);
    static readonly Color32 skin = new(236, 194, 158);
    static readonly Color32 leather = new(112, 78, 52);
    static readonly Color32 wood = new(140, 104, 66);
    static readonly Color32 dark = new(44, 36, 34);
    static readonly Color32 hair = new(92, 62, 40);
    static readonly Color32 coat = new(124, 84, 54);

    enum Bone
    {
        Hips,
        Spine,
        Head,
        RightArm,
        Hand,
        LeftArm,
        RightLeg,
        LeftLeg,
        Horse,
        Neck,
        ForeRight,
        ForeLeft,
        HindRight,
        HindLeft,
    }

    public static string NameOf(string flat) => $"{Name}_{flat}";

    public object? Open(string path, Type type)
    {
        if (
            !type.IsAssignableFrom(typeof(SceneObject))
            || !path.StartsWith(ResourceDefine.SoldierModel + Name + "_", StringComparison.Ordinal)
        )
            return null;
        var flat = path[(ResourceDefine.SoldierModel.Length + Name.Length + 1)..];
        return flat.EndsWith("_Blue", StringComparison.Ordinal) || flat.EndsWith("_Red", StringComparison.Ordinal)
            ? Make(flat)
            : null;
    }

    static SceneObject Make(string flat)
    {
        var isRider =
            flat.StartsWith("Cavalry", StringComparison.Ordinal)
            || flat.StartsWith("Hussar", StringComparison.Ordinal)
            || flat.StartsWith("BowRider", StringComparison.Ordinal);
        var isArcher =
            flat.StartsWith("Archer", StringComparison.Ordinal)
            || flat.StartsWith("BowRider", StringComparison.Ordinal);
        var body = new SkinBuilder();
        Dress(body, flat, isRider, isArcher);

        var model = new SceneObject(NameOf(flat));
        var figure = new SceneObject("Figure", model.Transform) { Layer = Layers.Of(FightScene.Layer) };
        figure.Transform.LocalScale = new(Size);
        body.AddBones(figure.Transform, Joints(isRider));
        var shown = figure.Add<SkinnedMeshRenderer>();
        shown.Skin = body.Make(NameOf(flat));
        shown.Radius = isRider ? 1.6f : 1.3f;
        figure.Add<ActorAnimatorEventMono>();
        figure.Add<CharacterData3D>().DireRate = 0.2f;
        figure.Add<ClipPlayer>().Clips = RoundMoves.Of(isRider, isArcher);
        return model;
    }

    /// <summary>Returns each bone with its parent and the position of its joint.</summary>
    static (string Name, string Above, Vector3 At)[] Joints(bool isRider)
    {
        var lift = isRider ? Saddle : 0;
        (string, string, Vector3)[] man =
        [
            (nameof(Bone.Hips), "", new(0, 0, Hips + lift)),
            (nameof(Bone.Spine), nameof(Bone.Hips), new(0, 0, Hips + 0.06f + lift)),
            (nameof(Bone.Head), nameof(Bone.Spine), new(0, 0, 0.86f + lift)),
            (nameof(Bone.RightArm), nameof(Bone.Spine), new(0, -0.2f, 0.78f + lift)),
            (nameof(Bone.Hand), nameof(Bone.RightArm), new(0.02f, -0.22f, 0.44f + lift)),
            (nameof(Bone.LeftArm), nameof(Bone.Spine), new(0, 0.2f, 0.78f + lift)),
            (nameof(Bone.RightLeg), nameof(Bone.Hips), new(0, -0.09f, Hips + lift)),
            (nameof(Bone.LeftLeg), nameof(Bone.Hips), new(0, 0.09f, Hips + lift)),
        ];
        (string, string, Vector3)[] horse =
        [
            (nameof(Bone.Horse), "", new(0, 0, 0.62f)),
            (nameof(Bone.Neck), nameof(Bone.Horse), new(0.46f, 0, 0.78f)),
            (nameof(Bone.ForeRight), nameof(Bone.Horse), new(0.36f, -0.13f, 0.58f)),
            (nameof(Bone.ForeLeft), nameof(Bone.Horse), new(0.36f, 0.13f, 0.58f)),
            (nameof(Bone.HindRight), nameof(Bone.Horse), new(-0.4f, -0.13f, 0.58f)),
            (nameof(Bone.HindLeft), nameof(Bone.Horse), new(-0.4f, 0.13f, 0.58f)),
        ];
        return isRider ? [.. man, .. horse] : man;
    }

    static void Dress(SkinBuilder body, string flat, bool isRider, bool isArcher)
    {
        var side = flat.EndsWith("_Blue", StringComparison.Ordinal)
            ? new Color32(92, 148, 226)
            : new Color32(214, 62, 50);
        var lift = isRider ? Saddle : 0;
        Vector3 At(float x, float y, float z) => new(x, y, z + lift);
        body.AddTube((int)Bone.Spine, At(0, 0, 0.44f), At(0, 0, 0.84f), 0.17f, 0.15f, side, other: (int)Bone.Hips);
        body.AddTube((int)Bone.Hips, At(0, 0, 0.3f), At(0, 0, 0.48f), 0.2f, 0.16f, isArcher ? leather : side);
        body.AddBall((int)Bone.Head, At(0, 0, 0.98f), new(0.135f), skin);
        // Add eyes and a nose.
        foreach (var eye in new float[] { -0.05f, 0.05f })
            body.AddBall((int)Bone.Head, At(0.125f, eye, 1), new(0.018f), dark);
        body.AddBall((int)Bone.Head, At(0.14f, 0, 0.96f), new(0.022f), skin);
        body.AddTube((int)Bone.Head, At(0.01f, 0, 1.01f), At(-0.01f, 0, 1.15f), 0.15f, 0.06f, isArcher ? side : steel);
        if (isArcher)
            body.AddTube((int)Bone.Head, At(-0.04f, 0, 0.9f), At(-0.06f, 0, 1.02f), 0.12f, 0.12f, hair);
        foreach (var (arm, y) in new (Bone, float)[] { (Bone.RightArm, -0.22f), (Bone.LeftArm, 0.22f) })
        {
            body.AddTube(
                (int)arm,
                At(0, y * 0.95f, 0.8f),
                At(0.02f, y, 0.5f),
                0.065f,
                0.05f,
                side,
                other: (int)Bone.Spine
            );
            body.AddBall((int)arm, At(0.02f, y, 0.46f), new(0.05f), skin);
        }
        foreach (var (leg, y) in new (Bone, float)[] { (Bone.RightLeg, -0.09f), (Bone.LeftLeg, 0.09f) })
        {
            body.AddTube((int)leg, At(0, y, 0.46f), At(0, y, 0.08f), 0.085f, 0.065f, leather, other: (int)Bone.Hips);
            body.AddBall((int)leg, At(0.04f, y, 0.05f), new(0.11f, 0.065f, 0.05f), dark);
        }
        if (isArcher)
        {
            body.AddTube((int)Bone.LeftArm, At(0.08f, 0.22f, 0.46f), At(-0.02f, 0.22f, 0.9f), 0.018f, 0.01f, wood);
            body.AddTube((int)Bone.LeftArm, At(0.08f, 0.22f, 0.46f), At(-0.02f, 0.22f, 0.06f), 0.018f, 0.01f, wood);
            body.AddTube((int)Bone.Spine, At(-0.18f, -0.08f, 0.46f), At(-0.2f, 0.06f, 0.88f), 0.05f, 0.06f, leather);
        }
        else if (flat.StartsWith("Hammer", StringComparison.Ordinal))
        {
            body.AddTube((int)Bone.Hand, At(0.02f, -0.22f, 0.3f), At(0.02f, -0.22f, 0.98f), 0.02f, 0.02f, wood);
            body.AddTube((int)Bone.Hand, At(-0.1f, -0.22f, 0.98f), At(0.14f, -0.22f, 0.98f), 0.07f, 0.07f, steel);
        }
        else if (
            flat.StartsWith("Guard", StringComparison.Ordinal)
            || flat.StartsWith("Wall", StringComparison.Ordinal)
            || flat.StartsWith("Hussar", StringComparison.Ordinal)
        )
            body.AddTube((int)Bone.Hand, At(0.02f, -0.22f, 0.42f), At(0.02f, -0.22f, 0.98f), 0.026f, 0.008f, steel);
        else
        {
            body.AddTube((int)Bone.Hand, At(0.02f, -0.22f, 0.02f), At(0.02f, -0.22f, 1.42f), 0.016f, 0.016f, wood);
            body.AddTube((int)Bone.Hand, At(0.02f, -0.22f, 1.42f), At(0.02f, -0.22f, 1.6f), 0.04f, 0.004f, steel);
        }
        if (
            !isArcher
            && !isRider
            && !flat.StartsWith("Hammer", StringComparison.Ordinal)
            && !flat.StartsWith("Javelin", StringComparison.Ordinal)
        )
            body.AddTube(
                (int)Bone.LeftArm,
                At(0.06f, 0.28f, 0.52f),
                At(0.07f, 0.32f, 0.52f),
                0.2f,
                0.17f,
                flat.StartsWith("Guard", StringComparison.Ordinal) ? new(222, 178, 72) : side
            );
        if (isRider)
            AddHorse(body, side);
    }

    static void AddHorse(SkinBuilder body, Color32 cloth)
    {
        body.AddTube((int)Bone.Horse, new(-0.5f, 0, 0.66f), new(0.46f, 0, 0.68f), 0.21f, 0.2f, coat);
        body.AddTube((int)Bone.Horse, new(-0.2f, 0, 0.68f), new(0.2f, 0, 0.68f), 0.23f, 0.23f, cloth);
        body.AddTube(
            (int)Bone.Neck,
            new(0.4f, 0, 0.72f),
            new(0.66f, 0, 1.08f),
            0.15f,
            0.09f,
            coat,
            other: (int)Bone.Horse
        );
        body.AddTube((int)Bone.Neck, new(0.62f, 0, 1.1f), new(0.9f, 0, 0.98f), 0.1f, 0.06f, coat);
        body.AddTube((int)Bone.Neck, new(0.34f, 0, 0.9f), new(0.6f, 0, 1.16f), 0.03f, 0.03f, dark);
        body.AddTube((int)Bone.Horse, new(-0.5f, 0, 0.74f), new(-0.68f, 0, 0.36f), 0.05f, 0.03f, dark);
        foreach (
            var (leg, x, y) in new (Bone, float, float)[]
            {
                (Bone.ForeRight, 0.36f, -0.13f),
                (Bone.ForeLeft, 0.36f, 0.13f),
                (Bone.HindRight, -0.4f, -0.13f),
                (Bone.HindLeft, -0.4f, 0.13f),
            }
        )
        {
            body.AddTube((int)leg, new(x, y, 0.62f), new(x, y, 0.06f), 0.08f, 0.045f, coat, other: (int)Bone.Horse);
            body.AddTube((int)leg, new(x, y, 0.07f), new(x, y, 0), 0.05f, 0.055f, dark);
        }
    }
}
