using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Land;

/// <summary>The "room" painter: halls, pubs and tents seen from inside, lit by their own lamps.</summary>
sealed class Rooms(Palette colors, ModelPainter models, Func<Recipe, Picture> scenes)
{
    /// <summary>
    /// Paints a model seen from inside. With a WEATHER, the landscape that "scene" paints shows outside its windows.
    /// Set "solid" if the model fills the whole picture. Lamps and shafts, the light that falls through a window in a
    /// side wall, stand among the model's parts. "day" is the colour of the daylight, "dayfrom" its direction.
    /// <code>
    /// room [WEATHER] size=1280x720 eye=0,1.5,-5 at=0,1.2,0 [angle=42] [dim=.3] [tone=slate3] [bright=1] [solid=1]
    ///      [day=#FFC890] [daypower=3] [dayfrom=-.5,.6,.7]
    /// lamp x,y,z [color=#FFB25A] [power=5] [reach=1.2] [halo=1]
    /// shaft x,y,z 1x3 [long=8] [strong=1]
    /// </code>
    /// </summary>
    public Picture Draw(Recipe recipe)
    {
        var (width, height) = recipe.Size("1280x720");
        Vector3 eye = Point(recipe, recipe.Text("eye", "0,1.5,-5"));
        Vector3 target = Point(recipe, recipe.Text("at", "0,1.2,0"));
        var viewDirection = Vector3.Normalize(target - eye);
        var distance = Vector3.Distance(target, eye);
        var lights = recipe.Parts.Where(p => p.Painter == "lamp").ToList();
        var isSolid = recipe.Words.Count > 0 || recipe.Number("solid", 0) > 0;
        var shafts = recipe.Parts.Where(p => p.Painter == "shaft").ToList();
        var dim = recipe.Number("dim", .3f);
        var tone = Tone(recipe.Text("tone", "slate3"));
        var stage = new Stage
        {
            Yaw = float.RadiansToDegrees(MathF.Atan2(viewDirection.X, viewDirection.Z)),
            Pitch = -float.RadiansToDegrees(MathF.Asin(viewDirection.Y)),
            Eye = distance,
            Target = target,
            Tall = 2 * distance * MathF.Tan(float.DegreesToRadians(recipe.Number("angle", 42)) / 2),
            Shadow = 0,
            Sun = recipe.Options.TryGetValue("day", out var sun) ? Tone(sun) * recipe.Number("daypower", 3) : default,
            SunFrom = Vector3.Normalize(Point(recipe, recipe.Text("dayfrom", "-.5,.6,.7"))),
            Sky = tone * dim * 4,
            Ground = tone * dim * 2,
            Exposure = recipe.Number("bright", 1),
            Lamps =
            [
                .. lights.Select(l => new Lamp(
                    Point(l, l.Word(0)),
                    Tone(l.Text("color", "#FFB25A")) * l.Number("power", 5),
                    l.Number("reach", 1.2f)
                )),
            ],
        };
        var model = new Recipe
        {
            File = recipe.File,
            Line = recipe.Line,
            Name = recipe.Name,
            Seed = recipe.Seed,
            Parts = [.. recipe.Parts.Except(lights).Except(shafts)],
        };
        using var interior = models.Render(model, stage, width, height);
        Painterly.Apply(interior, Math.Max(2, height / 400), .85f);
        var picture = PixelPainter.CreateBitmap(width, height);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        if (recipe.Words.Count > 0)
        {
            // Paint the landscape at twice the size and scale it down. Otherwise ridges and shores would have jagged
            // edges.
            using var land = scenes(
                new()
                {
                    File = recipe.File,
                    Line = recipe.Line,
                    Seed = recipe.Seed,
                    Words = recipe.Words,
                    Options = new Dictionary<string, string>(recipe.Options)
                    {
                        ["size"] = FormattableString.Invariant($"{width * 2}x{height * 2}"),
                    },
                }
            ).Pixels;
            canvas.DrawBitmap(land, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear));
        }
        canvas.DrawBitmap(interior, 0, 0, SKSamplingOptions.Default);
        foreach (var shaft in shafts)
            Shaft(canvas, shaft, Point(shaft, shaft.Word(0)), stage, width, height);
        // Draw a halo around each lamp that stands in front of the viewer.
        var (right, up, _) = stage.Axes();
        foreach (var (light, lamp) in lights.Zip(stage.Lamps))
        {
            var toLamp = lamp.At - eye;
            var lampDepth = Vector3.Dot(toLamp, viewDirection);
            if (lampDepth < .2f || light.Number("halo", 1) <= 0)
                continue;
            var pixelsPerUnit = height / stage.Tall * distance / lampDepth;
            var middle = new SKPoint(
                width / 2f + Vector3.Dot(toLamp, right) * pixelsPerUnit,
                height / 2f - Vector3.Dot(toLamp, up) * pixelsPerUnit
            );
            var color = colors[light.Text("color", "#FFB25A")];
            foreach (var (wide, strength) in new[] { (.16f, .9f), (.5f, .42f), (1.5f, .2f) })
            {
                var radius = wide * pixelsPerUnit * light.Number("halo", 1);
                var alpha = (byte)(strength * 255 * MathF.Min(1, light.Number("shine", 1)));
                using var paint = Brush.RadialGradient(
                    middle,
                    radius,
                    [color.WithAlpha(alpha), color.WithAlpha((byte)(alpha * .3f)), color.WithAlpha(0)],
                    [0, .4f, 1]
                );
                paint.BlendMode = isSolid ? SKBlendMode.Screen : SKBlendMode.SrcOver;
                canvas.DrawCircle(middle, radius, paint);
            }
        }
        return new(picture);
    }

    Vector3 Tone(string name) => Material.Hex(colors[name].ToString()[3..]);

    static Vector3 Point(Recipe recipe, string text) =>
        recipe.Numbers(text) is [var x, var y, var z] ? new(x, y, z) : throw recipe.Fault("a place is x,y,z");

    static void Shaft(SKCanvas canvas, Recipe recipe, Vector3 position, Stage stage, int width, int height)
    {
        var size = recipe.Numbers(recipe.Word(1, "1x3"));
        var fall = -stage.SunFrom * recipe.Number("long", 8);
        SKPoint Project(Vector3 p)
        {
            var q = stage.Project(p, width, height);
            return new(q.X, q.Y);
        }
        var strength = recipe.Number("strong", 1);
        // Several thin, overlapping sheets give the shaft soft edges.
        for (var i = 0; i < 5; i++)
        {
            var z = (i / 4f - .5f) * size[0];
            Vector3 lower = position + new Vector3(0, 0, z);
            Vector3 upper = lower + new Vector3(0, size[1], 0);
            using var path = Brush.Path(Project(lower), Project(upper), Project(upper + fall), Project(lower + fall));
            using var light = new SKPaint
            {
                IsAntialias = true,
                BlendMode = SKBlendMode.Screen,
                Shader = SKShader.CreateLinearGradient(
                    Project((lower + upper) / 2),
                    Project((lower + upper) / 2 + fall),
                    [new(255, 196, 130, (byte)(30 * strength)), new(255, 170, 110, 0)],
                    SKShaderTileMode.Clamp
                ),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, height * .008f),
            };
            canvas.DrawPath(path, light);
        }
    }
}
