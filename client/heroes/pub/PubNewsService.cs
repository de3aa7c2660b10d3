/*
 * Turns the server's pub tips into system text on the screen. The handler registered at start
 * picks a message type by the tip's sub type, and the matching Describe overload builds the
 * sentence. An overload returns null if the guest has no row in the hero table, and then nothing
 * is shown.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// Messages from guests of the pub whose errands the player has done. They appear wherever the player is.
/// </summary>
public sealed class PubNewsService : BaseService
{
    protected override void OnStart(VarStore? varStore) => Receive(PubAnswers.S2C_SUB_MSG_INTERACT_TIPS, static args =>
        {
            // The sub type decides which message type is read, so the two must stay paired; an
            // unknown sub type gives null.
            var text = args.Get<TIP_SUB_TYPE>(args.Position) switch
            {
                TIP_SUB_TYPE.INTERACT_TIP_FAVOR => Describe(args.Read<GuestTrusts>()),
                TIP_SUB_TYPE.INTERACT_TIP_PRESENT => Describe(args.Read<GuestThanks>()),
                TIP_SUB_TYPE.INTERACT_TIP_GET => Describe(args.Read<GuestJoins>()),
                _ => null,
            };
            if (text is not null)
                API.CommonUI.ShowSystemText(text);
        });

    static HeroInfo? FindCard(string id) => Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(id);

    static string? Describe(GuestTrusts news)
    {
        if (FindCard(news.Guest) is not { } guest)
            return null;
        // Without a running GeneralInfoService this is false, so a hero card then gets
        // UIRecruit038.
        var isKnown = API.DataService.Running<GeneralInfoService>()?.IsHadByID(guest.ID) == true;
        // Every item type other than HeroCard gets the wording for manuals.
        var isHero = guest.ItemType == (int)Card_Type.HeroCard;
        var key = (isHero, isKnown) switch
        {
            (true, true) => "UIRecruit037", // "{0}, an old friend: friendship {1}"
            (true, false) => "UIRecruit038", // "{0} trusts you: {1}"
            (false, true) => "UIRecruit039", // "{0} (you have this manual) is yours at {1}."
            (false, false) => "UIRecruit040", // "{0} is yours at {1}."
        };
        return API.Text.GetUIString(key, API.Text.GetNameString(guest.ID), news.Trust);
    }

    /// <summary>
    /// The arguments must keep the order of the placeholders: guest, count, gift.
    /// </summary>
    static string? Describe(GuestThanks news) =>
        FindCard(news.Guest) is null
            ? null
            : API.Text.GetUIString(
                "UIRecruit034", // "{0} thanks you with {1} × {2}."
                API.Text.GetNameString(news.Guest),
                news.GiftCount,
                API.Text.GetNameString(news.Gift)
            );

    static string? Describe(GuestJoins news)
    {
        if (FindCard(news.Guest) is null)
            return null;
        return API.Text.GetUIString("UIRecruit035", API.Text.GetNameString(news.Guest)); // "{0} joins you!"
    }
}
