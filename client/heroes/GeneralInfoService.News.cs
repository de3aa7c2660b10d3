using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

/// <summary>The announcement of heroes and cards that the player has just received.</summary>
public sealed partial class GeneralInfoService
{
    /// <summary>The server's reasons for giving or taking a card.</summary>
    public enum LOG_ITEM_TYPE
    {
        LOG_ITEM_MIN = 13000,
        LOG_ITEM_OUTPUT_MIN = 13001,
        LOG_ITEM_OUTPUT_BORN = 13002,
        LOG_ITEM_OUTPUT_GM = 13003,
        LOG_ITEM_OUTPUT_PUB = 13004,
        LOG_ITEM_OUTPUT_PUB_REWARD = 13005,
        LOG_ITEM_OUTPUT_BS_PAYGIFT_AWARD = 13006,
        LOG_ITEM_OUTPUT_SYSTEM_MAIL = 13007,
        LOG_ITEM_OUTPUT_REWARD = 13008,
        LOG_ITEM_OUTPUT_MAX = 13299,
        LOG_ITEM_CONSUME_MIN = 13301,
        LOG_ITEM_CONSUME_HERO_STAGE = 13302,
        LOG_ITEM_CONSUME_HERO_SKILL_UP = 13303,
        LOG_ITEM_CONSUME_HERO_UNLOCK = 13304,
        LOG_ITEM_CONSUME_HERO_TYPE_LV = 13305,
        LOG_ITEM_CONSUME_HERO_EXP = 13306,
        LOG_ITEM_CONSUME_MAX = 13398,
        LOG_ITEM_MAX = 13999,
    }

    const int FromReward = 2;
    const int FromMail = 3;
    const int FromFragments = 4;
    const int FromEvolution = 11;
    const int First = 2;
    const int WithLevel = 4;

    /// <summary>The UIDs of all heroes so far.</summary>
    readonly HashSet<string> known = [];

    /// <summary>The card IDs of new heroes that haven't been shown to the player yet.</summary>
    readonly HashSet<string> newcomers = [];
    string seenByPlayer = "";

    /// <summary>
    /// Returns the card that a reward has really brought. Rewards name a hero, but if the player already had that hero,
    /// it is the card for the next star.
    /// </summary>
    public string GetReceivedCard(string id) =>
        newcomers.Contains(id) ? id : Instance.GetHeroCardOrUpCard(id)?.ID ?? id;

    /// <summary>
    /// Marks all heroes as seen when the main screen appears for the first time, because the player already had them
    /// before.
    /// </summary>
    public void MarkAllSeen()
    {
        if (seenByPlayer == API.Role.UniqueId)
            return;
        seenByPlayer = API.Role.UniqueId;
        newcomers.Clear();
    }

    /// <summary>Marks a new hero as seen by the player.</summary>
    public void MarkSeen(string id) => newcomers.Remove(id);

    public static int GetHeroCardSource(LOG_ITEM_TYPE reason) =>
        reason switch
        {
            LOG_ITEM_TYPE.LOG_ITEM_OUTPUT_SYSTEM_MAIL => FromMail,
            LOG_ITEM_TYPE.LOG_ITEM_OUTPUT_REWARD => FromReward,
            LOG_ITEM_TYPE.LOG_ITEM_OUTPUT_PUB => PUBRECRUIT_CARD_PACK,
            _ => 0,
        };

    /// <summary>
    /// Reveals a new hero. If the hero came with the end of a fight, this waits until the player is back.
    /// </summary>
    static void Reveal(int source, General hero) =>
        CelebrationService.Show(
            () => API.UIService.Open<GetHeroCradPanelService>(VarStores.Of(source, hero)),
            asked: true
        );

    /// <summary>
    /// Returns the level and the soldiers from a message, or 0 for both if the message ends before them.
    /// </summary>
    static (int Level, int Soldiers) Grown(VarStore args, int from) =>
        args.GetCount() >= from + 2 ? (args.GetInt(from), args.GetInt(from + 1)) : (0, 0);

    void OnFragmentCombiHandler(VarStore args)
    {
        if (
            args.GetInt(First) != SC_SUB_MSG_HERO_FRAGMENT_COMBIN_SUCCE
            || Heroes?.GetHeroInfoByHeroId(args.GetString(First + 1)) is not { } row
        )
            return;
        var (level, soldiers) = (Card_Type)row.ItemType switch
        {
            Card_Type.HeroCard or Card_Type.EvolveCard => Grown(args, First + 3),
            Card_Type.HeroUp or Card_Type.SoldierUp => (1, 0),
            _ => (-1, 0),
        };
        if (level < 0)
            API.CommonUI.ShowAwardPanel([new AwardItemCellData(row.ID, 1)]);
        else
            Reveal(FromFragments, new(row, true, level, soldiers) { nAmount = args.GetInt(First + 2) });
    }

    void OnHeroEvoHandler(VarStore args)
    {
        if (
            args.GetInt(First) != SC_SUB_MSG_HERO_EVOLUTION_SUCCE
            || Heroes?.GetHeroInfoByHeroId(args.GetString(First + 1)) is not { } row
        )
            return;
        if ((Card_Type)row.ItemType != Card_Type.HeroCard)
        {
            API.CommonUI.ShowAwardPanel([new AwardItemCellData(row.ID, 1)]);
            return;
        }
        var (level, soldiers) = Grown(args, WithLevel);
        Reveal(FromEvolution, new(row, true, level, soldiers));
    }

    void OnMessageCallBack(VarStore args)
    {
        var source = GetHeroCardSource((LOG_ITEM_TYPE)args.GetInt(First));
        if (source > 0 && GetGeneralByCfg(args.GetString(First + 1)) is { nCardType: Card_Type.HeroCard } hero)
            Reveal(source, hero);
    }

    /// <summary>Shows messages from guests of the tavern, even if the player has left it.</summary>
    void OnPubTip(VarStore args)
    {
        const int tip = 4;
        const int what = 3;
        const int who = 4;
        const int likes = 1;
        const int thanks = 2;
        const int joins = 3;
        if (args.GetInt(First) != tip || Heroes?.GetHeroInfoByHeroId(args.GetString(who)) is not { } guest)
            return;
        var name = API.Text.GetNameString(guest.ID);
        var said = args.GetInt(what) switch
        {
            likes => API.Text.GetUIString(
                (IsHadByID(guest.ID), guest.ItemType != 0) switch
                {
                    (true, true) => "UIRecruit039",
                    (false, true) => "UIRecruit040",
                    (true, false) => "UIRecruit037",
                    _ => "UIRecruit038",
                },
                name,
                args.GetInt(who + 1)
            ),
            thanks => API.Text.GetUIString(
                "UIRecruit034",
                name,
                args.GetInt(who + 2),
                API.Text.GetNameString(args.GetString(who + 1))
            ),
            joins => API.Text.GetUIString("UIRecruit035", name),
            _ => "",
        };
        if (said.Length > 0)
            API.CommonUI.ShowSystemText(said);
    }
}
