namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The army to which a team belongs.</summary>
public enum BATTLE_CAMP
{
    /// <summary>The team belongs to the attacker.</summary>
    ATTACK,

    /// <summary>The team belongs to the defender.</summary>
    DEFENSE,
}

/// <summary>The side of the screen on which an army stands.</summary>
public enum ScreenSide
{
    /// <summary>The army stands on the left, in blue.</summary>
    Left_Blue,

    /// <summary>The army stands on the right, in red.</summary>
    Right_Red,
}

/// <summary>
/// The conversion between the battle library's flat battlefield and the picture, which usually shows it from a low
/// hill: what is farther away is higher up, closer together and smaller. The army of the player who watches is on the
/// left.
/// </summary>
public static class BattleUtils
{
    const float WidthScale = 2.7f;
    const float DepthScale = 1.4f;
    const float ModelScale = 1.95f;
    const float Narrowing = 0.095f;

    /// <summary>Draw order by depth: nearer soldiers are drawn over those farther away.</summary>
    const float DepthOrder = 0.01f;

    /// <summary>
    /// Height of the battlefield's middle in the picture. It keeps the nearest rank above the row of buttons.
    /// </summary>
    const float MiddleHeight = -0.6f;

    /// <summary>
    /// How much wider than usual the screen is. On a wide screen the armies spread out, and the soldiers are slightly
    /// larger to fill it.
    /// </summary>
    public static float Spread { get; set; } = 1;

    const float SpreadGrowth = 0.4f;

    /// <summary>
    /// Whether the battle is shown from above. The field is then rotated, with the player's army at the lower left, so
    /// that both armies have room.
    /// </summary>
    public static bool FromAbove { get; set; }

    /// <summary>The angle in degrees by which the battlefield is turned on the screen.</summary>
    public static float BattleRotationAngle => FromAbove ? 40 : 0;
    const float ScaleFromAbove = 0.62f;
    const float MiddleHeightFromAbove = -0.3f;

    /// <summary>Width and depth of the battlefield.</summary>
    public static Vector2 BattleBounds { get; set; } = new(10, 5);

    /// <summary>
    /// Returns the side of the screen on which an army stands. The army that the player watches is always on the left.
    /// </summary>
    public static ScreenSide GetBattleDiretion(ShowAttack watching, BATTLE_CAMP camp) =>
        (int)watching == (int)camp ? ScreenSide.Left_Blue : ScreenSide.Right_Red;

    /// <summary>
    /// Returns the scale of things at a given depth. It is 1 at the near edge, or the same everywhere if the battle is
    /// shown from above.
    /// </summary>
    public static float TransformRate(float z) => FromAbove ? ScaleFromAbove : 1 - Narrowing * (BattleBounds.Y / 2 + z);

    /// <param name="position">The position on the battlefield: across it, and into its depth.</param>
    /// <param name="coefficient">1, or -1 to mirror the battlefield.</param>
    public static Vector3 TransformShowPos(Vector2 position, int coefficient)
    {
        var flat = new Vector2(
            TransformRate(position.Y) * position.X * WidthScale * Spread * coefficient,
            DepthScale * position.Y * TransformRate(position.Y / 2)
        );
        if (!FromAbove)
            return new(flat.X, MiddleHeight + flat.Y, DepthOrder * position.Y);
        var rotated = Vector2.Transform(flat, Matrix3x2.CreateRotation(BattleRotationAngle * MathF.PI / 180));
        return new(rotated.X, MiddleHeightFromAbove + rotated.Y, DepthOrder * rotated.Y);
    }

    /// <summary>Returns the scale of soldiers at a given depth of the battlefield.</summary>
    public static float TransformShowScale(float depth) =>
        TransformRate(depth) * ModelScale * (1 + SpreadGrowth * (Spread - 1));

    /// <summary>Splits the values of a message from the battle library. Empty values are left out.</summary>
    public static string[] ResolveBattleParam(string? param) =>
        param?.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [];
}
