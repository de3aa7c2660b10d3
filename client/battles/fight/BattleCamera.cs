namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The camera's position in a fight: close enough that even a few soldiers fill the picture, never past the edge of the
/// background, and always with the horizon.
/// </summary>
public sealed class BattleCamera
{
    public const float Distance = -45;

    const float MinSize = 3;
    const float ZoomSpeed = 1.2f;
    const float MarginAcross = 1.6f;
    const float MarginAbove = 3;
    const float MarginBelow = 1.1f;
    const float MostSpread = 1.6f;

    /// <summary>The height of the horizon in the picture.</summary>
    const float Horizon = 2.3f;

    /// <summary>
    /// The part of the screen that shows the sky above the horizon. The armies' names cover half of it.
    /// </summary>
    const float Sky = 0.27f;

    readonly Camera? camera = API.Camera.FightCamera;

    /// <summary>
    /// Returns the largest camera size that is needed. It shows the whole battlefield on a screen of any shape.
    /// </summary>
    public static float MaxSize(Camera camera) => Math.Max(FightScene.Half.Y, FightScene.Half.X / camera.Aspect);

    /// <summary>How much wider than usual the screen is, as a factor.</summary>
    public static float Spread =>
        API.Camera.FightCamera is { } eye
            ? Math.Clamp(eye.Aspect * FightScene.Half.Y / FightScene.Half.X, 1, MostSpread)
            : 1;

    /// <summary>Moves the camera so that it shows all teams.</summary>
    /// <param name="share">The share of the remaining distance that the camera moves now. At 1 it arrives
    /// immediately.</param>
    public void Follow(List<Team> teams, float share)
    {
        if (camera is not { Alive: true })
            return;
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (var team in teams)
        {
            foreach (var actor in team.Actors)
            foreach (var soldier in actor.Soldiers)
                See(soldier);
            if (team.Leader is { } leader)
                See(leader);
        }
        if (low.X > high.X)
            return;
        (low, high) = (low - new Vector2(MarginAcross, MarginBelow), high + new Vector2(MarginAcross, MarginAbove));
        var most = MaxSize(camera);
        var tall = BattleUtils.FromAbove ? high.Y - low.Y : Math.Max(high.Y - low.Y, (Horizon - low.Y) / (1 - Sky));
        var wanted = Math.Clamp(Math.Max(tall / 2, (high.X - low.X) / 2 / camera.Aspect), MinSize, most);
        camera.Size = float.Lerp(camera.Size, wanted, share);
        var free = new Vector2((most - camera.Size) * camera.Aspect, most - camera.Size);
        var least = BattleUtils.FromAbove ? float.MinValue : Horizon - camera.Size * (1 - 2 * Sky);
        var middle = Vector2.Clamp(new((low.X + high.X) / 2, Math.Max((low.Y + high.Y) / 2, least)), -free, free);
        var now = camera.Transform.Position;
        camera.Transform.Position = new(
            float.Lerp(now.X, middle.X, share),
            float.Lerp(now.Y, middle.Y, share),
            Distance
        );

        void See(Soldier soldier)
        {
            if (soldier.IsStanding)
                (low, high) = (Vector2.Min(low, soldier.GroundPosition), Vector2.Max(high, soldier.GroundPosition));
        }
    }

    public void Follow(List<Team> teams) => Follow(teams, Math.Min(1, Time.Delta * ZoomSpeed));
}
