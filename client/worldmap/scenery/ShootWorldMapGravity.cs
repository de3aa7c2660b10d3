namespace Ordovan.GameLogic.Scene.World;

/// <summary>An arrow or a stone that flies over the map in an arc and disappears where it lands.</summary>
public class ShootWorldMapGravity : Component
{
    const float LandingTolerance = 0.02f;

    Vector3 initPos;
    Vector3 targetPos;
    Vector3 SpeedVec;
    float time;
    float dTime;

    /// <summary>The speed along the ground in units of the world per second.</summary>
    [Saved]
    public float Speed { get; set; } = 1;

    /// <summary>
    /// The vertical acceleration, which is negative because it points downward. The stronger it is, the higher the arc.
    /// </summary>
    [Saved]
    public float Gravity { get; set; } = -10;

    public void Init(Vector3 initPos, Vector3 targetPos)
    {
        this.initPos = initPos;
        this.targetPos = targetPos;
    }

    protected virtual void Land() { }

    protected override void WhenStarted()
    {
        Transform.Position = initPos;
        var distance = (targetPos - initPos) with { Z = 0 };
        time = distance.Length() / Speed;
        if (time > 0)
            SpeedVec = new(distance.X / time, distance.Y / time - time * Gravity / 2, 0);
    }

    /// <summary>
    /// Works out the position from the time of flight, so that it reaches its goal at any frame rate.
    /// </summary>
    protected override void WhenFrame()
    {
        dTime = Math.Min(dTime + Time.Delta, time);
        Transform.Position = initPos + (SpeedVec + new Vector3(0, Gravity * dTime / 2, 0)) * dTime;
        Transform.Rotation = Space.FromAngles(
            new(0, 0, float.RadiansToDegrees(MathF.Atan2(SpeedVec.Y + Gravity * dTime, SpeedVec.X)))
        );
        if (time - dTime > LandingTolerance)
            return;
        Land();
        Destroy(Owner);
    }
}
