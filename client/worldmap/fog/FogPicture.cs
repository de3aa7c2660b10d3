namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The fog over a square of tiles. Its clouds take long to draw, so only pieces with a border of the fog get the whole
/// shader, and pieces without fog or shade aren't drawn.
/// </summary>
sealed class FogPicture
{
    /// <summary>The side length in tiles of the pieces that are checked for fog.</summary>
    const int PieceSide = 4;

    /// <summary>How many tiles around each pixel the shader looks at, to make borders ragged.</summary>
    const int RaggedTiles = 2;

    const int CornersPerPiece = 4;

    /// <summary>The corners of the two triangles that make up a piece.</summary>
    static readonly int[] triangles = [0, 1, 2, 0, 2, 3];

    /// <summary>How much of a piece is covered by fog, which decides how it is drawn.</summary>
    enum PieceKind
    {
        /// <summary>The border of the fog crosses the piece.</summary>
        Border,

        /// <summary>Fog covers the whole piece.</summary>
        Closed,

        /// <summary>The piece has no fog, but is shaded.</summary>
        Shade,

        /// <summary>The piece has neither fog nor shade, so it isn't drawn.</summary>
        Clear,
    }

    readonly int side;
    readonly int piecesPerSide;
    readonly Vector2 size;
    readonly MeshRenderer[] renderers = new MeshRenderer[(int)PieceKind.Clear];
    readonly PieceKind[] kinds;
    readonly byte[] shades;

    /// <param name="side">The number of tiles along each side.</param>
    /// <param name="size">The size of the whole square in units of the plane.</param>
    public FogPicture(SceneObject owner, int side, Vector2 size, Material clouds)
    {
        this.side = side;
        this.size = size;
        piecesPerSide = side / PieceSide;
        kinds = new PieceKind[piecesPerSide * piecesPerSide];
        shades = new byte[piecesPerSide * piecesPerSide];
        Array.Fill(kinds, PieceKind.Clear);
        for (var kind = PieceKind.Border; kind < PieceKind.Clear; kind++)
        {
            var renderer = new SceneObject(kind.ToString(), owner.Transform)
            {
                Layer = owner.Layer,
            }.Add<MeshRenderer>();
            renderers[(int)kind] = renderer;
            renderer.SortingLayer = LayerSetting.GetRenderLayerName(LayerSetting.Fog);
            renderer.SharedMaterial = kind switch
            {
                PieceKind.Border => clouds,
                PieceKind.Closed => new(clouds) { ["_Closed"] = true },
                _ => null,
            };
        }
    }

    /// <summary>Updates the fog, but only if it has changed.</summary>
    /// <param name="mask">A pixel for each tile: red is fog, green is shade.</param>
    public void Show(Color32[] mask)
    {
        var changed = false;
        for (var i = 0; i < kinds.Length; i++)
        {
            var (kind, shade) = GetKind(mask, i % piecesPerSide * PieceSide, i / piecesPerSide * PieceSide);
            changed |= kind != kinds[i] || shade != shades[i];
            kinds[i] = kind;
            shades[i] = shade;
        }
        if (!changed)
            return;
        for (var kind = PieceKind.Border; kind < PieceKind.Clear; kind++)
            renderers[(int)kind].Mesh = CreateMesh(kind);
    }

    /// <summary>Returns how a piece is drawn and, if it is only shaded, the opacity of its shade.</summary>
    (PieceKind, byte Shade) GetKind(Color32[] mask, int left, int bottom)
    {
        // Include the last tile too, because a piece begins and ends at the middle of a tile.
        var firstPixel = mask[bottom * side + left];
        for (var y = Math.Max(0, bottom - RaggedTiles); y <= Math.Min(side - 1, bottom + PieceSide + RaggedTiles); y++)
        for (var x = Math.Max(0, left - RaggedTiles); x <= Math.Min(side - 1, left + PieceSide + RaggedTiles); x++)
            if (mask[y * side + x] != firstPixel)
                return (PieceKind.Border, Shade: 0);
        var (fog, shade) = (firstPixel.R, firstPixel.G);
        if (fog == 0)
            return (shade == 0 ? PieceKind.Clear : PieceKind.Shade, shade);
        var isClosed = fog == byte.MaxValue && shade == 0;
        return (isClosed ? PieceKind.Closed : PieceKind.Border, Shade: 0);
    }

    /// <summary>
    /// Creates the mesh of all pieces of a kind. Texture coordinates count tiles, and the coordinate of a tile is its
    /// middle.
    /// </summary>
    Mesh? CreateMesh(PieceKind kind)
    {
        var count = kinds.Count(other => other == kind);
        if (count == 0)
            return null;
        var mesh = new Mesh
        {
            Points = new Vector3[count * CornersPerPiece],
            Uv = new Vector2[count * CornersPerPiece],
            Colors = new Color32[count * CornersPerPiece],
            Triangles = new int[count * triangles.Length],
        };
        var piece = 0;
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != kind)
                continue;
            var firstPoint = piece * CornersPerPiece;
            for (var corner = 0; corner < CornersPerPiece; corner++)
            {
                // Work out common corners in the same way for neighbouring pieces, so that there is no gap between
                // them.
                var tile = new Vector2(
                    (i % piecesPerSide + (corner is 2 or 3 ? 1 : 0)) * PieceSide,
                    (i / piecesPerSide + (corner is 1 or 2 ? 1 : 0)) * PieceSide
                );
                mesh.Points[firstPoint + corner] = new((tile / side - new Vector2(0.5f)) * size, 0);
                mesh.Uv[firstPoint + corner] = tile + new Vector2(0.5f);
                mesh.Colors[firstPoint + corner] =
                    kind == PieceKind.Shade ? new(0, 0, 0, shades[i]) : new(255, 255, 255);
            }
            for (var j = 0; j < triangles.Length; j++)
                mesh.Triangles[piece * triangles.Length + j] = firstPoint + triangles[j];
            piece++;
        }
        return mesh;
    }
}
