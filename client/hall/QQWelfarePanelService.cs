namespace Ordovan.GameLogic.Service;

/// <summary>The window with the gifts for everybody who plays through the game hall.</summary>
public sealed class QQWelfarePanelService() : HallGiftPanelService<QQWelfarePanel>(new QQGifts());
