/*
 * Has no members of its own and relies on ShellService.
 */
namespace Ordovan.GameLogic.Service;

public sealed class CollectionsPanelService : ShellService;
