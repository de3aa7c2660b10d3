namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until announcements are built.</summary>
public sealed class NoticeDataService : ShellService;
