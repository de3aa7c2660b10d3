namespace Ordovan.GameLogic.Tools;

/// <summary>
/// Functions for everything that panels show, such as texts, times, images, portraits and animated soldiers. Each file
/// of this class is about one subject.
/// </summary>
public sealed partial class UIUtilTools;
