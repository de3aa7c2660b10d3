/*
 * Takes its whole behaviour from ShellService and adds no members.
 */
namespace Ordovan.GameLogic.Service;

public sealed class MailDataService : ShellService;
