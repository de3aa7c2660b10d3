using System.Numerics;

namespace ArtTool.Models;

/// <summary>Returns the colour of a material at a point of its surface.</summary>
/// <param name="color">The colour of the material without the pattern.</param>
/// <param name="point">The point, in the body's own space.</param>
/// <param name="normal">The direction that points away from the surface there.</param>
delegate Vector3 ColorPattern(Vector3 color, Vector3 point, Vector3 normal);

/// <summary>The material of a surface.</summary>
/// <param name="Rough">0 is polished and shows a sharp reflection, 1 is dull.</param>
/// <param name="Metal">1 for metal, whose reflections have its own colour.</param>
/// <param name="Soft">How far light reaches beyond the edge of the lit side, as in skin. 0 for a hard edge.</param>
/// <param name="Glow">The brightness of the material's own light. 0 if it doesn't glow.</param>
sealed record Material(Vector3 Color, float Rough = .8f, float Metal = 0, float Soft = 0, float Glow = 0)
{
    /// <summary>The pattern on the surface, or null for a single colour.</summary>
    public ColorPattern? Pattern { get; init; }

    public Vector3 ColorAt(Vector3 point, Vector3 normal) => Pattern == null ? Color : Pattern(Color, point, normal);

    /// <summary>Converts a colour such as "#D9B36A" to linear light.</summary>
    public static Vector3 Hex(string hex)
    {
        var v = Convert.ToInt32(hex.TrimStart('#'), 16);
        static float Linear(int b) => MathF.Pow(b / 255f, 2.2f);
        return new(Linear(v >> 16 & 255), Linear(v >> 8 & 255), Linear(v & 255));
    }
}
