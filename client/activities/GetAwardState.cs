namespace Ordovan.GameLogic.Service;

/// <summary>Whether a reward can be collected. The values are those that the server's messages use.</summary>
public enum GetAwardState { ACT_AWARD_STATE_UNKOWN = 0, ACT_AWARD_STATE_CANNOT = 1, ACT_AWARD_STATE_GOT = 2, ACT_AWARD_STATE_CAN = 3 }

public static class AwardButton
{
    /// <summary>Sets the button's text, and enables it only if the reward can be collected.</summary>
    public static void Show(this GetAwardState state, CButton button, CText text)
    {
        text.text = API.Text.GetUIString(state == GetAwardState.ACT_AWARD_STATE_GOT ? "UI_Activity_03" : "UI_Activity_02");
        button.Interactable = state == GetAwardState.ACT_AWARD_STATE_CAN;
    }
}
