using System.Numerics;

namespace Engine;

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
        this.painting = painting;
        this.picture = picture;
        this.figure = figure;
        TouchTarget = false;
        // In a running game, leave the picture out of a frame rather than delay that frame.
        picture.CanAppearLater = true;
    }

    public void Update(FilmView view, float brightness, float opacity)
    {
        var light = figure?.Light ?? Colors.White;
        this.view = view;
        Color = new(light.R * brightness, light.G * brightness, light.B * brightness, opacity);
        MarkMesh();
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (painting is null || picture is null || Box.Rect is not { Width: > 0, Height: > 0 } frame)
            return;
        var aspect = (float)painting.Width / painting.Height;
        var visibleArea = view.VisibleArea(aspect, frame.Width / frame.Height);
        if (figure is null)
        {
            mesh.AddQuad(frame, visibleArea, Color.ToColor32());
            return;
        }
        var width = figure.Height * picture.Width / picture.Height / aspect;
        var scale = new Vector2(frame.Width / visibleArea.Width, frame.Height / visibleArea.Height);
        var corner =
            (new Vector2(figure.X - width / 2, figure.Foot) - new Vector2(visibleArea.X, visibleArea.Y)) * scale;
        mesh.AddQuad(
            new(frame.X + corner.X, frame.Y + corner.Y, width * scale.X, figure.Height * scale.Y),
            new(0, 0, 1, 1),
            Color.ToColor32()
        );
    }
}
