/*
 * Builds a jointed figure out of tubes and balls for an asset path that it recognises. Open checks
 * the path and cuts out the flat name, and CreateModel reads from its beginning whether the
 * soldier rides or shoots. The Add methods then put shapes into one SkinBuilder, GetJoints
 * supplies the skeleton, and the finished skin goes to a renderer, next to the animation clips.
 * Shapes refer to bones by number, so the Bone enum and GetJoints must keep the same order.
 */
namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// 3D soldiers, built when a battle first needs them. Their asset name is "230030_" and the name of the flat figure
/// that they replace. In their models x is along the field, y into its depth, and z is up.
/// </summary>
public sealed class RoundSoldiers : IAssetSource
{
    public const string Name = "230030";

    /// <summary>The scale that makes a 3D soldier as tall as a flat one.</summary>
    const float ModelScale = 0.46f;

    /// <summary>
    /// The height of the hip joint. The leg tubes in AddLimbs start at the same 0.46, so change
    /// both together.
    /// </summary>
    const float HipHeight = 0.46f;
    /// <summary>
    /// Added to the joints and, through Origin, to the shapes. 0.46 + 0.42 = 0.88 puts a rider's
    /// hips on the horse's back, which is at 0.68 plus a radius of 0.2.
    /// </summary>
    const float SaddleHeight = 0.42f;

    static readonly Color32 steel = new(178, 186, 196);
    static readonly Color32 skin = new(236, 194, 158);
    static readonly Color32 leather = new(112, 78, 52);
    static readonly Color32 wood = new(140, 104, 66);
    static readonly Color32 dark = new(44, 36, 34);
    static readonly Color32 hair = new(92, 62, 40);
    static readonly Color32 coat = new(124, 84, 54);

    /// <summary>The movable parts of a soldier and his horse.</summary>
    enum Bone
    {
        /// <summary>
        /// These numbers are the bone indices in the skin, so their order must match the rows in
        /// GetJoints.
        /// </summary>
        Hips,
        Spine,
        Head,
        RightArm,
        Hand,
        LeftArm,
        RightLeg,
        LeftLeg,
        /// <summary>
        /// From here on, the bones exist for riders only. They come last so that the soldier's own
        /// bones have the same numbers with and without a horse.
        /// </summary>
        Horse,
        Neck,
        ForeRight,
        ForeLeft,
        HindRight,
        HindLeft,
    }

    /// <summary>
    /// Must build the same form that Open takes apart: "Archer_Red" becomes "230030_Archer_Red".
    /// </summary>
    public static string GetModelName(string flatName) => $"{Name}_{flatName}";

    /// <summary>Returns the 3D soldier for an asset path, or null if the path is about something else.</summary>
    public object? Open(string path, Type type)
    {
        if (
            !type.IsAssignableFrom(typeof(SceneObject))
            || !path.StartsWith(ResourceDefine.SoldierModel + Name + "_", StringComparison.Ordinal)
        )
            return null;
        // Skips the folder, the six characters of Name and the underscore.
        var flatName = path[(ResourceDefine.SoldierModel.Length + Name.Length + 1)..];
        // The ending must name a side, because AddBody paints whatever isn't blue in red. The kind
        // of soldier isn't checked: an unknown kind becomes a foot soldier with a spear and a
        // shield.
        return
            flatName.EndsWith("_Blue", StringComparison.Ordinal) || flatName.EndsWith("_Red", StringComparison.Ordinal)
            ? CreateModel(flatName)
            : null;
    }

    static SceneObject CreateModel(string flatName)
    {
        var isRider =
            flatName.StartsWith("Cavalry", StringComparison.Ordinal)
            || flatName.StartsWith("Hussar", StringComparison.Ordinal)
            || flatName.StartsWith("BowRider", StringComparison.Ordinal);
        // BowRider is in both tests, so it gets a horse and a bow.
        var isArcher =
            flatName.StartsWith("Archer", StringComparison.Ordinal)
            || flatName.StartsWith("BowRider", StringComparison.Ordinal);
        var body = new SkinBuilder();
        AddBody(body, flatName, isRider, isArcher);

        var model = new SceneObject(GetModelName(flatName));
        // Soldier sets the scale of its model object in its updates. On a child, ModelScale is
        // multiplied with that scale instead of being overwritten.
        var figure = new SceneObject("Figure", model.Transform) { Layer = Layers.Of(FightScene.Layer) };
        figure.Transform.LocalScale = new(ModelScale);
        body.AddBones(figure.Transform, GetJoints(isRider));
        var renderer = figure.Add<SkinnedMeshRenderer>();
        // Takes the shapes and bones gathered so far, so AddBody and AddBones must have run by
        // now.
        renderer.Skin = body.Build(GetModelName(flatName));
        renderer.Radius = isRider ? 1.6f : 1.3f;
        figure.Add<ActorAnimatorEventMono>();
        figure.Add<CharacterData3D>().DireRate = 0.2f;
        figure.Add<ClipPlayer>().Clips = RoundMoves.CreateClips(isRider, isArcher);
        return model;
    }

    /// <summary>Returns each bone with its parent and the position of its joint.</summary>
    static (string Name, string Parent, Vector3 Position)[] GetJoints(bool isRider)
    {
        // The positions are measured from the figure, not from the parent bone. AddBones doesn't
        // use Origin, so the saddle height is added here too. Without it, a rider's limbs would
        // turn around points far below them.
        var saddleHeight = isRider ? SaddleHeight : 0;
        (string, string, Vector3)[] soldierJoints =
        [
            (nameof(Bone.Hips), "", new(0, 0, HipHeight + saddleHeight)),
            (nameof(Bone.Spine), nameof(Bone.Hips), new(0, 0, HipHeight + 0.06f + saddleHeight)),
            (nameof(Bone.Head), nameof(Bone.Spine), new(0, 0, 0.86f + saddleHeight)),
            (nameof(Bone.RightArm), nameof(Bone.Spine), new(0, -0.2f, 0.78f + saddleHeight)),
            (nameof(Bone.Hand), nameof(Bone.RightArm), new(0.02f, -0.22f, 0.44f + saddleHeight)),
            (nameof(Bone.LeftArm), nameof(Bone.Spine), new(0, 0.2f, 0.78f + saddleHeight)),
            (nameof(Bone.RightLeg), nameof(Bone.Hips), new(0, -0.09f, HipHeight + saddleHeight)),
            (nameof(Bone.LeftLeg), nameof(Bone.Hips), new(0, 0.09f, HipHeight + saddleHeight)),
        ];
        (string, string, Vector3)[] horseJoints =
        [
            (nameof(Bone.Horse), "", new(0, 0, 0.62f)),
            (nameof(Bone.Neck), nameof(Bone.Horse), new(0.46f, 0, 0.78f)),
            (nameof(Bone.ForeRight), nameof(Bone.Horse), new(0.36f, -0.13f, 0.58f)),
            (nameof(Bone.ForeLeft), nameof(Bone.Horse), new(0.36f, 0.13f, 0.58f)),
            (nameof(Bone.HindRight), nameof(Bone.Horse), new(-0.4f, -0.13f, 0.58f)),
            (nameof(Bone.HindLeft), nameof(Bone.Horse), new(-0.4f, 0.13f, 0.58f)),
        ];
        return isRider ? [.. soldierJoints, .. horseJoints] : soldierJoints;
    }

    static void AddBody(SkinBuilder body, string flatName, bool isRider, bool isArcher)
    {
        var sideColor = flatName.EndsWith("_Blue", StringComparison.Ordinal)
            ? new Color32(92, 148, 226)
            : new Color32(214, 62, 50);
        // Lifts the shapes that follow, so that the soldier's parts can use the same numbers on
        // foot and on horseback.
        body.Origin = new(0, 0, isRider ? SaddleHeight : 0);
        body.AddTube(
            (int)Bone.Spine,
            new(0, 0, 0.44f),
            new(0, 0, 0.84f),
            0.17f,
            0.15f,
            sideColor,
            secondBone: (int)Bone.Hips
        );
        // Ends 0.04 above the lower end of the torso, so that the two overlap.
        body.AddTube((int)Bone.Hips, new(0, 0, 0.3f), new(0, 0, 0.48f), 0.2f, 0.16f, isArcher ? leather : sideColor);
        AddHead(body, sideColor, isArcher);
        AddLimbs(body, sideColor);
        AddWeapon(body, flatName, isArcher);
        // The shield is a disc about 0.04 thick on the outside of the left arm. Of the kinds that
        // AddWeapon names, Guard and Wall get one.
        if (
            !isArcher
            && !isRider
            && !flatName.StartsWith("Hammer", StringComparison.Ordinal)
            && !flatName.StartsWith("Javelin", StringComparison.Ordinal)
        )
            body.AddTube(
                (int)Bone.LeftArm,
                new(0.06f, 0.28f, 0.52f),
                new(0.07f, 0.32f, 0.52f),
                0.2f,
                0.17f,
                flatName.StartsWith("Guard", StringComparison.Ordinal) ? new(222, 178, 72) : sideColor
            );
        // The horse is measured from the ground, so the old Origin would make it float 0.42 too
        // high.
        body.Origin = default;
        if (isRider)
            AddHorse(body, sideColor);
    }

    static void AddHead(SkinBuilder body, Color32 sideColor, bool isArcher)
    {
        // The face looks along positive x. The middles of the eyes are about 0.136 from the middle
        // of the head, just beyond its radius of 0.135, so roughly half of each eye sticks out.
        body.AddBall((int)Bone.Head, new(0, 0, 0.98f), new(0.135f), skin);
        // Add eyes and a nose.
        foreach (var eye in new float[] { -0.05f, 0.05f })
            body.AddBall((int)Bone.Head, new(0.125f, eye, 1), new(0.018f), dark);
        body.AddBall((int)Bone.Head, new(0.14f, 0, 0.96f), new(0.022f), skin);
        // The rim is wider than the head, and the top at 1.15 is above the head's 0.98 + 0.135 =
        // 1.115, so the skull stays covered.
        body.AddTube(
            (int)Bone.Head,
            new(0.01f, 0, 1.01f),
            new(-0.01f, 0, 1.15f),
            0.15f,
            0.06f,
            isArcher ? sideColor : steel
        );
        // Set back so that it covers the nape but not the face: at the front it ends near 0.08,
        // inside the head, and at the back near -0.18, outside it.
        if (isArcher)
            body.AddTube((int)Bone.Head, new(-0.04f, 0, 0.9f), new(-0.06f, 0, 1.02f), 0.12f, 0.12f, hair);
    }

    static void AddLimbs(SkinBuilder body, Color32 sideColor)
    {
        foreach (var (arm, y) in new (Bone, float)[] { (Bone.RightArm, -0.22f), (Bone.LeftArm, 0.22f) })
        {
            body.AddTube(
                (int)arm,
                new(0, y * 0.95f, 0.8f),
                new(0.02f, y, 0.5f),
                0.065f,
                0.05f,
                sideColor,
                secondBone: (int)Bone.Spine
            );
            // The fist follows the arm, while the weapon follows the Hand bone, so a weapon can
            // turn in the fist.
            body.AddBall((int)arm, new(0.02f, y, 0.46f), new(0.05f), skin);
        }
        foreach (var (leg, y) in new (Bone, float)[] { (Bone.RightLeg, -0.09f), (Bone.LeftLeg, 0.09f) })
        {
            body.AddTube(
                (int)leg,
                new(0, y, 0.46f),
                new(0, y, 0.08f),
                0.085f,
                0.065f,
                leather,
                secondBone: (int)Bone.Hips
            );
            // A height and a vertical radius of 0.05 put the sole exactly on the ground. The shift
            // along x makes the toes reach 0.15 and the heel only -0.07.
            body.AddBall((int)leg, new(0.04f, y, 0.05f), new(0.11f, 0.065f, 0.05f), dark);
        }
    }

    /// <summary>Adds a bow and a quiver, a hammer, a sword, or a spear.</summary>
    static void AddWeapon(SkinBuilder body, string flatName, bool isArcher)
    {
        // The flag must be tested first, because archers' names match none of the tests below and
        // would end in the spear branch.
        if (isArcher)
        {
            // The bow is two thin tubes that start at the left fist and lean back towards their
            // tips. They follow the arm because the left hand has no bone of its own.
            body.AddTube((int)Bone.LeftArm, new(0.08f, 0.22f, 0.46f), new(-0.02f, 0.22f, 0.9f), 0.018f, 0.01f, wood);
            body.AddTube((int)Bone.LeftArm, new(0.08f, 0.22f, 0.46f), new(-0.02f, 0.22f, 0.06f), 0.018f, 0.01f, wood);
            body.AddTube((int)Bone.Spine, new(-0.18f, -0.08f, 0.46f), new(-0.2f, 0.06f, 0.88f), 0.05f, 0.06f, leather);
        }
        else if (flatName.StartsWith("Hammer", StringComparison.Ordinal))
        {
            body.AddTube((int)Bone.Hand, new(0.02f, -0.22f, 0.3f), new(0.02f, -0.22f, 0.98f), 0.02f, 0.02f, wood);
            // Runs from -0.1 to 0.14, so its middle is on the shaft at 0.02.
            body.AddTube((int)Bone.Hand, new(-0.1f, -0.22f, 0.98f), new(0.14f, -0.22f, 0.98f), 0.07f, 0.07f, steel);
        }
        else if (
            flatName.StartsWith("Guard", StringComparison.Ordinal)
            || flatName.StartsWith("Wall", StringComparison.Ordinal)
            || flatName.StartsWith("Hussar", StringComparison.Ordinal)
        )
            body.AddTube((int)Bone.Hand, new(0.02f, -0.22f, 0.42f), new(0.02f, -0.22f, 0.98f), 0.026f, 0.008f, steel);
        else
        {
            // This is the default, which Cavalry and Javelin also get. For a rider, Origin raises
            // the tip from 1.6 to 2.02.
            body.AddTube((int)Bone.Hand, new(0.02f, -0.22f, 0.02f), new(0.02f, -0.22f, 1.42f), 0.016f, 0.016f, wood);
            body.AddTube((int)Bone.Hand, new(0.02f, -0.22f, 1.42f), new(0.02f, -0.22f, 1.6f), 0.04f, 0.004f, steel);
        }
    }

    static void AddHorse(SkinBuilder body, Color32 cloth)
    {
        body.AddTube((int)Bone.Horse, new(-0.5f, 0, 0.66f), new(0.46f, 0, 0.68f), 0.21f, 0.2f, coat);
        // Must be wider than the trunk, whose radius is at most 0.21, or the coat would hide the
        // cloth.
        body.AddTube((int)Bone.Horse, new(-0.2f, 0, 0.68f), new(0.2f, 0, 0.68f), 0.23f, 0.23f, cloth);
        body.AddTube(
            (int)Bone.Neck,
            new(0.4f, 0, 0.72f),
            new(0.66f, 0, 1.08f),
            0.15f,
            0.09f,
            coat,
            secondBone: (int)Bone.Horse
        );
        body.AddTube((int)Bone.Neck, new(0.62f, 0, 1.1f), new(0.9f, 0, 0.98f), 0.1f, 0.06f, coat);
        // The mane keeps to the back of the neck, which narrows from 0.15 to 0.09. That is why it
        // starts 0.18 above the neck's line but ends only 0.08 above it.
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
            // Starts well inside the trunk, whose underside is at about 0.46, so the upper end of
            // the leg stays hidden.
            body.AddTube(
                (int)leg,
                new(x, y, 0.62f),
                new(x, y, 0.06f),
                0.08f,
                0.045f,
                coat,
                secondBone: (int)Bone.Horse
            );
            // Starts 0.01 above the end of the leg and is wider than it, so no gap shows, and
            // stops on the ground at 0.
            body.AddTube((int)leg, new(x, y, 0.07f), new(x, y, 0), 0.05f, 0.055f, dark);
        }
    }
}
