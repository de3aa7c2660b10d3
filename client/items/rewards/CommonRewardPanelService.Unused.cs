namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use. The window for a reward with its text. Its arguments are those of <see cref="FullRewardPanelService"/>.
/// </summary>
public sealed class CommonRewardPanelService : WindowService<CommonRewardPanel>;
