using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>The controller of a 3D figure, which turns smoothly and blends from one animation into the next.</summary>
public class CharacterController3D : EventDispatcher
{
    /// <summary>The angle in degrees by which figures lean back, because the battlefield is seen from above.</summary>
    const float Tilt = 55;

    const float CrossFade = 0.3f;
    const float FullTurn = 360;
    const float HalfTurn = 180;

    /// <summary>The angle between two of the 16 directions.</summary>
    const float Sector = 22.5f;

    protected readonly ClipPlayer? mAnimator;
    readonly SkinnedMeshRenderer? mMeshRenderer;

    public CharacterController3D(ClipPlayer? animator)
    {
        mAnimator = animator;
        mMeshRenderer = animator?.Owner.GetBelow<SkinnedMeshRenderer>();
    }

    public string AnimationName { get; protected set; } = "";

    /// <summary>The direction in degrees, from -180 to 180.</summary>
    public float Angle { get; private set; }

    public Direction direction =>
        MathTools.Circle[(int)MathF.Round((Angle + FullTurn) / Sector) % MathTools.Circle.Length];
    public bool isPlaying => mAnimator is { Enabled: true, Speed: > 0 };

    public virtual void Init() { }

    /// <summary>Turns the figure towards a direction.</summary>
    /// <param name="angle">The new direction in degrees.</param>
    /// <param name="deltaTime">The share of the remaining angle to turn now, from 0 to 1.</param>
    public virtual bool SetDirection(float angle, float deltaTime)
    {
        Angle = angle > HalfTurn ? angle - FullTurn : angle;
        if (mAnimator is not { Alive: true })
            return false;
        var target =
            Quaternion.CreateFromAxisAngle(Vector3.UnitX, Tilt * MathF.PI / HalfTurn)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Angle * MathF.PI / HalfTurn);
        mAnimator.Transform.LocalRotation =
            deltaTime >= 1 ? target : Quaternion.Slerp(mAnimator.Transform.LocalRotation, target, deltaTime);
        return true;
    }

    /// <summary>Starts an animation. Returns false if it is already playing or can't start.</summary>
    public virtual bool Play(string animationName)
    {
        if (animationName.Length == 0 || animationName == AnimationName)
            return false;
        AnimationName = animationName;
        if (mAnimator is null)
        {
            LogHelper.LogWarning("Please confirm whether to call Init()");
            return false;
        }
        mAnimator.Fade(animationName, CrossFade);
        return true;
    }

    /// <summary>Turns the figure from one position towards another, and starts an animation.</summary>
    /// <param name="deltaTime">The share of the remaining angle to turn now, from 0 to 1.</param>
    public virtual bool Play(Vector3 cPos, Vector3 tPos, float deltaTime, string animationName)
    {
        var hasTurned = SetDirection(MathF.Atan2(tPos.Y - cPos.Y, tPos.X - cPos.X) * HalfTurn / MathF.PI, deltaTime);
        return Play(animationName) || hasTurned;
    }

    public virtual void AutoPlay() => Start();

    /// <summary>Continues a paused animation.</summary>
    public virtual void Start() => mAnimator?.Enabled = true;

    public virtual void Pause()
    {
        if (mAnimator is null)
            LogHelper.LogWarning("CharacterController3D::Play spriteAnimation is null!");
        else
            mAnimator.Enabled = false;
    }

    /// <summary>Forgets the name of the current animation, so that it can be started again.</summary>
    public void Reset() => AnimationName = "";

    public void SetSpeed(float speed) => mAnimator?.Speed = speed;

    public void SetSortingLayerName(string layer) => mMeshRenderer?.SortingLayer = layer;

    public void SetAlpha(float value) => mMeshRenderer?.Color = mMeshRenderer.Color with { A = value };

    public void SetColor(Color color) => mMeshRenderer?.Color = color;

    // ---------- not in use

    public float Speed
    {
        get => mAnimator?.Speed ?? 0;
        set => SetSpeed(value);
    }

    /// <summary>Turns the figure towards a direction and starts an animation.</summary>
    /// <param name="angle">The new direction in degrees.</param>
    /// <param name="deltaTime">The share of the remaining angle to turn now, from 0 to 1.</param>
    public bool Play(float angle, float deltaTime, string animationName)
    {
        var hasTurned = SetDirection(angle, deltaTime);
        return Play(animationName) || hasTurned;
    }

    /// <summary>Pauses the animation and forgets its name, so that it can be started again.</summary>
    public void Stop()
    {
        Pause();
        Reset();
    }

    public void SetGrey(bool grey) => SetColor(grey ? new(0.5f, 0.5f, 0.5f) : Colors.White);
}
