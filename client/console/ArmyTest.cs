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
        if (values is not [var areaCount, var tile, _, _, _, ..])
            return true;
        var target = ReadTile(tile);
        var map = MapResInitManager.INSTANCE.GetTileMapData();
        var count = Tolerant.Int(areaCount);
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
        if (values is not [var target, var speed, var range, var seconds, var starts, .. var options])
            return true;
        foreach (var start in starts.Split(';', StringSplitOptions.RemoveEmptyEntries))
            March(ReadTile(start), ReadTile(target), [speed, range, seconds, .. options]);
        return true;
    }

    /// <summary>Starts several marches from one tile, one after the other.</summary>
    /// <param name="values">The speed in tiles per second, the range for the number of marches, and the seconds between
    /// them. The relation to the player and the styles of armies and ships can follow.</param>
    static void March(IntVector2 start, IntVector2 end, string[] values)
    {
        const float minSpeed = 0.01f;
        const float minSeconds = 0.1f;
        var speed = Math.Max(minSpeed, Tolerant.Float(values[0]));
        var (minCount, maxCount) = ReadPair(values[1]);
        var seconds = Math.Max(minSeconds, Tolerant.Float(values[2]));
        if (maxCount <= minCount)
            return;
        var count = Random.Shared.Next(Math.Max(0, minCount), maxCount);
        if (count > 0)
            Helper.Timer.CreateNormalTimer($"ArmyTest_{start}{end}", seconds, count, _ =>
                Show(CreateMarch(start.ToFloat(), end.ToFloat(), speed, values))
            );
    }

    /// <param name="speed">In tiles per second.</param>
    static MarchInfo CreateMarch(Vector2 start, Vector2 end, float speed, string[] values)
    {
        const int maxId = 1_000_000_000;
        var now = GameTime.GetServerTimestamp;
        var march = new MarchInfo
        {
            uniqueId = Random.Shared.Next(maxId).ToString(CultureInfo.InvariantCulture),
            playerId = TestPlayer,
            startDataPos = start,
            endDataPos = end,
            points = [start, end],
            relation = (MarchInfo.Relation)Tolerant.Int(values.ElementAtOrDefault(RelationIndex)),
            marchStyleID = PickStyle(values.ElementAtOrDefault(ArmyStylesIndex)),
            boatStyle = PickStyle(values.ElementAtOrDefault(ShipStylesIndex)),
            soldierTypes =
            [
                GameDefine.SoldierType.SOLDIER_TYPE_RIDER,
                GameDefine.SoldierType.SOLDIER_TYPE_FOOTMAN,
                GameDefine.SoldierType.SOLDIER_TYPE_ARCHER,
            ],
        };
        march.times.AddRange([now, now + (int)(Vector2.Distance(start, end) / speed)]);
        return march;
    }

    /// <summary>Shows a march until it arrives. The server doesn't know it, so it must be ended here.</summary>
    static void Show(MarchInfo march)
    {
        API.Event.Send(EventDefine.March_Create, VarStores.Of(march));
        var remainingSeconds = march.endTime - GameTime.GetServerTimestamp;
        Helper.Timer.CreateNormalTimer("ArmyTest_" + march.uniqueId, Math.Max(1, remainingSeconds), _ =>
            API.Event.Send(EventDefine.March_Destroy, VarStores.Of(march))
        );
    }

    /// <summary>Returns any of the styles, which are separated by commas, or 0 if there are none.</summary>
    static short PickStyle(string? styles)
    {
        var ids = (styles ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        return ids.Length > 0 ? (short)Tolerant.Int(ids[Random.Shared.Next(ids.Length)]) : (short)0;
    }

    static IntVector2 ReadTile(string text)
    {
        var (x, y) = ReadPair(text);
        return new(x, y);
    }

    /// <summary>Reads two numbers with a comma between them.</summary>
    static (int First, int Second) ReadPair(string text) =>
        text.Split(',') is [var first, var second, ..] ? (Tolerant.Int(first), Tolerant.Int(second)) : (0, 0);
}
