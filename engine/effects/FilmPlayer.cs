namespace Engine;

/// <summary>
/// Plays a <see cref="Film"/>. Its pictures are unpacked beside the frames: where that takes too long some are left out, so that it
/// keeps step with its sound.
/// </summary>
public sealed class FilmPlayer : Component
{
    [Saved] public string Clip = "";

    Film? film;
    Task<Color32[]>? unpacking;
    ISoundEvent? sound;
    bool preparing;
    int unpacked;
    float seconds;

    /// <summary>The picture shown, and how many there are. At the end both are the same.</summary>
    public long Frame => film is null ? 0 : Math.Min(film.Count, (long)(seconds * film.Rate));
    public long Count => film?.Count ?? 0;
    public Texture? Picture { get; private set; }
    public bool Playing { get; private set; }

    /// <summary>Raised once the first picture is there.</summary>
    public event Action? Prepared;

    /// <returns>False when there is no such film.</returns>
    public bool Prepare()
    {
        Stop();
        film = Assets.Load<Film>(Clip);
        if (film is null) return false;
        Picture = new(film.Width, film.Height) { Name = Clip, Exact = true };
        preparing = true;
        Unpack(0);
        return true;
    }

    public void Play()
    {
        Playing = true;
        if (film?.Bank is not { } bank || GameLoop.Sound.LoadBank(Clip, bank) != SoundResult.OK) return;
        sound = GameLoop.Sound.Create(Film.Heard);
        sound?.Start();
    }

    void Unpack(int picture)
    {
        var of = film!;
        unpacked = picture;
        unpacking = Task.Run(() => of.Pixels(picture));
        _ = Underway.Add(unpacking);
    }

    protected internal override void WhenFrame()
    {
        if (film is null) return;
        if (Playing) seconds += Time.RealDelta;
        if (unpacking is not { IsCompleted: true } || !preparing && unpacked > Frame) return;
        Picture!.SetAll(unpacking.Result);
        Picture.Apply();
        unpacking = null;
        // The next one that can still be in time.
        if (Math.Max(unpacked, Frame) + 1 is var next && next < film.Count) Unpack((int)next);
        if (!preparing) return;
        preparing = false;
        Prepared?.Invoke();
    }

    protected internal override void WhenDestroyed() => Stop();

    void Stop()
    {
        sound?.Stop(StopMode.FadeOut);
        sound?.Release();
        (sound, unpacking, film, Playing, preparing, seconds) = (null, null, null, false, false, 0);
    }
}
