using System.Numerics;

namespace Engine;

/// <summary>A colour whose components go from 0 to 1.</summary>
public record struct Color(float R, float G, float B, float A = 1);

/// <summary>A colour whose components go from 0 to 255.</summary>
public record struct Color32(byte R, byte G, byte B, byte A = 255);

/// <summary>A rectangle, given by its lower left corner and its size.</summary>
public record struct Rect(float X, float Y, float Width, float Height);

/// <summary>A box, given by its centre and half of its size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Half);

/// <summary>A ray, given by its start and its direction.</summary>
public record struct Ray(Vector3 From, Vector3 Along);

/// <summary>One of the two directions of a canvas.</summary>
public enum Axis
{
    Horizontal,
    Vertical,
}
