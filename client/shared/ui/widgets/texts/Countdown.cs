namespace VexaEngine.UI.Extends;

/// <summary>
/// Counts down to a moment on the server's clock and shows what is left in the text beside it. It lives with its object: a
/// closed window needs no clearing away, and one that was hidden or a game that was paused comes back to the right time.
/// </summary>
public sealed class Countdown : Component
{
    long shown = -1;
    bool over;

    /// <summary>Seconds since 1970, as the server's tables and messages tell them.</summary>
    public long EndTime { get; private set; }
    public long Left => Math.Max(0, EndTime - GameTime.GetServerTimestamp);

    /// <summary>Gets the seconds left, each time they change. Without it the text beside shows them as hours, minutes and seconds.</summary>
    public Action<long>? Each { get; private set; }
    /// <summary>Once, at 0; at once in the next frame when the moment has passed.</summary>
    public Action? Over { get; private set; }

    /// <summary>One for each object: a later call takes the earlier one's place.</summary>
    public static Countdown Start(Component on, long endTime, Action? over = null, Action<long>? each = null)
    {
        var countdown = on.Owner.Get<Countdown>() ?? on.Owner.Add<Countdown>();
        (countdown.EndTime, countdown.Over, countdown.Each) = (endTime, over, each);
        (countdown.shown, countdown.over, countdown.Enabled) = (-1, false, true);
        countdown.Show();
        return countdown;
    }

    /// <summary>For a time that is written in days and hours: written anew with each full hour that has passed since a moment.</summary>
    public static void EachHour(Component on, long since, Action write)
    {
        const long hour = 3600;
        write();
        var passed = Math.Max(0, GameTime.GetServerTimestamp - since);
        Start(on, GameTime.GetServerTimestamp + hour - passed % hour, () => EachHour(on, since, write), static _ => { });
    }

    /// <summary>What it showed last stays.</summary>
    public static void End(Component on)
    {
        if (on.Owner.Get<Countdown>() is { } countdown) countdown.Enabled = false;
    }

    /// <summary>Days stand before the time only when there are any.</summary>
    public static string Write(long seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        var clock = time.ToString("hh\\:mm\\:ss", System.Globalization.CultureInfo.InvariantCulture);
        return time.Days > 0 ? API.Text.GetUIString("TimeDaysClock", time.Days, clock) : clock;
    }

    protected override void WhenFrame()
    {
        Show();
        if (shown > 0 || over) return;
        over = true;
        Enabled = false;
        Over?.Invoke();
    }

    void Show()
    {
        var left = Left;
        if (left == shown) return;
        shown = left;
        if (Each is not null) Each(left);
        else if (Owner.Get<Label>() is { } text) text.Text = Write(left);
    }
}
