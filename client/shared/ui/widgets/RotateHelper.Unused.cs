namespace VexaEngine.UI.Extends;

/// <summary>The component that turns a card over, from its front to its back or vice versa.</summary>
public sealed class RotateHelper : Component
{
    const float HalfTurn = 180;

    static readonly Vector3 rotatedAngle = new(0, HalfTurn, 0);

    /// <summary>The duration of a half turn in seconds.</summary>
    [Saved]
    public float f_rotateTime { get; set; } = 1;

    [Saved]
    public Transform? mRectBack { get; set; }

    [Saved]
    public Transform? mRectFront { get; set; }
    float turnedAngle;

    /// <summary>Whether the card is turning over.</summary>
    public bool Rotating { get; private set; }

    /// <summary>Whether the back is visible.</summary>
    public bool Rotated { get; private set; }

    /// <summary>Turns the card to its back, unless that is already visible.</summary>
    public void PlayForward()
    {
        if (!Rotated)
            Rotating = true;
    }

    /// <summary>Turns the card to its front, unless that is already visible.</summary>
    public void PlayReverse()
    {
        if (Rotated)
            Rotating = true;
    }

    /// <summary>Shows one side of the card without an animation.</summary>
    /// <param name="rotated">Whether to show the back.</param>
    public void InitRectAngle(bool rotated)
    {
        Rotated = rotated;
        turnedAngle = 0;
        Show(0);
    }

    protected override void WhenFrame()
    {
        if (!Rotating || mRectBack is null || mRectFront is null)
            return;
        turnedAngle += Time.Delta * HalfTurn / Math.Max(f_rotateTime, float.Epsilon);
        if (turnedAngle >= HalfTurn)
        {
            Rotating = false;
            InitRectAngle(!Rotated);
        }
        else
            Show(turnedAngle);
    }

    /// <summary>Shows the card during its turn.</summary>
    /// <param name="angle">How far it has turned, in degrees.</param>
    void Show(float angle)
    {
        if (mRectBack is null || mRectFront is null)
            return;
        var (oldSide, newSide) = Rotated ? (mRectBack, mRectFront) : (mRectFront, mRectBack);
        oldSide.LocalAngles = new(0, -angle, 0);
        newSide.LocalAngles = rotatedAngle - new Vector3(0, angle, 0);
        var isPastHalf = angle > HalfTurn / 2;
        oldSide.Owner.SetActive(!isPastHalf);
        newSide.Owner.SetActive(isPastHalf);
    }
}
