/*
 * Adds nothing to ShellService, which supplies all that it does.
 */
namespace Ordovan.GameLogic.Service;

public sealed class FriendsDataService : ShellService;
