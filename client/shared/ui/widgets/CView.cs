namespace VexaEngine.UI.Extends;

/// <summary>Settings on the root of every panel layout.</summary>
public sealed class CView : Component
{
    /// <summary>The world map rests while the panel shows.</summary>
    [Saved] public bool Disable_WorldMap = true;
    [Saved] public string Background_Path = "";
    [Saved] public CRawImage? Background_Img;
    [Saved] public short Child_Deep;

    /// <summary>Renderers that sort with the panel.</summary>
    [Saved] public Renderer?[] Mesh_Renderer = [];

    /// <summary>Rectangles that keep away from the sides of a very wide screen, by this many units.</summary>
    [Saved] public CanvasRect?[] mAutoResizeByScreenChangedRectTrans = [];
    [Saved] public float mAutoResizeByScreenChangedRectTransLength = 120;

    public void PlaySound(string soundId) => DelegateProxy.Instance.PlayUISound(soundId);
}
