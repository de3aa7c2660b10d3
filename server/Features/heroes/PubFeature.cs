using Common;
using Server.World;
using static Common.CARD_PACK_SOURCE;
using static Common.CardState;

namespace Server.Features;

/// <summary>
/// The pub, to which players invite guests by letters. Some letters need a higher castle, and others an alliance that
/// holds a famous city. Talking with the guests belongs to <see cref="PubTalkFeature"/>.
/// </summary>
sealed class PubFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// All letters, by their ids in the table "PubCardPackConf", and the places to which they go. The three letters to
    /// the region invite heroes who lead infantry, cavalry and archers.
    /// </summary>
    static readonly (int Id, CARD_PACK_SOURCE Place)[] letters =
    [
        (FirstLetter, CARD_PACK_NEW_HAND),
        (CityLetter, CARD_PACK_CITY_TYPE),
        (3, CARD_PACK_AREA_TYPE),
        (6, CARD_PACK_AREA_TYPE),
        (7, CARD_PACK_AREA_TYPE),
        (4, CARD_PACK_WORLD_TYPE),
        (5, CARD_PACK_GUILD_REGION),
    ];

    /// <summary>The letter that brings the player's very first guests.</summary>
    public const int FirstLetter = 1;

    const int CityLetter = 2;

    public void Register(Router router)
    {
        router.On<SendPubLetter>(PubOrders.C2S_SUB_MSG_REFRESH, OnSendLetter);
        router.On<int>(PubOrders.AskChances, SendChances);
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                EndCooldowns(player, now);
        });
        router.EveryDay(player =>
        {
            foreach (var letter in player.Role.PubLetters)
            {
                letter.RefreshCount = 0;
                letter.DailyFreeUses = 0;
            }
            player.Role.DailyWorldCount = 0;
            player.Role.DailyAreaCount = 0;
            player.Role.PubRefreshCnt = 0;
            UpdateLetters(player);
        });
        server.Events.Listen(GameEvent.Entered, (player, _, _) => UpdateLetters(player));
        server.Events.Listen(GameEvent.Built, (player, _, _) => UpdateLetters(player));
        // The cooldowns of the letters depend on which city is the main one.
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => UpdateLetters(player));
        // Check every minute whether the player's alliance has won a famous city or lost its last one. Some letters
        // depend on it.
        server.Events.Listen(GameEvent.Stayed, (player, _, _) =>
        {
            if (OpenAndCloseLetters(player))
                MarkFreeLetters(player);
        });
    }

    // ---------- letters

    static PubCardPackConf TermsOf(PubLetter letter) => TermsOf(letter.PackId);

    static PubCardPackConf TermsOf(int letter) => GameTables.Get<PubCardPackConf>().Find("CardPackID", letter)!;

    /// <summary>Updates which letters the player can send, and which of them are free.</summary>
    void UpdateLetters(Player player)
    {
        OpenAndCloseLetters(player);
        if (player.Role.PubLetters.Count > 0)
            MarkFreeLetters(player);
    }

    /// <summary>Adds letters that the player can send by now, and withdraws those that they no longer can.</summary>
    /// <returns>Whether any letter was added or withdrawn.</returns>
    static bool OpenAndCloseLetters(Player player)
    {
        // Players get their first letters when they have a pub, and keep them even if another city becomes the main
        // city.
        if (player.Role.PubLetters.Count == 0 && BuildingLevelOf(player, BuildType.BUILD_TYPE_PUB) == 0)
            return false;
        var hasChanged = false;
        foreach (var (id, place) in letters)
            hasChanged |= OpenOrCloseLetter(player, id, place);
        return hasChanged;
    }

    static bool OpenOrCloseLetter(Player player, int id, CARD_PACK_SOURCE place)
    {
        var isOpen = IsOpen(player, place);
        // Better buildings shorten some of the cooldowns, so update them every time.
        var cooldown = place switch
        {
            CARD_PACK_CITY_TYPE => BuildingEffects.CityLetterCooldown(player),
            CARD_PACK_AREA_TYPE => BuildingEffects.RegionLetterCooldown(player),
            _ => TermsOf(id).FreeCountCoolTime,
        };
        if (player.Role.PubLetters.Find(letter => letter.PackId == id) is not { } letter)
        {
            if (isOpen)
                player.Role.PubLetters.Add(
                    new()
                    {
                        PackId = id,
                        SourceSlot = place,
                        CoolDownInterval = cooldown,
                    }
                );
            return isOpen;
        }
        letter.CoolDownInterval = cooldown;
        var isWithdrawn = letter.State == CARD_PACK_STATUS_DELETE;
        // The letter to the first guests can be used only once, so it never returns.
        if (place == CARD_PACK_NEW_HAND || isOpen != isWithdrawn)
            return false;
        letter.State = isOpen ? CARD_PACK_STATUS_NORMAL : CARD_PACK_STATUS_DELETE;
        return true;
    }

    /// <summary>Returns whether the player can send letters to the place.</summary>
    static bool IsOpen(Player player, CARD_PACK_SOURCE place) =>
        place switch
        {
            CARD_PACK_WORLD_TYPE => BuildingLevelOf(player, BuildType.BUILD_TYPE_CASTLE)
                >= GameTables.Setting("RecruitCastelLevel"),
            CARD_PACK_AREA_TYPE or CARD_PACK_GUILD_REGION => FamousCities.Of(player).Count > 0,
            _ => true,
        };

    static int BuildingLevelOf(Player player, BuildType building) =>
        player.City(player.Role.MainCityUID)?.Buildings.Find(found => found.BuildingType == building)?.Level ?? 0;

    static bool IsFree(PubLetter letter)
    {
        if (letter.State == CARD_PACK_STATUS_DELETE || letter.CoolDownStart != 0)
            return false;
        var terms = TermsOf(letter);
        var freeLetters = PubRules.FreeLetters(
            terms.DailyFreeCount,
            letter.DailyFreeUses,
            terms.DailyMaxCount,
            letter.RefreshCount
        );
        return freeLetters > 0;
    }

    /// <summary>Marks the letters that are free now, and tells the player's client how many there are.</summary>
    void MarkFreeLetters(Player player)
    {
        foreach (var letter in player.Role.PubLetters)
            if (letter.State != CARD_PACK_STATUS_DELETE)
                letter.State = IsFree(letter) ? CARD_PACK_STATUS_FREE_TIP : CARD_PACK_STATUS_NORMAL;
        server
            .Sessions.GetValueOrDefault(player)
            ?.Reply(PubAnswers.S2C_SUB_MSG_FREE, player.Role.PubLetters.Count(IsFree));
    }

    void EndCooldowns(Player player, long now)
    {
        var cooledDown = player
            .Role.PubLetters.Where(letter =>
                letter.CoolDownStart > 0 && now >= letter.CoolDownStart + letter.CoolDownInterval
            )
            .ToList();
        foreach (var letter in cooledDown)
        {
            letter.CoolDownStart = 0;
            server
                .Sessions.GetValueOrDefault(player)
                ?.Reply(
                    PubAnswers.S2C_SUB_MSG_RESET_COOL_DOWN,
                    new LetterCooledDown { Place = letter.SourceSlot, Letter = letter.PackId }
                );
        }
        if (cooledDown.Count > 0)
            MarkFreeLetters(player);
    }

    // ---------- sending a letter

    void OnSendLetter(Session session, SendPubLetter order)
    {
        var (place, id) = (order.Place, order.Letter);
        var player = session.Me;
        var letter = player.Role.PubLetters.Find(letter => letter.SourceSlot == place && letter.PackId == id);
        if (letter is null || letter.State == CARD_PACK_STATUS_DELETE)
            return;
        if (!IsOpen(player, place))
        {
            // The player can't send this letter any more, for example because the alliance has lost its last city. The
            // window removes the withdrawn letter, so no message is needed.
            UpdateLetters(player);
            return;
        }
        var limitOfPlace = PubRules.LimitOfPlace(place, player.Role.DailyWorldCount, player.Role.DailyAreaCount);
        if (!PubRules.CanSendLetter(TermsOf(id).DailyMaxCount, letter.RefreshCount, limitOfPlace))
        {
            session.Refuse(PubRules.LettersLeft, 0);
            return;
        }
        var payment = PubRules.PaymentFor(
            place,
            Bag.Count(player, PubRules.FreshMap),
            IsFree(letter),
            canBuy: TermsOf(id).CanMoneyRefresh
        );
        if (payment == LetterPayment.None)
        {
            session.Refuse(PubRules.NoFreeLetter);
            return;
        }
        var areFirstGuests = place == CARD_PACK_NEW_HAND;
        var guests = PubGuests.Draw(PubGuests.Possible(player, id), PubRules.Seats, areFirstGuests);
        if (guests.Count == 0)
        {
            session.Refuse("PubNobodyNew");
            return;
        }
        if (!PayForLetter(session, letter, payment))
            return;

        PubGuests.Seat(player, guests, areFirstGuests);
        CountLetter(player.Role, letter);
        if (areFirstGuests)
            letter.State = CARD_PACK_STATUS_DELETE;
        session.World.Events.Tell(player, GameEvent.GuestsInvited, id);
        ReplySent(session, letter);
        MarkFreeLetters(player);
    }

    static void CountLetter(Role role, PubLetter letter)
    {
        letter.RefreshCount += 1;
        if (letter.SourceSlot == CARD_PACK_WORLD_TYPE)
            role.DailyWorldCount += 1;
        else if (letter.SourceSlot == CARD_PACK_AREA_TYPE)
            role.DailyAreaCount += 1;
    }

    static void ReplySent(Session session, PubLetter letter) =>
        session.Reply(
            PubAnswers.S2C_SUB_MSG_REFRESH,
            new SentLetter
            {
                Letter = letter.PackId,
                SentToday = letter.RefreshCount,
                FreeToday = letter.DailyFreeUses,
                CooldownStart = letter.CoolDownStart,
                Place = letter.SourceSlot,
                State = letter.State,
                Cooldown = letter.CoolDownInterval,
            }
        );

    static bool PayForLetter(Session session, PubLetter letter, LetterPayment payment)
    {
        if (payment == LetterPayment.Map)
            return Bag.Take(session.Me, PubRules.FreshMap, 1);
        if (payment == LetterPayment.Money)
            return Costs.Pay(session, Costs.MoneyIn(TermsOf(letter), "MoneyConsume"));
        letter.DailyFreeUses += 1;
        if (letter.CoolDownInterval > 0)
            letter.CoolDownStart = session.Clock.Now;
        return true;
    }

    // ---------- guests

    /// <summary>Replaces the guests who are still at the table by others from the city.</summary>
    public static void OnChangeGuests(Session session, GuestChangePrice price)
    {
        var player = session.Me;
        var guests = PubGuests.Seated(player).ToList();
        if (
            !PubRules.CanChangeGuests(guests.ConvertAll(static guest => guest.Interaction))
            || !IsDue(price, PubRules.PriceOfGuestChange(player.Role.PubRefreshCnt, GameTables.Setting))
        )
            return;
        var oldGuests = guests.Select(static guest => guest.HeroConfigId).ToHashSet();
        var newGuests = PubGuests.Draw(
            PubGuests.Possible(player, CityLetter).Where(guest => !oldGuests.Contains(guest.Id)),
            guests.Count,
            areFirstGuests: false
        );
        if (newGuests.Count == 0)
        {
            session.Refuse("PubNobodyNew");
            return;
        }
        var money = price == GuestChangePrice.Copper ? Currencies.Copper : Currencies.Silver;
        if (!Costs.Pay(session, (money, PubRules.AmountOf(price, GameTables.Setting))))
            return;
        player.Role.PubRefreshCnt += 1;
        foreach (var (guest, newGuest) in guests.Zip(newGuests))
            PubGuests.Replace(guest, newGuest);
    }

    /// <summary>
    /// Returns whether a player can pay in the way that they have chosen. Instead of copper, they can pay in silver.
    /// </summary>
    static bool IsDue(GuestChangePrice chosen, GuestChangePrice expected) =>
        chosen == expected || chosen == GuestChangePrice.SilverForCopper && expected == GuestChangePrice.Copper;

    /// <summary>Sends the chance of each guest whom a letter may bring to this player.</summary>
    static void SendChances(Session session, int letter)
    {
        if (!session.Role.PubLetters.Exists(sendable => sendable.PackId == letter))
            return;
        var chances = GuestDraw.Chances(PubGuests.Possible(session.Me, letter), PubRules.Seats);
        session.Reply(
            PubAnswers.Chances,
            new GuestChances
            {
                Letter = letter,
                Guests = chances.ConvertAll(static guest => new GuestChance
                {
                    Guest = guest.Id,
                    Chance = (float)guest.Chance,
                }),
            }
        );
    }
}
