using System.Globalization;

namespace Ordovan.GameLogic.Tools;

/// <summary>Test marches that exist only in this client, for viewing and measuring.</summary>
static class ArmyTest
{
    const string TestPlayer = "test";

    // The positions of the values that can be left out in March.
    const int RelationIndex = 3;
    const int ArmyStylesIndex = 4;
    const int ShipStylesIndex = 5;

    /// <summary>
    /// Starts marches from the nearest areas to a tile. Values: the number of areas, the tile, the speed in tiles per
    /// second, the range for the number of marches from each area, and the seconds between them. The relation to the
    /// player and the styles of armies and ships can follow.
    /// </summary>
    public static bool Around(string[] values)
    {
        if (values.Length < 5)
            return true;
        var target = ReadTile(values[1]);
        var map = MapResInitManager.INSTANCE.GetTileMapData();
        var count = Tolerant.Int(values[0]);
        var areas = new List<ushort> { WorldMapManager.GetAreaId(target.x, target.y) };
        for (var i = 0; i < areas.Count && areas.Count <= count; i++)
            foreach (var neighbour in map?.GetAreaByIndex(areas[i])?.neightbors ?? [])
                if (!areas.Contains(neighbour) && areas.Count <= count)
                    areas.Add(neighbour);
        // The first area is the target's own.
        foreach (var area in areas.Skip(1))
            March(map!.GetAreaByIndex(area)!.center, target, values[2..]);
        return true;
    }

    /// <summary>
    /// Starts marches from the given tiles. Values: the target tile, the speed in tiles per second, the range for the
    /// number of marches from each tile, the seconds between them, and the tiles, separated by semicolons. The relation
    /// to the player and the styles of armies and ships can follow.
    /// </summary>
    public static bool From(string[] values)
    {
        if (values.Length < 5)
            return true;
        foreach (var start in values[4].Split(';', StringSplitOptions.RemoveEmptyEntries))
            March(ReadTile(start), ReadTile(values[0]), [values[1], values[2], values[3], .. values[5..]]);
        return true;
    }

    /// <param name="values">The speed in tiles per second, the range for the number of marches, and the seconds between
    /// them. The relation to the player and the styles of armies and ships can follow.</param>
    static void March(IntVector2 start, IntVector2 end, string[] values)
    {
        var speed = Math.Max(0.01f, Tolerant.Float(values[0]));
        var range = ReadTile(values[1]);
        var seconds = Math.Max(0.1f, Tolerant.Float(values[2]));
        var count = range.y > range.x ? Random.Shared.Next(Math.Max(0, range.x), range.y) : 0;
        var timer = $"ArmyTest_{start}{end}";
        if (count > 0)
            Helper.Timer.CreateNormalTimer(timer, seconds, count, _ =>
            {
                var now = GameTime.GetServerTimestamp;
                var march = new MarchInfo
                {
                    uniqueId = Random.Shared.Next(1_000_000_000).ToString(CultureInfo.InvariantCulture),
                    playerId = TestPlayer,
                    startDataPos = start.ToFloat(),
                    endDataPos = end.ToFloat(),
                    points = [start.ToFloat(), end.ToFloat()],
                    relation = (MarchInfo.Relation)Tolerant.Int(values.ElementAtOrDefault(RelationIndex) ?? ""),
                    marchStyleID = PickStyle(ArmyStylesIndex),
                    boatStyle = PickStyle(ShipStylesIndex),
                    soldierTypes =
                    [
                        GameDefine.SoldierType.SOLDIER_TYPE_RIDER,
                        GameDefine.SoldierType.SOLDIER_TYPE_FOOTMAN,
                        GameDefine.SoldierType.SOLDIER_TYPE_ARCHER,
                    ],
                };
                march.times.AddRange([now, now + (int)(Vector2.Distance(start.ToFloat(), end.ToFloat()) / speed)]);
                API.Event.Send(EventDefine.March_Create, VarStores.Of(march));
                // End the march here, because the server doesn't know it.
                Helper.Timer.CreateNormalTimer("ArmyTest_" + march.uniqueId, Math.Max(1, march.endTime - now), _ =>
                    API.Event.Send(EventDefine.March_Destroy, VarStores.Of(march))
                );
            });

        short PickStyle(int index) =>
            values.Length > index
            && values[index].Split(',', StringSplitOptions.RemoveEmptyEntries) is { Length: > 0 } styles
                ? (short)Tolerant.Int(styles[Random.Shared.Next(styles.Length)])
                : (short)0;
    }

    static IntVector2 ReadTile(string text) =>
        text.Split(',') is [var x, var y, ..] ? new(Tolerant.Int(x), Tolerant.Int(y)) : default;
}
