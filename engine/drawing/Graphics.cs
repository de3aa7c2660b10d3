/*
 * Passes triangles to a drawing backend as vertices, indices and draw calls, with textures and
 * shaders named by int handles.
 */
using System.Numerics;
namespace Engine;

public struct Vertex { public Vector2 Position; public float Depth; public Vector2 Uv, Uv2; public Color32 Color; }
/// <summary>
/// FirstIndex and Count select a run of the indices, so two triangles at the start are 0 and 6.
/// </summary>
public readonly record struct DrawCall(Material Material, Texture? Texture, int FirstIndex, int Count);
public interface IGraphics
{
    int MakeTexture(int width, int height, Filter filter, Wrapping wrap, bool target); void Upload(int texture, int x, int y, int w, int h, ReadOnlySpan<Color32> pixels);
    void Read(int texture, int x, int y, int w, int h, Span<Color32> into); void Free(int texture); int MakeShader(string name, string source);
    void Begin(Camera camera, int target); void Submit(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices, ReadOnlySpan<DrawCall> calls); void Present(); bool PumpWindow();
}
