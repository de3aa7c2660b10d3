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
    int unpackingNumber;
    bool hasBegun;

    public UnpackedPictures(Film film)
    {
        this.film = film;
        picture = new(film.Width, film.Height) { Name = film.Name, Exact = true };
        Unpack(0);
    }

    public void ShowOn(RawPicture screen) => screen.Texture = picture;

    public bool Show(float seconds)
    {
        var dueNumber = Math.Min(film.Count, (int)(seconds * film.Rate));
        if (unpacking is not { IsCompleted: true } || hasBegun && unpackingNumber > dueNumber)
            return hasBegun;
        picture.SetAll(unpacking.Result);
        picture.Apply();
        unpacking = null;
        // Unpack the next picture that can still be ready in time.
        var next = Math.Max(unpackingNumber, dueNumber) + 1;
        if (next < film.Count)
            Unpack(next);
        return hasBegun = true;
    }

    void Unpack(int number)
    {
        unpackingNumber = number;
        unpacking = Task.Run(() => film.Pixels(number));
        _ = BackgroundWork.Add(unpacking);
    }
}
