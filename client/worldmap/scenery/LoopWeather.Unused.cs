/*
 * Scrolls four planes against the target's movement and wraps them round. WhenStarted lays them
 * out as a grid; WhenFixed then measures the movement along the camera's axes, adds the scaled
 * distance to centerPos, lets the two CalculatePosition methods move a column or row across, and
 * shifts all planes back. Nothing scrolls until there is a living target and all four planes are
 * found.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// Not in use. Four planes of falling weather, two by two, which stay behind when a target moves. A plane that is left
/// behind moves to the far side, so that the weather never ends.
/// </summary>
public sealed class LoopWeather : Component
{
    const int Planes = 4;
    static Transform? m_target;

    static LoopWeather() => StaticState.OnReset(() => m_target = null);

    /// <summary>
    /// Ordered row by row: 0 and 1 start as the upper row, 0 and 2 as the left column. The wrapping
    /// relies on this.
    /// </summary>
    readonly List<Transform> snowplan = [];
    Vector3 centerPos;
    Vector3 lastVec3;
    int m_lastX;
    int m_lastY;
    int m_indexX;
    int m_indexY;

    /// <summary>The size of one plane.</summary>
    [Saved]
    public Vector2 weight { get; set; }

    [Saved]
    public float verticalSpeed { get; set; } = 0.02f;

    [Saved]
    public float horizontalSpeed { get; set; } = 0.03f;

    /// <summary>Sets the object that leaves the weather behind when it moves.</summary>
    public static void SetTarget(Transform? target) => m_target = target;

    protected override void WhenStarted()
    {
        for (var i = 0; i < Planes && Transform.Find($"snow_plan_{i}") is { } plane; i++)
        {
            plane.LocalPosition = new(i % 2 * weight.X, -(i / 2) * weight.Y, 0);
            snowplan.Add(plane);
        }
    }

    protected override void WhenFixed()
    {
        if (GetTargetPosition() is not { } position || snowplan.Count < Planes)
            return;
        var lastPosition = lastVec3;
        var moved = position - lastVec3;
        lastVec3 = position;
        // The first position only sets the starting point; otherwise the planes would jump by the
        // target's distance from the origin.
        if (lastPosition == default || moved == default)
            return;
        Vector2 distance = new(moved.X * verticalSpeed, moved.Y < 0 ? 0 : moved.Y * horizontalSpeed);
        centerPos += new Vector3(distance, 0);
        CalculatePosition_X(moved.X);
        CalculatePosition_Y(moved.Y);
        foreach (var plane in snowplan)
            plane.LocalPosition -= new Vector3(distance, 0);
    }

    static Vector3? GetTargetPosition()
    {
        if (Camera.Main is not { } camera || m_target is not { Owner.Alive: true } target)
            return null;
        return Vector3.Transform(target.Position, Quaternion.Inverse(camera.Transform.Rotation));
    }

    void CalculatePosition_X(float moved)
    {
        if (weight.X <= 0)
            return;
        var cell = (int)MathF.Floor(centerPos.X / weight.X);
        if (cell == m_lastX)
            return;
        m_lastX = cell;
        // Stepping before a move left but after a move right makes a reversal pick the same
        // column: going right from index 0 shifts column 0 and leaves 1, and turning back gives 0
        // again.
        if (moved < 0)
            m_indexX--;
        var column = Math.Abs(m_indexX % 2);
        var x = snowplan[column].LocalPosition.X + (moved < 0 ? -2 : 2) * weight.X;
        foreach (var plane in new Transform[] { snowplan[column], snowplan[column + 2] })
            plane.LocalPosition = plane.LocalPosition with { X = x };
        if (moved >= 0)
            m_indexX++;
    }

    void CalculatePosition_Y(float moved)
    {
        if (weight.Y <= 0)
            return;
        // Rounding up changes the cell from 0 to 1 at the first upward step: the index becomes -1,
        // so row 1 goes from one height below to one above.
        var cell = (int)MathF.Ceiling(centerPos.Y / weight.Y);
        if (cell == m_lastY)
            return;
        m_lastY = cell;
        if (moved >= 0)
            m_indexY--;
        var row = Math.Abs(m_indexY % 2);
        var y = snowplan[2 * row].LocalPosition.Y + (moved < 0 ? -2 : 2) * weight.Y;
        foreach (var plane in new Transform[] { snowplan[2 * row], snowplan[2 * row + 1] })
            plane.LocalPosition = plane.LocalPosition with { Y = y };
        if (moved < 0)
            m_indexY++;
    }
}
