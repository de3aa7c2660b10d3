using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// The announcement of heroes and cards that the player has just received.
public sealed partial class GeneralInfoService
{
    /// <summary>The UIDs of the heroes that have already arrived from the server, to recognise new ones.</summary>
    readonly HashSet<string> knownHeroes = [];

    /// <summary>The card IDs of new heroes that haven't been shown to the player yet.</summary>
    readonly HashSet<string> newHeroes = [];

    /// <summary>The player whose heroes were marked as seen by <see cref="MarkAllSeen"/>.</summary>
    string seenByPlayer = "";

    /// <summary>
    /// Returns the card that a reward has really brought. Rewards name a hero, but if the player already had that hero,
    /// it is the card for the next star.
    /// </summary>
    public string GetReceivedCard(string id) =>
        newHeroes.Contains(id) ? id : Instance.GetHeroCardOrUpCard(id)?.ID ?? id;

    /// <summary>
    /// Marks all heroes as seen when the main screen appears for the first time after the login, because the player
    /// already had them before.
    /// </summary>
    public void MarkAllSeen()
    {
        if (seenByPlayer == API.Role.UniqueId)
            return;
        seenByPlayer = API.Role.UniqueId;
        newHeroes.Clear();
    }

    /// <summary>Marks a new hero as seen by the player.</summary>
    public void MarkSeen(string id) => newHeroes.Remove(id);

    /// <summary>Returns the origin of a new hero, which the announcement shows.</summary>
    /// <returns>The origin, or None if heroes of this origin aren't announced.</returns>
    public static HeroCardSouce GetHeroCardSource(LOG_ITEM_TYPE reason) =>
        reason switch
        {
            LOG_ITEM_TYPE.LOG_ITEM_OUTPUT_SYSTEM_MAIL => HeroCardSouce.MailGet,
            LOG_ITEM_TYPE.LOG_ITEM_OUTPUT_REWARD => HeroCardSouce.RewardGet,
            LOG_ITEM_TYPE.LOG_ITEM_OUTPUT_PUB => HeroCardSouce.PubRecruit,
            _ => HeroCardSouce.None,
        };

    /// <summary>
    /// Reveals a new hero. Other cards, such as a star for a hero, are shown as a reward. While the player watches a
    /// battle, a hero waits until they are back in the city or on the map.
    /// </summary>
    public static void Reveal(HeroCardSouce source, string card, int level = 1, int soldiers = 0)
    {
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(card) is { ItemType: (int)Card_Type.HeroCard } hero)
            Reveal(source, new General(hero, bHandBook: true, level, soldiers));
        else
            API.CommonUI.ShowAwardPanel([new AwardItemCellData(card, 1)]);
    }

    static void Reveal(HeroCardSouce source, General card) =>
        CelebrationService.Show(() => GetHeroCradPanelService.Reveal(source, card), isRequested: true);

    void OnFragmentCombiHandler(CombinedFragments combined)
    {
        if (
            combined.Result != SC_SUB_MSG_HERO_FRAGMENT_COMBIN_SUCCE
            || Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(combined.Card) is not { } row
        )
            return;
        switch ((Card_Type)row.ItemType)
        {
            case Card_Type.HeroCard or Card_Type.EvolveCard:
                RevealCard(combined.Level, combined.Soldiers);
                break;
            case Card_Type.HeroUp or Card_Type.SoldierUp:
                RevealCard(level: 1, soldiers: 0);
                break;
            default:
                API.CommonUI.ShowAwardPanel([new AwardItemCellData(row.ID, 1)]);
                break;
        }

        void RevealCard(int level, int soldiers) =>
            Reveal(HeroCardSouce.Fragment, new(row, bHandBook: true, level, soldiers) { nAmount = combined.Amount });
    }

    void OnHeroEvoHandler(EvolvedHero evolved)
    {
        if (evolved.Result == SC_SUB_MSG_HERO_EVOLUTION_SUCCE)
            Reveal(HeroCardSouce.HeroEvo, evolved.Card, evolved.Level, evolved.Soldiers);
    }

    void OnMessageCallBack(GainedCard gained)
    {
        var source = GetHeroCardSource(gained.Reason);
        if (source != HeroCardSouce.None && GetGeneralByID(gained.Card) is { nCardType: Card_Type.HeroCard } hero)
            Reveal(source, hero);
    }
}
