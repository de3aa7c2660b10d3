namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The camera's position in a fight. It is as close as possible while all soldiers are visible, and never looks past
/// the edge of the background. The horizon stays in the picture, unless the battle is shown from above.
/// </summary>
public sealed class BattleCamera
{
    public const float Distance = -45;

    const float MinSize = 3;
    const float ZoomSpeed = 1.2f;
    const float MarginAcross = 1.6f;
    const float MarginAbove = 3;
    const float MarginBelow = 1.1f;
    const float MaxSpread = 1.6f;

    /// <summary>The height of the horizon in the picture.</summary>
    const float Horizon = 2.3f;

    /// <summary>
    /// The part of the screen that shows the sky above the horizon. The armies' names cover half of it.
    /// </summary>
    const float SkyShare = 0.27f;

    readonly Camera? camera = API.Camera.FightCamera;

    /// <summary>
    /// Returns the largest camera size that is needed. It shows the whole battlefield on a screen of any shape.
    /// </summary>
    public static float MaxSize(Camera camera) => Math.Max(FightScene.Half.Y, FightScene.Half.X / camera.Aspect);

    /// <summary>How much wider than usual the screen is, as a factor.</summary>
    public static float Spread =>
        API.Camera.FightCamera is { } camera
            ? Math.Clamp(camera.Aspect * FightScene.Half.Y / FightScene.Half.X, 1, MaxSpread)
            : 1;

    /// <summary>Moves the camera so that it shows all teams.</summary>
    /// <param name="share">The share of the remaining distance that the camera moves now. At 1 it arrives
    /// immediately.</param>
    public void Follow(List<Team> teams, float share)
    {
        if (camera is not { Alive: true })
            return;
        var minPosition = new Vector2(float.MaxValue);
        var maxPosition = new Vector2(float.MinValue);
        foreach (var team in teams)
        {
            foreach (var actor in team.Actors)
            foreach (var soldier in actor.Soldiers)
                Include(soldier);
            if (team.Leader is { } leader)
                Include(leader);
        }
        if (minPosition.X > maxPosition.X)
            return;
        minPosition -= new Vector2(MarginAcross, MarginBelow);
        maxPosition += new Vector2(MarginAcross, MarginAbove);
        var maxSize = MaxSize(camera);
        var visibleHeight = maxPosition.Y - minPosition.Y;
        if (!BattleUtils.FromAbove)
            visibleHeight = Math.Max(visibleHeight, (Horizon - minPosition.Y) / (1 - SkyShare));
        var visibleWidth = maxPosition.X - minPosition.X;
        var targetSize = Math.Clamp(Math.Max(visibleHeight / 2, visibleWidth / 2 / camera.Aspect), MinSize, maxSize);
        camera.Size = float.Lerp(camera.Size, targetSize, share);
        var maxOffset = new Vector2((maxSize - camera.Size) * camera.Aspect, maxSize - camera.Size);
        var minHeight = BattleUtils.FromAbove ? float.MinValue : Horizon - camera.Size * (1 - 2 * SkyShare);
        var center = (minPosition + maxPosition) / 2;
        center = Vector2.Clamp(center with { Y = Math.Max(center.Y, minHeight) }, -maxOffset, maxOffset);
        var position = camera.Transform.Position;
        camera.Transform.Position = new(
            float.Lerp(position.X, center.X, share),
            float.Lerp(position.Y, center.Y, share),
            Distance
        );

        void Include(Soldier soldier)
        {
            if (!soldier.IsStanding)
                return;
            minPosition = Vector2.Min(minPosition, soldier.GroundPosition);
            maxPosition = Vector2.Max(maxPosition, soldier.GroundPosition);
        }
    }

    public void Follow(List<Team> teams) => Follow(teams, Math.Min(1, Time.Delta * ZoomSpeed));
}
