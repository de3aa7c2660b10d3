namespace Ordovan.GameLogic.Service;

public sealed class AllianceMemberService : ShellService;
