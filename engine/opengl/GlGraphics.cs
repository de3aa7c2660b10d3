using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>The graphics functions for OpenGL 3.3. All triangles of a camera are uploaded together.</summary>
sealed unsafe class GlGraphics : IGraphics
{
    /// <summary>
    /// The number of draw calls whose pictures are unpacked ahead. Unpacked pictures are large, so this limits the
    /// memory.
    /// </summary>
    const int PrefetchedCalls = 8;

    /// <summary>
    /// The number of quads per draw call if the processor does the drawing. Short runs take half the time then, because
    /// their vertices stay in its cache, and it recognizes which two triangles are one rectangle. For a graphics card,
    /// long runs are best.
    /// </summary>
    const int SoftwareQuadsPerCall = 16;

    readonly GameWindow window;
    readonly GL gl;
    readonly GlTextures textures;
    readonly GlBuffers buffers;
    readonly List<GlShader> shaders = [];
    readonly int maxQuads;
    readonly int maxIndices;
    DrawView view;
    int viewNumber;

    public GlGraphics(GameWindow window)
    {
        this.window = window;
        gl = GL.GetApi(name => (nint)SDL3.SDL_GL_GetProcAddress(name));
        Host.Graphics = (Name(StringName.Renderer), Name(StringName.Vendor), Name(StringName.Version));
        textures = new(gl, Host.DrawsInSoftware);
        buffers = new(gl);
        (maxQuads, maxIndices) = Host.DrawsInSoftware
            ? (SoftwareQuadsPerCall, SoftwareQuadsPerCall * Quad.Indices)
            : (GlBuffers.MaxQuads, int.MaxValue);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        Log.Info($"Drawing with {Host.Graphics.Device}, OpenGL {Host.Graphics.Version}");

        string Name(StringName name) => Marshal.PtrToStringUTF8((nint)gl.GetString(name)) ?? "";
    }

    public void OnStarted() => window.Connect();

    public bool PumpWindow() => window.PumpEvents();

    public void Present()
    {
        buffers.EndFrame();
        window.Show();
        for (GLEnum error; (error = gl.GetError()) != GLEnum.NoError; )
            Log.Error($"OpenGL: {error}");
    }

    public int MakeTexture(int width, int height, Filter filter, Wrapping wrap, int levelCount) =>
        textures.Make(width, height, filter, wrap, levelCount);

    public int MakeInBackground(int width, int height, Filter filter, Wrapping wrap, Color32[][] levels)
    {
        var texture = 0;
        window.DrawInBackground(() => texture = textures.MakeComplete(width, height, filter, wrap, levels));
        return texture;
    }

    public void Upload(int texture, int x, int y, int width, int height, ReadOnlySpan<Color32> pixels, int level) =>
        textures.Upload(texture, x, y, width, height, pixels, level);

    public void Read(int texture, int x, int y, int width, int height, Span<Color32> target) =>
        textures.Read(texture, x, y, width, height, target);

    public void Copy(int texture, int target) => textures.Copy(texture, target, window.Size);

    public void Free(int texture) => textures.Free(texture);

    public long TextureBytes => textures.Bytes;

    public int MakeShader(string name, string source)
    {
        shaders.Add(new(gl, name, source));
        return shaders.Count;
    }

    public void Begin(in DrawView view)
    {
        this.view = view;
        viewNumber++;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, textures.FramebufferOf(view.Target));
        gl.Viewport(0, 0, (uint)view.Width, (uint)view.Height);
        if (view.Clear is not { } color)
            return;
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    public void Submit(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<int> indices, ReadOnlySpan<DrawCall> calls)
    {
        var firstVertex = buffers.Fill(vertices);
        var firstIndex = 0;
        if (indices.IsEmpty)
            buffers.UseQuads();
        else
            firstIndex = buffers.Fill(indices);
        for (int i = 0, prefetched = 0; i < calls.Length; i++)
        {
            ref readonly var call = ref calls[i];
            // Unpack the pictures of the next calls in parallel, which speeds up the first frame with many new
            // pictures.
            for (; !GpuUploads.CanDefer && prefetched < Math.Min(i + PrefetchedCalls, calls.Length); prefetched++)
                if (calls[prefetched].Texture is { } next && GpuUploads.CanDrawOrQueue(next))
                    next.Prefetch();
            // Textures and shaders are created when they are first used, which changes the bindings. So get them before
            // anything is bound.
            if (
                shaders[call.Material.Shader.Handle - 1].For(call.Material, call.Texture) is not { } program
                || !program.Use(call.Material, call.Texture, view, viewNumber, textures)
            )
                continue;
            if (indices.IsEmpty)
                DrawQuads(firstVertex + Quad.CornersOf(call.FirstIndex), call.Count / Quad.Indices);
            else
                DrawTriangles(firstVertex, firstIndex + call.FirstIndex, call.Count);
        }
    }

    void DrawQuads(int firstVertex, int count)
    {
        for (; count > 0; count -= maxQuads, firstVertex += maxQuads * Quad.Corners)
        {
            var quads = (uint)Math.Min(count, maxQuads);
            gl.DrawRangeElementsBaseVertex(
                PrimitiveType.Triangles,
                0,
                quads * Quad.Corners - 1,
                quads * Quad.Indices,
                DrawElementsType.UnsignedShort,
                null,
                firstVertex
            );
        }
    }

    void DrawTriangles(int firstVertex, int firstIndex, int count)
    {
        for (; count > 0; count -= maxIndices, firstIndex += maxIndices)
            gl.DrawElementsBaseVertex(
                PrimitiveType.Triangles,
                (uint)Math.Min(count, maxIndices),
                DrawElementsType.UnsignedInt,
                (void*)(firstIndex * sizeof(int)),
                firstVertex
            );
    }
}
