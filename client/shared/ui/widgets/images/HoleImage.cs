namespace VexaEngine.UI.Extends;

/// <summary>
/// A cover for everything except one circle, or one or two rectangles. Touches inside these holes reach what lies
/// below.
/// </summary>
public sealed class HoleImage : CRawImage
{
    const float MinRadius = 0.01f;
    const string CircleKeyword = "UI_CIRCLEORRECT";

    static readonly int firstHole = Shader.IdOf("_Circle");
    static readonly int secondHole = Shader.IdOf("_Circle1");

    /// <summary>The middle of the first hole.</summary>
    Vector2 mvCirclePoint = GameDefine.VECTOR2_MAX;

    /// <summary>The middle of the second hole, or VECTOR2_MAX if there is none.</summary>
    Vector2 mvCirclePoint1 = GameDefine.VECTOR2_MAX;

    /// <summary>The radius of a circular hole, or 0 if the hole is a rectangle.</summary>
    float mfRadius;

    /// <summary>The width of the first rectangle, or 0 if the hole is a circle.</summary>
    float mfWidth;

    /// <summary>The height of the first rectangle.</summary>
    float mfHeight;

    /// <summary>The width of the second rectangle.</summary>
    float mfWidth1;

    /// <summary>The height of the second rectangle.</summary>
    float mfHeight1;

    protected override bool Mirrored => true;
    protected override Material DefaultMaterial => UIGraphicExtension.s_defaultHoleMaterial;

    /// <summary>Cuts a circular hole into the cover. Positions and sizes are in the widget's own units.</summary>
    public void SetHole(Vector2 vPoint, float fRadius)
    {
        mfWidth = 0;
        mvCirclePoint = vPoint;
        mfRadius = Math.Max(fRadius, MinRadius);
        var size = Box.Size;
        var aspect = size.X == 0 || size.Y == 0 ? 1 : size.Y / size.X;
        var radius = fRadius / Math.Min(size.X, size.Y);
        var circle = new Vector4(vPoint.X / size.X + 0.5f, vPoint.Y / size.Y + 0.5f, radius, aspect);
        Show(circle, second: default, isCircle: true);
    }

    /// <summary>Cuts a rectangular hole into the cover. Positions and sizes are in the widget's own units.</summary>
    /// <param name="vPoint">The middle of the hole.</param>
    /// <param name="fw">The width of the hole.</param>
    /// <param name="fh">The height of the hole.</param>
    public void SetHoleRect(Vector2 vPoint, float fw, float fh)
    {
        mvCirclePoint = vPoint;
        mfWidth = fw;
        mfHeight = fh;
        mfRadius = 0;
        mvCirclePoint1 = GameDefine.VECTOR2_MAX;
        Show(GetCircle(vPoint, fw, fh), second: default, isCircle: false);
    }

    /// <summary>Cuts two rectangular holes into the cover. Positions and sizes are in the widget's own units.</summary>
    /// <param name="vPoint">The middle of the first hole.</param>
    /// <param name="vPoint1">The middle of the second hole.</param>
    public void SetHoleRect(Vector2 vPoint, float fw, float fh, Vector2 vPoint1, float fw1, float fh1)
    {
        mvCirclePoint = vPoint;
        mfWidth = fw;
        mfHeight = fh;
        mfRadius = 0;
        mvCirclePoint1 = vPoint1;
        mfWidth1 = fw1;
        mfHeight1 = fh1;
        Show(GetCircle(vPoint, fw, fh), GetCircle(vPoint1, fw1, fh1), isCircle: false);
    }

    /// <summary>Returns the corners of a rectangle as fractions of the widget's size.</summary>
    public Vector4 GetCircle(Vector2 vPoint, float fw, float fh)
    {
        var size = Box.Size;
        var width = fw / size.X;
        var height = fh / size.Y;
        var x = vPoint.X / size.X + 0.5f - width / 2;
        var y = vPoint.Y / size.Y + 0.5f - height / 2;
        return new(x, y, x + width, y + height);
    }

    protected override bool TakesTouchAt(Vector2 local)
    {
        if (mfRadius > 0)
            return Vector2.Distance(local, mvCirclePoint) >= mfRadius;
        if (mfWidth <= 0)
            return true;
        if (IsInside(mvCirclePoint, mfWidth, mfHeight))
            return false;
        var hasSecondHole = mvCirclePoint1 != GameDefine.VECTOR2_MAX;
        return !hasSecondHole || !IsInside(mvCirclePoint1, mfWidth1, mfHeight1);

        bool IsInside(Vector2 middle, float width, float height) =>
            Math.Abs(local.X - middle.X) <= width / 2 && Math.Abs(local.Y - middle.Y) <= height / 2;
    }

    void Show(Vector4 first, Vector4 second, bool isCircle)
    {
        if (Material is not { } material)
            return;
        material[CircleKeyword] = isCircle;
        material.Set(firstHole, first);
        material.Set(secondHole, second);
        MarkMaterial();
    }
}
