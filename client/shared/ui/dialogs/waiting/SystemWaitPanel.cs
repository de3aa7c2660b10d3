namespace Ordovan.GameLogic.UI;

/// <summary>The panel that covers the screen while the game waits for something without a known progress.</summary>
[Layout(SystemWaitPanel.Name)]
public sealed class SystemWaitPanel : IPanel
{
    /// <summary>The kinds of waiting.</summary>
    public enum PANEL_TYPE
    {
        /// <summary>The game waits for a connection. The timeout cancels the request.</summary>
        TYPE_TIPS_CONNECT,

        /// <summary>The panel shows a text. After the timeout it hides, and runs an action if there is one.</summary>
        TYPE_TIPS_MODAL,

        /// <summary>The panel only blocks touches, without a text or a timeout.</summary>
        TYPE_TIPS_BLOCK,
    }

    public const string Name = "SystemWaitPanel";

    /// <summary>The usual timeout on the login screen, in seconds.</summary>
    public const int WaitMaxTime = 10;

    /// <summary>A timeout in seconds that never passes.</summary>
    public const int NoTimeout = 99999999;

    /// <summary>
    /// Raised when the timeout has passed while the game waits for a connection. Other kinds of waiting don't
    /// raise it.
    /// </summary>
    public const int EVENT_TIME_OVER = 1;

    const string HideTimer = "SystemWaitPanelHide";

    [Child("waitAnima")]
    SceneObject mwaitAnimation = null!;

    [Child("waitAnima/Label")]
    CText mUIlabel = null!;

    [Child("waitAnima/Icon")]
    CImage mIcon = null!;

    readonly KeyboardLoan mKeys = new();
    PANEL_TYPE mPanelType;

    /// <summary>Called when the timeout ends, or null.</summary>
    Action? FnTimeOut;

    /// <summary>The timeout of the wait, in seconds.</summary>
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
        mKeys.Take(target: null);
    }

    /// <summary>Sets what the panel shows, and restarts the timeout.</summary>
    /// <param name="iTime">The timeout in seconds.</param>
    /// <param name="strTips">The text. Only the type MODAL shows it.</param>
    public void SetWaitPanel(int iTime, PANEL_TYPE ePanelType, string strTips, Action? fnTimeOut)
    {
        mSeconds = iTime;
        mPanelType = ePanelType;
        FnTimeOut = fnTimeOut;
        mwaitAnimation.SetActive(ePanelType != PANEL_TYPE.TYPE_TIPS_BLOCK);
        mUIlabel.text = ePanelType == PANEL_TYPE.TYPE_TIPS_MODAL ? strTips : mUsualTips;
        Helper.Timer.DestroyTimer(HideTimer);
        Helper.Timer.CreateNormalTimer(HideTimer, iTime, _ => TimeOutCallback());
    }

    /// <summary>Restarts the timeout, because the awaited data has started to arrive.</summary>
    public void RestartTimeout()
    {
        if (Helper.Timer.IsHaveTimer(HideTimer))
            Helper.Timer.ResetDuration(HideTimer, mSeconds);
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
        if (mPanelType == PANEL_TYPE.TYPE_TIPS_CONNECT)
            API.Connect?.Gateway.Cancel();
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
