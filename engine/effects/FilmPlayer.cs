namespace Engine;

/// <summary>
/// Plays no films: no free decoder comes with the engine. It says so in the log and is at the end of the film as soon as it is
/// played, so whoever waits for the end goes on.
/// </summary>
public sealed class FilmPlayer : Component
{
    [Saved] public string Clip = "";
    bool preparing;

    /// <summary>The picture shown, and how many there are.</summary>
    public long Frame => 0;
    public long Count => 0;
    public Texture? Picture => null;
    public bool Playing { get; private set; }

    /// <summary>Raised in the next frame.</summary>
    public event Action? Prepared;

    public void Prepare()
    {
        preparing = true;
        Log.Warning($"Films cannot be played: \"{Clip}\" is left out.");
    }

    public void Play() => Playing = true;

    protected internal override void WhenFrame()
    {
        if (!preparing) return;
        preparing = false;
        Prepared?.Invoke();
    }
}
