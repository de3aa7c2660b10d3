/*
 * Measures and compares distances between points given as numbers or vectors. The 2D methods for
 * Vector3 leave out Y and pass X and Z to the versions for numbers. The comparisons work with
 * squares, which saves the square root.
 */
namespace Ordovan.Core.Helpers;

// Members that nothing calls yet: distances on the ground (x and z) and in space. Methods whose name ends with an extra
// 2 return the squared distance.
public static partial class MathHelper
{
    public static float Distance2D(float x1, float y1, float x2, float y2) => MathF.Sqrt(Distance2D2(x1, y1, x2, y2));

    public static float Distance2D2(float x1, float y1, float x2, float y2) =>
        (x2 - x1) * (x2 - x1) + (y2 - y1) * (y2 - y1);

    public static float SqrMagnitude2D(float x1, float y1, float x2, float y2) => Distance2D2(x1, y1, x2, y2);

    /// <summary>
    /// The height in Y has no effect, so two points directly above each other have the distance 0.
    /// </summary>
    public static float Distance2D2(Vector3 vPos1, Vector3 vPos2) => Distance2D2(vPos1.X, vPos1.Z, vPos2.X, vPos2.Z);

    public static float Distance2D(Vector3 v1, Vector3 v2) => MathF.Sqrt(Distance2D2(v1, v2));

    public static float Distance2D(Vector2 v1, Vector2 v2) => Vector2.Distance(v1, v2);

    public static float Distance3D2(Vector3 vPos1, Vector3 vPos2) => Vector3.DistanceSquared(vPos1, vPos2);

    /// <summary>
    /// The limit itself counts: from (0, 0) to (3, 4) with a distance of 5, 25 &lt;= 25 is true.
    /// The distance must not be negative, as squaring removes its sign.
    /// </summary>
    public static bool Distance2DLessEqual(float x1, float y1, float x2, float y2, float distance) =>
        Distance2D2(x1, y1, x2, y2) <= distance * distance;

    public static bool Distance2DLessEqual(Vector3 pos1, Vector3 pos2, float distance) =>
        Distance2D2(pos1, pos2) <= distance * distance;

    public static bool Distance2DLessEqual(Vector2 pos1, Vector2 pos2, float distance) =>
        Vector2.DistanceSquared(pos1, pos2) <= distance * distance;

    /// <summary>
    /// Not the exact opposite of Distance2DLessEqual, because both return true at exactly the given
    /// distance.
    /// </summary>
    public static bool Distance2DMoreEqual(Vector3 pos1, Vector3 pos2, float distance) =>
        Distance2D2(pos1, pos2) >= distance * distance;

    public static bool Distacne3DLessEqual(Vector3 vPos1, Vector3 vPos2, float distance) =>
        Distance3D2(vPos1, vPos2) <= distance * distance;

    public static bool Distacne3DLessEqual(
        float x1,
        float y1,
        float z1,
        float x2,
        float y2,
        float z2,
        float distance
    ) => Distacne3DLessEqual(new Vector3(x1, y1, z1), new Vector3(x2, y2, z2), distance);
}
