namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use: the window with the wheel of fortune of the pub. The game shows <see cref="CommonDrawRollsPanel"/>
/// instead.
/// </summary>
[Layout("DrawRollsPanel")]
public sealed class DrawRollsPanel : WheelPanel
{
    /// <summary>An older name of <see cref="WheelPanel.TurnWheel"/>.</summary>
    public const int DrawRollsPanelOnGetRewardEvent = TurnWheel;

    /// <summary>Shows how many draws are left, and disables the button if there are none.</summary>
    public void FreshLeftTimes(int times)
    {
        mLastNumText.text = API.Text.GetUIString("UI_DeawRolls_03", times); // "Draws left: {0}"
        mGetBtn.Interactable = times > 0 && !IsDrawing;
    }
}
