namespace Ordovan.GameLogic.Service;

public sealed class HelpEra0PanelService : WindowService<HelpEra0Panel>;

public sealed class HelpEra1PanelService : WindowService<HelpEra1Panel>;
