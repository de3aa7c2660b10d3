namespace ArtTool.Models;

/// <summary>The shape of a nose, compared with a plain one.</summary>
/// <param name="Long">How much lower its tip lies.</param>
/// <param name="Wide">Factor on the width of its wings.</param>
/// <param name="Hump">How far its bridge stands out.</param>
/// <param name="Up">How far its tip points up.</param>
sealed record Nose(float Long, float Wide, float Hump, float Up);
