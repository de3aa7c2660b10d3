/*
 * Shows the button only if the item's row has a drop group, a star fragment id, a hero fragment or
 * a talent book entry.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The button that shows what an item can contain.</summary>
static class DropSource
{
    const string StarFragment = "UpgradeFragment";

    public static void Offer(CButton button, string item)
    {
        button.Owner.SetActive(HasContents(item));
        // The button can be offered repeatedly, so handlers for earlier items must go first.
        button.Clicked.Clear();
        button.Clicked.Add(() => API.UITools.OnShowDropUI(item));
    }

    static bool HasContents(string item) =>
        Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(item) is { } card
        && (
            card.DropGroupID != 0
            || card.ID.Contains(StarFragment, StringComparison.Ordinal)
            || Tables.Get<DHeroCardFragmentSer>()?.GetByFragmentID(item) is not null
            || Tables.Get<DRandTalentBookSer>()?.GetRandBookInfo(item) is not null
        );
}
