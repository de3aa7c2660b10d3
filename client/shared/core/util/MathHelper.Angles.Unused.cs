namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public static partial class MathHelper
{
    public static float Rad2Deg(float rad) => rad / DegreesToRadians;

    public static float DotAngle(Vector3 v1, Vector3 v2) => DotAngle(v1.X, v1.Z, v2.X, v2.Z);

    public static float DotAngle(Vector2 v1, Vector2 v2) => DotAngle(v1.X, v1.Y, v2.X, v2.Y);

    public static float DotOrient(Vector2 start, Vector2 end, float fOrient) =>
        DotOrient(start.X, start.Y, end.X, end.Y, fOrient);

    public static float DotOrient(Vector3 start, Vector3 end, float fOrient) =>
        DotOrient(start.X, start.Z, end.X, end.Z, fOrient);

    public static float DotAbsOrient(Vector2 start, Vector2 end, float fOrient) =>
        DotAbsOrient(start.X, start.Y, end.X, end.Y, fOrient);

    public static float DotAbsOrient(Vector3 start, Vector3 end, float fOrient) =>
        DotAbsOrient(start.X, start.Z, end.X, end.Z, fOrient);
}
