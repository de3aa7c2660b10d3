namespace Ordovan.GameLogic.Define;

/// <summary>
/// The architectural style of a city. Some tables have one file per style, in a folder with its name.
/// </summary>
public enum BuildStyle
{
    EuropeStyle,
    ChineseStyle,
}
