using System.Collections.Concurrent;
using System.Numerics;
using ArtTool.Output;
using ArtTool.Paint;
using ArtTool.Recipes;
using SkiaSharp;

namespace ArtTool.Models;

/// <summary>
/// The painter of three-dimensional models. Buildings, trees and figures have the same light by default. Heroes have a
/// light of their own.
/// </summary>
sealed class ModelPainter(Palette colors, Func<string, Recipe?> models)
{
    /// <summary>
    /// Draws a model. Recipe: model [size=128x128] [tall=6] [up=1.2] [yaw=45] [pitch=30] [shadow=.55] [snow=0] [foot].
    /// The middle of the picture shows the point "up" units above the ground, by default a fifth of "tall". The pivot
    /// is that point, or with "foot" the ground below it.
    /// </summary>
    public Picture Draw(Recipe recipe)
    {
        var (width, height) = recipe.ScaledSize("128x128");
        var unitsHigh = recipe.Number("tall", 6);
        var stage = new Stage
        {
            Tall = unitsHigh,
            Target = new(0, recipe.Number("up", unitsHigh * .2f), 0),
            Yaw = recipe.Number("yaw", 45),
            Pitch = recipe.Number("pitch", 30),
            Shadow = recipe.Number("shadow", .55f),
        };
        var pivotShift = recipe.Has("foot")
            ? stage.Target.Y * MathF.Cos(float.DegreesToRadians(stage.Pitch)) / unitsHigh
            : 0;
        return new(Render(recipe, stage, width, height), PivotY: .5f - pivotShift);
    }

    public const int BustWidth = 756;
    public const int BustHeight = 854;
    readonly ConcurrentDictionary<string, Lazy<SKBitmap>> busts = new();

    /// <summary>
    /// Draws a hero's head and shoulders without a background. Recipe: bust [trim=red] [helmet=...] [face=...].
    /// </summary>
    public Picture Bust(Recipe recipe) => new(FadeSides(BustOf(recipe, recipe.Text("trim", "red")).Copy()));

    /// <summary>
    /// Fades out the left and right edge. A bust has no frame, so shoulders and banners would otherwise end abruptly
    /// there.
    /// </summary>
    static SKBitmap FadeSides(SKBitmap bust)
    {
        const float edge = .04f;
        using var canvas = new SKCanvas(bust);
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn };
        fade.Shader = SKShader.CreateLinearGradient(
            new(0, 0),
            new(bust.Width, 0),
            [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent],
            [0, edge, 1 - edge, 1],
            SKShaderTileMode.Clamp
        );
        canvas.DrawPaint(fade);
        return bust;
    }

    /// <summary>
    /// Returns the bust of a hero. It is drawn only once, because several pictures show the same hero.
    /// </summary>
    public SKBitmap BustOf(Recipe recipe, string trim)
    {
        var looks = recipe
            .Options.Where(o => o.Key is not ("size" or "crop" or "trim" or "show" or "of" or "sign"))
            .ToDictionary();
        // With the option "of", the picture shows the hero whom the option names, as on the card of a star.
        var look = models(recipe.Text("of", recipe.Name));
        var seed = look?.Seed ?? recipe.Seed;
        if (look is { Painter: "look" })
            foreach (var (key, value) in look.Options)
                looks.TryAdd(key, value);
        trim = looks.GetValueOrDefault("cloth", trim);
        var bustRecipe = new Recipe
        {
            File = recipe.File,
            Line = recipe.Line,
            Seed = seed,
            Options = looks,
        };
        return busts
            .GetOrAdd($"{seed} {trim} {string.Join(' ', looks)}", _ =>
                new(() => RenderBust(bustRecipe, BustWidth, BustHeight, trim))
            )
            .Value;
    }

    SKBitmap RenderBust(Recipe recipe, int width, int height, string trim)
    {
        var materials = new Materials(colors);
        var builder = new ModelBuilder(materials, models) { Seed = recipe.Seed };
        var turn = recipe.Number("turn", (builder.Chance(20) < .5f ? -1 : 1) * (14 + builder.Chance(21) * 16));
        var shape = Busts.Make(builder, recipe, trim, viewer: -turn);
        var stage = new Stage
        {
            Tall = 4.95f,
            Target = new(0, -.5f, 0),
            Yaw = turn,
            Pitch = 3,
            Eye = 14,
            Shadow = 0,
            Floor = .08f,
            Exposure = .74f,
            Sun = new Vector3(1, .84f, .64f) * 2.2f,
            Sky = new Vector3(.5f, .54f, .66f) * .95f,
            Ground = new Vector3(.55f, .42f, .34f) * 1f,
            Rim = new Vector3(.7f, .85f, 1.2f) * 2.2f,
        };
        // The light comes from over the viewer's left shoulder, whichever way the hero looks.
        var (right, up, viewAxis) = stage.Axes();
        stage = stage with
        {
            SunFrom = Vector3.Normalize(up * .3f - right * .42f - viewAxis),
            RimFrom = Vector3.Normalize(up * .35f + right + viewAxis * .55f),
            // Weaker lamps from the other side and from below. Otherwise the nose would cast a shadow over half of the
            // face that looks like a moustache.
            Lamps =
            [
                new(right * 5 + up * .5f - viewAxis * 9, new Vector3(1, .8f, .7f) * .6f, 12),
                new(up * -6 - viewAxis * 9, new Vector3(1, .78f, .66f) * .8f, 12),
            ],
        };
        var bust = DrawingStore.Draw(shape, stage, materials, width, height);
        Painterly.Apply(bust, Math.Max(2, height / 130), .8f);
        return bust;
    }

    /// <summary>Draws the model with this name, as a part of a larger picture.</summary>
    public SKBitmap DrawNamed(string name, Recipe asker, Stage stage, int width, int height) =>
        Render(models(name) ?? throw asker.Fault($"there is no model \"{name}\""), stage, width, height);

    public SKBitmap Render(Recipe recipe, Stage stage, int width, int height)
    {
        var materials = new Materials(colors, recipe.Number("snow", 0));
        var shape = new ModelBuilder(materials, models) { Seed = recipe.Seed }.Build(recipe);
        return DrawingStore.Draw(shape, stage, materials, width, height);
    }
}
