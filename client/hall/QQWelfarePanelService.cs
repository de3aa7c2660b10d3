namespace Ordovan.GameLogic.Service;

/// <summary>Gifts for everybody who plays in the game hall.</summary>
public sealed class QQWelfarePanelService() : HallGiftPanelService<QQWelfarePanel>(new QQGifts());
