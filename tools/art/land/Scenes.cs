using System.Numerics;
using ArtTool.Models;
using ArtTool.Paint;
using ArtTool.Recipes;

namespace ArtTool.Land;

/// <summary>The "scene" painter: large landscapes for the backgrounds of windows and start screens.</summary>
sealed class Scenes(ModelPainter models)
{
    /// <summary>
    /// Paints a landscape and the models that stand in it. A model's x, "at" and "tall" are fractions of the picture's
    /// size, "far" is its distance and "eye" the camera's distance from it. A model with "at" stands on the ground that
    /// shows at that height, and casts a shadow. A "whole" model is a place that the viewer stands in: it fills the
    /// picture, with the landscape behind it.
    /// <code>
    /// scene dawn|day|noon|dusk|night [size=1280x720] [seed=1] [sun=-.35] [horizon=.46] [rise=0] [field=0]
    ///       [cover=snow] [road=0]
    /// MODEL x [far=2500] [tall=.3] [yaw=30] [eye=0]
    /// MODEL x at=.6 [tall=.3] [units=12]
    /// MODEL whole [eye=0] [up=5.5] [units=12] [yaw=30] [pitch=3]
    /// </code>
    /// </summary>
    public Picture Draw(Recipe recipe)
    {
        var (width, height) = recipe.Size("1280x720");
        var land = new Landscape
        {
            Seed = recipe.Count("seed", recipe.Seed % 1000),
            Peaks = recipe.Number("peaks", 2600),
            Hills = recipe.Number("hills", 420),
            Valley = recipe.Number("valley", 900),
            Bend = recipe.Number("bend", 900),
            Rise = recipe.Number("rise", 0),
            Field = recipe.Number("field", 0),
            Cover = GroundCover.Of(recipe.Text("cover")),
            Road = recipe.Number("road", 0),
        };
        var air = Weather.Of(recipe.Word(0, "dusk"), recipe.Number("sun", -.35f));
        var view = new LandscapeView(land, air, width, height) { Horizon = recipe.Number("horizon", .46f) };
        var picture = view.Paint(
            (pixels, depth) =>
            {
                foreach (var part in recipe.Parts)
                    PaintModel(part, view, air, pixels, depth, width, height);
            }
        );
        Painterly.Apply(picture, Math.Max(2, picture.Height / 400));
        Silhouettes.Smooth(picture, view.Depth);
        return new(picture);
    }

    void PaintModel(
        Recipe part,
        LandscapeView view,
        Weather air,
        Vector3[] pixels,
        float[] depth,
        int width,
        int height
    )
    {
        var fillsPicture = part.Has("whole");
        var centerX = fillsPicture ? .5f : part.NumberAt(0, .5f);
        var row = part.Number("at", 0) * height;
        var standsOnGround = row > 0;
        var distance = standsOnGround
            ? depth[(int)row * width + (int)(Math.Clamp(centerX, 0, .999f) * width)]
            : part.Number("far", fillsPicture ? 250 : 2500);
        var modelHeight = (int)(part.Number("tall", fillsPicture ? 1 : .3f) * height);
        var stage = new Stage
        {
            Yaw = part.Number("yaw", 30),
            Pitch = part.Number("pitch", standsOnGround ? 20 : 3),
            Tall = part.Number("units", 12),
        };
        var targetHeight = part.Number("up", stage.Tall * (standsOnGround ? .3f : .46f));
        stage = stage with
        {
            Target = new(0, targetHeight, 0),
            Eye = part.Number("eye", 0),
            Exposure = part.Number("light", 1),
        };
        var (right, upAxis, viewAxis) = stage.Axes();
        // Models on the field are lit like the soldiers there, from the sun's side, and cast a shadow.
        var sunSide = MathF.Sign(air.SunFrom.X);
        if (standsOnGround)
            stage = stage with
            {
                Shadow = .8f,
                SunFrom = Vector3.Normalize(right * (sunSide * .8f) + Vector3.UnitY * .95f - viewAxis * .2f),
            };
        else
            stage = stage with
            {
                Shadow = 0,
                Sun = air.Sun,
                Sky = air.Ambient * 1.3f + air.Horizon * .12f,
                Ground = air.Ambient * .5f,
                // The sun can stand behind the model, which would leave its front black. Let the light come from the
                // sun's side instead.
                SunFrom = Vector3.Normalize(
                    right * (sunSide * 1.1f) + upAxis * .55f + viewAxis * (fillsPicture ? -.75f : -.2f)
                ),
            };
        using var modelPicture = models.DrawNamed(
            part.Painter,
            part,
            stage,
            fillsPicture ? width : (int)(modelHeight * part.Number("wide", standsOnGround ? 2.5f : 1.4f)),
            modelHeight
        );
        var footShare = standsOnGround
            ? .5f + stage.Target.Y * MathF.Cos(float.DegreesToRadians(stage.Pitch)) / stage.Tall
            : part.Number("foot", .96f);
        int left = fillsPicture ? 0 : (int)(centerX * width) - modelPicture.Width / 2;
        int top = fillsPicture
            ? 0
            : (int)((standsOnGround ? row : view.FootAt(centerX * width, distance)) - modelPicture.Height * footShare);
        var from = modelPicture.GetPixelSpan();
        for (var y = 0; y < modelPicture.Height; y++)
        for (var x = 0; x < modelPicture.Width; x++)
        {
            int px = left + x;
            int py = top + y;
            int i = (y * modelPicture.Width + x) * 4;
            if (
                px < 0
                || py < 0
                || px >= width
                || py >= height
                || from[i + 3] == 0
                || !standsOnGround && depth[py * width + px] < distance
            )
                continue;
            var alpha = from[i + 3] / 255f;
            // Fade out the model's shadow on much farther ground, for example on woods behind the next rise.
            if (standsOnGround && from[i] + from[i + 1] + from[i + 2] == 0)
                alpha *= Math.Clamp(3.2f - 2 * depth[py * width + px] / distance, 0, 1);
            if (alpha == 0)
                continue;
            var color = new Vector3(from[i], from[i + 1], from[i + 2]) / 255 / alpha;
            color = LandscapeView.Untoned(color);
            ref var target = ref pixels[py * width + px];
            color = view.Haze(
                color,
                (px - width / 2f) / width,
                distance * part.Number("haze", standsOnGround ? .15f : .8f),
                200 + 200f * (modelPicture.Height - y) / modelPicture.Height
            );
            target = Vector3.Lerp(target, color, alpha);
            if (alpha > .5f)
                depth[py * width + px] = distance;
        }
    }
}
