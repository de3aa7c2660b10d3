namespace Ordovan.GameLogic.UI;

public static class ShowFps
{
    /// <summary>Debug keys are on.</summary>
    public static bool KeyBoard { get; set; }
}
