namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use: the service for a message that stays on the screen while the game hall's purchase page is open.
/// </summary>
public sealed class QQBuyPanelService : WindowService<QQBuyPanel>;
