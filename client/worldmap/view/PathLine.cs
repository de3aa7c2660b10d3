namespace Ordovan.GameLogic.Scene.World;

/// <summary>Tells the material of a route's line how far along it somebody has come.</summary>
public sealed class PathLine : Component
{
    static readonly int startWorldPos = Shader.IdOf("startWorldPos"), endWorldPos = Shader.IdOf("endWorldPos"), curWorldPos = Shader.IdOf("curWorldPos"),
        pathLength = Shader.IdOf("pathLength"), curLength = Shader.IdOf("curLength"), percentOfPath = Shader.IdOf("percent");

    public Vector3 start, end, current;
    public LineRenderer? lineRender;
    /// <summary>0 to 1.</summary>
    public float percent;

    protected override void WhenFrame()
    {
        if (lineRender?.Own is not { } material) return;
        material.Set(startWorldPos, new Vector4(start, 0));
        material.Set(endWorldPos, new Vector4(end, 0));
        material.Set(curWorldPos, new Vector4(current, 0));
        material.Set(pathLength, Vector3.Distance(start, end));
        material.Set(curLength, Vector3.Distance(start, current));
        material.Set(percentOfPath, percent);
    }
}
