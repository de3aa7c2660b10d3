namespace Ordovan.GameLogic.Tools;

/// <summary>Returns whether a button can be enabled again after its cooldown.</summary>
public delegate bool GetBtnInteractStateDel();

// Buttons that are disabled until a certain time. There are none, because nothing calls SetCoolDownTime yet.
public sealed partial class ButtonCoolManager
{
    readonly Dictionary<Button, float> coolBtns = [];
    readonly Dictionary<Button, GetBtnInteractStateDel?> coolBtnFuns = [];
    readonly List<Button> removeBtnList = [];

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

    /// <summary>Enables the buttons whose cooldown has ended. Called once per frame.</summary>
    public void Update()
    {
        if (coolBtns.Count == 0)
            return;
        var now = GameTime.Time;
        foreach (var (btn, end) in coolBtns)
        {
            if (end >= now)
                continue;
            if (btn != null)
                btn.Interactable = coolBtnFuns[btn]?.Invoke() ?? true;
            removeBtnList.Add(btn!);
        }
        foreach (var btn in removeBtnList)
        {
            coolBtns.Remove(btn);
            coolBtnFuns.Remove(btn);
        }
        removeBtnList.Clear();
    }

    void ClearDisabledButtons()
    {
        coolBtns.Clear();
        coolBtnFuns.Clear();
        removeBtnList.Clear();
    }
}
