using System.Numerics;

namespace ArtTool.Land;

/// <summary>The light, sky and haze of a view. Colours are linear.</summary>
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
                new Vector3(1, .93f, .8f) * 2.4f,
                Vector3.Normalize(new(sunX, .8f, -.25f)),
                Hex("#3D78BE"),
                Hex("#BCD6EA"),
                new Vector3(.36f, .5f, .72f) * .8f,
                Hex("#A9C6DE"),
                15000,
                .55f,
                new(1.15f, 1.1f, 1.05f),
                Hex("#8FA5BE")
            ),
            // The sun stands behind the viewer, and clouds cast shadows on the land.
            "noon" => new(
                new Vector3(1, .9f, .72f) * 2.1f,
                Vector3.Normalize(new(sunX, .62f, -.3f)),
                Hex("#2F6CB8"),
                Hex("#BFDDF0"),
                new Vector3(.4f, .52f, .72f) * .5f,
                Hex("#9FC0DA"),
                17000,
                .62f,
                new(1.2f, 1.14f, 1.06f),
                Hex("#8FA9C6"),
                .45f
            ),
            "dawn" => new(
                new Vector3(1, .66f, .38f) * 3.6f,
                From(.16f),
                Hex("#2F5590"),
                Hex("#FFBE7E"),
                new Vector3(.4f, .46f, .74f) * .6f,
                Hex("#8E9CBE"),
                19000,
                .62f,
                new(1.6f, 1.02f, .66f),
                Hex("#6E6A92")
            ),
            "dusk" => new(
                new Vector3(1, .48f, .26f) * 2.8f,
                From(.1f),
                Hex("#1B2C5C"),
                Hex("#E88A52"),
                new Vector3(.3f, .36f, .66f) * .42f,
                Hex("#5E6290"),
                19000,
                .7f,
                new(1.3f, .6f, .44f),
                Hex("#3F3F68")
            ),
            "night" => new(
                new Vector3(.5f, .66f, 1) * .85f,
                From(.42f),
                Hex("#060C1E"),
                Hex("#2C4668"),
                new Vector3(.2f, .3f, .55f) * .16f,
                Hex("#1C3150"),
                9500,
                .6f,
                new(.2f, .27f, .42f),
                Hex("#0C1426")
            ),
            _ => throw new ArgumentException($"a view has no time \"{time}\""),
        };
    }
}
