using System.Numerics;
using System.Text;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>A compiled shader and the values it was last given.</summary>
sealed unsafe class GlProgram
{
    const string CornerShader = """
        layout(location = 0) in vec3 corner;
        layout(location = 1) in vec2 textureAt;
        layout(location = 2) in vec2 textureAt2;
        layout(location = 3) in vec4 tint;
        uniform mat4 _ToClip;
        out vec2 uv;
        out vec4 color;
        #ifdef USES_UV2
        out vec2 uv2;
        #endif
        #ifdef USES_PLACE
        out vec3 place;
        #endif
        #ifdef PIECES
        flat out float piece;
        #endif
        void main() {
            uv = textureAt;
            #ifdef PIECES
            uv.y *= PIECES;
            piece = clamp(floor(uv.y), 0.0, PIECES - 1.0);
            uv.y -= piece;
            #endif
            color = vec4(tint.rgb * tint.a, tint.a);
            #ifdef USES_UV2
            uv2 = textureAt2;
            #endif
            #ifdef USES_PLACE
            place = corner;
            #endif
            gl_Position = _ToClip * vec4(corner, 1);
        }
        """;

    /// <summary>A value of the shader, with its location in the program and, for a texture, the texture unit.</summary>
    sealed record Uniform(ShaderProperty Property, int Location, int Unit);

    static readonly int mainTexture = Shader.IdOf("_MainTex");
    static GlProgram? usedProgram;

    readonly GL gl;
    readonly uint program;
    readonly int toClip;
    readonly int eye;
    readonly Uniform[] numbers;
    readonly Uniform[] textures;

    // The values that the program was last given. Only changes are sent to the graphics card.
    Material? lastMaterial;
    int lastMaterialVersion;
    int lastGlobalVersion;
    int lastViewNumber;

    GlProgram(GL gl, uint program, string source)
    {
        this.gl = gl;
        this.program = program;
        (toClip, eye) = (LocationOf("_ToClip"), LocationOf("_Eye"));
        gl.UseProgram(program);
        usedProgram = null;
        var unit = 0;
        List<Uniform> numbers = [];
        List<Uniform> textures = [];
        foreach (var property in ShaderProperty.In(ShaderFiles.Prelude + source))
        {
            var location = LocationOf(property.Name);
            if (location < 0 || location == eye)
                continue;
            if (property.Kind != PropertyKind.Texture)
                numbers.Add(new(property, location, Unit: 0));
            else
            {
                gl.Uniform1(location, unit);
                textures.Add(new(property, location, unit++));
            }
        }
        (this.numbers, this.textures) = ([.. numbers], [.. textures]);
    }

    /// <summary>Compiles a shader. If that fails, the error is logged with its line, and the result is null.</summary>
    /// <param name="pieces">The number of pieces of the main texture, see <see cref="Texture.Pieces"/>.</param>
    public static GlProgram? Make(GL gl, string name, string source, int pieces)
    {
        // Pass only the values that the fragment shader reads, which makes a difference with thousands of vertices.
        var defines =
            "#version 330 core\n"
            + (source.Contains("uv2") ? "#define USES_UV2\n" : "")
            + (source.Contains("place") ? "#define USES_PLACE\n" : "")
            + (Host.DrawsInSoftware ? "#define SOFTWARE\n" : "")
            + (pieces > 1 ? $"#define PIECES {pieces}.0\n" : "");
        var fragmentCode =
            pieces > 1 ? source.Replace("uniform sampler2D _MainTex", "uniform sampler2DArray _MainTex") : source;
        var program = gl.CreateProgram();
        var error = Attach(gl, program, ShaderType.VertexShader, defines + CornerShader)
            ?? Attach(
                gl,
                program,
                ShaderType.FragmentShader,
                defines + ShaderFiles.Prelude + "\n#line 1\n" + fragmentCode
            );
        if (error == null)
        {
            gl.LinkProgram(program);
            if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0)
                return new(gl, program, source);
            error = gl.GetProgramInfoLog(program);
        }
        gl.DeleteProgram(program);
        Log.Error($"Shader \"{name}\": {error.Trim()}");
        return null;
    }

    /// <summary>
    /// Binds the program with its textures and values. Returns false if a picture is not ready yet, see <see
    /// cref="GpuUploads"/>.
    /// </summary>
    public bool Use(Material material, Texture? main, in DrawView view, int viewNumber, GlTextures textureBindings)
    {
        if (!AreTexturesReady(material, main))
            return false;
        foreach (var texture in textures)
            textureBindings.Bind(texture.Unit, Find(texture.Property.Id, material, main).Handle);
        if (!ReferenceEquals(usedProgram, this))
            gl.UseProgram(program);
        usedProgram = this;
        if (lastViewNumber != viewNumber)
        {
            lastViewNumber = viewNumber;
            var matrix = view.ToClip;
            gl.UniformMatrix4(toClip, count: 1, transpose: false, (float*)&matrix);
            if (eye >= 0)
                gl.Uniform3(eye, view.Eye.X, view.Eye.Y, view.Eye.Z);
        }
        if (
            ReferenceEquals(lastMaterial, material)
            && lastMaterialVersion == material.Version
            && lastGlobalVersion == Draw.Version
        )
            return true;
        lastMaterial = material;
        lastMaterialVersion = material.Version;
        lastGlobalVersion = Draw.Version;
        foreach (var number in numbers)
            Set(number, material);
        return true;
    }

    /// <summary>
    /// Returns whether all textures can be drawn now. This also creates new ones, which must happen before the first is
    /// bound, because it changes the bindings.
    /// </summary>
    bool AreTexturesReady(Material material, Texture? main)
    {
        var areReady = true;
        foreach (var texture in textures)
        {
            var picture = Find(texture.Property.Id, material, main);
            if (GpuUploads.CanDrawOrQueue(picture))
                _ = picture.Handle; // creates the texture on first access
            else
                areReady = false;
        }
        return areReady;
    }

    static Texture Find(int id, Material material, Texture? main)
    {
        if (id == mainTexture && main is not null)
            return main;
        if ((material.Find(id, out Texture? own) || Draw.Find(id, out own)) && own != null)
            return own;
        return Texture.White;
    }

    void Set(Uniform uniform, Material material)
    {
        var property = uniform.Property;
        if (property.Kind == PropertyKind.Matrix)
        {
            var matrix = Draw.Find(property.Id, out Matrix4x4 m) ? m : Matrix4x4.Identity;
            gl.UniformMatrix4(uniform.Location, count: 1, transpose: false, (float*)&matrix);
            return;
        }
        if (!material.Find(property.Id, out Vector4 value) && !Draw.Find(property.Id, out value))
            value = property.Default;
        switch (property.Type)
        {
            case "float":
                gl.Uniform1(uniform.Location, value.X);
                break;
            case "vec2":
                gl.Uniform2(uniform.Location, value.X, value.Y);
                break;
            case "vec3":
                gl.Uniform3(uniform.Location, value.X, value.Y, value.Z);
                break;
            case "vec4":
                gl.Uniform4(uniform.Location, value.X, value.Y, value.Z, value.W);
                break;
            default: // bool and int
                gl.Uniform1(uniform.Location, (int)value.X);
                break;
        }
    }

    // Strings are passed as bytes, because the library's own conversion takes several milliseconds at the start.
    int LocationOf(string uniform)
    {
        fixed (byte* name = Encoding.UTF8.GetBytes(uniform + '\0'))
            return gl.GetUniformLocation(program, name);
    }

    static string? Attach(GL gl, uint program, ShaderType type, string text)
    {
        var shader = gl.CreateShader(type);
        var bytes = Encoding.UTF8.GetBytes(text);
        fixed (byte* start = bytes)
        {
            var pointer = (nint)start;
            var length = bytes.Length;
            gl.ShaderSource(shader, 1, (byte**)&pointer, &length);
        }
        gl.CompileShader(shader);
        var error = gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0 ? gl.GetShaderInfoLog(shader) : null;
        if (error == null)
            gl.AttachShader(program, shader);
        gl.DeleteShader(shader);
        return error;
    }
}
