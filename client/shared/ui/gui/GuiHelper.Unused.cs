namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public sealed partial class GuiHelper
{
    public T? ShowPanel<T>(int deep, VarStore? varStore, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(deep, varStore, fadeOut);

    public T? ShowPanelLowest2<T>(VarStore? varStore = null, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(Depth.Deep_Lowest2, varStore, fadeOut);

    /// <inheritdoc cref="GetPanel(string)"/>
    public IPanel? TryGetPanel(string className) => GetPanel(className);

    public void CalculateFullScreen() => mGuiSystem.CalculateFullScreen();

    /// <summary>Reserves sorting orders in the middle band, above all panels that are in this band now.</summary>
    public int DeepMiddle(int deep) => mGuiSystem.DeepMiddle(deep);
}
