namespace Ordovan.GameLogic.Define;

/// <summary>How a city is built. Several tables have a folder for each style.</summary>
public enum BuildStyle { EuropeStyle, ChineseStyle }
