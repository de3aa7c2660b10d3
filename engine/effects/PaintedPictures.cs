using System.Numerics;

namespace Engine;

/// <summary>
/// The pictures of a film made of paintings. It pans and zooms over each one, and fades it into the next. All paintings
/// are loaded in the background. Those of the next shot are uploaded to the graphics card during the current one.
/// </summary>
sealed class PaintedPictures : IFilmPictures
{
    readonly FilmShots film;
    readonly Request[][] pictures;
    readonly SceneObject?[] shots;
    RawPicture? screen;
    int lastPreparedShot = -1;

    public PaintedPictures(FilmShots film)
    {
        this.film = film;
        pictures =
        [
            .. film.Shots.Select(static shot =>
                shot.Pictures.Select(static shown => Assets.LoadAsync(shown.Picture, typeof(Texture))).ToArray()
            ),
        ];
        shots = new SceneObject?[pictures.Length];
    }

    public void ShowOn(RawPicture screen) => this.screen = screen;

    public bool Show(float seconds)
    {
        if (!TryPrepare(0))
            return false;
        if (screen is not { Alive: true })
            return true;
        var start = 0f;
        for (var index = 0; index < film.Shots.Count; index++)
        {
            var end = start + film.Shots[index].Seconds;
            var passedSeconds = seconds - start;
            var remainingSeconds = end + film.Fade - seconds;
            if (passedSeconds >= 0 && remainingSeconds > 0)
                ShowShot(index, passedSeconds, remainingSeconds);
            else
                shots[index]?.SetActive(false);
            start = end;
        }
        return true;
    }

    /// <param name="passedSeconds">Seconds since the start of the shot.</param>
    /// <param name="remainingSeconds">Seconds until the shot has faded out.</param>
    void ShowShot(int index, float passedSeconds, float remainingSeconds)
    {
        var shot = film.Shots[index];
        var last = film.Shots.Count - 1;
        if (index < last)
            TryPrepare(index + 1); // loads the next pictures in time
        var fadeIn = Math.Min(1, passedSeconds / film.Fade);
        // The last shot has faded out when the film ends, all others only after the next one has begun.
        var fadeOut = remainingSeconds / film.Fade;
        if (index == last)
            fadeOut--;
        fadeOut = Math.Clamp(fadeOut, 0, 1);
        var brightness = 1f;
        var opacity = 1f;
        // The film begins and ends in black. Between two shots, the upper one is faded.
        if (index == 0)
            brightness *= fadeIn;
        else if (!IsBelowPrevious(index))
            opacity *= fadeIn;
        if (index == last)
            brightness *= fadeOut;
        else if (IsBelowPrevious(index + 1))
            opacity *= fadeOut;
        var view = FilmView.Between(shot.From, shot.To, passedSeconds / (shot.Seconds + film.Fade));
        var shotObject = shots[index] ??= Build(index);
        shotObject.SetActive(true);
        for (var i = 0; i < shotObject.Transform.Count; i++)
            shotObject.Transform[i].Owner.Get<FilmPicture>()!.Update(view, brightness, opacity);
    }

    /// <summary>
    /// Returns whether a shot lies below the previous one, which then fades out. A painting with figures can't fade in,
    /// because it would show through them.
    /// </summary>
    bool IsBelowPrevious(int index) => film.Shots[index].Figures.Count > 0 && film.Shots[index - 1].Figures.Count == 0;

    SceneObject Build(int index)
    {
        var shot = new SceneObject($"Shot {index + 1}", screen!.Transform);
        FillParent(shot);
        if (index > 0 && IsBelowPrevious(index))
            shot.Transform.IndexInParent = shots[index - 1]?.Transform.IndexInParent ?? 0;
        var painting = pictures[index][0].Result as Texture;
        for (var i = 0; i < pictures[index].Length; i++)
        {
            if (painting is null || pictures[index][i].Result is not Texture picture)
                continue;
            var part = new SceneObject(picture.Name, shot.Transform);
            FillParent(part);
            part.Add<FilmPicture>().Begin(painting, picture, i == 0 ? null : film.Shots[index].Figures[i - 1]);
        }
        return shot;

        static void FillParent(SceneObject part)
        {
            var box = (CanvasRect)part.Transform;
            box.AnchorMin = Vector2.Zero;
            box.AnchorMax = Vector2.One;
            box.SizeDelta = Vector2.Zero;
            box.AnchoredPosition = Vector2.Zero;
        }
    }

    /// <summary>Returns whether a shot can be drawn without waiting. If not, uploads its pictures.</summary>
    bool TryPrepare(int index)
    {
        if (index <= lastPreparedShot)
            return true;
        foreach (var picture in pictures[index])
            if (!picture.Done)
                return false;
        var areAllReady = true;
        foreach (var picture in pictures[index])
        {
            if (picture.Result is not Texture { IsReady: false } texture || !Painter.IsPresenting)
                continue;
            GpuUploads.Preload(texture);
            areAllReady = false;
        }
        if (areAllReady)
            lastPreparedShot = index;
        return areAllReady;
    }
}
