using System.Numerics;

namespace Common;

/// <summary>
/// The time that armies take to march across the map. Client and server both use it with the numbers of their tables,
/// so their results are the same to the second.
/// </summary>
/// <param name="ofClimate">Returns by how much a climate changes the speed of armies, in ten-thousandths.</param>
/// <param name="ofGround">Returns by how much a kind of ground changes the speed of armies, in ten-thousandths.</param>
/// <param name="isMild">Returns whether the climate has no effect on armies in a province.</param>
public sealed class MarchTimes(Func<Climate, float> ofClimate, Func<Ground, float> ofGround, Func<int, bool> isMild)
{
    /// <summary>The name of the setting that lists the provinces where the climate has no effect on armies.</summary>
    public const string MildProvinces = "RuinBattleSpeedIgnoreArena";

    /// <summary>Seconds that one tile takes at speed 1.</summary>
    const int SecondsOfTile = 304;

    /// <summary>The greatest reduction of speed by climate and ground, as a fraction.</summary>
    public const float Slowest = -0.6f;
    const float TenThousandth = 1f / 10000;

    /// <summary>
    /// Returns the speed of an army on a kind of land. Climate and ground can take away up to 60 percent of it. The
    /// player's shipyard makes it faster on water.
    /// </summary>
    /// <param name="sailingBonus">The bonus from the player's shipyard, in ten-thousandths.</param>
    public float Speed(float speed, Climate climate, Ground ground, int province, int sailingBonus)
    {
        var climateEffect = climate == Climate.None || isMild(province) ? 0 : ofClimate(climate) * TenThousandth;
        var change = Math.Max(Slowest, climateEffect + ofGround(ground) * TenThousandth);
        if (BuildSite.IsWater(ground))
            change += sailingBonus * TenThousandth;
        return (1 + change) * speed;
    }

    /// <summary>Returns the speed of an army on a tile of the map.</summary>
    public float Speed(float speed, Realm realm, int x, int y, int sailingBonus)
    {
        var area = realm.Grid.AreaAt(x, y);
        return Speed(
            speed,
            Realm.ClimateAt(realm.CentreOf(area).Y),
            realm.GroundOf(area),
            realm.ProvinceOf(area),
            sailingBonus
        );
    }

    /// <summary>Returns when a march passes each point of its route. The first time is the start.</summary>
    /// <param name="speedAt">Returns the army's speed on a tile.</param>
    public static List<long> PassingTimes(
        IReadOnlyList<(int X, int Y)> route,
        Func<(int X, int Y), float> speedAt,
        long start
    )
    {
        var times = new List<long>(route.Count) { start };
        for (var i = 1; i < route.Count; i++)
        {
            var ((x, y), (toX, toY)) = (route[i - 1], route[i]);
            times.Add(times[^1] + SecondsBetween(new(x, y), new(toX, toY), speedAt((x, y))));
        }
        return times;
    }

    /// <summary>
    /// Returns the seconds from one point to the next, at the speed of the land where this leg begins. Without a speed
    /// it returns 0.
    /// </summary>
    public static long SecondsBetween(Vector2 from, Vector2 to, float speed)
    {
        if (!(speed > 0))
            return 0;
        // Don't use the vector's own Length, because it may round differently from machine to machine.
        var right = to.X - from.X;
        var down = to.Y - from.Y;
        return (long)(MathF.Sqrt(right * right + down * down) * SecondsOfTile / speed);
    }
}
