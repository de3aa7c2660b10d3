namespace Ordovan.GameLogic.Service;

/// <summary>Opened with the number that the platform knows, or with nothing.</summary>
public sealed class BindPhonePanelService : WindowService<BindPhonePanel>;
