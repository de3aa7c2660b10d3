/*
 * Builds the animation clips of a 3D soldier in code, as tracks of angles over time for each bone
 * path. CreateClips picks the tracks by whether the soldier rides and whether he is an archer. Its
 * local CreateClip then adds a resting track for each bone that the clip leaves alone, and the
 * calls that GetCalls has for the clip's name. The swing angle is the second component of each
 * vector. Only the list of the horse's legs is shared between calls, and nothing changes it.
 */
namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The animations of 3D soldiers. Angles are in degrees around the line from shoulder to shoulder, and a positive angle
/// moves a limb forwards.
/// </summary>
static class RoundMoves
{
    /// <summary>
    /// The paths nest, so a turn of the spine carries both arms along, and a turn of the hips
    /// carries the whole soldier. The horse is not below the hips, so it needs tracks of its own,
    /// as in a rider's death.
    /// </summary>
    const string Spine = "Hips/Spine";
    const string RightArm = Spine + "/RightArm";
    const string Hand = RightArm + "/Hand";
    const string LeftArm = Spine + "/LeftArm";
    const string RightLeg = "Hips/RightLeg";
    const string LeftLeg = "Hips/LeftLeg";
    const string Neck = "Horse/Neck";

    /// <summary>The part of a shot after which the arrow flies.</summary>
    const float ReleaseShare = 0.7f;

    /// <summary>
    /// Both angles are only for riders, whose legs rest at (32, 70, 0) and (-32, 70, 0): equally
    /// far forwards, and spread to opposite sides. No clip moves a rider's own legs, so he keeps
    /// this seat throughout.
    /// </summary>
    const float SeatAngle = 70;
    const float StraddleAngle = 32;

    public static Clip[] CreateClips(bool isRider, bool isArcher)
    {
        // The resting tracks are derived from the list that is passed in, so it must already hold
        // every moving bone of the clip.
        Clip CreateClip(string name, float length, bool isLoop, params ClipTrack[] tracks) =>
            new(name, length, isLoop)
            {
                Tracks = [.. CreateRestTracks(isRider, tracks), .. tracks],
                Calls = GetCalls(name, length),
            };
        // On foot the legs swing against each other: when the right one is at 38, the left one is
        // at -38. For a rider the horse's legs move instead.
        ClipTrack[] walking = isRider
            ? CreateGallop()
            : [CreateSwing(RightLeg, 0.5f, 38, -38), CreateSwing(LeftLeg, 0.5f, -38, 38)];
        ClipTrack[] striking = isArcher
            ? CreateShot(1)
            :
            [
                CreateSwing(RightArm, 0.6f, 10, 84),
                CreateSwing(Hand, 0.6f, -100, -170),
                CreateSwing(Spine, 0.6f, 4, -16),
            ];
        // Used for the blow of a charge, and also for the remote attack of soldiers who aren't
        // archers.
        ClipTrack[] slashing =
        [
            CreateSwing(RightArm, 0.6f, 150, 40),
            CreateSwing(Hand, 0.6f, -130, -120),
            CreateSwing(Spine, 0.6f, 6, -18),
        ];
        // The fall ends at 0.5, shortly before the clip does at 0.6. Death is the only clip that
        // doesn't loop, so the soldier isn't raised again.
        var falling = new ClipTrack("Hips", ClipValue.Angles, [(0, default), (0.5f, new(0, 86, 0))]);
        // Lists that are joined here must not share a bone. Walking uses only legs, or the horse's
        // parts, which leaves the arms and the spine free for a blow, a shot or a cheer.
        return
        [
            CreateClip(ActorController.CHARACTER_STAND, 1.6f, isLoop: true, CreateSwing(Spine, 1.6f, 0, -3)),
            CreateClip(
                ActorController.CHARACTER_RUN,
                0.5f,
                isLoop: true,
                [.. walking, CreateSwing(LeftArm, 0.5f, 26, -26), CreateSwing(Spine, 0.5f, -8, -12)]
            ),
            CreateClip(ActorController.CHARACTER_ATTACK, 0.6f, isLoop: true, striking),
            CreateClip(ActorController.CHARACTER_FORCE_ATTACK, 0.6f, isLoop: true, slashing),
            CreateClip(ActorController.CHARACTER_REMOTE_ATTACK, 1, isLoop: true, isArcher ? CreateShot(1) : slashing),
            CreateClip(ActorController.CHARACTER_MOVE_ATTACK, 0.6f, isLoop: true, [.. walking, .. striking]),
            CreateClip(ActorController.CHARACTER_MOVE_BACK, 1, isLoop: true, [.. walking, .. CreateShot(1)]),
            CreateClip(
                ActorController.CHARACTER_CHEER,
                0.8f,
                isLoop: true,
                CreateSwing(RightArm, 0.8f, 160, 120),
                CreateSwing(Hand, 0.8f, -160, -120),
                CreateSwing(LeftArm, 0.8f, 140, 170)
            ),
            CreateClip(
                ActorController.CHARACTER_MOVE_CHEER,
                0.5f,
                isLoop: true,
                [
                    .. walking,
                    CreateSwing(RightArm, 0.5f, 160, 130),
                    CreateSwing(Hand, 0.5f, -160, -130),
                    CreateSwing(LeftArm, 0.5f, 140, 160),
                ]
            ),
            CreateClip(
                ActorController.CHARACTER_DEATH,
                0.6f,
                isLoop: false,
                isRider ? [falling, new("Horse", ClipValue.Angles, [(0, default), (0.5f, new(-80, 0, 0))])] : [falling]
            ),
        ];
    }

    /// <summary>
    /// Returns tracks for the bones that a clip doesn't move. They bring these bones back to their resting position.
    /// </summary>
    static IEnumerable<ClipTrack> CreateRestTracks(bool isRider, ClipTrack[] usedTracks)
    {
        (string, Vector3)[] bones =
        [
            ("Hips", default),
            (Spine, default),
            (RightArm, new(0, 12, 0)),
            (Hand, new(0, -12, 0)),
            (LeftArm, new(0, 16, 0)),
            (RightLeg, isRider ? new(StraddleAngle, SeatAngle, 0) : default),
            (LeftLeg, isRider ? new(-StraddleAngle, SeatAngle, 0) : default),
        ];
        // Only a rider's clips may refer to the horse's bones, which brings the list from 7 bones
        // to 13.
        if (isRider)
            bones =
            [
                .. bones,
                ("Horse", default),
                (Neck, default),
                .. Legs.Select(static leg => (leg, default(Vector3))),
            ];
        // Paths are compared as a whole, so a track for the spine doesn't replace the resting
        // track of an arm below it. Standing moves just the spine: a soldier on foot gets 6
        // resting tracks, and a rider 12.
        return bones
            .Where(bone => !Array.Exists(usedTracks, track => track.Path == bone.Item1))
            .Select(static part => new ClipTrack(part.Item1, ClipValue.Angles, [(0, part.Item2)]));
    }

    /// <summary>
    /// The order matters, because CreateGallop takes even places for right legs and odd places for
    /// left ones.
    /// </summary>
    static readonly string[] Legs = ["Horse/ForeRight", "Horse/ForeLeft", "Horse/HindRight", "Horse/HindLeft"];

    /// <summary>
    /// Right legs swing from 40 to -36 and left ones from 20 to -50. All four move back and forth
    /// together, with the left ones 14 to 20 degrees further back.
    /// </summary>
    static ClipTrack[] CreateGallop() =>
        [
            .. Legs.Index()
                .Select(static leg =>
                    CreateSwing(leg.Item, 0.5f, leg.Index % 2 == 0 ? 40 : 20, leg.Index % 2 == 0 ? -36 : -50)
                ),
            CreateSwing(Neck, 0.5f, -6, 8),
        ];

    /// <summary>
    /// The left arm has a single key and so stays raised. The right arm draws back until the
    /// release, jumps forwards and returns to its first angle, so that a loop has no jolt. With
    /// length 1 its keys are at 0, 0.5, 0.7, 0.75 and 1. GetCalls uses the same ReleaseShare, which
    /// keeps the calls in step with the arm.
    /// </summary>
    static ClipTrack[] CreateShot(float length) =>
        [
            new(LeftArm, ClipValue.Angles, [(0, new(0, 86, 0))]),
            new(
                RightArm,
                ClipValue.Angles,
                [
                    (0, new(0, 86, 0)),
                    (length * 0.5f, new(-40, 70, 0)),
                    (length * ReleaseShare, new(-46, 66, 0)),
                    (length * 0.75f, new(0, 80, 0)),
                    (length, new(0, 86, 0)),
                ]
            ),
            new(Spine, ClipValue.Angles, [(0, default), (length * 0.6f, new(0, 6, 0)), (length, default)]),
        ];

    /// <summary>Returns a track that turns a bone from one angle to another and back.</summary>
    static ClipTrack CreateSwing(string path, float length, float from, float to) =>
        new(path, ClipValue.Angles, [(0, new(0, from, 0)), (length / 2, new(0, to, 0)), (length, new(0, from, 0))]);

    /// <summary>Returns the methods of <see cref="ActorAnimatorEventMono"/> that a clip calls, and when.</summary>
    static ClipCall[] GetCalls(string name, float length) =>
        name switch
        {
            ActorController.CHARACTER_ATTACK
            or ActorController.CHARACTER_MOVE_ATTACK
            or ActorController.CHARACTER_FORCE_ATTACK => [new(length / 2, "Attack"), new(length / 2, "AttackSound")],
            ActorController.CHARACTER_REMOTE_ATTACK =>
            [
                new(length * ReleaseShare, "RemoteAttack"),
                new(length * ReleaseShare, "RemoteAttackSound"),
            ],
            ActorController.CHARACTER_MOVE_BACK =>
            [
                new(length * ReleaseShare, "MoveBack"),
                new(length * ReleaseShare, "MoveBackSound"),
            ],
            ActorController.CHARACTER_RUN => [new(0, "Move"), new(0, "MoveSound")],
            ActorController.CHARACTER_DEATH => [new(0, "Dead"), new(0, "DeadSound")],
            _ => [],
        };
}
