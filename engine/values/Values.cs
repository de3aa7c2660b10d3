using System.Numerics;

namespace Engine;

public record struct Color(float R, float G, float B, float A = 1);

public record struct Color32(byte R, byte G, byte B, byte A = 255);

public record struct Rect(float X, float Y, float Width, float Height);

public record struct Bounds(Vector3 Center, Vector3 Half);

public record struct Ray(Vector3 From, Vector3 Along);
