namespace Ordovan.GameLogic.Scene.World;

/// <summary>A component that passes the progress along a route to the material of its line.</summary>
public sealed class PathLine : Component
{
    static readonly int startWorldPos = Shader.IdOf("startWorldPos");
    static readonly int endWorldPos = Shader.IdOf("endWorldPos");
    static readonly int curWorldPos = Shader.IdOf("curWorldPos");
    static readonly int pathLength = Shader.IdOf("pathLength");
    static readonly int curLength = Shader.IdOf("curLength");
    static readonly int percentOfPath = Shader.IdOf("percent");

    // The start of the route, its end, and the place that has been reached.
    public Vector3 start;
    public Vector3 end;
    public Vector3 current;

    public LineRenderer? lineRender;

    /// <summary>The progress along the route, from 0 to 1.</summary>
    public float percent;

    /// <summary>Creates a line along points of the world, in any scene.</summary>
    /// <param name="material">The path of the line's material, which begins with <see
    /// cref="ResourceDefine.TexturesPaths"/>.</param>
    /// <param name="isPlain">Whether the line shows no progress. Many such lines cost hardly more than one.</param>
    public static PathLine Draw(
        ReadOnlySpan<Vector3> points,
        string material,
        SceneObject parent,
        string layer,
        float width,
        bool isPlain = false
    )
    {
        const int sortingOrder = 1000;
        const int roundCornerPoints = 10;
        const int plainCornerPoints = 1;
        var line = new SceneObject("Line", parent.Transform);
        var renderer = line.Add<LineRenderer>();
        if (Helper.Asset.LoadAsset<Material>(material) is { } sharedMaterial)
        {
            if (isPlain)
                renderer.SharedMaterial = sharedMaterial;
            else
                renderer.OwnMaterial = new(sharedMaterial);
        }
        // The colours run from 0 to 1 along the line, so that the shader knows the place of each pixel.
        renderer.TileTexture = true;
        renderer.Width = width;
        renderer.CornerPoints = isPlain ? plainCornerPoints : roundCornerPoints;
        renderer.Colors = [(0, new(0, 0, 0, 0)), (1, new(1, 1, 1, 1))];
        renderer.SortingLayer = "Normal";
        renderer.SortingOrder = sortingOrder;
        renderer.SetPoints(points);
        API.Tools.SetLayer(line, layer);
        var path = line.Add<PathLine>();
        path.lineRender = renderer;
        path.Enabled = !isPlain;
        return path;
    }

    protected override void WhenFrame()
    {
        if (lineRender?.OwnMaterial is not { } material)
            return;
        material.Set(startWorldPos, new Vector4(start, 0));
        material.Set(endWorldPos, new Vector4(end, 0));
        material.Set(curWorldPos, new Vector4(current, 0));
        material.Set(pathLength, Vector3.Distance(start, end));
        material.Set(curLength, Vector3.Distance(start, current));
        material.Set(percentOfPath, percent);
    }
}
