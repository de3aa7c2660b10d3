namespace Ordovan.GameLogic.Service;

// Windows that cards and equipment open.

public sealed class HeroEvoPanelService : ShellService;
public sealed class STrainGeneralPanelService : ShellService;
public sealed class EquipCompoundPanelService : ShellService;
public sealed class ObtainFreeTalentPanelService : ShellService;
