namespace Ordovan.GameLogic.UI;

/// <summary>
/// The button that requests a code. It is blocked for a minute after each successful request. This minute also
/// continues while the window is closed.
/// </summary>
public sealed class CodeWait
{
    const int WaitSeconds = 60;

    static readonly Dictionary<string, long> endTimes = [];

    static CodeWait() => StaticState.OnReset(endTimes.Clear);

    readonly string name;
    readonly CButton button;
    readonly CText label;

    /// <summary>Makes a button request a code.</summary>
    /// <param name="name">The name of the waiting time. Buttons with different names have separate waiting
    /// times.</param>
    public CodeWait(string name, CButton button, CText label, Action requestCode)
    {
        this.name = name;
        this.button = button;
        this.label = label;
        button.Clicked.Add(requestCode);
        if (endTimes.GetValueOrDefault(name) > GameTime.GetServerTimestamp)
            StartCountdown();
    }

    /// <summary>Blocks the button while the request is being answered.</summary>
    public void BlockButton() => button.Interactable = false;

    /// <summary>Handles the immediate answer of the platform. If it has refused, the reason is shown.</summary>
    public void HandleResult(int result)
    {
        if (result == PlatformReply.Success)
            Start();
        else
            ShowRefusal(
                result == PlatformReply.NotOffered
                    ? API.Text.GetUIString("BindPhonePanel014") // "This is not available here."
                    : API.Text.GetErrorString(result)
            );
    }

    /// <summary>Shows the reason and unblocks the button, because the player may have mistyped the number.</summary>
    public void ShowRefusal(string reason)
    {
        ShowTip(reason);
        button.Interactable = true;
    }

    public void Start()
    {
        endTimes[name] = GameTime.GetServerTimestamp + WaitSeconds;
        StartCountdown();
    }

    /// <summary>Shows a text above the window.</summary>
    public static void ShowTip(string text) => API.CommonUI.ShowSystemText(text);

    /// <summary>Tells the player if a field is empty, and returns whether it is.</summary>
    /// <param name="key">The text key of the message.</param>
    public static bool ComplainIfEmpty(string text, string key)
    {
        if (text.Length > 0)
            return false;
        ShowTip(API.Text.GetUIString(key));
        return true;
    }

    void StartCountdown()
    {
        button.Interactable = false;
        Countdown.Start(
            label,
            endTimes[name],
            onEnd: () =>
            {
                button.Interactable = true;
                label.text = API.Text.GetUIString("BindPhonePanel005"); // "Get code"
            },
            onChange: remainingSeconds => label.text = API.Text.GetUIString("BindPhonePanel011", remainingSeconds)
        );
    }
}
