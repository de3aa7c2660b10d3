namespace Engine;

/// <summary>
/// The pictures of a film that consists of picture files. They are unpacked in the background. If that takes too long,
/// some are skipped.
/// </summary>
sealed class UnpackedPictures : IFilmPictures
{
    readonly Film film;
    readonly Texture picture;
    Task<Color32[]>? unpacking;
    int unpacked;
    bool begun;

    public UnpackedPictures(Film film)
    {
        this.film = film;
        picture = new(film.Width, film.Height) { Name = film.Name, Exact = true };
        Unpack(0);
    }

    public void ShowOn(RawPicture screen) => screen.Texture = picture;

    public bool Show(float seconds)
    {
        var due = Math.Min(film.Count, (int)(seconds * film.Rate));
        if (unpacking is not { IsCompleted: true } || begun && unpacked > due)
            return begun;
        picture.SetAll(unpacking.Result);
        picture.Apply();
        unpacking = null;
        // Unpack the next picture that can still be ready in time.
        if (Math.Max(unpacked, due) + 1 is var next && next < film.Count)
            Unpack(next);
        return begun = true;
    }

    void Unpack(int number)
    {
        unpacked = number;
        unpacking = Task.Run(() => film.Pixels(number));
        _ = BackgroundWork.Add(unpacking);
    }
}
