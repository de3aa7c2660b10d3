/*
 * Draws the sprites, water and text of DrawnScene through OpenGL in a window off the screen, as a
 * yardstick with little work besides the drawing. The constructor makes the context, buffers,
 * programs and textures; after that, Begin makes the context current and DrawFrame draws one
 * picture. Draw turns pieces into corners in an array, and Flush copies them into a ring buffer on
 * the graphics side and draws them with one call. Both share the count of waiting pieces and the
 * next free place in the ring.
 */
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Bench;

/// <summary>The scene drawn directly with OpenGL, without anything else that a game would need.</summary>
sealed unsafe class PlainDrawing : IDisposable
{
    /// <summary>
    /// The order and size of the fields are the vertex format: position at byte 0, texture position
    /// at 8 and color at 16, 20 bytes in all. MakeBuffers repeats these offsets, so a change here
    /// needs one there.
    /// </summary>
    struct Corner
    {
        public float X;
        public float Y;
        public float U;
        public float V;
        public uint Color;
    }

    /// <summary>
    /// 16,384 pieces have 65,536 corners, exactly as many as indices of 16 bits can reach. A larger
    /// batch would make the indices wrap around.
    /// </summary>
    const int MaxPieces = 16_384;
    /// <summary>
    /// Has to be at least four times MaxPieces, because Flush expects a full batch to fit into an
    /// empty ring. There is room for three full batches.
    /// </summary>
    const int RingCorners = 200_000;
    /// <summary>
    /// The view uniform holds a scale in xy and an offset in zw. The color is multiplied by its
    /// alpha here, which suits the blend function that the constructor sets.
    /// </summary>
    const string CornerShader = """
        #version 330 core
        layout(location = 0) in vec2 at;
        layout(location = 1) in vec2 textureAt;
        layout(location = 2) in vec4 tint;
        uniform vec4 view;
        out vec2 uv;
        out vec4 color;
        void main() { uv = textureAt; color = vec4(tint.rgb * tint.a, tint.a); gl_Position = vec4(at * view.xy + view.zw, 0, 1); }
        """;
    const string PixelHead = "#version 330 core\nin vec2 uv; in vec4 color; out vec4 result;\n";
    const string PlainShader = "uniform sampler2D _MainTex; void main() { result = texture(_MainTex, uv) * color; }";

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GL gl;
    readonly Corner[] corners = new Corner[MaxPieces * 4];
    /// <summary>
    /// A copy, because DrawFrame overwrites the positions and the shared start pieces must stay as
    /// they are.
    /// </summary>
    readonly Piece[] movingPieces = (Piece[])DrawnScene.StartPieces.Clone();
    readonly Piece[] text;
    readonly uint plainProgram;
    readonly uint waterProgram;
    readonly uint spriteTexture;
    readonly uint glyphTexture;
    readonly int secondsUniform;
    int count;
    /// <summary>
    /// Starts at the end, so that the first Flush finds no room and allocates the ring. MakeBuffers
    /// only binds the buffer and gives it no storage.
    /// </summary>
    int nextCorner = RingCorners;
    int frame;

    public PlainDrawing()
    {
        // The driver has to be chosen before SDL starts, and the version and profile of OpenGL
        // before the window is made. Later changes would have no effect on them.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        window = SDL_CreateWindow(
            "plain",
            DrawnScene.PictureWidth,
            DrawnScene.PictureHeight,
            SDL_WindowFlags.SDL_WINDOW_OPENGL
        );
        context = SDL_GL_CreateContext(window);
        // Without waiting for the refresh of a display, a frame takes only as long as its work.
        SDL_GL_SetSwapInterval(0);
        gl = GL.GetApi(name => (nint)SDL_GL_GetProcAddress(name));
        MakeBuffers();
        plainProgram = Program(PlainShader);
        waterProgram = Program(DrawnScene.WaterShader);
        secondsUniform = gl.GetUniformLocation(waterProgram, "_Seconds");
        var written = new PlainText(Path.Combine(PackedContent.Folder, "fonts"));
        text = [.. written.Glyphs];
        spriteTexture = Texture(DrawnScene.Atlas(), DrawnScene.AtlasSide);
        glyphTexture = Texture(written.Pixels, PlainText.Side);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.Viewport(0, 0, DrawnScene.PictureWidth, DrawnScene.PictureHeight);
    }

    /// <summary>
    /// OpenGL calls go to the context that is current on the thread. Call this before DrawFrame
    /// whenever another context may have been current in the meantime.
    /// </summary>
    public void Begin() => SDL_GL_MakeCurrent(window, context);

    public void DrawFrame()
    {
        SDL_Event e;
        // Takes all waiting events and drops them, so the queue doesn't grow from frame to frame.
        while (SDL_PollEvent(&e)) { }
        frame++;
        for (var i = 0; i < movingPieces.Length; i++)
            (movingPieces[i].X, movingPieces[i].Y) = DrawnScene.PositionOf(i, frame);
        gl.ClearColor(0.1f, 0.1f, 0.2f, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        Draw(plainProgram, spriteTexture, DrawnScene.AtlasSide, movingPieces);
        // A uniform is set on the program in use, so the water program has to be chosen before the
        // time is set, although Draw chooses it again.
        gl.UseProgram(waterProgram);
        gl.Uniform1(secondsUniform, frame / 60f);
        Draw(waterProgram, spriteTexture, DrawnScene.AtlasSide, [DrawnScene.Water]);
        Draw(plainProgram, glyphTexture, PlainText.Side, text);
        SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
    }

    void Draw(uint program, uint texture, int side, ReadOnlySpan<Piece> pieces)
    {
        gl.UseProgram(program);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        // Pieces give their part of the texture in pixels, while OpenGL expects 0 to 1. In a
        // texture with a side of 1024, pixel 256 becomes 0.25.
        var part = 1f / side;
        foreach (ref readonly var p in pieces)
        {
            // Makes room before the piece is written, so more than MaxPieces pieces simply take
            // several draw calls.
            if (count == MaxPieces)
                Flush();
            float right = p.X + p.Width;
            float top = p.Y + p.Height;
            float u = p.U * part;
            float v = p.V * part;
            float u2 = (p.U + p.UWidth) * part;
            float v2 = (p.V + p.VHeight) * part;
            var target = corners.AsSpan(count++ * 4, 4);
            target[0] = new()
            {
                X = p.X,
                Y = p.Y,
                U = u,
                V = v,
                Color = ~0u,
            };
            target[1] = new()
            {
                X = p.X,
                Y = top,
                U = u,
                V = v2,
                Color = ~0u,
            };
            target[2] = new()
            {
                X = right,
                Y = top,
                U = u2,
                V = v2,
                Color = ~0u,
            };
            target[3] = new()
            {
                X = right,
                Y = p.Y,
                U = u2,
                V = v,
                Color = ~0u,
            };
        }
        // The rest has to be drawn now, because the next call may use another program or texture.
        Flush();
    }

    void Flush()
    {
        if (count == 0)
            return;
        // With 10 pieces waiting and nextCorner at 199,980, the 40 corners would end at 200,020,
        // so the ring starts anew. Passing null data gives the buffer fresh storage, while draws
        // that are still pending keep the old one.
        if (nextCorner + count * 4 > RingCorners)
        {
            gl.BufferData(
                BufferTargetARB.ArrayBuffer,
                (nuint)(RingCorners * sizeof(Corner)),
                data: null,
                BufferUsageARB.StreamDraw
            );
            nextCorner = 0;
        }
        // Unsynchronized means that the driver doesn't wait for earlier draws. That works because
        // each batch writes behind the last one, and fresh storage is requested before the ring
        // starts again at 0.
        const MapBufferAccessMask access =
            MapBufferAccessMask.WriteBit
            | MapBufferAccessMask.UnsynchronizedBit
            | MapBufferAccessMask.InvalidateRangeBit;
        var mapped = gl.MapBufferRange(
            BufferTargetARB.ArrayBuffer,
            nextCorner * sizeof(Corner),
            (nuint)(count * 4 * sizeof(Corner)),
            access
        );
        corners.AsSpan(0, count * 4).CopyTo(new(mapped, count * 4));
        gl.UnmapBuffer(BufferTargetARB.ArrayBuffer);
        // The indices always start at 0, and nextCorner is added to each of them. So one fixed
        // index buffer serves every place in the ring.
        gl.DrawElementsBaseVertex(
            PrimitiveType.Triangles,
            (uint)(count * 6),
            DrawElementsType.UnsignedShort,
            indices: null,
            nextCorner
        );
        nextCorner += count * 4;
        count = 0;
    }

    void MakeBuffers()
    {
        gl.BindVertexArray(gl.GenVertexArray());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, gl.GenBuffer());
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        var triangles = new ushort[MaxPieces * 6];
        // Each piece becomes two triangles that share the diagonal from corner 0 to corner 2.
        // Piece 1 gets the indices 4, 5, 6 and 4, 6, 7.
        for (var i = 0; i < triangles.Length; i++)
            triangles[i] = (ushort)(
                i / 6 * 4
                + (i % 6) switch
                {
                    0 or 3 => 0,
                    1 => 1,
                    5 => 3,
                    _ => 2,
                }
            );
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, triangles, BufferUsageARB.StaticDraw);
        for (uint i = 0; i < 3; i++)
            gl.EnableVertexAttribArray(i);
        gl.VertexAttribPointer(
            index: 0,
            size: 2,
            VertexAttribPointerType.Float,
            normalized: false,
            (uint)sizeof(Corner),
            (void*)0
        );
        gl.VertexAttribPointer(
            index: 1,
            size: 2,
            VertexAttribPointerType.Float,
            normalized: false,
            (uint)sizeof(Corner),
            (void*)8
        );
        // Normalized bytes arrive in the shader as 0 to 1, so a color with all bits set is opaque
        // white and leaves the texture unchanged.
        gl.VertexAttribPointer(
            index: 2,
            size: 4,
            VertexAttribPointerType.UnsignedByte,
            normalized: true,
            (uint)sizeof(Corner),
            (void*)16
        );
    }

    uint Texture(Engine.Color32[] picture, int side)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        var pixels = MemoryMarshal.Cast<Engine.Color32, byte>(picture);
        gl.TexImage2D<byte>(
            TextureTarget.Texture2D,
            level: 0,
            InternalFormat.Rgba8,
            (uint)side,
            (uint)side,
            border: 0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            pixels
        );
        // The default filter needs smaller copies of the picture. Only level 0 is uploaded, so
        // without this line the texture would be incomplete and couldn't be sampled properly.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        return texture;
    }

    uint Program(string pixelShader)
    {
        var program = gl.CreateProgram();
        gl.AttachShader(program, Compile(ShaderType.VertexShader, CornerShader));
        gl.AttachShader(program, Compile(ShaderType.FragmentShader, PixelHead + pixelShader));
        gl.LinkProgram(program);
        gl.UseProgram(program);
        // Maps the scene to OpenGL's range of -1 to 1: x = 0 becomes -1, and x = Width becomes 2 -
        // 1 = 1. The program has to be in use for this.
        gl.Uniform4(gl.GetUniformLocation(program, "view"), 2f / DrawnScene.Width, 2f / DrawnScene.Height, -1, -1);
        return program;
    }

    uint Compile(ShaderType type, string text)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, text);
        gl.CompileShader(shader);
        // A shader that doesn't compile stops the benchmark with the driver's log as the message.
        return gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0
            ? shader
            : throw new InvalidOperationException(gl.GetShaderInfoLog(shader));
    }
}
