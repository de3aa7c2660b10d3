namespace Engine;

public class MeshRenderer : Renderer
{
    [Saved] public Mesh? Mesh { get; set; }
    public override Bounds Bounds => throw null!;
    protected override void Emit(DrawStream stream, Material material, SortKey key) => throw null!;
}
