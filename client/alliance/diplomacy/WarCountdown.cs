namespace Ordovan.GameLogic.UI;

/// <summary>The text that says how long a war between two alliances still lasts.</summary>
static class WarCountdown
{
    /// <summary>Shows the remaining time of a war. Without a war, the text is empty.</summary>
    /// <param name="warEnds">The server time when the war ends. A past time or 0 if there is none.</param>
    /// <param name="onEnd">Called when the war ends.</param>
    public static void Show(CText text, long warEnds, Action? onEnd = null)
    {
        Countdown.End(text);
        text.text = "";
        if (warEnds <= GameTime.GetServerTimestamp)
            return;
        Countdown.Start(
            text,
            warEnds,
            () =>
            {
                text.text = "";
                onEnd?.Invoke();
            },
            remainingSeconds => text.text = API.Text.GetUIString("UI_DeclareTime", Countdown.Write(remainingSeconds))
        );
    }
}
