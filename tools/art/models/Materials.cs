/*
 * Turns material names into the numbers that painted shapes carry, and keeps the materials those
 * numbers refer to. The first request for a name builds the material with Make, adds snow where
 * that applies, appends it to the list and remembers its position; later requests get the same
 * number. Names that Make doesn't list go to Dyed, which derives a material from a palette colour
 * or a skin tone. The list only grows, so a number stays valid. ModelPainter creates an instance
 * for a drawing, fills it by building the shape and then passes both to the renderer.
 */
using System.Numerics;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Models;

/// <summary>All materials by name. The colours of the theme can be used as materials too.</summary>
/// <param name="snow">How much snow lies on surfaces that face up, from 0 to 1.</param>
sealed class Materials(Palette colors, float snow = 0)
{
    /// <summary>
    /// Snowed blends towards this colour. The material "snow" has its own colour in Make, so a
    /// change to one doesn't affect the other.
    /// </summary>
    static readonly Vector3 white = Hex("#EEF2F8");

    /// <summary>
    /// A material's number is its index here, so entries must not be removed or reordered.
    /// </summary>
    readonly List<Material> all = [];
    /// <summary>
    /// Holds only materials requested by name. Names are case-sensitive.
    /// </summary>
    readonly Dictionary<string, int> numbers = new(StringComparer.Ordinal);

    /// <summary>
    /// This is the live list, not a copy. ModelBuilder.MaterialOf reads this property first and
    /// then calls the indexer, which may append the very material that it is about to fetch.
    /// </summary>
    public IReadOnlyList<Material> All => all;

    public int this[string name]
    {
        // Reading can change the state: an unknown name adds a material.
        get
        {
            if (numbers.TryGetValue(name, out var number))
                return number;
            // The material is complete before Add runs, and the name is stored last. If Make
            // throws, neither the list nor the dictionary has changed.
            return numbers[name] = Add(snow > 0 && name != "stubble" ? Snowed(Make(name)) : Make(name));
        }
    }

    /// <summary>Adds a material without a name, which only one shape uses. Returns its number.</summary>
    public int Add(Material material)
    {
        // Equal materials aren't merged, so each call gives a new number. Snow isn't applied here
        // either, only in the indexer.
        all.Add(material);
        return all.Count - 1;
    }

    static Vector3 Hex(string hex) => Material.Hex(hex);

    /// <summary>Returns the material with snow on it. Steep surfaces, metal and glowing materials stay bare.</summary>
    Material Snowed(Material material) =>
        material.Glow > 0 || material.Metal > .5f
            ? material
            : material with
            {
                Pattern = (_, p, n) =>
                {
                    // The share rises from 0 to 1 over a sixth of n.Y. Without the noise, snow = 1
                    // starts at n.Y = .32 and is full at about .49, so a roof facing up (n.Y = 1)
                    // is white and a wall (n.Y = 0) stays bare. With snow = .5 the start moves up
                    // to .47. The noise makes the edge of the snow irregular.
                    var snowShare = Math.Clamp(
                        (n.Y - .62f + snow * .3f + Paint.Noise.Layers(p * 2.2f, 2) * .12f) * 6,
                        0,
                        1
                    );
                    // "material" is still the one without snow, because "with" made a copy.
                    // ColorAt therefore uses the old pattern and doesn't call this one again.
                    return Vector3.Lerp(material.ColorAt(p, n), white, snowShare);
                },
            };

    /// <summary>
    /// Builds a new material at each call; the indexer does the caching. The names here come before
    /// the palette, so a theme colour with one of these names can't be reached as plain paint.
    /// </summary>
    Material Make(string name) =>
        name switch
        {
            "stone" => new(Hex("#B4AA96")) { Pattern = Patterns.Blocks(.42f, .2f) },
            "darkstone" => new(Hex("#7E7C7C")) { Pattern = Patterns.Blocks(.42f, .2f) },
            "sandstone" => new(Hex("#CDB68A")) { Pattern = Patterns.Blocks(.46f, .22f) },
            "brick" => new(Hex("#A5614A")) { Pattern = Patterns.Blocks(.22f, .09f) },
            "marble" => new(Hex("#E2DDD2"), .35f) { Pattern = Patterns.Mottled(.5f, .12f) },
            "plaster" => new(Hex("#DCCBA6")) { Pattern = Patterns.Mottled(.5f, .18f) },
            "rock" => new(Hex("#8C857A"), .9f) { Pattern = Patterns.Mottled(.5f, .9f, Hex("#5E5B58")) },
            "sandrock" => new(Hex("#B99A6C"), .9f) { Pattern = Patterns.Mottled(.5f, .9f, Hex("#8F7350")) },
            "ore" => new(Hex("#6E6F78"), .5f, .3f) { Pattern = Patterns.Mottled(.3f, 1.4f, Hex("#A9744C")) },
            "wood" => new(Hex("#8A5F3A")) { Pattern = Patterns.Planks(.16f) },
            "darkwood" => new(Hex("#5A3D27")) { Pattern = Patterns.Planks(.14f) },
            "beam" => new(Hex("#54391F")) { Pattern = Patterns.Strands(.06f, .3f) },
            "bark" => new(Hex("#5E4630"), .95f) { Pattern = Patterns.Strands(.07f, .8f) },
            "cutwood" => new(Hex("#C99B62")) { Pattern = Patterns.Rings(.05f) },
            "tile" => new(Hex("#8C4733")) { Pattern = Patterns.Shingles(.17f, .13f) },
            "oldtile" => new(Hex("#8E6448")) { Pattern = Patterns.Shingles(.17f, .13f) },
            "slate" => new(Hex("#4A5C78"), .55f) { Pattern = Patterns.Shingles(.17f, .13f) },
            "greentile" => new(Hex("#3F7A5C"), .55f) { Pattern = Patterns.Shingles(.17f, .13f) },
            "shingle" => new(Hex("#7B5C3E")) { Pattern = Patterns.Shingles(.2f, .15f) },
            "thatch" => new(Hex("#C29A4E"), .95f) { Pattern = Patterns.Strands(.05f, .7f) },
            "straw" => new(Hex("#D9B055"), .95f) { Pattern = Patterns.Strands(.04f, .6f) },
            "wheat" => new(Hex("#CFA548"), .95f, Soft: .3f) { Pattern = Patterns.Strands(.05f, .9f) },
            "sprout" => new(Hex("#8FA046"), .95f, Soft: .3f) { Pattern = Patterns.Mottled(.2f, .8f, Hex("#6C8A3A")) },
            // Stubble sticks out of the snow in winter, so it never has snow on it.
            "stubble" => new(Hex("#A68A58"), .95f, Soft: .2f) { Pattern = Patterns.Strands(.05f, .8f) },
            "lavender" => new(Hex("#8672B4"), .95f, Soft: .3f) { Pattern = Patterns.Mottled(.16f, 1, Hex("#66758A")) },
            "olive" => new(Hex("#7F8C58"), .9f, Soft: .35f) { Pattern = Patterns.Mottled(.2f, 1.1f, Hex("#56663C")) },
            "grass" => new(Hex("#6F8646"), .95f) { Pattern = Patterns.Mottled(.25f, .7f, Hex("#4E7230")) },
            "earth" => new(Hex("#7D6040"), .95f) { Pattern = Patterns.Mottled(.3f, .8f, Hex("#5C4630")) },
            "sand" => new(Hex("#D8BE86"), .95f) { Pattern = Patterns.Mottled(.5f, .4f, Hex("#C4A56A")) },
            "leaf" => new(Hex("#587A38"), .9f, Soft: .35f) { Pattern = Patterns.Mottled(.22f, 1.1f, Hex("#355426")) },
            "deepleaf" => new(Hex("#44602F"), .95f, Soft: .3f)
            {
                Pattern = Patterns.Mottled(.22f, 1.1f, Hex("#2A4524")),
            },
            "autumn" => new(Hex("#C0762C"), .9f, Soft: .35f) { Pattern = Patterns.Mottled(.22f, 1.1f, Hex("#9A4420")) },
            "needle" => new(Hex("#3C6A40"), .95f, Soft: .2f) { Pattern = Patterns.Mottled(.16f, 1.1f, Hex("#1F4228")) },
            "snow" => new(Hex("#F2F4F8"), .7f, Soft: .3f) { Pattern = Patterns.Mottled(.6f, .1f) },
            "water" => new(Hex("#2F6E86"), .08f) { Pattern = Patterns.Mottled(.4f, .25f) },
            "ice" => new(Hex("#A8D4E8"), .15f, Soft: .3f),
            "iron" => new(Hex("#8A93A0"), .35f, .9f) { Pattern = Patterns.Mottled(.15f, .15f) },
            "steel" => new(Hex("#C3CBD6"), .24f, 1) { Pattern = Patterns.Mottled(.12f, .1f) },
            "darksteel" => new(Hex("#5A6270"), .3f, 1) { Pattern = Patterns.Mottled(.12f, .15f) },
            "bronze" => new(Hex("#B57A42"), .3f, 1) { Pattern = Patterns.Mottled(.12f, .18f) },
            "copper" => new(Hex("#C8734A"), .32f, 1) { Pattern = Patterns.Mottled(.12f, .15f) },
            "gold" => new(Hex("#F0BE55"), .22f, 1) { Pattern = Patterns.Mottled(.15f, .08f) },
            "mail" => new(Hex("#9AA3AF"), .4f, .85f) { Pattern = Patterns.Mail(.12f) },
            "leather" => new(Hex("#7A4E2E"), .6f) { Pattern = Patterns.Mottled(.12f, .35f) },
            "darkleather" => new(Hex("#43301F"), .55f) { Pattern = Patterns.Mottled(.12f, .35f) },
            "canvas" => new(Hex("#DACDAF"), .95f, Soft: .2f) { Pattern = Patterns.Mottled(.4f, .15f) },
            "dark" => new(Hex("#171310"), .9f),
            "window" => new(Hex("#E8A94A"), Glow: .8f),
            "fire" => new(Hex("#FF9A30"), Glow: 2.6f),
            "gem" => new(Hex("#5FC7E8"), .08f, .2f, Soft: .3f),
            _ => Dyed(name),
        };

    /// <summary>
    /// Returns a material in a colour of the theme: "cloth:red" is cloth, "hair:wood" hair, "tint:wood" metal and "red"
    /// plain paint. "skin:2" is a skin tone.
    /// </summary>
    Material Dyed(string name)
    {
        // Only the first colon separates: "cloth:red" gives the kind "cloth" and the tone "red".
        // Without a colon the kind is empty and the whole name is the tone.
        var colon = name.IndexOf(':');
        var kind = colon < 0 ? "" : name[..colon];
        var tone = colon < 0 ? name : name[(colon + 1)..];
        if (kind == "skin")
        {
            // Numbers beyond the last tone start again: "skin:7" is 7 % 5 = 2, the third tone. The
            // tone must be a whole number that isn't negative, or parsing or indexing throws.
            string[] tones = ["#E2B08C", "#D69C74", "#BC8258", "#93603C", "#6A4329"];
            return new(Hex(tones[int.Parse(tone) % tones.Length]), .55f, Soft: .3f)
            {
                Pattern = Patterns.Mottled(.3f, .1f),
            };
        }
        // The palette is asked before the kind is checked, so the tone has to be a colour it
        // accepts even when the kind turns out to be unknown.
        SKColor color = colors[tone];
        // SKColor writes itself as #AARRGGBB. Cutting three characters drops the # and the alpha,
        // so "#ff8c4733" becomes "8c4733".
        var linear = Hex(color.ToString()[3..]);
        return kind switch
        {
            "cloth" => new(linear * .62f, .95f, Soft: .2f) { Pattern = Patterns.Mottled(.12f, .16f) },
            "hair" => new(linear, .42f, Soft: .1f) { Pattern = Patterns.Strands(.016f, .6f) },
            "tint" => new(linear, .3f, 1) { Pattern = Patterns.Mottled(.12f, .12f) },
            "" => new(linear, .7f),
            _ => throw new ArgumentException($"there is no material \"{name}\""),
        };
    }
}
