namespace Ordovan.GameLogic.Service;

/// <summary>How far a player is with a reward. The numbers are those of the messages.</summary>
public enum GetAwardState { ACT_AWARD_STATE_UNKOWN = 0, ACT_AWARD_STATE_CANNOT = 1, ACT_AWARD_STATE_GOT = 2, ACT_AWARD_STATE_CAN = 3 }

public static class AwardButton
{
    /// <summary>Only a reward that waits can be taken.</summary>
    public static void Show(this GetAwardState state, CButton button, CText text)
    {
        text.text = API.Text.GetUIString(state == GetAwardState.ACT_AWARD_STATE_GOT ? "UI_Activity_03" : "UI_Activity_02");
        button.Interactable = state == GetAwardState.ACT_AWARD_STATE_CAN;
    }
}
