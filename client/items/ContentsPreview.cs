namespace Ordovan.GameLogic.UI;

/// <summary>The preview of what the player can get from an item, such as a chest, fragments or pages.</summary>
static class ContentsPreview
{
    /// <summary>Lets a button open the preview, or hides it if the item contains nothing.</summary>
    public static void Offer(CButton button, string item)
    {
        button.Owner.SetActive(HasContents(item));
        button.Clicked.Clear();
        button.Clicked.Add(() => Open(item));
    }

    static bool HasContents(string item) =>
        Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(item) is { } card
        && (
            card.DropGroupID != 0
            || StarFragments.QualityOf((Card_Type)card.ItemType) is not null
            || Tables.Get<DHeroCardFragmentSer>()?.GetByFragmentID(item) is not null
            || BringsTalentBooks(card)
        );

    static bool BringsTalentBooks(HeroInfo item) =>
        Tables.Get<DRandTalentBookSer>()?.GetRandBookInfo(item.ID) is not null;

    public static void Open(string item)
    {
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(item) is not { } row)
            return;
        var cards = ItemContents.Find(item, out var notice);
        if (notice.Length > 0)
            API.CommonUI.ShowSystemText(notice);
        if (row.ItemType == (int)Card_Type.ITEMTYPE_TALENT_FRAGMENT || BringsTalentBooks(row))
            API.UIService.Open<TalentTreePreviewPanelService>(new TalentTreePreviewPanelService.Arguments(cards));
        else
            API.UIService.Open<HeroDropCardsPanelService>(new HeroDropCardsPanelService.Arguments(Cards: cards));
    }
}
