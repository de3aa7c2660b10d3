/*
 * Adds a grey look, an angle table and two string constants to the actor. SetGrey swaps the sprite
 * between two static materials; each is created on first use and dropped by the StaticState reset,
 * so that the next read builds it again.
 */
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Launch.Utils.Character;

// Members that nothing calls yet.
public sealed partial class ActorController
{
    /// <summary>Returns the angle of a direction in degrees, counter-clockwise from the right.</summary>
    public float GetAngleByDir(Direction dire) =>
        dire switch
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

    /// <summary>
    /// Assigns one of the shared materials and doesn't alter it, so other actors keep their look.
    /// Without a sprite nothing happens.
    /// </summary>
    public void SetGrey(bool grey)
    {
        if (sprite is not null)
            sprite.SharedMaterial = grey ? GreyMaterial : NormalMat;
    }

    public const string CHARACTER_LAND = "Land";
    public const string CHARACTER_FLY = "Fly";

    static Material? mNormalMat;

    static Material? mGreyMat;

    static ActorController() => StaticState.OnReset(() => mNormalMat = mGreyMat = null);

    /// <summary>The normal material. All actors share it and the grey one.</summary>
    public static Material NormalMat => mNormalMat ??= new(DelegateProxy.Instance.LoadShader("Sprites/Default")!);

    public static Material GreyMaterial
    {
        get
        {
            // SetGray runs only when the material is created; later reads return the same
            // instance.
            if (mGreyMat is null)
            {
                mGreyMat = new(DelegateProxy.Instance.LoadShader("Sprites/Grey")!);
                MaterialExtension.SetGray(mGreyMat, isGray: true);
            }
            return mGreyMat;
        }
    }
}
