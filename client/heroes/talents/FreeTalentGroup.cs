/*
 * Turns the table of level steps and the hero's learned books into a list of slots, and shows it
 * in a scroll list. Show builds the slots anew through the static GetSlots, marks and selects one
 * of them, and fills the list. Clicks on a cell are raised again by this part, so its owner
 * needn't know the list.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A hero's slots for talents from books. More of them open at higher levels.</summary>
[Layout("HeroTalentTreePanel", "UI/Books")]
public sealed class FreeTalentGroup(SceneObject go) : ISubUI(go)
{
    [Child("Scroll")]
    LoopVerticalScrollRect mIconScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mIconScroll.SetCellClass<FreeTalentPointCell>();
        mIconScroll.On<FreeTalentPointCellData>(FreeTalentPointCell.ON_CLICK, slot =>
            Raise(FreeTalentPointCell.ON_CLICK, slot)
        );
    }

    /// <summary>Shows the hero's slots for talents from books.</summary>
    /// <param name="selectedSlot">The selected slot; negative for none.</param>
    /// <param name="isNew">Whether the talent in the selected slot is new.</param>
    public void Show(General hero, int selectedSlot, bool isNew = false)
    {
        var slots = GetSlots(hero);
        // The mark must be set before Fill hands the slots to the list. As the slots are new on
        // each call, it doesn't carry over to the next one.
        if (isNew)
            slots.Find(slot => slot.pointIndex == selectedSlot)?.showEffect = true;
        // A negative slot matches no pointIndex, so FindIndex returns -1.
        mIconScroll.SelectedIndex = slots.FindIndex(slot => slot.pointIndex == selectedSlot);
        mIconScroll.Fill(slots);
    }

    public static List<FreeTalentPointCellData> GetSlots(General hero)
    {
        var slots = new List<FreeTalentPointCellData>();
        var learned = API.DataService.Running<HeroTalentDataService>()
            ?.GetFreeTalentData(HeroTalentDataService.GetRecordIndex(hero))
            ?? [];
        // MaxTalentCount is a running total, so each row adds only the slots still missing. Rows
        // with totals 1 and 3 give slot 0 the first row's level, and slots 1 and 2 the second's.
        // The rows must therefore come in rising order. While a slot is being built, slots.Count
        // is still its own index, which also finds its book.
        foreach (var levelRow in Tables.Get<DFreeTalentBookConfigSer>()?.GetData() ?? [])
            while (slots.Count < levelRow.MaxTalentCount)
                slots.Add(
                    new()
                    {
                        pointIndex = slots.Count,
                        needHeroLv = levelRow.StartLevel,
                        heroLv = hero.nLevel,
                        mayLearn = hero.InGeneralData,
                        dfreeItemInfo = Tables
                            .Get<DFreeTalentItemSer>()
                            ?.GetByID(learned.Find(book => book.nodeID == slots.Count)?.talentBookID),
                    }
                );
        return slots;
    }
}
