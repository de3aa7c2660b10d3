namespace Ordovan.GameLogic.Service;

/// <summary>A helper for the buttons with which the player collects rewards.</summary>
public static class AwardButton
{
    /// <summary>Sets the button's text, and enables it only if the reward can be collected.</summary>
    public static void Show(this GetAwardState state, CButton button, CText text)
    {
        text.text = API.Text.GetUIString(
            state == GetAwardState.ACT_AWARD_STATE_GOT ? "UI_Activity_03" : "UI_Activity_02" // "Collected" / "Collect"
        );
        button.Interactable = state == GetAwardState.ACT_AWARD_STATE_CAN;
    }
}
