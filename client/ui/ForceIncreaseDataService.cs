/*
 * Gives ShellService a separate type without adding any behaviour.
 */
namespace Ordovan.GameLogic.Service;

public sealed class ForceIncreaseDataService : ShellService;
