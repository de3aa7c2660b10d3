namespace Engine;

/// <summary>A player that shows a <see cref="Film"/> on a canvas, together with its sound.</summary>
public sealed class FilmPlayer : Component
{
    [Saved]
    public string Clip = "";

    Film? film;
    IFilmPictures? pictures;
    ISoundEvent? sound;
    bool preparing;
    float seconds;

    /// <summary>The number of the current picture. At the end it equals <see cref="Count"/>.</summary>
    public long Frame => film is null ? 0 : Math.Min(film.Count, (long)(seconds * film.Rate));

    public long Count => film?.Count ?? 0;
    public bool Playing { get; private set; }

    /// <summary>Raised once the first picture can be shown.</summary>
    public event Action? Prepared;

    /// <summary>Loads the film named in <see cref="Clip"/>. Returns false if there is none.</summary>
    public bool Prepare()
    {
        Stop();
        film = Assets.Load<Film>(Clip);
        if (film is null)
            return false;
        pictures = film.Shots is { } shots ? new PaintedPictures(shots) : new UnpackedPictures(film);
        preparing = true;
        return true;
    }

    /// <summary>Sets the picture that shows the film. The film fills its rectangle.</summary>
    public void ShowOn(RawPicture screen) => pictures?.ShowOn(screen);

    public void Play()
    {
        Playing = true;
        if (film?.Bank is not { } bank || GameLoop.Sound.LoadBank(Clip, bank) != SoundResult.OK)
            return;
        sound = GameLoop.Sound.Create(Film.EventPath);
        sound?.Start();
    }

    protected internal override void WhenFrame()
    {
        if (film is null || pictures is null)
            return;
        if (Playing)
            seconds += Time.RealDelta;
        if (!pictures.Show(Math.Min(seconds, film.Count / film.Rate)) || !preparing)
            return;
        preparing = false;
        Prepared?.Invoke();
    }

    protected internal override void WhenDestroyed() => Stop();

    void Stop()
    {
        sound?.Stop(StopMode.FadeOut);
        sound?.Release();
        sound = null;
        pictures = null;
        film = null;
        Playing = false;
        preparing = false;
        seconds = 0;
    }
}

/// <summary>The pictures of a film that is being played.</summary>
interface IFilmPictures
{
    void ShowOn(RawPicture screen);

    /// <summary>
    /// Shows the picture for a time in the film, in seconds. Called in each frame. Returns false while the first
    /// picture is loading.
    /// </summary>
    bool Show(float seconds);
}
