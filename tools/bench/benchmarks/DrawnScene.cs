using Engine;

namespace Bench;

/// <summary>
/// The scene that is drawn once with the engine and once with plain OpenGL: sprites that all move, a panel with a
/// shader of its own, and still text over them.
/// </summary>
static class DrawnScene
{
    public const int Sprites = 20_000;
    public const int Glyphs = 2_000;
    public const int TextSize = 13;

    // The scene is laid out for this size, but drawn so small that filling pixels costs next to nothing.
    public const int Width = 1280;
    public const int Height = 720;
    public const int PictureWidth = 64;
    public const int PictureHeight = 36;

    public const int AtlasSide = 512;
    public const int Tile = 16;
    public const string WaterShader = """
        uniform sampler2D _MainTex;
        uniform float _Seconds;
        void main() {
            vec2 at = uv + 0.02 * vec2(sin(uv.y * 40.0 + _Seconds * 3.0), cos(uv.x * 40.0 + _Seconds * 2.0));
            vec4 c = texture(_MainTex, at) * color;
            float grey = dot(c.rgb, vec3(0.299, 0.587, 0.114));
            result = vec4(mix(c.rgb, vec3(grey), smoothstep(0.45, 0.55, uv.x)), c.a);
        }
        """;
    public static readonly Piece Water = new()
    {
        X = 870,
        Y = 410,
        Width = 400,
        Height = 300,
        UWidth = AtlasSide,
        VHeight = AtlasSide,
    };

    public static readonly Piece[] StartPieces = Scattered(Sprites, seed: 7);

    /// <summary>
    /// Lines of text, in turn in Latin, Cyrillic, Chinese and Arabic letters, each with the number of a font that has
    /// them.
    /// </summary>
    public static readonly (string Text, int Font)[] Lines = MakeLines();

    /// <summary>Returns the place of a sprite, which is a different one in each frame.</summary>
    public static (float X, float Y) PositionOf(int sprite, int frame) =>
        (StartPieces[sprite].X + (frame + sprite & 15), StartPieces[sprite].Y + (frame * 3 + sprite & 7));

    public static Color32[] Atlas()
    {
        var pixels = new Color32[AtlasSide * AtlasSide];
        for (var i = 0; i < pixels.Length; i++)
        {
            var x = i % AtlasSide;
            var y = i / AtlasSide;
            var hash = (uint)(y / Tile * (AtlasSide / Tile) + x / Tile) * 2654435761u;
            var distance = Math.Sqrt(Math.Pow(x % Tile - 8, 2) + Math.Pow(y % Tile - 8, 2));
            pixels[i] = new(
                (byte)(hash >> 24),
                (byte)(hash >> 16),
                (byte)(hash >> 8),
                (byte)(Math.Clamp(7.5 - distance, 0, 1) * 255)
            );
        }
        return pixels;
    }

    static Piece[] Scattered(int count, int seed)
    {
        var random = new Random(seed);
        var tiles = AtlasSide / Tile;
        return
        [
            .. Enumerable
                .Range(0, count)
                .Select(_ => new Piece
                {
                    X = random.Next(Width),
                    Y = random.Next(Height),
                    Width = Tile,
                    Height = Tile,
                    U = random.Next(tiles) * Tile,
                    V = random.Next(tiles) * Tile,
                    UWidth = Tile,
                    VHeight = Tile,
                }),
        ];
    }

    /// <summary>Returns the upper edge of a line of text.</summary>
    public static float TopOf(int line) => Height - 10 - line * 19;

    static (string, int)[] MakeLines()
    {
        (string Text, int Font)[] samples =
        [
            ("The quick brown fox jumps over 13 lazy dogs. AV To fi ffi Wave; ", 0),
            ("Съешь же ещё этих мягких французских булок, да выпей чаю. ", 0),
            ("我们的军队已经占领了这座城市，请尽快增援。天地玄黄宇宙洪荒 ", 2),
            ("مرحبا بالعالم، اللغة العربية تُكتب من اليمين إلى اليسار ", 1),
        ];
        var lines = new List<(string, int)>();
        for (int i = 0, letters = 0; letters < Glyphs; i++)
        {
            var (text, font) = samples[i % samples.Length];
            lines.Add((text + text, font));
            letters += 2 * text.Count(c => c != ' ');
        }
        return [.. lines];
    }
}
