/*
 * Adds no members of its own to what ShellService provides.
 */
namespace Ordovan.GameLogic.Service;

public sealed class GuaFightDataSvr : ShellService;
