using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>What soldiers and ships let fly while they fight on the map.</summary>
static class MapShots
{
    /// <summary>Of the world, from the archer to whom he shoots at.</summary>
    const float Range = 0.9f;

    /// <param name="shots">The name of the shot, and where each of them begins beside the shooter, in units of his size.</param>
    public static void Fire(string? shots, SceneObject? shooter, Direction facing)
    {
        if (shots?.Split(';', StringSplitOptions.RemoveEmptyEntries) is not [var shot, _, ..] parts || shooter is not { Alive: true, Active: true }) return;
        if (Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.WorldMap_Effect_Path + shot) is not { } template) return;
        var (middle, size) = (shooter.Transform.Position, shooter.Transform.LocalScale.Y);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(AngleOf(facing)));
        for (var i = 1; i < parts.Length; i++)
        {
            if (Helper.Asset.Instantiate(template) is not SceneObject arrow) return;
            var beside = API.StringHelper.ParseVector3(parts[i]) * size;
            arrow.Get<ShootWorldMapGravity>()!.Init(middle + beside, middle + beside with { Y = 0 } + new Vector3(cos, sin * TileMap.Squash, 0) * Range);
            arrow.SetActive(true);
        }
    }

    /// <summary>In degrees.</summary>
    public static float AngleOf(Direction dire) => dire switch
    {
        Direction.Right => 0, Direction.Up_Right => 45, Direction.Up => 90, Direction.Up_Left => 135,
        Direction.Left => 180, Direction.Down_Left => 225, Direction.Down => 270, _ => 315,
    };
}
