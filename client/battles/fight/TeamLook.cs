namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>The look that all soldiers of a team share, and the objects that they need on the battlefield.</summary>
/// <param name="Coefficient">1, or -1 to mirror the battlefield.</param>
public sealed record TeamLook(Transform Root, int Coefficient, ScreenSide Side, Dust Dust, Crowd Crowd)
{
    /// <summary>The colour that a skill gives all soldiers. White leaves them as they are.</summary>
    public Color Tint { get; set; } = Colors.White;

    /// <summary>How visible all soldiers are, from 0 to 1.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>The colour of the soldiers together with their visibility.</summary>
    public Color Look => Tint with { A = Tint.A * Alpha };

    /// <summary>The animation that a skill gives the soldiers who aren't fighting, or empty for none.</summary>
    public string Gesture { get; set; } = "";
}
