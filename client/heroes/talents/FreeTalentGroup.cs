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
        mIconScroll.On<FreeTalentPointCellData>(FreeTalentPointCell.ON_CLICK, place =>
            Raise(FreeTalentPointCell.ON_CLICK, place)
        );
    }

    /// <summary>Shows the hero's slots for talents from books.</summary>
    /// <param name="chosen">The selected slot; negative for none.</param>
    /// <param name="learned">Whether the talent in the selected slot is new.</param>
    public void Show(General hero, int chosen, bool learned = false)
    {
        var places = GetSlots(hero);
        if (learned)
            places.Find(place => place.pointIndex == chosen)?.showEffect = true;
        mIconScroll.SelectedIndex = places.FindIndex(place => place.pointIndex == chosen);
        mIconScroll.SetObjectsToFill(places);
        mIconScroll.RefillCells();
    }

    public static List<FreeTalentPointCellData> GetSlots(General hero)
    {
        var places = new List<FreeTalentPointCellData>();
        var learned = API.DataService.Running<HeroTalentDataService>()
            ?.GetFreeTalentData(HeroTalentDataService.GetRecordIndex(hero))
            ?? [];
        foreach (var step in Tables.Get<DFreeTalentBookConfigSer>()?.GetData() ?? [])
            while (places.Count < step.MaxTalentCount)
                places.Add(
                    new()
                    {
                        pointIndex = places.Count,
                        needHeroLv = step.StartLevel,
                        heroLv = hero.nLevel,
                        mayLearn = hero.InGeneralData,
                        dfreeItemInfo = Tables
                            .Get<DFreeTalentItemSer>()
                            ?.GetByID(learned.Find(book => book.nodeID == places.Count)?.talentBookID),
                    }
                );
        return places;
    }
}
