namespace Ordovan.GameLogic.Tools;

// Functions for the duration of marches on the map, and for the resources of tiles.
public sealed partial class UIUtilTools
{
    /// <summary>The group of the training yards, in the column ShowType of the table ResourceSearch.</summary>
    const int AllianceResources = 4;

    readonly MarchTimes marchTimes = new(ClimateChange, GroundChange, IsMild);

    /// <summary>Returns how many seconds an army needs for a path.</summary>
    public long GetMarchTimeBySpeedAndPaths(IReadOnlyList<Vector2> path, float speed)
    {
        var total = 0L;
        for (var i = 1; i < path.Count; i++)
            total += StepTime(path[i - 1], path[i], speed);
        return total;
    }

    /// <summary>Returns how many seconds an army needs for a path, or 0 if it doesn't move.</summary>
    public long GetMarchTimeBySpeedAndPaths(List<IntVector2> path, float speed) =>
        speed <= 0 ? 0 : GetMarchTimeBySpeedAndPaths(path.ConvertAll(static point => point.ToFloat()), speed);

    /// <summary>Returns the speed of an army on a tile, or 0 outside of the map.</summary>
    public float GetSpeed(float speed, int x, int y)
    {
        if (WorldMapManager.Instance?.GetArea(x, y) is { } area)
            return GetSpeed(speed, area);
        LogHelper.LogWarning("Area is NULL at x = ", x, ",y = ", y);
        return 0;
    }

    /// <summary>
    /// Returns the speed of an army on the ground of an area. Without an area, the speed doesn't change.
    /// </summary>
    public float GetSpeed(float speed, Area? area)
    {
        if (area is not null)
            return marchTimes.Speed(speed, area.climate, (Ground)area.layer, area.parent, API.Role.SeaSpeedAdd);
        LogHelper.LogWarning("Area is NULL at GetSpeed()");
        return speed;
    }

    /// <summary>Returns whether a tile is a training yard, which alliances can hold.</summary>
    public bool BeAllianceUnlockRes(ResourcesblockInfo tile) => IsInSearchGroup(tile, AllianceResources);

    /// <summary>Returns whether a tile has one of the resources of a search group.</summary>
    /// <param name="group">The number of the group in the column ShowType of the table ResourceSearch.</param>
    static bool IsInSearchGroup(ResourcesblockInfo tile, int group) =>
        Tables.Get<DResourceSearchSer>()?.GetResInfoList(group).Exists(row => row.ResType == tile.ResType) == true;

    /// <summary>
    /// Returns the duration of one step. A step that starts outside of the map takes no time, because its speed is
    /// unknown.
    /// </summary>
    long StepTime(Vector2 from, Vector2 to, float speed) =>
        MarchTimes.SecondsBetween(from, to, GetSpeed(speed, (int)from.X, (int)from.Y));

    static bool IsMild(int province) =>
        API.Tools.ParseIntArray(API.Text.GetGameConfigString(MarchTimes.MildProvinces), ',').Contains(province);

    static float ClimateChange(Climate climate)
    {
        if (API.Buff.GetClimateBuff((int)climate) is { } buff)
            return SpeedChange(buff.BuffID);
        LogHelper.LogWarning("ClimateBuffInfo is NULL at climate = ", climate);
        return 0;
    }

    static float GroundChange(Ground ground) =>
        API.Buff.GetTerrainBuffInfo((int)ground)?.BuffID is { Length: > 0 } buff ? SpeedChange(buff) : 0;

    /// <summary>Returns how much a buff changes the speed of marching armies, in ten-thousandths.</summary>
    public static float SpeedChange(string buffId)
    {
        if (API.Buff.GetEffectTypeInfo(Tolerant.Int(buffId)) is not { } effect)
        {
            LogHelper.LogWarning("EffectTypeInfo is NULL at buffid = ", buffId);
            return 0;
        }
        return effect.Packages.Length > 0 && API.Buff.GetPackInfo(Tolerant.Int(effect.Packages)) is { } pack
            ? API.Buff.GetArmySpeedMul(pack)
            : 0;
    }
}
