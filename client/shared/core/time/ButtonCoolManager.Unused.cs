namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public sealed partial class ButtonCoolManager
{
    public bool SetCoolDownTime(Button? btn, float time, GetBtnInteractStateDel? btnStateFun = null)
    {
        if (btn == null)
            return false;
        btn!.Interactable = false;
        coolBtns[btn] = GameTime.Time + time;
        coolBtnFuns[btn] = btnStateFun;
        return true;
    }

    public bool ISInCoolDownState(Button? btn) =>
        btn is not null && coolBtns.TryGetValue(btn, out var end) && end > GameTime.Time;
}
