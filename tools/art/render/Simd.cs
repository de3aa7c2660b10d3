global using V = System.Runtime.Intrinsics.Vector256<float>;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace ArtTool.Models;

/// <summary>
/// Eight points in one vector, so that the distances from a model to eight rays are computed together.
/// </summary>
readonly struct V3(V x, V y, V z)
{
    public readonly V X = x;
    public readonly V Y = y;
    public readonly V Z = z;

    public V3(Vector3 v)
        : this(Simd.Of(v.X), Simd.Of(v.Y), Simd.Of(v.Z)) { }

    public static V3 operator +(in V3 a, in V3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);

    public static V3 operator -(in V3 a, in V3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    public static V3 operator *(in V3 a, V f) => new(a.X * f, a.Y * f, a.Z * f);

    public V Dot(in V3 b) => X * b.X + Y * b.Y + Z * b.Z;

    public V Length() => Vector256.Sqrt(Dot(this));

    public V3 Unit() => this * (Simd.One / Simd.Max(Length(), Simd.Of(1e-9f)));

    public Vector3 this[int lane] => new(X[lane], Y[lane], Z[lane]);
}

/// <summary>Calculations with eight numbers together. V is short for a vector of eight numbers.</summary>
static class Simd
{
    public const int Lanes = 8;
    public static V One => Vector256.Create(1f);
    public static V Zero => V.Zero;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static V Of(float f) => Vector256.Create(f);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static V Min(V a, V b) => Vector256.MinNative(a, b);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static V Max(V a, V b) => Vector256.MaxNative(a, b);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static V Abs(V a) => Vector256.Abs(a);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static V Clamp(V a, float low, float high) => Min(Max(a, Of(low)), Of(high));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static V Select(V mask, V yes, V no) => Vector256.ConditionalSelect(mask, yes, no);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static V Length(V a, V b) => Vector256.Sqrt(a * a + b * b);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool Any(V mask) => Vector256.ExtractMostSignificantBits(mask) != 0;

    /// <summary>
    /// Returns the smaller of two distances, with a smooth transition of width k where both bodies meet.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static V SoftMin(V a, V b, float k)
    {
        var h = Max(Of(k) - Abs(a - b), Zero) * Of(1 / k);
        return Min(a, b) - h * h * Of(k * .25f);
    }
}
