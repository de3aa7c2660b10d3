namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. Started with a reward and its text, as <see cref="DropItemDataService.ShowRewardHandler"/> takes it.</summary>
public sealed class CommonRewardPanelService : WindowService<CommonRewardPanel>;
