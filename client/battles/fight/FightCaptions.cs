namespace Ordovan.GameLogic.UI;

/// <summary>What the heroes of one side say. Only one speaks at a time, and the others wait.</summary>
public sealed class FightCaptions
{
    const float MinSeconds = 0.8f;

    /// <summary>
    /// The largest number of lines that can wait. When there are more, the oldest is dropped, because it no longer fits
    /// the fight.
    /// </summary>
    const int MaxWaiting = 5;

    readonly Queue<(FightTeamHead Who, string What, float Seconds)> waiting = new();
    FightTeamHead? speaker;
    string shownText = "";
    float shownSince;
    float shownUntil;

    public void QueueCaption(FightTeamHead who, string what, float seconds)
    {
        if (waiting.Count == MaxWaiting)
            waiting.Dequeue();
        waiting.Enqueue((who, what, seconds));
    }

    /// <param name="edge">Half the width of the battlefield on the canvas.</param>
    /// <param name="all">The teams of both sides.</param>
    public void Update(float edge, List<FightTeamHead> all)
    {
        speaker?.SetCaption(shownText, edge);
        if (
            speaker is not null
            && Time.Now < (waiting.Count > 0 ? Math.Min(shownUntil, shownSince + MinSeconds) : shownUntil)
        )
            return;
        speaker?.SetCaption("", edge);
        speaker = null;
        if (!waiting.TryDequeue(out var next))
            return;
        (speaker, shownSince, shownUntil) = (next.Who, Time.Now, Time.Now + next.Seconds);
        speaker.SetCaption(shownText = next.What, edge);
        speaker.PlaceCaption(all);
    }

    /// <summary>
    /// Moves the current caption below its hero, where nothing is in the way once the signs are lined up.
    /// </summary>
    public void MoveBelow() => speaker?.PlaceCaption([]);

    public void Clear()
    {
        waiting.Clear();
        speaker = null;
    }
}
