namespace Ordovan.GameLogic.Service;

/// <summary>Nobody opens it yet. Started with a reward and its text, as <see cref="DropItemDataService.ShowRewardHandler"/> takes it.</summary>
public sealed class CommonRewardPanelService : WindowService<CommonRewardPanel>;
