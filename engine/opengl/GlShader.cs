using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// A shader with a separate program for each combination of switches in use. Each program contains only the code for
/// its switches, because drawing by the processor would otherwise run through all of it for every pixel.
/// </summary>
sealed class GlShader(GL gl, string name, string source)
{
    readonly ShaderProperty[] switches = Array.FindAll(ShaderProperty.In(source), p => p.IsSwitch);
    readonly Dictionary<int, GlProgram> programs = [];

    /// <summary>
    /// Returns the program for a material. Null if it can't be compiled in this frame, see <see cref="GpuUploads"/>.
    /// </summary>
    public GlProgram? For(Material material, Texture? main)
    {
        const int piecesShift = 24; // more bits than any shader has switches
        var pieces = (main ?? material.Main)?.Pieces ?? 1;
        var enabledSwitches = 0;
        for (var i = 0; i < switches.Length; i++)
        {
            if (
                !material.Find(switches[i].Id, out System.Numerics.Vector4 value)
                && !Draw.Find(switches[i].Id, out value)
            )
                value = switches[i].Default;
            if (value.X != 0)
                enabledSwitches |= 1 << i;
        }
        var key = enabledSwitches | pieces << piecesShift;
        if (!programs.TryGetValue(key, out var program) && GpuUploads.TakeShaderSlot())
            programs[key] = program = GlProgram.Make(
                gl,
                name,
                ShaderProperty.ReplaceSwitches(source, switches, enabledSwitches),
                pieces
            ) ?? Placeholder();
        return program;
    }

    GlProgram Placeholder() => GlProgram.Make(gl, "Missing", ShaderFiles.Read("Missing")!, pieces: 1)!;
}
