namespace Ordovan.GameLogic.UI;

/// <summary>
/// The captions with the words of one side's heroes. Only one hero speaks at a time, and the others wait.
/// </summary>
public sealed class FightCaptions
{
    const float MinSeconds = 0.8f;

    /// <summary>
    /// The largest number of lines that can wait. When there are more, the oldest is dropped, because it no longer fits
    /// the fight.
    /// </summary>
    const int MaxQueuedLines = 5;

    readonly Queue<(FightTeamHead Speaker, string Text, float Seconds)> queue = new();
    FightTeamHead? speaker;
    string shownText = "";
    float shownSince;
    float shownUntil;

    public void QueueCaption(FightTeamHead speaker, string text, float seconds)
    {
        if (queue.Count == MaxQueuedLines)
            queue.Dequeue();
        queue.Enqueue((speaker, text, seconds));
    }

    /// <param name="edge">Half the width of the battlefield on the canvas.</param>
    /// <param name="signs">The teams of both sides.</param>
    public void Update(float edge, List<FightTeamHead> signs)
    {
        speaker?.SetCaption(shownText, edge);
        // A caption disappears earlier if another one is waiting.
        var endTime = queue.Count > 0 ? Math.Min(shownUntil, shownSince + MinSeconds) : shownUntil;
        if (speaker is not null && Time.Now < endTime)
            return;
        speaker?.SetCaption(text: "", edge);
        speaker = null;
        if (!queue.TryDequeue(out var next))
            return;
        speaker = next.Speaker;
        shownText = next.Text;
        shownSince = Time.Now;
        shownUntil = Time.Now + next.Seconds;
        speaker.SetCaption(shownText, edge);
        speaker.PlaceCaption(signs);
    }

    /// <summary>
    /// Moves the current caption below its hero, where nothing is in the way once the signs are lined up.
    /// </summary>
    public void MoveBelow() => speaker?.PlaceCaption([]);

    public void Clear()
    {
        queue.Clear();
        speaker = null;
    }
}
