namespace Ordovan.GameLogic.UI;

/// <summary>The film that new players see before they create their role.</summary>
[Layout("OpeningFilmPanel")]
public sealed class OpeningFilmPanel : IPanel
{
    [Child("Film")]
    CRawImage mFilm = null!;

    [Child("Tap")]
    CButton mTap = null!;

    [Child("Corner/Skip")]
    CButton mSkip = null!;

    [Child("Line")]
    CText mLine = null!;

    public override void OnStart()
    {
        base.OnStart();
        var player = mSkip.Owner.Add<FilmPlayer>();
        var video = mSkip.Owner.Add<VideoPlayerHelper>();
        video.AddComponet(mFilm, mSkip.Transform);
        video.AddPlayCompleteDel(_ => Close(), null);
        mTap.Clicked.Add(video.OnClickBack);
        mLine
            .Owner.Add<FilmLines>()
            // "This land…" / "Its people…" / "Its heroes…" / "Its lords…" / "One city…"
            .Follow(player, ["UI_Opening_1", "UI_Opening_2", "UI_Opening_3", "UI_Opening_4", "UI_Opening_5"]);
        video.InitData(ResourceDefine.CreateRoleVideoPath);
        if (player.Count == 0)
            Close();
    }
}

/// <summary>The lines of text below a film, one for each part. All parts have the same length.</summary>
public sealed class FilmLines : Component
{
    /// <summary>How long a line fades in, and later fades out, as a part of its time.</summary>
    const float FadePart = 0.15f;

    FilmPlayer? film;
    string[] lines = [];
    int currentLine = -1;

    /// <summary>Shows the lines while the film plays.</summary>
    /// <param name="keys">The text keys of the lines.</param>
    public void Follow(FilmPlayer player, string[] keys)
    {
        film = player;
        lines = keys;
    }

    protected override void WhenFrame()
    {
        if (film is not { Playing: true, Count: > 0 } || Owner.Get<CText>() is not { } text)
            return;
        // The integer part is the index of the line, and the fraction says how much of the line's time has passed.
        var position = Math.Min((float)film.Frame / film.Count * lines.Length, lines.Length - 1 / 1000f);
        if (currentLine != (int)position)
        {
            currentLine = (int)position;
            text.text = API.Text.GetUIString(lines[currentLine]);
        }
        var linePart = position - currentLine;
        text.Color = text.Color with { A = Math.Clamp(Math.Min(linePart, 1 - linePart) / FadePart, 0, 1) };
    }
}
