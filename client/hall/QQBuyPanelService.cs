namespace Ordovan.GameLogic.Service;

public sealed class QQBuyPanelService : WindowService<QQBuyPanel>;
