namespace Ordovan.GameLogic.UI;

/// <summary>
/// The button that asks for a code, and the minute after it in which it may not be pressed again. The minute runs on while the
/// window is closed: who opens it anew gets the rest of it.
/// </summary>
public sealed class CodeWait
{
    const int Seconds = 60, NotAvailable = -1, Sent = 1;

    static readonly Dictionary<string, long> ends = [];

    static CodeWait() => StaticState.OnReset(ends.Clear);

    readonly string name;
    readonly CButton button;
    readonly CText label;

    /// <param name="name">Tells this wait from the others.</param>
    public CodeWait(string name, CButton button, CText label, Action ask)
    {
        (this.name, this.button, this.label) = (name, button, label);
        button.Clicked.Add(ask);
        if (ends.GetValueOrDefault(name) > GameTime.GetServerTimestamp) Run();
    }

    /// <summary>Nobody asks twice while the answer is on its way.</summary>
    public void Asked() => button.Interactable = false;

    /// <summary>What the platform said at once; a refusal is shown.</summary>
    public void Answered(int result)
    {
        if (result == Sent) Start();
        else Refused(result == NotAvailable ? API.Text.GetUIString("BindPhonePanel014") : API.Text.GetErrorString(result));
    }

    /// <summary>He may have mistyped his number.</summary>
    public void Refused(string why)
    {
        Tip(why);
        button.Interactable = true;
    }

    public void Start()
    {
        ends[name] = GameTime.GetServerTimestamp + Seconds;
        Run();
    }

    /// <summary>A text above the window.</summary>
    public static void Tip(string text) => API.CommonUI.ShowSystemText(text);

    /// <summary>Tells what is not filled in.</summary>
    public static bool Missing(string text, string key)
    {
        if (text.Length > 0) return false;
        Tip(API.Text.GetUIString(key));
        return true;
    }

    void Run()
    {
        button.Interactable = false;
        Countdown.Start(label, ends[name], over: () =>
        {
            button.Interactable = true;
            label.text = API.Text.GetUIString("BindPhonePanel005");
        }, each: left => label.text = API.Text.GetUIString("BindPhonePanel011", left));
    }
}
