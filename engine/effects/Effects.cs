/*
 * Declares the components for particles, animation clips and films, which other code controls
 * through calls such as Play, Stop and Fade.
 */
using System.Numerics;
namespace Engine;

/// <summary>
/// Show adds nothing to the stream and returns false; on a canvas, CanvasParticles calls Advance
/// and turns the particles into quads.
/// </summary>
public sealed class Particles : Renderer { public override Bounds Bounds => default; private protected override bool Show(DrawStream stream) => false; public int Max { get; set; } public int Living { get; } public void Play() => throw null!; public void Stop() => throw null!; public void Clear() => throw null!; public void Advance(float seconds) => throw null!; }
public sealed class ClipPlayer : Component { public float Speed { get; set; } public void Play(string state) => throw null!; public void Fade(string state, float seconds) => throw null!; }  // key frames call operations by name
public sealed class FilmPlayer : Component { public string Clip = ""; public long Frame { get; } public long Count { get; } public Texture? Picture { get; } public void Prepare() => throw null!; public void Play() => throw null!; public event Action? Prepared { add { } remove { } } }
