namespace Ordovan.GameLogic.UI;

/// <summary>The window that explains how alliances become nations and are promoted.</summary>
[Layout("AllianceNationAdvance")]
public sealed class AllianceNationAdvance : IPanel
{
    [Child("Mask")]
    CButton mMask = null!;

    [Child("Frame/Close")]
    CButton mClose = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
    }
}
