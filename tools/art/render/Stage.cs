using System.Numerics;

namespace ArtTool.Models;

/// <summary>A small light in a model. At the distance of its reach, it has half of its strength.</summary>
sealed record Lamp(Vector3 At, Vector3 Color, float Reach);

/// <summary>
/// The view of a model, and its light. Buildings, trees and figures all have the same by default, so that they match.
/// </summary>
sealed record Stage
{
    /// <summary>
    /// Direction in which the camera looks, around the upright axis, in degrees. <see cref="Pitch"/> is how far it
    /// looks down.
    /// </summary>
    public float Yaw { get; init; } = 45;

    public float Pitch { get; init; } = 30;

    /// <summary>Distance of the camera from the target, in units; 0 means a view without perspective.</summary>
    public float Eye { get; init; }

    public Vector3 Target { get; init; }

    /// <summary>Height of the picture in units at the target.</summary>
    public float Tall { get; init; } = 10;

    public Vector3 SunFrom { get; init; } = Vector3.Normalize(new(-.75f, .95f, -.12f));
    public Vector3 Sun { get; init; } = new Vector3(1, .88f, .7f) * 2.6f;
    public Vector3 Sky { get; init; } = new Vector3(.42f, .56f, .8f) * .85f;
    public Vector3 Ground { get; init; } = new Vector3(.4f, .34f, .24f) * .5f;

    /// <summary>
    /// How much sunlight the ground reflects. Without it, upright surfaces of polished steel would be black.
    /// </summary>
    public float Floor { get; init; } = .12f;

    public Vector3 Rim { get; init; }

    /// <summary>Side from which the rim light falls.</summary>
    public Vector3 RimFrom { get; init; } = Vector3.Normalize(new(.8f, .35f, .6f));

    /// <summary>How dark the model's shadow on the ground is; 0 means that there is none.</summary>
    public float Shadow { get; init; } = .55f;

    public float Exposure { get; init; } = 1;

    /// <summary>Candles and fires, each with a shadow of its own.</summary>
    public Lamp[] Lamps { get; init; } = [];

    public (Vector3 Right, Vector3 Up, Vector3 Into) Axes()
    {
        float yaw = Yaw * MathF.PI / 180;
        float pitch = Pitch * MathF.PI / 180;
        var into = new Vector3(MathF.Sin(yaw) * MathF.Cos(pitch), -MathF.Sin(pitch), MathF.Cos(yaw) * MathF.Cos(pitch));
        var right = new Vector3(MathF.Cos(yaw), 0, -MathF.Sin(yaw));
        return (right, Vector3.Normalize(Vector3.Cross(into, right)), into);
    }

    /// <summary>
    /// Returns where a point lies in a picture of this size. Only works with perspective, when <see cref="Eye"/> isn't
    /// 0.
    /// </summary>
    public Vector2 Project(Vector3 point, int width, int height)
    {
        var (right, up, into) = Axes();
        var from = point - (Target - into * Eye);
        var scale = Eye / MathF.Max(Vector3.Dot(from, into), .1f) * height / Tall;
        return new(width / 2f + Vector3.Dot(from, right) * scale, height / 2f - Vector3.Dot(from, up) * scale);
    }
}
