namespace Ordovan.GameLogic.Service;

/// <summary>The service for the message that is shown while the game hall's purchase page is open.</summary>
public sealed class QQBuyPanelService : WindowService<QQBuyPanel>;
