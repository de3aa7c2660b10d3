namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until a window shows what a card can turn into.</summary>
public sealed class HeroDropCardsPanelService : ShellService;
