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
    int expected = -1;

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
        for (var at = 0; at < film.Shots.Count; at++)
        {
            var end = start + film.Shots[at].Seconds;
            var passed = seconds - start;
            var left = end + film.Fade - seconds;
            if (passed >= 0 && left > 0)
                ShowShot(at, passed, left);
            else
                shots[at]?.SetActive(false);
            start = end;
        }
        return true;
    }

    /// <param name="passed">Seconds since the start of the shot.</param>
    /// <param name="left">Seconds until the shot has faded out.</param>
    void ShowShot(int at, float passed, float left)
    {
        var shot = film.Shots[at];
        var last = film.Shots.Count - 1;
        if (at < last)
            TryPrepare(at + 1); // loads the next pictures in time
        var fadeIn = Math.Min(1, passed / film.Fade);
        var fadeOut = Math.Clamp(at == last ? left / film.Fade - 1 : left / film.Fade, 0, 1);
        var brightness = 1f;
        var opacity = 1f;
        // The film begins and ends in black. Between two shots, the upper one is faded.
        if (at == 0)
            brightness *= fadeIn;
        else if (!IsBelowPrevious(at))
            opacity *= fadeIn;
        if (at == last)
            brightness *= fadeOut;
        else if (IsBelowPrevious(at + 1))
            opacity *= fadeOut;
        var view = FilmView.Between(shot.From, shot.To, passed / (shot.Seconds + film.Fade));
        var shown = shots[at] ??= Build(at);
        shown.SetActive(true);
        for (var i = 0; i < shown.Transform.Count; i++)
            shown.Transform[i].Owner.Get<FilmPicture>()!.Update(view, brightness, opacity);
    }

    /// <summary>
    /// Returns whether a shot lies below the previous one, which then fades out. A painting with figures can't fade in,
    /// because it would show through them.
    /// </summary>
    bool IsBelowPrevious(int at) => film.Shots[at].Figures.Count > 0 && film.Shots[at - 1].Figures.Count == 0;

    SceneObject Build(int at)
    {
        var shot = new SceneObject($"Shot {at + 1}", screen!.Transform);
        Fill(shot);
        if (at > 0 && IsBelowPrevious(at))
            shot.Transform.IndexInParent = shots[at - 1]?.Transform.IndexInParent ?? 0;
        var painting = pictures[at][0].Result as Texture;
        for (var i = 0; i < pictures[at].Length; i++)
        {
            if (painting is null || pictures[at][i].Result is not Texture picture)
                continue;
            var part = new SceneObject(picture.Name, shot.Transform);
            Fill(part);
            part.Add<FilmPicture>().Begin(painting, picture, i == 0 ? null : film.Shots[at].Figures[i - 1]);
        }
        return shot;

        static void Fill(SceneObject part)
        {
            var box = (CanvasRect)part.Transform;
            (box.AnchorMin, box.AnchorMax, box.SizeDelta, box.AnchoredPosition) = (
                Vector2.Zero,
                Vector2.One,
                Vector2.Zero,
                Vector2.Zero
            );
        }
    }

    /// <summary>Returns whether a shot can be drawn without waiting. If not, uploads its pictures.</summary>
    bool TryPrepare(int at)
    {
        if (at <= expected)
            return true;
        foreach (var picture in pictures[at])
            if (!picture.Done)
                return false;
        var allExist = true;
        foreach (var picture in pictures[at])
        {
            if (picture.Result is not Texture { IsReady: false } late || !Painter.IsPresenting)
                continue;
            GpuUploads.Preload(late);
            allExist = false;
        }
        if (allExist)
            expected = at;
        return allExist;
    }
}

/// <summary>A painting of a film, or a figure in it, as seen in the current frame.</summary>
sealed class FilmPicture : Graphic
{
    Texture? painting;
    Texture? picture;
    FilmFigure? figure;
    FilmView view;

    public override Texture? MainTexture => picture;

    /// <param name="figure">The figure to show, or null for the painting itself.</param>
    public void Begin(Texture painting, Texture picture, FilmFigure? figure)
    {
        (this.painting, this.picture, this.figure, TouchTarget) = (painting, picture, figure, false);
        // In a running game, leave the picture out of a frame rather than delay that frame.
        picture.CanAppearLater = true;
    }

    public void Update(FilmView view, float brightness, float opacity)
    {
        var own = figure?.Light ?? new(1, 1, 1);
        this.view = view;
        Color = new(own.R * brightness, own.G * brightness, own.B * brightness, opacity);
        MarkMesh();
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (painting is null || picture is null || Box.Rect is not { Width: > 0, Height: > 0 } frame)
            return;
        var wide = (float)painting.Width / painting.Height;
        var seen = view.VisibleArea(wide, frame.Width / frame.Height);
        if (figure is null)
        {
            mesh.AddQuad(frame, seen, Color.ToColor32());
            return;
        }
        var across = figure.High * picture.Width / picture.Height / wide;
        var scale = new Vector2(frame.Width / seen.Width, frame.Height / seen.Height);
        var corner = (new Vector2(figure.Across - across / 2, figure.Foot) - new Vector2(seen.X, seen.Y)) * scale;
        mesh.AddQuad(
            new(frame.X + corner.X, frame.Y + corner.Y, across * scale.X, figure.High * scale.Y),
            new(0, 0, 1, 1),
            Color.ToColor32()
        );
    }
}
