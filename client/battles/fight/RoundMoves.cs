namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The animations of 3D soldiers. Angles are in degrees around the line from shoulder to shoulder, and a positive angle
/// moves a limb forwards.
/// </summary>
static class RoundMoves
{
    const string Spine = "Hips/Spine";
    const string RightArm = Spine + "/RightArm";
    const string Hand = RightArm + "/Hand";
    const string LeftArm = Spine + "/LeftArm";
    const string RightLeg = "Hips/RightLeg";
    const string LeftLeg = "Hips/LeftLeg";
    const string Neck = "Horse/Neck";
    const float Seat = 70;
    const float Straddle = 32;

    public static Clip[] Of(bool isRider, bool isArcher)
    {
        Clip Moves(string name, float length, bool isLoop, params ClipTrack[] tracks) =>
            new(name, length, isLoop) { Tracks = [.. Rest(isRider, tracks), .. tracks], Calls = CallsOf(name, length) };
        ClipTrack[] steps = isRider ? Gallop() : [Swing(RightLeg, 0.5f, 38, -38), Swing(LeftLeg, 0.5f, -38, 38)];
        ClipTrack[] blow = isArcher
            ? Shot(1)
            : [Swing(RightArm, 0.6f, 10, 84), Swing(Hand, 0.6f, -100, -170), Swing(Spine, 0.6f, 4, -16)];
        ClipTrack[] cut = [Swing(RightArm, 0.6f, 150, 40), Swing(Hand, 0.6f, -130, -120), Swing(Spine, 0.6f, 6, -18)];
        var fall = new ClipTrack("Hips", ClipValue.Angles, [(0, default), (0.5f, new(0, 86, 0))]);
        return
        [
            Moves(ActorController.CHARACTER_STAND, 1.6f, isLoop: true, Swing(Spine, 1.6f, 0, -3)),
            Moves(
                ActorController.CHARACTER_RUN,
                0.5f,
                isLoop: true,
                [.. steps, Swing(LeftArm, 0.5f, 26, -26), Swing(Spine, 0.5f, -8, -12)]
            ),
            Moves(ActorController.CHARACTER_ATTACK, 0.6f, isLoop: true, blow),
            Moves(ActorController.CHARACTER_FORCE_ATTACK, 0.6f, isLoop: true, cut),
            Moves(ActorController.CHARACTER_REMOTE_ATTACK, 1, isLoop: true, isArcher ? Shot(1) : cut),
            Moves(ActorController.CHARACTER_MOVE_ATTACK, 0.6f, isLoop: true, [.. steps, .. blow]),
            Moves(ActorController.CHARACTER_MOVE_BACK, 1, isLoop: true, [.. steps, .. Shot(1)]),
            Moves(
                ActorController.CHARACTER_CHEER,
                0.8f,
                isLoop: true,
                Swing(RightArm, 0.8f, 160, 120),
                Swing(Hand, 0.8f, -160, -120),
                Swing(LeftArm, 0.8f, 140, 170)
            ),
            Moves(
                ActorController.CHARACTER_MOVE_CHEER,
                0.5f,
                isLoop: true,
                [
                    .. steps,
                    Swing(RightArm, 0.5f, 160, 130),
                    Swing(Hand, 0.5f, -160, -130),
                    Swing(LeftArm, 0.5f, 140, 160),
                ]
            ),
            Moves(
                ActorController.CHARACTER_DEATH,
                0.6f,
                isLoop: false,
                isRider ? [fall, new("Horse", ClipValue.Angles, [(0, default), (0.5f, new(-80, 0, 0))])] : [fall]
            ),
        ];
    }

    /// <summary>
    /// Returns tracks for the bones that a clip doesn't move. They bring these bones back to their resting position.
    /// </summary>
    static IEnumerable<ClipTrack> Rest(bool isRider, ClipTrack[] said)
    {
        (string, Vector3)[] all =
        [
            ("Hips", default),
            (Spine, default),
            (RightArm, new(0, 12, 0)),
            (Hand, new(0, -12, 0)),
            (LeftArm, new(0, 16, 0)),
            (RightLeg, isRider ? new(Straddle, Seat, 0) : default),
            (LeftLeg, isRider ? new(-Straddle, Seat, 0) : default),
        ];
        if (isRider)
            all = [.. all, ("Horse", default), (Neck, default), .. Legs.Select(static leg => (leg, default(Vector3)))];
        return all.Where(part => !Array.Exists(said, track => track.Path == part.Item1))
            .Select(static part => new ClipTrack(part.Item1, ClipValue.Angles, [(0, part.Item2)]));
    }

    static readonly string[] Legs = ["Horse/ForeRight", "Horse/ForeLeft", "Horse/HindRight", "Horse/HindLeft"];

    static ClipTrack[] Gallop() =>
        [
            .. Legs.Index()
                .Select(static leg =>
                    Swing(leg.Item, 0.5f, leg.Index % 2 == 0 ? 40 : 20, leg.Index % 2 == 0 ? -36 : -50)
                ),
            Swing(Neck, 0.5f, -6, 8),
        ];

    static ClipTrack[] Shot(float length) =>
        [
            new(LeftArm, ClipValue.Angles, [(0, new(0, 86, 0))]),
            new(
                RightArm,
                ClipValue.Angles,
                [
                    (0, new(0, 86, 0)),
                    (length * 0.5f, new(-40, 70, 0)),
                    (length * 0.7f, new(-46, 66, 0)),
                    (length * 0.75f, new(0, 80, 0)),
                    (length, new(0, 86, 0)),
                ]
            ),
            new(Spine, ClipValue.Angles, [(0, default), (length * 0.6f, new(0, 6, 0)), (length, default)]),
        ];

    /// <summary>Returns a track that turns a bone from one angle to another and back.</summary>
    static ClipTrack Swing(string path, float length, float from, float to) =>
        new(path, ClipValue.Angles, [(0, new(0, from, 0)), (length / 2, new(0, to, 0)), (length, new(0, from, 0))]);

    static ClipCall[] CallsOf(string name, float length) =>
        name switch
        {
            ActorController.CHARACTER_ATTACK
            or ActorController.CHARACTER_MOVE_ATTACK
            or ActorController.CHARACTER_FORCE_ATTACK => [new(length / 2, "Attack"), new(length / 2, "AttackSound")],
            ActorController.CHARACTER_REMOTE_ATTACK =>
            [
                new(length * 0.7f, "RemoteAttack"),
                new(length * 0.7f, "RemoteAttackSound"),
            ],
            ActorController.CHARACTER_MOVE_BACK =>
            [
                new(length * 0.7f, "MoveBack"),
                new(length * 0.7f, "MoveBackSound"),
            ],
            ActorController.CHARACTER_RUN => [new(0, "Move"), new(0, "MoveSound")],
            ActorController.CHARACTER_DEATH => [new(0, "Dead"), new(0, "DeadSound")],
            _ => [],
        };
}
