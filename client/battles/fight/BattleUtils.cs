namespace Ordovan.GameLogic.Scene.Fight;

public enum BATTLE_CAMP { ATTACK, DEFENSE }

/// <summary>Where on the screen somebody stands.</summary>
public enum ScreenSide { Left_Blue, Right_Red }

/// <summary>
/// From the library's flat battlefield to the picture of it, which is seen from a low hill: what is farther off stands higher, closer
/// together, and is smaller. The watching side stands on the left.
/// </summary>
public static class BattleUtils
{
    const float AcrossScale = 2.7f, DepthScale = 1.4f, ModelScale = 1.95f, Narrowing = 0.095f;
    /// <summary>Whoever stands nearer is drawn later.</summary>
    const float DepthOrder = 0.01f;
    /// <summary>Where the middle of the battlefield lies in the picture: its nearest rank stands over the row of buttons.</summary>
    const float Middle = -0.6f;

    /// <summary>On a wide screen the armies have more room beside each other, and somewhat larger men fill it.</summary>
    public static float Spread { get; set; } = 1;
    const float Growth = 0.4f;

    /// <summary>Seen from above the field lies askew, the watching side at the lower left, so that both armies have room.</summary>
    public static bool FromAbove { get; set; }
    public static float BattleRotationAngle => FromAbove ? 40 : 0;
    const float SmallerFromAbove = 0.62f, MiddleFromAbove = -0.3f;

    /// <summary>Width and depth of the battlefield.</summary>
    public static Vector2 BattleBounds { get; set; } = new(10, 5);

    public static ScreenSide GetBattleDiretion(ShowAttack watching, BATTLE_CAMP camp) =>
        (int)watching == (int)camp ? ScreenSide.Left_Blue : ScreenSide.Right_Red;

    /// <summary>How large things are there; 1 at the near edge.</summary>
    public static float TransformRate(float z) => FromAbove ? SmallerFromAbove : 1 - Narrowing * (BattleBounds.Y / 2 + z);

    /// <param name="at">Across the battlefield, and into its depth.</param>
    /// <param name="coefficient">-1 turns the battlefield round.</param>
    public static Vector3 TransformShowPos(Vector2 at, int coefficient)
    {
        var flat = new Vector2(TransformRate(at.Y) * at.X * AcrossScale * Spread * coefficient, DepthScale * at.Y * TransformRate(at.Y / 2));
        if (!FromAbove) return new(flat.X, Middle + flat.Y, DepthOrder * at.Y);
        var turned = Vector2.Transform(flat, Matrix3x2.CreateRotation(BattleRotationAngle * MathF.PI / 180));
        return new(turned.X, MiddleFromAbove + turned.Y, DepthOrder * turned.Y);
    }

    public static float TransformShowScale(float depth) => TransformRate(depth) * ModelScale * (1 + Growth * (Spread - 1));

    /// <summary>The parts of what the library tells; empty ones are left out.</summary>
    public static string[] ResolveBattleParam(string? param) => param?.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [];
}
