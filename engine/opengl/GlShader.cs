using Silk.NET.OpenGL;
namespace Engine;

/// <summary>
/// A shader with a program for each combination of switch words in use. A program holds only what its words ask for: software
/// drawing would else work through all of it for every pixel.
/// </summary>
sealed class GlShader(GL gl, string name, string source)
{
    readonly ShaderProperty[] switches = Array.FindAll(ShaderProperty.In(source), p => p.IsSwitch);
    readonly Dictionary<int, GlProgram> programs = [];

    /// <summary>None while it has to wait, see <see cref="Arrivals"/>.</summary>
    public GlProgram? For(Material material, Texture? main)
    {
        const int piecesFrom = 24;                              // more bits than any shader has switch words
        var pieces = (main ?? material.Main)?.Pieces ?? 1;
        var on = 0;
        for (var i = 0; i < switches.Length; i++)
        {
            if (!material.Find(switches[i].Id, out System.Numerics.Vector4 v) && !Draw.Find(switches[i].Id, out v)) v = switches[i].Start;
            if (v.X != 0) on |= 1 << i;
        }
        var key = on | pieces << piecesFrom;
        if (!programs.TryGetValue(key, out var program) && Arrivals.HasTimeForShader())
            programs[key] = program = GlProgram.Make(gl, name, ShaderProperty.Decide(source, switches, on), pieces) ?? Placeholder();
        return program;
    }

    GlProgram Placeholder() => GlProgram.Make(gl, "Missing", ShaderFiles.Read("Missing")!, 1)!;
}
