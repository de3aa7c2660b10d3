namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The fog over a square of tiles. A pixel of its clouds costs more than everything else on the map together, so only
/// pieces with a border of the fog get the whole shader, and pieces without fog aren't drawn.
/// </summary>
sealed class FogPicture
{
    /// <summary>The side length in tiles of the pieces that are checked for fog.</summary>
    const int Piece = 4;

    /// <summary>How many tiles around each pixel the shader looks at, to make borders ragged.</summary>
    const int RaggedTiles = 2;

    enum Kind
    {
        Border,
        Closed,
        Shade,
        Clear,
    }

    readonly int side;
    readonly int pieces;
    readonly Vector2 size;
    readonly MeshRenderer[] renderers = new MeshRenderer[(int)Kind.Clear];
    readonly Kind[] kinds;
    readonly byte[] shades;

    /// <param name="side">The number of tiles along each side.</param>
    /// <param name="size">The size of the whole square in units of the plane.</param>
    public FogPicture(SceneObject owner, int side, Vector2 size, Material clouds)
    {
        this.side = side;
        this.size = size;
        pieces = side / Piece;
        kinds = new Kind[pieces * pieces];
        shades = new byte[pieces * pieces];
        Array.Fill(kinds, Kind.Clear);
        for (var kind = Kind.Border; kind < Kind.Clear; kind++)
        {
            var shown = renderers[(int)kind] = new SceneObject(kind.ToString(), owner.Transform)
            {
                Layer = owner.Layer,
            }.Add<MeshRenderer>();
            shown.SortingLayer = LayerSetting.GetRenderLayerName(LayerSetting.Fog);
            shown.SharedMaterial = kind switch
            {
                Kind.Border => clouds,
                Kind.Closed => new(clouds) { ["_Closed"] = true },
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
            var (kind, shade) = KindOf(mask, i % pieces * Piece, i / pieces * Piece);
            changed |= kind != kinds[i] || shade != shades[i];
            kinds[i] = kind;
            shades[i] = shade;
        }
        if (!changed)
            return;
        for (var kind = Kind.Border; kind < Kind.Clear; kind++)
            renderers[(int)kind].Mesh = MeshOf(kind);
    }

    (Kind, byte Shade) KindOf(Color32[] mask, int left, int bottom)
    {
        // Include the last tile too, because a piece begins and ends at the middle of a tile.
        var first = mask[bottom * side + left];
        for (var y = Math.Max(0, bottom - RaggedTiles); y <= Math.Min(side - 1, bottom + Piece + RaggedTiles); y++)
        for (var x = Math.Max(0, left - RaggedTiles); x <= Math.Min(side - 1, left + Piece + RaggedTiles); x++)
            if (mask[y * side + x] != first)
                return (Kind.Border, 0);
        return (first.R, first.G) switch
        {
            (0, 0) => (Kind.Clear, 0),
            (0, var shade) => (Kind.Shade, shade),
            (255, 0) => (Kind.Closed, 0),
            _ => (Kind.Border, 0),
        };
    }

    /// <summary>
    /// Creates the mesh of all pieces of a kind. Texture coordinates count tiles, and the coordinate of a tile is its
    /// middle.
    /// </summary>
    Mesh? MeshOf(Kind kind)
    {
        var count = kinds.Count(k => k == kind);
        if (count == 0)
            return null;
        var mesh = new Mesh
        {
            Points = new Vector3[count * 4],
            Uv = new Vector2[count * 4],
            Colors = new Color32[count * 4],
            Triangles = new int[count * 6],
        };
        var at = 0;
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != kind)
                continue;
            for (var corner = 0; corner < 4; corner++)
            {
                // Work out common corners in the same way for neighbouring pieces, so that there is no gap between
                // them.
                var place = new Vector2(
                    (i % pieces + (corner is 2 or 3 ? 1 : 0)) * Piece,
                    (i / pieces + (corner is 1 or 2 ? 1 : 0)) * Piece
                );
                mesh.Points[at * 4 + corner] = new((place / side - new Vector2(0.5f)) * size, 0);
                mesh.Uv[at * 4 + corner] = place + new Vector2(0.5f);
                mesh.Colors[at * 4 + corner] = kind == Kind.Shade ? new(0, 0, 0, shades[i]) : new(255, 255, 255);
            }
            (new int[] { 0, 1, 2, 0, 2, 3 }).Select(corner => at * 4 + corner).ToArray().CopyTo(mesh.Triangles, at * 6);
            at++;
        }
        return mesh;
    }
}
