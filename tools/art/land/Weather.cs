using System.Numerics;

namespace ArtTool.Land;

/// <summary>The light, sky and haze of a view. Colours are linear.</summary>
/// <param name="SunFrom">The direction towards the sun.</param>
/// <param name="FogDepth">The distance over which the fog gets thick, in metres.</param>
/// <param name="Clouds">How much of the sky is covered, from 0 to 1.</param>
/// <param name="Shade">How dark the shadows of clouds on the ground are; 0 for none.</param>
sealed record Weather(
    Vector3 Sun,
    Vector3 SunFrom,
    Vector3 Zenith,
    Vector3 Horizon,
    Vector3 Ambient,
    Vector3 Fog,
    float FogDepth,
    float Clouds,
    Vector3 CloudLit,
    Vector3 CloudDark,
    float Shade = 0
)
{
    static Vector3 Hex(string hex) => Models.Material.Hex(hex);

    /// <summary>Returns the weather for a time of day, such as "noon".</summary>
    /// <param name="sunX">The position of the sun, from -1 (left) to 1 (right).</param>
    public static Weather Of(string time, float sunX)
    {
        Vector3 From(float up) => Vector3.Normalize(new(sunX * .75f, up, 1));
        return time switch
        {
            "day" => new(
                Sun: new Vector3(1, .93f, .8f) * 2.4f,
                SunFrom: Vector3.Normalize(new(sunX, .8f, -.25f)),
                Zenith: Hex("#3D78BE"),
                Horizon: Hex("#BCD6EA"),
                Ambient: new Vector3(.36f, .5f, .72f) * .8f,
                Fog: Hex("#A9C6DE"),
                FogDepth: 15000,
                Clouds: .55f,
                CloudLit: new(1.15f, 1.1f, 1.05f),
                CloudDark: Hex("#8FA5BE")
            ),
            // The sun stands behind the viewer, and clouds cast shadows on the land.
            "noon" => new(
                Sun: new Vector3(1, .9f, .72f) * 2.1f,
                SunFrom: Vector3.Normalize(new(sunX, .62f, -.3f)),
                Zenith: Hex("#2F6CB8"),
                Horizon: Hex("#BFDDF0"),
                Ambient: new Vector3(.4f, .52f, .72f) * .5f,
                Fog: Hex("#9FC0DA"),
                FogDepth: 17000,
                Clouds: .62f,
                CloudLit: new(1.2f, 1.14f, 1.06f),
                CloudDark: Hex("#8FA9C6"),
                Shade: .45f
            ),
            "dawn" => new(
                Sun: new Vector3(1, .66f, .38f) * 3.6f,
                SunFrom: From(.16f),
                Zenith: Hex("#2F5590"),
                Horizon: Hex("#FFBE7E"),
                Ambient: new Vector3(.4f, .46f, .74f) * .6f,
                Fog: Hex("#8E9CBE"),
                FogDepth: 19000,
                Clouds: .62f,
                CloudLit: new(1.6f, 1.02f, .66f),
                CloudDark: Hex("#6E6A92")
            ),
            "dusk" => new(
                Sun: new Vector3(1, .48f, .26f) * 2.8f,
                SunFrom: From(.1f),
                Zenith: Hex("#1B2C5C"),
                Horizon: Hex("#E88A52"),
                Ambient: new Vector3(.3f, .36f, .66f) * .42f,
                Fog: Hex("#5E6290"),
                FogDepth: 19000,
                Clouds: .7f,
                CloudLit: new(1.3f, .6f, .44f),
                CloudDark: Hex("#3F3F68")
            ),
            "night" => new(
                Sun: new Vector3(.5f, .66f, 1) * .85f,
                SunFrom: From(.42f),
                Zenith: Hex("#060C1E"),
                Horizon: Hex("#2C4668"),
                Ambient: new Vector3(.2f, .3f, .55f) * .16f,
                Fog: Hex("#1C3150"),
                FogDepth: 9500,
                Clouds: .6f,
                CloudLit: new(.2f, .27f, .42f),
                CloudDark: Hex("#0C1426")
            ),
            _ => throw new ArgumentException($"a view has no time \"{time}\""),
        };
    }
}
