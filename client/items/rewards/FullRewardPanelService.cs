using ItemData = Ordovan.GameLogic.UI.PropItemCellClass2.ItemData;

namespace Ordovan.GameLogic.Service;

/// <summary>The window for a larger reward, which stays until the player closes it.</summary>
public sealed class FullRewardPanelService : WindowService<FullRewardPanel>
{
    public sealed record GainedExperience(General Hero, int Amount, int LevelBefore, int LevelNow);

    public sealed record Arguments
    {
        public List<ItemData> Items { get; init; } = [];
        public List<General> Heroes { get; init; } = [];
        public List<GainedExperience> Experience { get; init; } = [];

        /// <summary>The title above the items and heroes, either as a text or as its key.</summary>
        public string Title { get; init; } = "";

        /// <summary>The title above the gained experience, either as a text or as its key.</summary>
        public string ExperienceTitle { get; init; } = "";

        /// <summary>The id of the item that was used to get the reward, or empty.</summary>
        public string UsedItem { get; init; } = "";

        public List<object> Entries => [.. Items, .. Heroes];
    }

    public override bool TakesTurns => true;

    public override bool Start(VarStore? varStore)
    {
        // A single card is already shown by the window for new heroes.
        if (API.UIService.StateRunning<GetHeroCradPanelService>())
        {
            if (varStore?.Get<Arguments>() is { Entries.Count: < 2 })
                return false;
            API.UIService.Close<GetHeroCradPanelService>();
        }
        return base.Start(varStore);
    }
}
