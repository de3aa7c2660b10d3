namespace Ordovan.GameLogic.Service;

/// <summary>The window for the phone number. Argument: the number that the platform knows, or nothing.</summary>
public sealed class BindPhonePanelService : WindowService<BindPhonePanel>;
