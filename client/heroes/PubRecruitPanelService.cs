namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until heroes can be recruited.</summary>
public sealed class PubRecruitPanelService : ShellService;
