namespace Ordovan.GameLogic.Service;

/// <summary>
/// What costs the player something, or could: each offer is taken once, at the price that he read. An offer is any value that
/// changes with it, such as how many were bought today, or a good and its price.
/// </summary>
public sealed class Spending : EventDispatcher
{
    const float LongestSeconds = 10;
    const int Kind = 2, Tip = 1;

    readonly List<Button> buttons = [];
    readonly Func<bool> stands;
    readonly float end = GameTime.Time + LongestSeconds;

    /// <summary>
    /// Sends a request. Its buttons stay off until the offer has changed, for then the answer is there and the next price shows.
    /// A refusal turns them on again, and so do ten seconds without an answer.
    /// </summary>
    /// <param name="place">The button, or a part of the window whose buttons all spend on the same.</param>
    /// <param name="sound">Heard when the offer has changed, so when the player has what he wanted.</param>
    public static void Send<TOffer>(SceneObject? place, Func<TOffer> offer, Action send, string sound = "")
    {
        _ = new Spending(place, Stands(offer), sound);
        send();
    }

    /// <summary>Asks first. The question closes when the offer changes: what the player agrees to is what he read.</summary>
    /// <param name="yes">The key of the answer's text; empty for the usual one.</param>
    public static void Ask<TOffer>(string question, Func<TOffer> offer, Action agreed, string yes = "")
    {
        var stands = Stands(offer);
        API.CommonUI.ShowMsgBox(question, MessageBoxType.OK_CANCEL, _ => { if (stands()) agreed(); }, confrContent: yes, stands: stands);
    }

    /// <summary>Answers whether an offer is still what it is now.</summary>
    static Func<bool> Stands<TOffer>(Func<TOffer> offer)
    {
        var now = offer();
        return () => EqualityComparer<TOffer>.Default.Equals(now, offer());
    }

    Spending(SceneObject? place, Func<bool> stands, string sound)
    {
        this.stands = stands;
        place?.ListBelow(buttons, inactiveToo: true);
        foreach (var button in buttons) button.Waits = true;
        API.UpdateFrame.Add(this, _ =>
        {
            var done = !this.stands();
            if (done && sound.Length > 0) API.Sound.PlayUIAudio(sound);
            // Whoever taps twice takes one, also where the server is fast.
            if (done && place is { Alive: true }) Pointers.Forget(place);
            if (done || GameTime.Time >= end) End();
        });
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, OnInfo);
    }

    void OnInfo(VarStore args)
    {
        // News that come meanwhile are no answer.
        if (args.GetInt(Kind) is Tip) End();
    }

    void End()
    {
        foreach (var button in buttons) button.Waits = false;
        API.UpdateFrame.Remove(this);
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_SYSINFO, OnInfo);
    }
}
