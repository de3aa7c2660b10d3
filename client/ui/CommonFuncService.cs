/*
 * Adds no members to ShellService; only its type is distinct.
 */
namespace Ordovan.GameLogic.Service;

public sealed class CommonFuncService : ShellService;
