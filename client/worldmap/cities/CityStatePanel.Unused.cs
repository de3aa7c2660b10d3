namespace Ordovan.GameLogic.UI;

public sealed partial class CityStatePanel
{
    /// <summary>The older name of <see cref="parts"/>.</summary>
    List<CityBuffPart> list => parts;
}
