namespace VexaEngine.UI.Extends;

/// <summary>
/// A countdown to a moment on the server's clock. It usually writes the remaining time into the text on the same
/// object. The countdown ends with its object, so a window needn't stop it. The time is also correct after the object
/// was hidden or the game was paused.
/// </summary>
public sealed class Countdown : Component
{
    const long NothingShown = -1;

    long shownSeconds = NothingShown;
    bool isOver;

    /// <summary>The end in seconds since 1970.</summary>
    public long EndTime { get; private set; }

    public long RemainingSeconds => Math.Max(0, EndTime - GameTime.GetServerTimestamp);

    /// <summary>
    /// Called with the remaining seconds each time they change. Without it, the text shows them as <see cref="Write"/>
    /// formats them.
    /// </summary>
    public Action<long>? OnChange { get; private set; }

    /// <summary>
    /// Called once when the time is over. If it is over from the start, this happens in the next frame.
    /// </summary>
    public Action? OnEnd { get; private set; }

    /// <summary>Starts the countdown of an object. A later call replaces an earlier one.</summary>
    public static Countdown Start(Component on, long endTime, Action? onEnd = null, Action<long>? onChange = null)
    {
        var countdown = on.Owner.Get<Countdown>() ?? on.Owner.Add<Countdown>();
        countdown.EndTime = endTime;
        countdown.OnEnd = onEnd;
        countdown.OnChange = onChange;
        countdown.shownSeconds = NothingShown;
        countdown.isOver = false;
        countdown.Enabled = true;
        countdown.Show();
        return countdown;
    }

    /// <summary>
    /// Runs an action now, and again after each full hour since a moment. This keeps a duration up to date that is
    /// shown in days and hours.
    /// </summary>
    /// <param name="since">The moment, in seconds since 1970.</param>
    public static void RunEachHour(Component on, long since, Action write)
    {
        const long hour = 3600;
        write();
        var elapsedSeconds = Math.Max(0, GameTime.GetServerTimestamp - since);
        var nextHour = GameTime.GetServerTimestamp + hour - elapsedSeconds % hour;
        Start(on, nextHour, onEnd: () => RunEachHour(on, since, write), onChange: static _ => { });
    }

    /// <summary>Stops the countdown. The text stays as it is.</summary>
    public static void End(Component on)
    {
        if (on.Owner.Get<Countdown>() is { } countdown)
            countdown.Enabled = false;
    }

    /// <summary>Formats a duration. Days are only included if there are any.</summary>
    public static string Write(long seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        var clock = time.ToString("hh\\:mm\\:ss", System.Globalization.CultureInfo.InvariantCulture);
        return time.Days > 0 ? API.Text.GetUIString("TimeDaysClock", time.Days, clock) : clock;
    }

    protected override void WhenFrame()
    {
        Show();
        if (shownSeconds > 0 || isOver)
            return;
        isOver = true;
        Enabled = false;
        OnEnd?.Invoke();
    }

    void Show()
    {
        var remainingSeconds = RemainingSeconds;
        if (remainingSeconds == shownSeconds)
            return;
        shownSeconds = remainingSeconds;
        if (OnChange is not null)
            OnChange(remainingSeconds);
        else if (Owner.Get<Label>() is { } text)
            text.Text = Write(remainingSeconds);
    }
}
