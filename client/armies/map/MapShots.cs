using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The arrows and shells of soldiers and ships that fight on the map.</summary>
static class MapShots
{
    /// <summary>The distance from the shooter to the target in world units.</summary>
    const float Range = 0.9f;

    /// <param name="shots">The asset name of the shot, then the start of each shot relative to the shooter, in units of
    /// the shooter's size. Separated by semicolons.</param>
    public static void Fire(string? shots, SceneObject? shooter, Direction facing)
    {
        if (
            shots?.Split(';', StringSplitOptions.RemoveEmptyEntries) is not [var assetName, _, ..] parts
            || shooter is not { Alive: true, Active: true }
        )
            return;
        if (Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.WorldMap_Effect_Path + assetName) is not { } template)
            return;
        var middle = shooter.Transform.Position;
        var size = shooter.Transform.LocalScale.Y;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(GetAngle(facing)));
        for (var i = 1; i < parts.Length; i++)
        {
            if (Helper.Asset.Instantiate(template) is not SceneObject arrow)
                return;
            var offset = API.StringHelper.ParseVector3(parts[i]) * size;
            arrow
                .Get<ShootWorldMapGravity>()!
                .Init(
                    middle + offset,
                    middle + offset with { Y = 0 } + new Vector3(cos, sin * TileMap.HeightScale, 0) * Range
                );
            arrow.SetActive(true);
        }
    }

    /// <summary>Returns the direction as an angle in degrees: 0 is right, 90 is up.</summary>
    public static float GetAngle(Direction dire) =>
        dire switch
        {
            Direction.Right => 0,
            Direction.Up_Right => 45,
            Direction.Up => 90,
            Direction.Up_Left => 135,
            Direction.Left => 180,
            Direction.Down_Left => 225,
            Direction.Down => 270,
            _ => 315,
        };
}
