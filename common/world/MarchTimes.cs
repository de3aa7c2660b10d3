using System.Numerics;

namespace Common;

/// <summary>
/// How long armies take over the map. Client and server ask it alike and agree to the second; each gives it the numbers of its tables.
/// </summary>
/// <param name="ofClimate">By how much a climate changes the speed of armies, in ten thousandths.</param>
/// <param name="ofGround">The same of what covers the land.</param>
/// <param name="isMild">Provinces whose climate holds nobody up.</param>
public sealed class MarchTimes(Func<Climate, float> ofClimate, Func<Ground, float> ofGround, Func<int, bool> isMild)
{
    /// <summary>The setting that names provinces whose climate holds nobody up.</summary>
    public const string MildProvinces = "RuinBattleSpeedIgnoreArena";

    /// <summary>At speed 1.</summary>
    const int SecondsOfTile = 304;
    const float Slowest = -0.6f, TenThousandth = 1f / 10000;

    /// <summary>Climate and ground slow an army down to two fifths at most; sailors gain on deep water.</summary>
    /// <param name="atSea">What the player has learned about sailing, in ten thousandths.</param>
    public float Speed(float speed, Climate climate, Ground ground, int province, int atSea)
    {
        var weather = climate == Climate.None || isMild(province) ? 0 : ofClimate(climate) * TenThousandth;
        var change = Math.Max(Slowest, weather + ofGround(ground) * TenThousandth);
        if (ground is Ground.DeepSea or Ground.Lake or Ground.River) change += atSea * TenThousandth;
        return (1 + change) * speed;
    }

    /// <summary>On a tile of the world.</summary>
    public float Speed(float speed, Realm realm, int x, int y, int atSea)
    {
        var area = realm.Grid.AreaAt(x, y);
        return Speed(speed, Realm.ClimateAt(realm.CentreOf(area).Y), realm.GroundOf(area), realm.ProvinceOf(area), atSea);
    }

    /// <summary>When a march passes each point of its way, the first at the start.</summary>
    /// <param name="speedAt">How fast the army is on the land of a tile.</param>
    public static List<long> Passed(IReadOnlyList<(int X, int Y)> way, Func<(int X, int Y), float> speedAt, long start)
    {
        var times = new List<long>(way.Count) { start };
        for (var i = 1; i < way.Count; i++)
        {
            var ((x, y), (toX, toY)) = (way[i - 1], way[i]);
            times.Add(times[^1] + Leg(new(x, y), new(toX, toY), speedAt((x, y))));
        }
        return times;
    }

    /// <summary>Seconds from one point to the next, at the speed of the land where the leg begins. Without a speed it takes no time.</summary>
    public static long Leg(Vector2 from, Vector2 to, float speed)
    {
        if (!(speed > 0)) return 0;
        // Written out: the vector's own length may round differently from machine to machine.
        var (right, down) = (to.X - from.X, to.Y - from.Y);
        return (long)(MathF.Sqrt(right * right + down * down) * SecondsOfTile / speed);
    }
}
