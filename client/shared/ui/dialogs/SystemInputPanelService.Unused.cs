namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use. Its arguments are the title and an <see cref="OnResultVarStoreDelegate"/>, which gets the text in the
/// same arguments.
/// </summary>
public sealed class SystemInputPanelService : WindowService<SystemInputPanel>;
