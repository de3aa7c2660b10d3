namespace ArtTool.Models;

/// <summary>The shape of the eyes.</summary>
/// <param name="Wide">Half the distance between the corners of an eye.</param>
/// <param name="Upper">How far the upper lid is open.</param>
/// <param name="Lower">How far the lower lid is open.</param>
/// <param name="Tilt">In degrees: how much higher the outer corner lies.</param>
sealed record Eyes(float Wide, float Upper, float Lower, float Tilt)
{
    /// <summary>
    /// Returns the radius of a lid's edge, which is part of a circle through both corners of the eye.
    /// </summary>
    /// <param name="open">How far the lid is open.</param>
    public float Radius(float open) => (Wide * Wide + open * open) / (2 * open);
}
