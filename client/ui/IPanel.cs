namespace Ordovan.GameLogic.UI;

/// <summary>What the events of a panel say about it.</summary>
public interface IPanel;
