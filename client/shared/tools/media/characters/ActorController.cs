using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

/// <summary>Soldiers and heroes, in battle and in windows.</summary>
public sealed class ActorController(CharacterData? data) : DirectedController(data)
{
    public const string CHARACTER_STAND = "Stand", CHARACTER_RUN = "Run", CHARACTER_ATTACK = "Attack", CHARACTER_DEATH = "Death",
        CHARACTER_REMOTE_ATTACK = "RemoteAttack", CHARACTER_MOVE_BACK = "MoveBack", CHARACTER_MOVE_ATTACK = "MoveAttack",
        CHARACTER_FORCE_ATTACK = "ForceAttack", CHARACTER_CHEER = "Cheer", CHARACTER_MOVE_CHEER = "MoveCheer",
        CHARACTER_LAND = "Land", CHARACTER_FLY = "Fly";

    const float NoAngle = -1000, LeastTurn = 10;

    static Material? mNormalMat, mGreyMat;

    readonly MultidireData? multidireCharacter = data as MultidireData;
    float mPrevAngle = NoAngle;

    static ActorController() => StaticState.OnReset(() => mNormalMat = mGreyMat = null);

    /// <summary>All actors share these two.</summary>
    public static Material NormalMat => mNormalMat ??= new(DelegateProxy.Instance.LoadShader("Sprites/Default")!);
    public static Material GreyMaterial
    {
        get
        {
            if (mGreyMat is null) MaterialExtension.SetGray(mGreyMat = new(DelegateProxy.Instance.LoadShader("Sprites/Grey")!), true);
            return mGreyMat;
        }
    }

    public override void Init()
    {
        mPrevAngle = NoAngle;
        base.Init();
    }

    public override void AutoPlay()
    {
        if (multidireCharacter is { autoPlay: true }) Play(CHARACTER_STAND);
    }

    /// <summary>Small changes of the way turn nobody.</summary>
    public override bool Play(Vector3 cPos, Vector3 tPos)
    {
        var angle = MathTools.GetAngle(cPos, tPos);
        if (Math.Abs(angle - mPrevAngle) < LeastTurn) return false;
        mPrevAngle = angle;
        if (base.Play(cPos, tPos)) return true;
        // Who has just turned is asked again, or he would look the wrong way until his own changes.
        if (JustTurned) mPrevAngle = NoAngle;
        return false;
    }

    public void Play(Direction dire, string animationName)
    {
        if (animationName == AnimationName) return;
        AnimationName = animationName;
        if (Show(restart: false)) Play(dire);
    }

    /// <summary>The direction whose pictures it shows.</summary>
    public Direction JudgeAniDir() => FromTheRight(direction);

    /// <summary>Counter-clockwise from the right.</summary>
    public float GetAngleByDir(Direction dire) => dire switch
    {
        Direction.Up_Right => 45,
        Direction.Up => 90,
        Direction.Up_Left => 135,
        Direction.Left => 180,
        Direction.Down_Left => 225,
        Direction.Down => 270,
        Direction.Down_Right => 315,
        _ => 0,
    };

    public void SetGrey(bool grey)
    {
        if (sprite is not null) sprite.Shared = grey ? GreyMaterial : NormalMat;
    }

    /// <summary>On top of the animation's own pace.</summary>
    public new void SetSpeed(float speed)
    {
        if (spriteAnimation is not null) spriteAnimation.speed = speed;
    }

    protected override bool Show(bool restart) => Apply(multidireCharacter, multidireCharacter?.GetSound(AnimationName), JudgeAniDir(), restart);
}
