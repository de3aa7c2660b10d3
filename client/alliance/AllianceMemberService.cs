namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances have members.</summary>
public sealed class AllianceMemberService : ShellService;
