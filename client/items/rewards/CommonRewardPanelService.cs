namespace Ordovan.GameLogic.Service;

/// <summary>
/// Not in use. The window for a reward with its text, in the format of <see
/// cref="DropItemDataService.ShowRewardHandler"/>.
/// </summary>
public sealed class CommonRewardPanelService : WindowService<CommonRewardPanel>;
