namespace Ordovan.GameLogic.Service;

/// <summary>Shows a message while the game hall's purchase page is open.</summary>
public sealed class QQBuyPanelService : WindowService<QQBuyPanel>;
