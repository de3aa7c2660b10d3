namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. A widget that draws its object's mesh as part of a canvas, so that the mesh is sorted and clipped like
/// other widgets. A mesh from -1 to 1 fills the rectangle if the pivot is in its middle.
/// </summary>
public sealed class UIMeshRenderer : Graphic
{
    /// <summary>The source of the mesh's colour: the graphic or the mesh's vertices.</summary>
    public enum ColorRender
    {
        /// <summary>The mesh has the colour of the graphic.</summary>
        Defualt,

        /// <summary>The mesh has its own vertex colours.</summary>
        Vertex,
    }

    [Saved]
    bool bShow = true;
    MeshRenderer? mRenderer;

    /// <summary>Whether the mesh has the colour of the graphic or its own vertex colours.</summary>
    [Saved]
    public ColorRender mColorRender { get; set; }

    public bool Enable
    {
        get => bShow;
        set
        {
            bShow = value;
            MarkMesh();
        }
    }

    public override Texture? MainTexture => Material?.Main ?? Texture.White;
    protected override Material DefaultMaterial => mRenderer?.SharedMaterial ?? UIGraphicExtension.s_defaultMaterial;

    protected override void WhenCreated()
    {
        TouchTarget = false;
        mRenderer = Owner.Get<MeshRenderer>();
        if (mRenderer is null)
            Enabled = false;
        else
            mRenderer.Enabled = false;
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (!bShow || mRenderer?.Mesh is not { } source)
            return;
        var rect = PixelRect;
        var right = rect.X + rect.Width;
        var top = rect.Y + rect.Height;
        var graphicColor = Color.ToColor32();
        for (var i = 0; i < source.Points.Length; i++)
        {
            var point = source.Points[i];
            mesh.Add(
                new()
                {
                    Position = new(point.X * right, point.Y * top, point.Z),
                    Uv = i < source.Uv.Length ? source.Uv[i] : default,
                    Color =
                        mColorRender == ColorRender.Vertex && i < source.Colors.Length
                            ? source.Colors[i]
                            : graphicColor,
                }
            );
        }
        for (var i = 0; i + 2 < source.Triangles.Length; i += 3)
            mesh.AddTriangle(source.Triangles[i], source.Triangles[i + 1], source.Triangles[i + 2]);
    }
}
