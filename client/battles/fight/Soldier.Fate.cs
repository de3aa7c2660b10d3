using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.Fight;

// How a soldier falls, flees and stands up again.
public sealed partial class Soldier
{
    /// <summary>Whether a soldier still stands, has been killed, or runs away.</summary>
    enum Fate
    {
        Stands,

        /// <summary>The soldier dies.</summary>
        Falls,

        /// <summary>The soldier runs off the battlefield.</summary>
        Flees,
    }

    const float FleeingSpeed = 1.15f;
    const float LandingSeconds = 1.5f;

    /// <summary>
    /// The largest angle in degrees by which a fallen soldier is turned at random, so that they don't lie in rows.
    /// </summary>
    const int MaxFallAngle = 26;

    const float ThrowSpeed = 0.9f;
    const float ThrowSeconds = 0.3f;

    /// <summary>Seconds until a fallen soldier starts to take the colour of the ground.</summary>
    const float BrightSeconds = 0.4f;

    /// <summary>Seconds until a fallen soldier has the colour of the ground.</summary>
    const float DustySeconds = 4;

    /// <summary>Seconds until a fleeing soldier has disappeared.</summary>
    const float FleeingSeconds = 2.6f;

    static readonly Color dustyColor = new(0.7f, 0.64f, 0.56f, 0.8f);

    /// <summary>
    /// Directions in which a soldier falls backwards across the picture, not into it. The first row is for the left
    /// side, the second for the right side.
    /// </summary>
    static readonly Direction[][] fallDirections =
    [
        [Direction.Down, Direction.Down_Right, Direction.Down_Left],
        [Direction.Up, Direction.Up_Left, Direction.Up_Right],
    ];

    Fate fate;

    /// <summary>Seconds since <see cref="fate"/> has changed.</summary>
    float fateSeconds;

    float fallDelay;
    Vector2 throwVelocity;

    public bool IsStanding => fate == Fate.Stands;
    bool IsLying => fate == Fate.Falls && fateSeconds > fallDelay + BrightSeconds;

    /// <param name="delay">Delay in seconds. It keeps soldiers who die together from falling at the same
    /// moment.</param>
    public void Fall(float delay)
    {
        if (fate == Fate.Falls)
            return;
        fate = Fate.Falls;
        fateSeconds = 0;
        fallDelay = delay;
        var sideways = new Vector2(-heading.Y, heading.X) * (2 * Vary(factor: 29, steps: 9) - 1);
        throwVelocity = (sideways - heading) * ThrowSpeed;
        if (targetAltitude <= 0)
            return;
        // A flying figure must reach the ground first, so it falls later.
        fallDelay = Math.Max(delay, LandingSeconds);
        Fly(height: 0, LandingSeconds);
    }

    /// <summary>Makes the soldier run away from the battle.</summary>
    public void Flee()
    {
        if (!IsStanding)
            return;
        fate = Fate.Flees;
        fateSeconds = 0;
    }

    public void StandUp()
    {
        if (IsStanding)
            return;
        fate = Fate.Stands;
        model.Transform.LocalRotation = Quaternion.Identity;
        model.SetActive(true);
        controller.SetColor(baseColor);
        shownTint = Colors.White;
        controller.SetSortingLayerName("Normal");
        controller.Play(ActorController.CHARACTER_STAND);
    }

    void UpdateFallen(float seconds)
    {
        if (fateSeconds < fallDelay)
            return;
        // Machines break without turning. A soldier who has just turned can't turn again immediately, so wait for the
        // next frame.
        var fallDirection = fallDirections[(int)side][number % fallDirections[0].Length];
        if (controller.CanTurn && controller.direction != fallDirection && !controller.Face(fallDirection))
            return;
        if (controller.AnimationName != ActorController.CHARACTER_DEATH)
        {
            fateSeconds = fallDelay;
            lunge = 0;
            controller.Play(ActorController.CHARACTER_DEATH);
            controller.SetSortingLayerName("Low");
            teamLook.Dust.RaiseDust(ShowPosition, 3);
        }
        var lyingSeconds = fateSeconds - fallDelay;
        if (lyingSeconds < ThrowSeconds)
            Position += throwVelocity * ((1 - lyingSeconds / ThrowSeconds) * seconds);
        if (controller.CanTurn && lyingSeconds < 2 * ThrowSeconds)
            model.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(
                Vector3.UnitZ,
                (number * 71 % (2 * MaxFallAngle) - MaxFallAngle)
                    * Math.Min(1, lyingSeconds / ThrowSeconds)
                    * MathF.PI
                    / 180
            );
        if (lyingSeconds < DustySeconds)
            controller.SetColor(
                Colors.Blend(
                    baseColor,
                    dustyColor,
                    Math.Clamp((lyingSeconds - BrightSeconds) / (DustySeconds - BrightSeconds), 0, 1)
                )
            );
    }

    void UpdateFleeing(float seconds)
    {
        Position -= forward * (FleeingSpeed * (IsRider ? 1.5f : 1) * seconds);
        CountSteps(FleeingSpeed * seconds);
        Face(-forward);
        controller.Play(ActorController.CHARACTER_RUN);
        controller.SetAlpha(Math.Clamp(2 * (1 - fateSeconds / FleeingSeconds), 0, 1));
        if (fateSeconds > FleeingSeconds)
            model.SetActive(false);
    }
}
