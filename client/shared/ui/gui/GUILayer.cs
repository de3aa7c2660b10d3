namespace Ordovan.Core.UI;

/// <summary>The names of the rendering layers for UI objects.</summary>
public static class GUILayer
{
    public const string UI = "UI";

    // ---------- not in use

    public const string UIMain = "UIMain";
    public const string UI2 = "UIEffect";
    public const string UIDialogue = "Dialogue";
    public const string EarlyZ = "EarlyZ";
    public const string UIPrompt = "UIPrompt";
    public const string UIModel = "UIModel";
    public const string UICG = "CG";
}
