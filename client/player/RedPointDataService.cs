/*
 * Leaves all its behaviour to ShellService, adding no members.
 */
namespace Ordovan.GameLogic.Service;

public sealed class RedPointDataService : ShellService;
