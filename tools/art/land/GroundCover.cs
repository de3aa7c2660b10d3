using System.Numerics;

namespace ArtTool.Land;

/// <summary>
/// The surface of a painted landscape: its colours, woods and snow. Where there are two colours, noise mixes them. All
/// colours are linear.
/// </summary>
sealed record GroundCover
{
    public (Vector3 From, Vector3 To) Meadow { get; init; } = (new(.1f, .165f, .055f), new(.225f, .22f, .095f));

    /// <summary>
    /// Grass of the open field in the foreground. Where armies have worn it away, <see cref="Worn"/> shows.
    /// </summary>
    public (Vector3 From, Vector3 To) Field { get; init; } = (new(.12f, .17f, .075f), new(.25f, .26f, .13f));

    public Vector3 Worn { get; init; } = new(.27f, .225f, .16f);
    public Vector3 Wood { get; init; } = new(.035f, .075f, .035f);
    public (Vector3 From, Vector3 To) Rock { get; init; } = (new(.2f, .18f, .17f), new(.32f, .28f, .25f));

    /// <summary>How densely the land is wooded: 1 is normal, 0 means no woods.</summary>
    public float Woods { get; init; } = 1;

    /// <summary>Height above which snow lies, in metres.</summary>
    public float SnowLine { get; init; } = 1250;

    /// <summary>How much snow lies on the trees: 0 for none.</summary>
    public float Frost { get; init; }

    /// <summary>Whether the wind has blown the ground into ripples, as happens to sand and snow.</summary>
    public bool Ripples { get; init; }

    public static GroundCover Of(string name) =>
        name switch
        {
            "" => new(),
            "lush" => new()
            {
                Meadow = (new(.07f, .125f, .042f), new(.15f, .175f, .065f)),
                Field = (new(.075f, .102f, .048f), new(.155f, .165f, .085f)),
                Worn = new(.23f, .18f, .11f),
                Wood = new(.03f, .07f, .03f),
            },
            "heath" => new()
            {
                Meadow = (new(.12f, .13f, .05f), new(.21f, .17f, .07f)),
                Field = (new(.1f, .115f, .05f), new(.23f, .18f, .085f)),
                Worn = new(.2f, .17f, .14f),
                Wood = new(.03f, .065f, .04f),
            },
            "steppe" => new()
            {
                Meadow = (new(.2f, .16f, .07f), new(.32f, .24f, .11f)),
                Field = (new(.2f, .155f, .065f), new(.36f, .265f, .125f)),
                Worn = new(.27f, .185f, .115f),
                Wood = new(.08f, .09f, .03f),
                Woods = .55f,
                Rock = (new(.26f, .17f, .12f), new(.4f, .27f, .19f)),
                SnowLine = 2300,
            },
            "sand" => new()
            {
                Meadow = (new(.36f, .25f, .14f), new(.5f, .36f, .21f)),
                Field = (new(.35f, .24f, .135f), new(.53f, .38f, .225f)),
                Worn = new(.3f, .2f, .12f),
                Woods = 0,
                Rock = (new(.32f, .17f, .1f), new(.48f, .28f, .17f)),
                SnowLine = 9000,
                Ripples = true,
            },
            "snow" => new()
            {
                Meadow = (new(.4f, .5f, .68f), new(.62f, .68f, .78f)),
                Field = (new(.34f, .44f, .63f), new(.62f, .67f, .76f)),
                Worn = new(.27f, .26f, .28f),
                Wood = new(.03f, .06f, .05f),
                Woods = .8f,
                SnowLine = 300,
                Frost = .4f,
                Ripples = true,
            },
            _ => throw new ArgumentException($"no land is covered by \"{name}\""),
        };
}
