namespace Ordovan.GameLogic.UI;

/// <summary>Lies over everything while the game waits for something whose progress it cannot know.</summary>
[Layout("SystemWaitPanel")]
public sealed class SystemWaitPanel() : IPanel(Name)
{
    /// <summary>
    /// Connect: when time is over, the wait ends, and so does the question to the gateway. Modal: has a text, and an action when
    /// time is over. Block: only keeps the player from touching anything, without a sign and without an end.
    /// </summary>
    public enum PANEL_TYPE { TYPE_TIPS_CONNECT, TYPE_TIPS_MODAL, TYPE_TIPS_BLOCK }

    public const string Name = "SystemWaitPanel";
    /// <summary>Seconds that the login waits for a connection.</summary>
    public const int WaitMaxTime = 10;
    public const int EVENT_TIME_OVER = 1;

    const string HideTimer = "SystemWaitPanelHide";

    [Child("waitAnima")] SceneObject mwaitAnimation = null!;
    [Child("waitAnima/Label")] CText mUIlabel = null!;
    [Child("waitAnima/Icon")] CImage mIcon = null!;

    readonly KeyboardLoan mKeys = new();
    PANEL_TYPE mPanelType;
    Action? FnTimeOut;
    int mSeconds;
    string mUsualTips = "";

    public override void OnStart()
    {
        mUsualTips = mUIlabel.text;
        base.OnStart();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mKeys.Take(null);
    }

    public void SetWaitPanel(int iTime, PANEL_TYPE ePanelType, string strTips, Action? fnTimeOut)
    {
        (mSeconds, mPanelType, FnTimeOut) = (iTime, ePanelType, fnTimeOut);
        mwaitAnimation.SetActive(ePanelType != PANEL_TYPE.TYPE_TIPS_BLOCK);
        mUIlabel.text = ePanelType == PANEL_TYPE.TYPE_TIPS_MODAL ? strTips : mUsualTips;
        Helper.Timer.DestroyTimer(HideTimer);
        Helper.Timer.CreateNormalTimer(HideTimer, iTime, _ => TimeOutCallback());
    }

    /// <summary>What it waits for is on its way: the whole time begins anew.</summary>
    public void WaitOn()
    {
        if (Helper.Timer.IsHaveTimer(HideTimer)) Helper.Timer.ResetDuration(HideTimer, mSeconds);
    }

    public override void OnHide()
    {
        Helper.Timer.DestroyTimer(HideTimer);
        base.OnHide();
        mKeys.GiveBack();
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(HideTimer);
        if (mPanelType == PANEL_TYPE.TYPE_TIPS_CONNECT) API.Connect?.Gateway.Cancel();
        base.OnDestroy();
    }

    void TimeOutCallback()
    {
        if (mPanelType == PANEL_TYPE.TYPE_TIPS_CONNECT)
        {
            Raise(EVENT_TIME_OVER);
            FnTimeOut?.Invoke();
        }
        else if (mPanelType == PANEL_TYPE.TYPE_TIPS_MODAL)
        {
            OnHide();
            FnTimeOut?.Invoke();
        }
    }
}
