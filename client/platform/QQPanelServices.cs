/*
 * Two panel services whose behaviour comes entirely from BaseService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class QQMessagePanelService : BaseService;
public sealed class QQExitPanelService : BaseService;
