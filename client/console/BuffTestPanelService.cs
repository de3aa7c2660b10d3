namespace Ordovan.GameLogic.Service;

public sealed class BuffTestPanelService : WindowService<BuffTestPanel>;
