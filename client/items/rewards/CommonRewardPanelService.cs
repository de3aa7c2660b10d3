namespace Ordovan.GameLogic.Service;

/// <summary>Shows a reward with its text, in the format of <see cref="DropItemDataService.ShowRewardHandler"/>. Not in use.</summary>
public sealed class CommonRewardPanelService : WindowService<CommonRewardPanel>;
