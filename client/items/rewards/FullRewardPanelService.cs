using ItemData = Ordovan.GameLogic.UI.PropItemCellClass2.ItemData;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The contents of <see cref="FullRewardPanelService"/>: items, heroes, and heroes who have gained experience.
/// </summary>
public sealed record FullRewardClass
{
    /// <summary>Experience that a hero has gained.</summary>
    /// <param name="AddExp">The amount of experience.</param>
    /// <param name="BeforeLevel">The hero's level before.</param>
    /// <param name="CurLevel">The hero's level now.</param>
    public sealed record GeneralExp(General general, int AddExp, int BeforeLevel, int CurLevel);

    public List<ItemData> items { get; init; } = [];

    /// <summary>The player's heroes who have gained something.</summary>
    public List<General> generalList { get; init; } = [];

    public List<GeneralExp> generalExpList { get; init; } = [];

    /// <summary>The title above the items and heroes, either as a text or as its key.</summary>
    public string strItemRewardContent { get; init; } = "";

    /// <summary>The title above the gained experience, either as a text or as its key.</summary>
    public string strGeneralExpContent { get; init; } = "";

    /// <summary>The id of the item that was used to get the reward, or empty.</summary>
    public string useItemId { get; init; } = "";

    /// <summary>The items and the heroes in the order of the window.</summary>
    public List<object> Entries => [.. items, .. generalList];
}

/// <summary>The window for a larger reward, which stays until the player closes it.</summary>
public sealed class FullRewardPanelService : WindowService<FullRewardPanel>
{
    public override bool TakesTurns => true;

    public override bool Start(VarStore? varStore)
    {
        // A single card is already shown by the window for new heroes.
        if (API.UIService.StateRunning<GetHeroCradPanelService>())
        {
            if (varStore?.Get<FullRewardClass>() is { Entries.Count: < 2 })
                return false;
            API.UIService.Close<GetHeroCradPanelService>();
        }
        return base.Start(varStore);
    }
}
