using System.Numerics;
namespace Engine;

public sealed class LineRenderer : Renderer
{
    public void SetPoints(ReadOnlySpan<Vector3> p) => throw null!;
    public float Width { get; set; }
    public bool TileTexture { get; set; }
    public int CornerPoints { get; set; }
    public (float At, Color Color)[] Colors { get; set; } = [];
    public override Bounds Bounds => throw null!;
    protected override void Emit(DrawStream stream, Material material, SortKey key) => throw null!;
}
